// no-i18n: Japanese grammar
// The speech of Osaka, Kyoto and Kobe. Most of its endings are words the analyser knows.
import { anyOf, inflect, type RuleBody, spellings } from './forms';

export const toru = {
  ...inflect('と', 'てい', ['る', 'った', 'って', 'れ', 'り']),
  とん: 'ている',
  とらん: 'ていない',
  とらへん: 'ていない',
};

const teShimau = {
  ...spellings('てしまった', ['てもうた', 'てしもた', 'てしもうた']),
  ...spellings('てしまって', ['てもうて', 'てしもて']),
  てまう: 'てしまう',
  てまい: 'てしまい',
  てまお: 'てしまお',
};
const deShimau = Object.fromEntries(
  Object.entries(teShimau).map(([spoken, full]) => [`で${spoken.slice(1)}`, `で${full.slice(1)}`]),
);

/** Verbs in う keep it: 言うて is 言って. もらう has forms of its own. */
const uForms = {
  うてんねん: 'っているんだ',
  うてん: 'ったんだ',
  うてる: 'っている',
  うてた: 'っていた',
  うて: 'って',
  うた: 'った',
};
const morau = {
  もろてんねん: 'もらっているんだ',
  もろてん: 'もらったんだ',
  もろて: 'もらって',
  もろた: 'もらった',
};

const haru = {
  はる: 'なさる',
  はった: 'なさった',
  はって: 'なさって',
  はり: 'なさり',
  はん: 'なさる',
};

/** What gives an old man of films and games away. */
export const OLD_MAN =
  '[わワ]し(?=[はがもらにのを])|じゃ(?:のう|ろう|な|よ|{END})|わい{END}|のう{END}';

const words = {
  ...spellings('本当', ['ほんま', 'ホンマ', 'ほんとま']),
  ...spellings('だめだ', ['あかん', 'アカン', 'あかへん']),
  ...spellings('だめです', ['あきまへん', 'あきません']),
  ...spellings('いくら', ['なんぼ']),
  ...spellings('ありがとう', ['おおきに']),
  ...spellings('それじゃあ', ['ほな', 'ほなら', 'ほんなら', 'ほいだら']),
  ...spellings('それで', ['ほんで', 'ほいで', 'ほんでもって']),
  ...spellings('そうだ', ['せや', 'そや']),
  ...spellings('だから', ['せやから', 'そやから', 'せやさかい']),
  ...spellings('だけど', ['せやけど', 'そやけど']),
  ...spellings('どう', ['どない']),
  ...spellings('そんなに', ['そない']),
  ...spellings('美人', ['べっぴん', '別嬪']),
  ...spellings('お母さん', ['おかん', 'オカン']),
  ...spellings('お父さん', ['おとん', 'オトン']),
  ...spellings('面白い', ['おもろい', 'オモロい']),
  ...spellings('面白く', ['おもろく']),
  ...spellings('面白かった', ['おもろかった']),
  ...spellings('変な', ['けったいな']),
  ...spellings('たくさん', ['ようさん', 'ぎょうさん']),
  ...spellings('意地悪', ['いけず']),
  ...spellings('せっかち', ['いらち']),
  ...spellings('うまく', ['あんじょう']),
  ...spellings('とても', ['ごっつ', 'ごっつう', 'めっさ']),
  ...spellings('捨てる', ['ほかす']),
  ...spellings('捨てて', ['ほかして']),
  ...spellings('殴る', ['しばく']),
  ...spellings('殴るぞ', ['しばくぞ', 'しばくで']),
  ...spellings('つらい', ['しんどい']),
  ...spellings('つらく', ['しんどく']),
  ...spellings('つらかった', ['しんどかった']),
  ...spellings('いつも', ['いっつも']),
  ...spellings('なんだ', ['なんや', '何や']),
  ...spellings('こんにちは', ['まいど', '毎度']),
  ...spellings('どうだ', ['どや']),
  ...spellings('違う', ['ちゃいまんがな']),
};

