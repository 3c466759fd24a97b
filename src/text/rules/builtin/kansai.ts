// no-i18n: Japanese grammar
// The speech of Osaka, Kyoto and Kobe. Most of its endings are words the analyser knows.
import { anyOf, inflect, oneOf, perWord, type RuleBody, table } from './forms';

/**
 * The two regular forms come from `inflect`: とる → ている and とれ → ていれ. The rest don't split into one
 * stem and an ending, so they are written out, standard form first and spoken forms after it. In
 * 見とった the rule `toru` sees 見 through its lookbehind, matches only とった and maps it to ていた, which
 * gives 見ていた.
 */
export const toru = {
  ...inflect({ と: 'てい' }, 'る れ'),
  ...table(`
    ていた とった
    ていて とって
    ている とん
    ていない とらん とらへん
  `),
};

/**
 * The first word of a row is the standard form and the others are spoken variants of it. Every
 * word on both sides must begin with て, because the で forms below are made by swapping that one
 * character. Some forms begin with another, as てもうてん does with てもうて; the longest is tried first,
 * so 忘れてもうてん is read as 忘れてしまったんだ and not cut off before ん.
 */
const teShimau = table(`
  てしまった てもうた てしもた てしもうた
  てしまって てもうて てしもて
  てしまったんだ てもうてん
  てしまう てまう
  てしまい てまい
  てしまお てまお
`);
/**
 * Voices the first character of both sides, so that てもうた → てしまった becomes でもうた → でしまった, as needed
 * after 飲ん or 泳い. `slice(1)` drops the first character whatever it is, so an entry that didn't
 * begin with て would lose a real letter here. A row added to the て table gets its で partner
 * without further work.
 */
const deShimau = Object.fromEntries(
  Object.entries(teShimau).map(([spoken, full]) => [`で${spoken.slice(1)}`, `で${full.slice(1)}`]),
);

/** とる that takes something: 受けとる, 剥ぎとる. */
export const TAKING = `${oneOf(`
  [にをて] 掠め 絡め 受け うけ 聞き 書き 抜き 剥ぎ はぎ 読み 汲み くみ 感じ 切り 刈り むしり 買い 吸い ふき 拭き 奪い 乗っ 盗み 摘み
`)}と[るりっ]`;

/** Verbs in う keep it: 言うて is 言って. */
const uEndings = table(`
  って うて
  った うた
  っている うてる
  っていた うてた
  ったんだ うてん
  っているんだ うてんねん
  っているの うてんの
  っているのか うてんのか
  っている うとる
  っていた うとった
  っているん うとん
`);
/**
 * Crosses every stem with every ending: 買 with うた → った gives 買うた → 買った. ゆ is how 言 sounds in
 * speech, so it stays in the spoken key but turns into 言 in the standard form: ゆうてる → 言っている. The
 * string is spread into single characters, so a stem must be exactly one character; a verb with a
 * longer stem needs a table of its own. Two spoken endings may share a standard form, as うてる and
 * うとる do, but a spoken ending listed twice would keep only its last meaning.
 */
const uForms = Object.fromEntries(
  [...'言買会思笑習払洗歌使貰吸食ゆ'].flatMap((stem) =>
    Object.entries(uEndings).map(([spoken, full]) => [
      stem + spoken,
      (stem === 'ゆ' ? '言' : stem) + full,
    ]),
  ),
);
/**
 * もらう in kana changes its stem to もろ, so it can't be built from stem and ending as the verbs above
 * are; the kanji spelling 貰うて is covered there. `ten-u` uses both tables, once for the pattern and
 * once for the map, and a table added to one must be added to the other, or a match would have no
 * standard form.
 */
const morau = table(`
  もらって もろて
  もらった もろた
  もらったんだ もろてん
  もらっているんだ もろてんねん
`);

