// no-i18n: Japanese grammar
// Slang: most of it in katakana, much of it unknown to the analyser.
import { oneOf, perWord, type RuleBody } from './forms';

/** い-adjectives as exclamations, too: やばっ. */
const I_ADJECTIVE = oneOf('い く かった すぎ そう っ ッ さ');

/**
 * The first word of each string is the explanation and the rest are the slang spellings, so a
 * space separates fields: an explanation has to be written without one, as in 好きな人を応援する活動 推し活.
 * These words are fixed nouns and need neither the shared exclusions nor the katakana check of the
 * list below. 推し活 doesn’t collide with the oshi rule, which accepts 推し only before certain
 * particles and marks or at an end.
 */
const activities = perWord({
  katsu: '就職活動 就活',
  'katsu.oshi': '好きな人を応援する活動 推し活',
  'katsu.kon': '結婚相手を探す活動 婚活',
  'katsu.ten': '転職活動 転活',
  'katsu.asa': '朝の時間を使う活動 朝活',
  'katsu.shuu': '人生の終わりの準備 終活',
  'katsu.nin': '妊娠のための活動 妊活',
  'katsu.ho': '保育園を探す活動 保活',
  'katsu.on': '体を温める習慣 温活',
  'katsu.chou': '腸を整える習慣 腸活',
  'katsu.bi': 'きれいになるための活動 美活',
  'katsu.koi': '恋人を探す活動 恋活',
  'katsu.papa': '年上の男性に会ってお金をもらうこと パパ活',
  'katsu.poi': 'ポイントを集めること ポイ活',
  'katsu.ota': '趣味の活動 オタ活',
});

/**
 * A word that inflects gets a row for each stem, plain form first, so that the ending left in the
 * text still fits: ググった has ググっ replaced by 検索し and reads 検索した. The second argument holds for the
 * entire list, so its exclude names the look-alikes of many words at once: はずっと is not はずっ, デカい is
 * not the detective デカ. The last one wraps each pattern so that it doesn’t start or end inside a
 * longer katakana word: チャリ is not found in チャリティー. マジ and ガチ may stand in front, which lets マジムズい
 * through.
 */
