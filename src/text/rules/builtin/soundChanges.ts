// no-i18n: Japanese grammar
// The same words with other sounds.

import { CANNOT } from './contractions';
import { anyOf, inflect, oneOf, perWord, type RuleBody, table } from './forms';

/** One-step verbs whose potential form loses its ら. Verbs that look like it (切れる) are left out. */
const ICHIDAN = oneOf(`
  見 み 食べ たべ 寝 ね 起き おき 着 出 で 来 (?<=て)こ 教え 覚え 考え 答え 応え 逃げ にげ 投げ 捨て すて
  開け あけ 閉め しめ 止め とめ やめ 辞め 決め きめ 信じ 感じ 降り おり 借り かり 受け うけ 続け つづけ
  調べ 伝え 見つけ みつけ 耐え 生き 育て 変え かえ 着替え 数え 避け 届け 片付け 預け 任せ 寄せ 乗せ 合わせ
  見せ みせ 痩せ 越え 超え 植え 迎え 抑え 与え 加え 混ぜ 浴び いじめ 諦め あきらめ 認め 助け 付け つけ
  かけ 掛け 出かけ 集め 始め 立て 建て 当て 慣れ 晴れ 揺れ
`);

const rannai = table(`
  ていられ てらん
  でいられ でらん
  られ らん
`);

/** ん for ら before ない and ねえ, in the verbs that the analyser does not follow. */
const raRowStems = table(`
    知ら しん 知ん
    分から わかん 分かん
    つまら つまん
    くだら くだん 下ん
    たまら たまん
    なら なん
    変わら 変わん かわん
    やら やん
    帰ら 帰ん
    止まら 止まん
    終わら 終わん
    足ら 足ん
    くれ くん
  `);
const raRow = inflect(raRowStems, 'ない なかった なかっ なく');
const raRowMap = {
  ...raRow,
  ...Object.fromEntries(
    Object.entries(raRow).map(([spoken, full]) => [spoken.replace(/ない$/, 'ね'), full]),
  ),
};

/** Adjectives and words like them whose last two vowels have become one long え. */
const slurred = table(`
  すごい すげ すんげ
  やばい やべ
  うるさい うるせ うっせ
  強い つえ つよえ 強え
  弱い よえ 弱え
  ひどい ひで 酷え
  うまい うめ うんめ 旨え 美味え 上手え
  ださい だせ ダセ
  痛い いて いって 痛え
  高い たけ 高え
  怖い こえ こええ 怖え
  臭い くせ 臭え
  遅い おせ 遅え
  早い はえ 早え
  速い 速え
  近い ちけ 近え
  長い なげ 長え
  でかい でけ
  小さい ちいせ 小せ
  危ない あぶね 危ね
  汚い きたね 汚ね
  少ない すくね 少ね
  もったいない もったいね
  面倒くさい めんどくせ 面倒くせ
  しつこい しつけ
  かっこいい かっけ
  面白い おもしれ 面白え おもれ
  つらい つれ
  辛い 辛え
  当たり前 あたりめ あったりめ 当たりめ
  うざい うぜ
  ありがたい ありがて
  めでたい めでて
  細かい 細け こまけ
  甘い あめ 甘え
  狭い せめ
  おっかない おっかね
  みっともない みっともね
  だらしない だらしね
  情けない なさけね 情けね
  とんでもない とんでもね
  くだらない くだらね
  しょっぱい しょっぺ
  ちっちゃい ちっちぇ ちっち
`);

const SLURRED_ANYWHERE = oneOf(`
  す[っん]?げ うんめ やっ?べ あっ?たりめ 当たりめ うる?っ?せ ひっ?で だせ でっ?け ちいせ 小せ あぶね 危ね きたね 汚ね
  すくね 少ね もったいね めんどくせ 面倒くせ しつけ かっけ おもしれ うぜ
  おっかね みっともね だらしね なさけね 情けね とんでもね くだらね しょっぺ ちっちぇ くせ(?=え) 面白(?=え) ありがて めでて 細け こまけ つえ つよ(?=え)
  [強弱酷旨味手痛高怖臭遅早速近長白辛甘](?=え)
`);
/** Short stems are words of their own: only at the beginning of a phrase are they slurred forms. */
const SLURRED_ALONE = oneOf('うめ たけ こえ くせ おせ はえ ちけ なげ よえ つれ あめ せめ おもれ');