/**
 * はる and はん share a row, so both map to なさる. The forms are short and could be part of many other
 * words, which is why the rule `haru` asks for a fitting character before them and for one of two
 * word classes. In 行きはった the き satisfies the lookbehind, はった alone is matched, and the result is
 * 行きなさった.
 */
const haru = table(`
  なさる はる はん
  なさった はった
  なさって はって
  なさり はり
`);

/** What gives an old man of films and games away. */
const OLD_MAN = '[わワ]し(?=[はがもらにのを])|じゃ(?:のう|ろう|な|よ|{END})|わい{END}|のう{END}';

/**
 * Each entry becomes a rule of its own, with a pattern and a map made from its rows:
 * `lexicon.akan` maps あかん to だめだ and あきまへん to だめです. The second argument is copied into every one
 * of these rules, so an exclusion meant for one word is carried by all. Its last part lets なんや
 * stand before ねん, と or an end, and catches longer words such as なんやら. A word that needs a
 * different setting gets a separate call, as かまへん does for its unit.
 */
const words = perWord(
  {
    lexicon: '本当 ほんま ホンマ',
    'lexicon.akan': `
    だめだ あかん アカン あかへん
    だめです あきまへん あきません
  `,
    'lexicon.nanbonandemo': 'いくらなんでも なんぼなんでも',
    'lexicon.nanbo': 'いくら なんぼ',
    'lexicon.ookini': 'ありがとう おおきに',
    'lexicon.hona': 'それじゃあ ほな ほなら ほんなら',
    'lexicon.honde': 'それで ほんで ほいで',
    'lexicon.seyakara': 'だから せやから そやから せやさかい',
    'lexicon.seyakedo': 'だけど せやけど そやけど',
    'lexicon.seya': 'そうだ せや そや',
    'lexicon.donai': 'どう どない',
    'lexicon.sonai': 'そんなに そない',
    'lexicon.beppin': '美人 べっぴん 別嬪',
    'lexicon.okan': 'お母さん おかん オカン',
    'lexicon.oton': 'お父さん おとん オトン',
    'lexicon.omoroi': `
    面白い おもろい オモロい
    面白く おもろく
    面白かった おもろかった
  `,
    'lexicon.kettai': '変な けったいな',
    'lexicon.yousan': 'たくさん ようさん ぎょうさん',
    'lexicon.ikezu': '意地悪 いけず',
    'lexicon.irachi': 'せっかち いらち',
    'lexicon.anjou': 'うまく あんじょう',
    'lexicon.gottsu': 'とても ごっつ',
    'lexicon.hokasu': `
    捨てる ほかす
    捨てて ほかして
  `,
    'lexicon.shibaku': `
    殴る しばく
    殴るぞ しばくぞ しばくで
  `,
    'lexicon.nanya': 'なんだ なんや 何や',
    'lexicon.maido': 'こんにちは まいど',
    'lexicon.eekagen': 'いい加減 ええ加減',
    'lexicon.sainara': 'さようなら さいなら',
    'lexicon.doya': 'どうだ どや',
  },
  {
    exclude:
      '{JP}せやし|あかんぼ|まいどあり|どやさ|[がは]あきません|(?:何|なん)や(?!ねん|と|{END})',
  },
);

// かまへんで: the analyser hears んで.
const kamahen = perWord({ 'lexicon.kamahen': 'かまわない かまへん かめへん' }, { unit: 'any' });

/**
 * The context of an ending mostly stands in lookarounds, so the match is just the text that `to`
 * or `map` replaces; a form added to a pattern with a map needs an entry there too. The two ちゃう
 * rules share a lookbehind that refuses the ちゃう of てしまう: 食べちゃう fails on べ and 忘れちゃう on れ, but
 * それちゃう passes because そ precedes れ. The word before then separates them: `chau` refuses a common
 * noun and means 違う, while `chau-noun` demands a noun and means じゃない, as in 犬ちゃう？.
 */