const words = perWord(
  {
    misc: `
    検索する ググる
    検索し ググっ
    検索しろ ググれ
  `,
    'misc.panai': 'とてもすごい ぱねえ パねえ ぱない ハンパない はんぱない ハンパねえ 半端ねえ',
    'misc.kokuru': `
      告白し 告っ
      告白する 告る
      告白され 告られ
    `,
    'misc.mendoi': `
    面倒 めんど
    面倒だ めんどい メンドい
    面倒で めんどくて
  `,
    'misc.kishoi': '気持ち悪い きしょい キショい きしょっ キショっ',
    'misc.muzui': `
    難しい むずい ムズい むずっ ムズっ
    難しく むずく ムズく
    難しすぎ むずすぎ ムズすぎ
  `,
    'misc.hazui': '恥ずかしい はずい ハズい はずっ',
    'misc.egui': `
    ひどい（すごい） エグい えぐい
    ひどく（すごく） エグく えぐく
  `,
    'misc.charai': '軽薄な チャラい ちゃらい',
    'misc.shoboi': 'さえない しょぼい ショボい',
    'misc.sekoi': 'けちな せこい セコい',
    'misc.choroi': '簡単な ちょろい チョロい',
    'misc.darui': '面倒だ ダルい ダルっ だるっ',
    'misc.musho': '刑務所 ムショ',
    'misc.satsu': '警察 サツ',
    'misc.deka': '刑事 デカ',
    'misc.yaku': '麻薬 ヤク',
    'misc.dachi': '友達 ダチ マブダチ',
    'misc.pashiri': '使い走り パシリ',
    'misc.katsuage': '恐喝 カツアゲ',
    'misc.shikato': '無視 シカト',
    'misc.chikuru': `
    告げ口し チクっ チクり
    告げ口する チクる
  `,
    'misc.bakkureru': `
    逃げ バックレ ばっくれ トンズラし
    逃げること トンズラ
  `,
    'misc.zurakaru': `
    逃げる ずらかる
    逃げよう ずらかろう
  `,
    'misc.yarakasu': `
    失敗し やらかし
    失敗する やらかす
  `,
    'misc.tsunda': 'もうだめだ 詰んだ',
    'misc.ikiru': `
    偉そうにし イキっ
    偉そうにする イキる
  `,
    'misc.gasa': '家宅捜索 ガサ入れ',
    'misc.gase': 'うそ ガセ ガセネタ',
    'misc.bokoru': `
    殴っ ボコっ
    殴られ ボコられ
    殴る ボコる
  `,
    'misc.chari': '自転車 チャリ チャリンコ',
    'misc.sotsuaru': '卒業アルバム 卒アル',
    'misc.riajuu': '恋人や友達が多くて楽しい人 リア充',
    'misc.hiria': '恋人も予定もない人 非リア',
    'misc.inkya': 'おとなしい人 陰キャ',
    'misc.youkya': '明るい人 陽キャ',
    'misc.bazuru': `
    話題になる バズる
    話題になっ バズっ
  `,
    'misc.disuru': `
    悪く言う ディスる
    悪く言っ ディスっ
    悪く言われ ディスられ
  `,
    'misc.wanchan': 'もしかしたら ワンチャン',
    'misc.donbiki': 'あきれること ドン引き どん引き',
    'misc.neochi': '途中で眠ること 寝落ち',
    'misc.sorena': 'そのとおり それな',
    'misc.ryo': '了解 りょ',
    'misc.aane': 'なるほどね あーね',
    'misc.ikemen': '顔のいい男の人 イケメン',
    'misc.iketeru': '格好いい イケてる',
    'misc.kireru': `
    怒る キレる
    怒った キレた
  `,
    'misc.buchigire': '激しく怒ること ブチギレ',
    'misc.hamaru': `
    夢中になっ ハマっ 沼っ
    夢中になる ハマる 沼る
  `,
    'misc.pakuru': `
    盗ん パクっ
    盗む パクる
    盗まれ パクられ
  `,
    'misc.saboru': `
    怠け サボっ
    怠ける サボる
  `,
    'misc.bibiru': `
    怖がっ ビビっ びびっ
    怖がり ビビり びびり
    怖がら ビビら びびら
    怖がる ビビる びびる
  `,
    'misc.tenparu': `
    慌て テンパっ
    慌てる テンパる
  `,
    'misc.ganmi': 'じっと見ること ガン見',
    'misc.bakusui': 'ぐっすり眠ること 爆睡',
    'misc.kamitaiou': 'すばらしい対応 神対応',
    'misc.shiotaiou': '冷たい対応 塩対応',
    'misc.doyagao': '得意げな顔 ドヤ顔',
    'misc.tameguchi': '丁寧でない話し方 タメ口',
    'misc.komyushou': '人と話すのが苦手な人 コミュ障',
    'misc.menhera': '心が不安定な人 メンヘラ',
    'misc.kimoota': '気持ち悪いオタク キモオタ',
    'misc.kurorekishi': '恥ずかしい過去 黒歴史',
    'misc.torima': 'とりあえず とりま',
    'misc.agepoyo': '気分がいい あげぽよ',
    'misc.pien': '悲しい ぴえん',
  },
  {
    exclude:
      'それな(?!{END}|ー)|{JP}りょ|りょ(?!{END})|しらばっくれ|とりま[すしせ]|デカ[いくすっ]|はずい[ぶっ]|はずっと|まだるっ|むずっと|めんど[うりくっ]',
    unit: 'any',
  },
  (pattern) => `(?:(?<![ァ-ヶー])|(?<=マジ|ガチ))${pattern}(?![ァ-ヶ])`,
);

/**
 * Where a rule has both map and to, the map holds the forms that need their own wording and to
 * covers the bare word: マジで is 本当に, マジ is 本当. Before す or しょ the で is left out of the match, so
 * マジです becomes 本当です and not 本当にす. Words with an ordinary twin lean on the tags: ウケる or うける right
 * after a case particle, as in 試験をうける, is not “funny”, and 草 after この or の stays grass. 超 counts
 * as とても only before an adjective, adverb or verb, and 超自然 is excluded. The two word lists are
 * spread in with dotted ids for most entries, apart from the plain names used here.
 */