export const kansai = {
  nandeyanen: { re: '(?:なんで|何で|ナンデ)やねん', unit: 'any', to: 'どうしてなんだ' },
  ten: {
    re: '{VT}てん(?:ねん)?(?={END}|けど|や|な(?!ら)|で)',
    unit: 'any',
    map: { てん: 'たんだ', てんねん: 'ているんだ' },
  },
  'ten-u': {
    re: `(?:(?<=[言買会思笑習払洗歌使貰吸]|ゆ)${anyOf(uForms)}|(?<![てでし])${anyOf(morau)})(?![いうえかきくけこちつとびめりれ一-龯])`,
    unit: 'any',
    map: { ...uForms, ...morau },
  },
  toru: {
    re: `{VT}${anyOf(toru)}`,
    exclude: '[にをて]と[るりっ]',
    // とる in an old man's mouth is no dialect: see casual.toru.
    guard: { xpos: ['動詞'], lemmaRe: '^.?とる$', textNot: OLD_MAN },
    unit: 'any',
    map: toru,
  },
  'te-shimau': { re: `{VT}${anyOf(teShimau)}(?![くまいえ])`, unit: 'any', map: teShimau },
  'de-shimau': { re: `{VD}${anyOf(deShimau)}(?![くまいえ])`, unit: 'any', map: deShimau },
  haru: {
    re: `(?<=[てでしい]|{AROW})${anyOf(haru)}`,
    guard: { xpos: ['動詞-非自立', '名詞-固有名詞-人名'] },
    unit: 'any',
    map: haru,
  },
  yan: { re: '(?<={JP})やん(?:か|け)?(?={END}|[なね])', to: 'じゃないか' },
  hen: {
    re: 'へん(?:かった|で)?',
    guard: { xpos: ['助動詞'], lemmaRe: '^へん$' },
    map: { へん: 'ない', へんかった: 'なかった', へんで: 'ないで' },
  },
  yanen: { re: 'やねん', to: 'なんだ' },
  nen: {
    re: '(?<={JP})ねん(?={END}|[なで]|けど|から)',
    guard: { xpos: ['助詞-終助詞'] },
    to: 'んだ',
  },
  yatte: {
    re: '(?<=ん|そう|休み|ほんま|本当|大丈夫|好き|嫌|無理|アホ)やって(?={END}|[さよ言])',
    unit: 'any',
    to: 'だって',
  },
  yade: { re: '(?<={JP})やで(?={END}|ー)', to: 'だよ' },
  yaro: { re: 'やろ(?:う|ー)?', guard: { xpos: ['助動詞'] }, to: 'だろう' },
  ya: {
    re: 'や(?:った(?:ら)?)?(?={END}|[なとしわんけ]|から|って)',
    exclude:
      '[せそ]や(?=[なねで]|から|けど|さかい|{END})|[るいう合]や{END}|(?:[ァ-ヶー]{3}|[\\w)"”’] ?)や{END}',
    guard: { xpos: ['助動詞'], lemmaRe: '^や$' },
    map: { や: 'だ', やった: 'だった', やったら: 'だったら' },
  },
  chau: {
    re: 'ちゃう(?:ちゃう)?',
    guard: {
      xpos: ['動詞-自立'],
      prevXposNot: [
        '名詞-一般',
        '名詞-固有名詞',
        '名詞-接尾',
        '名詞-非自立',
        '形容詞',
        '動詞',
        '助動詞',
      ],
    },
    to: '違う',
  },
  'chau-noun': {
    re: 'ちゃう(?=ん?か|ん?{END}|やろ)',
    guard: { xpos: ['動詞-自立'] },
    to: 'じゃない',
  },
  lexicon: {
    re: anyOf(words),
    exclude: 'あかんぼ|(?:何|なん)や(?!ねん|と|{END})',
    map: words,
    groupBy: 'to',
  },
  ee: {
    re: '(?<={JP}|^)ええ(?=[やでよなわかけねんとしの人時話天感]|{END})(?!と)',
    guard: { xpos: ['形容詞'] },
    to: 'いい',
  },
} satisfies Record<string, RuleBody>;