/** The same with い: 悪りぃ, だりー. */
const longI = table(`
  寒い さみぃ さみー さみい さびぃ さびー さびい
  熱い あちぃ あちー あちい
  悪い わりぃ わりー わりい 悪りぃ 悪りー 悪りい 悪ぃ 悪ー
  だるい だりぃ だりー だりい
  眠い ねみぃ ねみー ねみい
`);

/** Adjectives that are cried out without their い: 痛っ. */
const SURPRISED = oneOf(`
  痛 寒 高 早 速 怖 臭 熱 暑 辛 甘 旨 苦 酸っぱ 重 軽 遅 近 遠 長 短 多 少な 狭 広 古 安 眠 硬 固 濃 薄
  冷た 強 弱 悪 わる 赤 青 黒 白 細 太 深 浅 汚 美味し 可愛 うま くさ さむ あつ いた こわ はや たか おも かる おそ
  せま ひろ でか ちか にが から あま まず ねむ きたな かわい かゆ やす すご ひど つよ よわ きつ つら
  つめた しょっぱ すっぱ まぶし うるさ きも キモ
`);

/** A pause inside the word for emphasis. */
const emphatic = inflect(
  table(`
      すご すっご すんご
      広 ひっろ
      長 なっが
      安 やっす
      高 たっか
      寒 さっむ
      暑 あっつ
      うま うっま
      臭 くっさ
      まず まっず
      強 つっよ
      怖 こっわ
      かわい かっわい
      重 おっも
      遅 おっそ
      早 はっや
      狭 せっま
      古 ふっる
      太 ふっと
      細 ほっそ
      近 ちっか
      遠 とっお
      汚 きったな
      ひど ひっど
      眠 ねっむ
      暗 くっら
      軽 かっる
    `),
  'い く かった すぎ',
);

const emphaticWords = perWord(
  {
    'sokuon.bakka': 'ばかり ばっか ばっかり',
    'sokuon.yappa': 'やはり やっぱ やっぱり やっぱし',
    'sokuon.anmari': 'あまり あんまり あんま',
    'sokuon.tottemo': 'とても とっても',
    'sokuon.sasuga': 'さすが さっすが',
  },
  { exclude: '[にを]とって', unit: 'any' },
);

/** The i-stem of verbs with five steps: 行き, 読み, 言い. */
const FIVE_STEP_I = oneOf(
  '[きぎちにびり] [飲読休住頼進込挟]み [言会買食使歌吸洗払習追思失]い もらい',
);

/** What ねえ after it denies. */
const LACKED = oneOf(`
  [がも] でも もう はず もん そりゃ しか なんか なんて ちゃい [てで]い いけ ことは わけは はずは 関係 問題 仕方 しかた 覚え 心当たり 証拠 しょうが しゃあ しゃー 金 時間 暇 用 自信 興味 力 元気 勇気 意味 間違い 違い とんでも
`);

/** Adjectives written in kanji, cried out without anything after the stem. */
const bare = Object.fromEntries(
  '懐かし 冷た 高 安 速 早 遅 広 狭 重 軽 寒 暑 熱 辛 甘 苦 臭 痛 近 遠 長 短 古 若 怖 眠 硬 酸っぱ 可愛 汚 細'
    .split(' ')
    .map((stem) => [stem, `${stem}い`]),
);