export const zokugo = {
  azassu: {
    re: '(?:あ|ア)(?:ざ|ザ)(?:ー?[っッ]?[すス]|ー?ま[する])(?={END}|ね)',
    unit: 'any',
    to: 'ありがとうございます',
  },
  chiwassu: {
    re: '{NB}(?:ち|チ)(?:[ーぃわ]|ゃー)*[っッ]?[すス]ー?{END}',
    unit: 'any',
    to: 'こんにちは',
  },
  ossu: {
    re: '{NB}(?:お[っー]*す|オ[ッー]*ス|押忍|う[ぃっー]+す|ウ[ィッー]+ス)ー?{END}',
    unit: 'any',
    to: 'こんにちは',
  },
  jane: {
    re: '(?<={JP})(?<!^それ|^ん|^ほん)じゃね(?:(?:え|ぇ|ー)?(?=[？?]|の[？?])|(?=$|って))',
    to: 'ではないか',
  },
  kune: {
    re: '(?<!よろし)くね(?:(?:え|ぇ|ー)?(?=[？?])|(?=$))',
    guard: { xpos: ['形容詞', '副詞'], lemmaRe: 'い$|^よく$' },
    unit: 'ending',
    to: 'くないか',
  },
  maji: {
    re: 'マジ(?:で(?!す|しょ)|に)?(?!ック|シャ|ョ|メ|ン|カル)|(?<!お)まじ(?:で(?!す|しょ)|に)?(?![めなりわまくろえゅょい])',
    map: { マジで: '本当に', まじで: '本当に', マジに: '本当に', まじに: '本当に' },
    to: '本当',
  },
  gachi: {
    re: 'ガチ(?:で|に)?(?!ャ|ガチ|ョ|ン)|{NB}がちで',
    map: { ガチで: '本気で', がちで: '本気で', ガチに: '本気で' },
    to: '本気',
  },
  meccha: {
    re: '(?:め|メ)(?:っちゃ|ッチャ|ちゃくちゃ|チャクチャ|ちゃめちゃ|ちゃ|っさ)(?![にだなくめ]|よ{END}|で(?!か))',
    to: 'とても',
  },
  chou: {
    re: '超|ちょ[ーぉう]+|チョー',
    exclude: '(?<=を)超|超(?:[一-龯]{1,3}的|自然|越)',
    guard: { nextXpos: ['形容詞', '名詞-形容動詞語幹', '副詞', '動詞'] },
    to: 'とても',
  },
  yabai: {
    exclude: 'はやばや',
    re: `(?:やば|ヤバ)(?:${I_ADJECTIVE}|め|{END})`,
    unit: 'any',
    to: '大変だ（すごい）',
  },
  kimoi: { re: `(?:きも|キモ)${I_ADJECTIVE}`, to: '気持ち悪い' },
  uzai: { re: `(?:うざ|(?<![ァ-ヶー])ウザ)${I_ADJECTIVE}`, to: 'うっとうしい' },
  dasai: {
    re: `(?:ダ[ッっ]?サ|(?<!く)だっ?さ)(?:い|くて|かった|すぎ|っ|ッ)|{NB}だっさ{END}`,
    unit: 'any',
    to: '格好悪い',
  },
  emoi: { re: `エモ${I_ADJECTIVE}`, to: '心を動かされる' },
  mukatsuku: {
    re: '(?:むか|ムカ)(?:つ|ツ)(?:く|い|き|か)',
    map: {
      むかつく: '腹が立つ',
      ムカつく: '腹が立つ',
      ムカツク: '腹が立つ',
    },
    to: '腹が立つ',
  },
  ukeru: {
    re: 'ウケ(?:る|た|て|ん)|うける(?=$|[！!？?、。ー]|んだ|わ|ー)',
    guard: { prevXposNot: ['助詞-格助詞'] },
    to: '面白い',
  },
  yada: { re: '(?<!お)やだ(?!っ?た|ん|と)|ヤダ', to: '嫌だ' },
  bucchake: { re: 'ぶっちゃけ|ブッチャケ', unit: 'any', to: '正直に言うと' },
  oshi: {
    re: '(?<!を)推し(?=[がのはをにもとでなだ、]|{END})',
    unit: 'any',
    to: '一番応援している人',
  },
  ...activities,
  ...words,
  kusa: {
    re: '草(?=生え(?:る|た))|(?:{NB}|(?<=[てで]|さすがに))草{END}',
    guard: { prevXposNot: ['助詞-格助詞', '助詞-連体化', '助詞-並立助詞', '連体詞'] },
    to: '笑える',
  },
} satisfies Record<string, RuleBody>;