export const kansai = {
  nandeyanen: { re: '(?:なんで|何で|ナンデ)やねん', unit: 'any', to: 'どうしてなんだ' },
  ten: {
    re: '{VT}てん(?={END}|けど|や|な(?!ら)|で)',
    exclude: 'ばってん',
    unit: 'any',
    to: 'たんだ',
  },
  tennen: { re: '(?:{VT}|(?<=[笑買会合思歌使もら]))てんねん', unit: 'any', to: 'ているんだ' },
  'ten-u': {
    re: `${anyOf(uForms, morau)}(?!(?!くれ|くだ|き[てた]|み[てた]|おい|もう)[いうえかきくけこちつとびめりれ一-龯])`,
    exclude: 'うたんび',
    unit: 'any',
    map: { ...uForms, ...morau },
  },
  toru: {
    re: `{VT}${anyOf(toru)}`,
    exclude: TAKING,
    // とる in an old man's mouth is no dialect: see casual.toru.
    guard: { xpos: ['動詞'], lemmaRe: '^.?とる$', textNot: OLD_MAN },
    unit: 'any',
    map: toru,
  },
  'te-shimau': { re: `{VT}${anyOf(teShimau)}(?![くりるっまいえ])`, unit: 'any', map: teShimau },
  'de-shimau': { re: `{VD}${anyOf(deShimau)}(?![くりるっまいえ])`, unit: 'any', map: deShimau },
  haru: {
    re: `(?<=[てでしい来きぎちにびみり]|{AROW})${anyOf(haru)}`,
    guard: { xpos: ['動詞-非自立', '名詞-固有名詞-人名'] },
    unit: 'any',
    map: haru,
  },
  yan: {
    re: '(?<={JP})やん(?:か|け)?(?={END}|[なね](?!さい))',
    // 自分でやんな, さっさとやんな tell somebody to do it.
    exclude: '(?:自分で|じぶんで|勝手に|早く|はやく|さっさと|ちゃんと|しっかり)やんな',
    to: 'じゃないか',
  },
  hen: {
    re: '(?<={JP})へん(?:かった|で(?!{END}))?',
    guard: { xpos: ['助動詞'], lemmaRe: '^へん$' },
    map: { へん: 'ない', へんかった: 'なかった', へんで: 'ないで' },
  },
  // 聞いてへん
  'te-hen': {
    re: '(?<=[てで])へん(?:かった)?',
    unit: 'any',
    guard: { prevXpos: ['助詞-接続助詞'] },
    map: { へん: 'いない', へんかった: 'いなかった' },
  },
  'te-ya': {
    re: '(?<=て)や(?={END})',
    guard: { xpos: ['助動詞'], prevXpos: ['助詞-接続助詞'] },
    to: 'よ',
  },
  denna: { re: '(?<=[^ん])でんな(?:あ|ぁ)?(?={END})', unit: 'any', to: 'ですね' },
  yanen: { re: 'やねん', to: 'なんだ' },
  nen: {
    re: '(?<={JP})ねん(?={END}|[なで]|けど|から)',
    guard: { xpos: ['助詞-終助詞'] },
    to: 'んだ',
  },
  yatte: {
    re: '(?<=ん|そう|休み|ほんま|本当|大丈夫|好き|嫌|無理|アホ)やって(?={END}|[さよ言])',
    exclude: 'そうやって、',
    unit: 'any',
    to: 'だって',
  },
  yade: { re: '(?<={JP})やで(?={END}|ー)', to: 'だよ' },
  'ya-shi': {
    re: '(?<=そう|ん|[一-龯]|好き|いや|休み|終わり|きれい)や(?=し(?:[、。]|$))',
    exclude: '[費増冷燃癒絶肥生耕]や', // 増やし
    unit: 'any',
    to: 'だ',
  },
  // 傘持っていき
  'te-iki': {
    re: '(?<=[っいしべけ見]て|んで)いき(?=や?(?:[。！!]|$))',
    unit: 'any',
    to: 'いきなさい',
  },
  // 気をつけて帰りや, 早よ寝えや. After a noun や is だ.
  'stem-ya': {
    re: '(?<=帰り|頑張り|がんばり|行き|待ち|食べ|寝え?|やめ|やり|入り|飲み|聞き|起き|貸し|[くに]し)や(?=[。！!]|$)',
    unit: 'any',
    to: 'なさい',
  },
  doru: {
    re: '(?<=ん)ど(?:る|った|んねん)',
    guard: { xpos: ['動詞-非自立'] },
    unit: 'any',
    map: { どる: 'でいる', どった: 'でいた', どんねん: 'でいるんだ' },
  },
  dosu: { re: '(?<=そう|ん|[一-龯ァ-ー])どす(?=[えなか]?{END})', unit: 'any', to: 'です' },
  'te-han': { re: '(?<=[てで])はん(?=の|ねん)', unit: 'any', to: 'いらっしゃる' },
  hin: {
    re: '(?<=でき|起き|見|着|足り)ひん(?:かった)?',
    unit: 'any',
    map: { ひん: 'ない', ひんかった: 'なかった' },
  },
  keehen: {
    re: '(?:けえ|きい)へん(?:かった)?',
    unit: 'any',
    map: table(`
      来ない けえへん きいへん
      来なかった けえへんかった きいへんかった
    `),
  },
  // 見んといて
  'n-toite': {
    re: '(?<={AROW}|[見寝出せえけてべめれ])んと(?:いて|って|き)(?=[やねなよ]?{END})',
    unit: 'any',
    to: 'ないで',
  },
  // 気ぃつけて
  kii: {
    re: '(?<![一-龯])(?:[気木]ぃ|[目手毛]ぇ|[血胃火]ぃ|歯ぁ|背ぇ)(?=[一-龯ぁ-ん])',
    unit: 'any',
    map: table(`
      気（を） 気ぃ
      木（を） 木ぃ
      目（を） 目ぇ
      手（を） 手ぇ
      毛（を） 毛ぇ
      血（を） 血ぃ
      胃（を） 胃ぃ
      火（を） 火ぃ
      歯（を） 歯ぁ
      背（を） 背ぇ
    `),
  },
  'sen-de': {
    re: '(?:{NB}|(?<=こと|[をも]))せん(?=で(?:ええ|いい|も))',
    unit: 'any',
    to: 'しない',
  },
  // どこ行くん？
  'n-q': {
    exclude: '{NB}う+ん',
    re: '(?<=[うくぐすつぬむぶるたい])ん(?=[？?]|かい{END})|(?<=(?:なんで|どこ|何|誰|どう)[^。！!？?、]{0,6}[うくぐすつぬむぶる])ん(?=[。？?]|$)',
    unit: 'any',
    to: 'の',
  },
  konai: {
    re: '{NB}[こあ]ない(?=な[ことんも]|に)',
    unit: 'any',
    map: { こない: 'こんな', あない: 'あんな' },
  },
  massu: {
    re: '(?<=[いきぎしちにびみりえけせてべめれ])(?:まっせ|まひょ|まっか(?=[。？?、]|$))|(?<=[うんい])でっか(?={END})',
    unit: 'any',
    map: { まっせ: 'ますよ', まひょ: 'ましょう', まっか: 'ますか', でっか: 'ですか' },
  },
  yaro: { re: 'やろ(?:う|ー)?', guard: { xpos: ['助動詞'] }, to: 'だろう' },
  ya: {
    re: 'や(?:った(?:ら)?)?(?={END}|[なとしわんけ]|から|って)',
    exclude:
      'べや|[せそ]や(?=[なねで]|から|けど|さかい|{END})|[えぇー]や{END}|[るいう合]や{END}|(?:[ァ-ヶー]{3}|[\\w)"”’] ?)や{END}',
    guard: { xpos: ['助動詞'], lemmaRe: '^や$' },
    map: { や: 'だ', やった: 'だった', やったら: 'だったら' },
  },
  chau: {
    re: '(?<!(?<![こそあど])れ|[っえけげせねべめきぎじちびみり])ちゃう(?:ちゃう)?',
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
    re: '(?<!(?<![こそあど])れ|[っえけげせねべめきぎじちびみり])ちゃう(?=ん?か|ん?{END}|やろ)',
    guard: { xpos: ['動詞-自立'], prevXpos: ['名詞'] },
    to: 'じゃない',
  },
  ...words,
  ...kamahen,
  yanai: {
    re: '(?<={JP})やな(?:い|かった)',
    exclude: '[がもはぢ]やな',
    unit: 'any',
    map: { やない: 'じゃない', やなかった: 'じゃなかった' },
  },
  // 行かなあかん, はよせな！
  na: {
    re: '(?<={AROW})な(?=[、。！!]|$|遅刻|遅れ|間に合|怒られ)',
    guard: { xpos: ['助動詞'], lemmaRe: '^ない$' },
    unit: 'any',
    to: 'なければ',
  },
  'na-akan': {
    re: 'な(?=あかん|いかん)',
    guard: { prevXpos: ['動詞'] },
    to: 'なければ',
  },
  'na-suru': {
    re: '(?<=せ)な(?={END}|遅刻|遅れ|間に合)',
    guard: { prevXpos: ['動詞'], prevConj: ['未然ヌ接続'] },
    to: 'なければ',
  },
  tenka: {
    re: '{VT}てんか(?={END}|[いえ])',
    exclude: '[何なにで]\\S{0,6}てんか',
    unit: 'any',
    to: 'てくれないか',
  },
  naya: {
    exclude: 'やいなや',
    re: '(?<=[いきぎしちにびみりえけげせてねべめれ])なや(?={END})',
    unit: 'any',
    to: 'てはいけない',
  },
  tanaru: { re: '(?<=[いきしちみりえけせてべめれ])たな(?=っ[てた])', unit: 'any', to: 'たくな' },
  hayo: { re: '早よ|{NB}はよ(?=[^うくぉー])', unit: 'any', to: '早く' },
  shii: {
    exclude: 'おかし', // おかしいな
    re: '(?<={NB}|[にをもとよか])し[いぃ](?=[やな]{END})',
    guard: { xpos: ['動詞', '形容詞'] },
    unit: 'any',
    to: 'しなさい',
  },
  // 買うてきたさかい
  sakai: { re: 'さかい(?=に?{END})', guard: { xpos: ['助詞-接続助詞'] }, to: 'から' },
  // そんなアホな話あるかいな
  kaina: { re: '(?<={JP})かいな(?=[あぁ]?{END})', unit: 'any', to: 'か（いや、ない）' },
  gana: {
    re: '(?<=[んえ]|[とど]る)がな{END}',
    exclude: '[しせ知]れんがな', // かもしれんがな
    unit: 'any',
    to: 'よ',
  },
  de: {
    re: '(?<=[いるうくすつむぶぐたん])(?<!ない|ません)で(?={END})',
    guard: { xpos: ['助詞-終助詞'] },
    unit: 'any',
    to: 'よ',
  },
  'de-verb': {
    re: 'で(?={END})',
    guard: { xpos: ['助動詞'], prevXpos: ['動詞'], prevConj: ['基本形'] },
    to: 'よ',
  },
  taru: {
    re: '(?<=っ)たる(?=[わで]?{END}|ねん|から)|(?<=[っい])たろ(?=か{END})',
    unit: 'any',
    map: { たる: 'てやる', たろ: 'てやろう' },
  },
  ee: {
    re: '(?<={JP}|^)ええ(?=[やでよなわかけねんとしの人時話天感]|{END})(?!と)',
    guard: { xpos: ['形容詞'] },
    to: 'いい',
  },
} satisfies Record<string, RuleBody>;