export const onbin = {
  'ra-nuki': {
    re: `${ICHIDAN}れ(?=る|な[いかくきけさ]|ま[すしせ]|た(?!ら{END})|て|ん(?=な|の|だ)|そう|へん|ね[えぇー])`,
    special: 'ra-nuki',
    toLabel: '规范说法',
  },
  rannai: {
    re: `(?:(?<!捨|育|立|当|建|慌|す|そだ)[てで]らん|(?<=[いえきぎけげじせぜちてねびべみめりれ寝見])らん)(?=な[いかくき]|ね[えぇー])`,
    unit: 'any',
    map: rannai,
  },
  'ra-row-lex': {
    re: `(?:(?!なん)${anyOf(raRowStems)}|(?<=[にくとゃ]|にも)なん)(?:な(?:い|かった|く|(?=そう|さ|ー))|ね[えぇー]*)`,
    exclude: 'かもしん',
    special: 'stem-map',
    map: raRowMap,
    groupBy: 'to',
  },
  'n-in-verb': {
    re: '(?<={JP})ん(?=[のだでか]|じゃ|な(?!さい)|ね[えぇー])|(?<={AROW})ん{END}',
    exclude: `やん{END}|られんの|ああなん|${CANNOT}ん(?:の(?:だ|なら|じゃ)|な[ぁあ]?{END})`,
    guard: { xpos: ['動詞'], lemmaRe: '[^むぶぬ]$', outsideStem: true },
    unit: 'ending',
    special: 'n-verb',
    wide: true,
    variants: { ra: { toLabel: '完整说法' }, neg: { toLabel: '标准语说法' } },
  },
  'n-negative': {
    re: '(?<=[ぁ-ん一-龯])ん(?:かった)?',
    exclude: `あかん|くしょん|んと(?:する|し)|[いきぎじちにびみりえけせてねべめれげぜ見着居出寝似煮得]んの|もうてん`,
    guard: {
      xpos: ['助動詞', '名詞-非自立'],
      lemmaRe: '^[ぬん]$',
      prevConj: ['未然', '連用形'],
      prevLemmaNot: '^ます$',
    },
    unit: 'ending',
    map: { ん: 'ない', んかった: 'なかった' },
  },
  'ee-adj': {
    re: `(?:${SLURRED_ANYWHERE}|(?<![ぁ-ん])${SLURRED_ALONE}|(?:{NB}|(?<=[頭腹足胸歯腰耳目喉]))いっ?て)[えぇー]+|(?:スゲ|ヤベ|ダセ|ウゼ|デケ|ヒデ|ウメ|ツエ)[エェー]+`,
    exclude: '甘え(?:[てたるらまずろれさすちだにをはがも]|よう|な[いかくけ]|過ぎ|上手|ん[坊ぼ])',
    special: 'stem-map',
    map: slurred,
    groupBy: 'to',
    unit: 'any',
  },
  'nee-nai': {
    re: 'ね(?:え|ぇ|ー)+',
    exclude: 'っこね',
    guard: { prevConj: ['未然', '連用テ'] },
    to: 'ない',
  },
  // 馬鹿みてえ, 来たみてえだ; 食ってみてえ wants to try.
  mitee: {
    re: '(?<=[一-龯ァ-ヶーたるいのうくすつぐぶむ])みて[えぇー]+(?=[なだに]|{END})',
    unit: 'any',
    to: 'みたい',
  },
  // 言いてえ wants to say. 見てえ! may also be a drawn-out 見て, so it must go on.
  'tee-tai': {
    re: `(?:(?<=${FIVE_STEP_I})て(?:え|ぇ|ー)+(?=[よなぞんかのけしだわとぜ]|から|{END})|(?<=[し見寝出えべめけせれみ])て(?:え|ぇ|ー)+(?=[なぞんかのけしだわとぜ]|から))`,
    exclude: '(?:まけ|教え|見せ)てえな', // a request in Osaka
    unit: 'any',
    to: 'たい',
  },
  sokuon: { re: anyOf(emphatic), map: emphatic, unit: 'any' },
  ...emphaticWords,
  'adj-stem-tsu': {
    re: `${SURPRISED}(?:[（(][ぁ-ん]+[）)])?っ{END}`,
    guard: { outsideStem: true },
    special: 'adj-stem-tsu',
  },
  // 足速っ！ is one word to the analyser.
  'noun-stem-tsu': {
    re: '(?<=[足頭腹腰手目口背顔値])(?:速|早|遅|痛|長|太|臭|高|黒|細)っ{END}',
    unit: 'any',
    special: 'adj-stem-tsu',
  },
  // 大きゅうなった
  kyuu: {
    re: '(?<=[一-龯ぁ-ん])(?:しゅう|きゅう)(?=な[っるり]|ござ|存じ)',
    unit: 'any',
    map: { しゅう: 'しく', きゅう: 'きく' },
  },
  suimasen: {
    re: '(?<!を|たばこは|タバコは|煙草は)(?:すいません|すんません|すんまへん|すいませーん|すんませーん)',
    to: 'すみません',
  },
  // 行かね？ is 行かない？
  'ne-nai': {
    re: '(?<={AROW}|[べめけせてれえ])ね(?=[？?])',
    guard: { prevConj: ['未然'] },
    to: 'ない',
  },
  // 冷た！
  'adj-bare': { re: `{NB}${anyOf(bare)}(?=[！!])`, unit: 'any', map: bare },
  // 何それ、こわ。
  'adj-stem': {
    re: '{NB}(?:こわ|うま|きも|くさ|さむ|あつ|はや|まず|おも|かわい|でか|たか|ねむ|ひっど|やっす|たっか|うっま|くっさ|さっむ|あっつ|なっが|せっま|おっそ|まっず|こっわ|おっも|きったな|めんどくさ)(?=[。！!…]|$)',
    unit: 'any',
    map: table(`
      怖い こわ こっわ
      うまい うま うっま
      気持ち悪い きも
      臭い くさ くっさ
      寒い さむ さっむ
      暑い あつ あっつ
      早い はや
      まずい まず まっず
      重い おも おっも
      かわいい かわい
      大きい でか
      高い たか たっか
      眠い ねむ
      ひどい ひっど
      安い やっす
      長い なっが
      狭い せっま
      遅い おっそ
      汚い きったな
      面倒くさい めんどくさ
    `),
  },
  // ねえだろ、普通
  'nee-start': {
    re: '(?<=縁起でも)ね[えぇー]|{NB}ね[えぇー](?=だろ|よ(?:[、。！!]|$)|っての|わ{END})',
    unit: 'any',
    to: 'ない',
  },
  // 冗談じゃねえや: the analyser hears a maid.
  'nee-ya': { re: '(?<=じゃ|{AROW}|[も])ねえ(?=や{END})', unit: 'any', to: 'ない' },
  // やっべ！ without the long え.
  'e-short': {
    re: '(?:やっ?べ|ヤッ?ベ|すっ?げ|めんどくせ|いって|いて|{NB}わり)(?=っ?[、。！!…]|っ?$)',
    exclude: '[^、。！!？?…\\s「]+(?:いって|いて|すげ)|いて、',
    unit: 'any',
    map: {
      ...table(`
        やばい やべ やっべ ヤベ ヤッベ
        すごい すげ すっげ
        面倒くさい めんどくせ
        痛い いって いて
        悪い わり
      `),
    },
  },
  'nee-word': {
    re: 'ね[えぇー]+',
    guard: { xpos: ['助動詞', '形容詞'], lemmaRe: '^ない$' },
    to: 'ない',
  },
  // 金がねえ has nothing; それがねえ only draws breath.
  'nee-lex': {
    re: `(?<=${LACKED})ね(?:え|ぇ|ー)+(?=[よなぞしのかんだけや]|と(?!思)|って|みたい|から|[。！!？?」]|$)`,
    exclude:
      '(?:それ|これ|あれ|の|だ|です|ます|私|俺|僕)がね|(?:で|て|と|に|から|俺|私|僕|それ|これ|あれ)もね',
    unit: 'any',
    to: 'ない',
  },
  // Verbs with one step: ありえん has no あ-row to tell it by.
  'n-negative-verb': {
    re: '(?<=[えけせてねへめれげべきりみ])ん(?={END}|のだ|のじゃ|のなら|な[ぁあ]?{END}|[がしぞわよ]|から|けど)',
    guard: { xpos: ['動詞'], prevConj: ['体言接続'] },
    unit: 'ending',
    to: 'ない',
  },
  kamoshin: { re: 'かもしん(?:ない|ね[えぇー])', unit: 'any', to: 'かもしれない' },
  'ii-adj': { re: `{NB}${anyOf(longI)}`, map: longI, unit: 'any' },
} satisfies Record<string, RuleBody>;
