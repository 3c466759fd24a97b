// no-i18n: Japanese grammar
// Several sounds run together. Where the analyser tells the spoken form from its twins, a guard on
// the token does the choosing: て is a verb's て or the end of って.
import { anyOf, type Forms, inflect, oneOf, type RuleBody, table } from './forms';

const nakya = table(`
  なければ なきゃ なきゃあ なけりゃ なけりゃあ
  なくては なくちゃ なくちゃあ なくっちゃ
`);

const sorya = table(`
  それは そりゃ そりゃあ そりゃー そりゃぁ
  これは こりゃ こりゃあ こりゃー こりゃぁ
  あれは ありゃ ありゃあ ありゃー ありゃぁ
`);

const SHIMAU = 'う った って っち い わ';
const teShimau = {
  ...inflect({ ちゃ: 'てしま', ちま: 'てしま' }, SHIMAU),
  ...table(`
    てしまった ちった
    てしまっている ちゃってる
    てしまっていた ちゃってた
  `),
};
const deShimau = {
  ...inflect({ じゃ: 'でしま', じま: 'でしま' }, SHIMAU),
  ...table(`
    でしまっている じゃってる
    でしまっていた じゃってた
  `),
};
/** 食べちゃえ, 食べちゃおう: somebody makes up his mind. */
const teShimaou = table(`
  てしまおう ちゃおう ちゃお ちゃおっ ちまおう ちまお ちまおっ
  てしまえ ちゃえ ちまえ
`);
const deShimaou = table(`
  でしまおう じゃおう じゃお じゃおっ じまおう じまお じまおっ
  でしまえ じゃえ じまえ
`);

/** What stands where いる is worn down to nothing: 見てた, 見てない, 見てます. */
const IRU = 'る た て ろ ます ました まして ましょう まし ら なさい たい';
const teIru = inflect({ て: 'てい' }, IRU);
const teInai = {
  ...inflect({ て: 'てい' }, 'ない なかった なかっ なく ません ませ'),
  ...table('ていない てねえ てねぇ てねー'),
};
const teIreba = table(`
  ていれば てれば てりゃ てりゃあ
  ていなければ てなきゃ
  ていては てちゃ
`);
const voiced = (forms: Forms): Forms =>
  Object.fromEntries(
    Object.entries(forms).map((pair) => pair.map((form) => form.replace('て', 'で'))),
  );
const deIru = voiced(teIru);

const teN = table(`
  ているの てんの
  ているんだ てんだ
  ているんじゃ てんじゃ
  ているんで てんで
  ているな てんな
  ているのなら てんなら
  ているぞ てんぞ
  でいるぞ でんぞ
  ているんですか てんすか てんですか
  でいるの でんの
  でいるんだ でんだ
  でいるんじゃ でんじゃ
  でいるんで でんで
`);

const OKU = 'く いて いた き け か こう';
const teOku = {
  ...inflect({ と: 'てお' }, OKU),
  ...table(`
    ておけば ときゃ
    ておこう とこ とこっ
  `),
};
const BETTER_NOT = '(?:[やヤ]め|[止辞]め|よし)';
const deOku = {
  ...inflect({ ど: 'でお' }, OKU),
  ...table(`
    でおけば どきゃ
    でおこう どこ どこっ
  `),
};
const hottoku = {
  ...inflect({ ほっと: '放ってお', 放っと: '放ってお' }, OKU),
  ...table(`
    放っておけば ほっときゃ 放っときゃ
    放っておこう ほっとこ 放っとこ ほっとこっ 放っとこっ
  `),
};
const teIku = inflect({ て: 'てい', で: 'でい' }, 'く った って こう か け');

/** What must follow, because てく also begins てください and てくる. 待ってって言う quotes 待って. */
const TE_IKU = oneOf(`
  [てで]く(?={END}|[とけねよかぞぜわの]|で{END}|な(?:んて|よ|{END})|気|つもり|こと|もの|物|途中|ん(?:だ|です|じゃ))
  [てで]った
  (?<!ない)[てで]って(?!{SAY})
  [てで]こう(?={END}|か|と|ぜ|よ|ね)
  [てで]か(?=な[いかくき]|ね[えぇー]|れ[たてるち])
  [てで]け(?=ば|りゃ|よ|る|って|[一-龯]|な[いかくき]|{END})
`);

/** 行きゃ is 行けば: the last sound of the stem melts into ゃ. */
const conditional = table(`
  れば りゃ りゃあ
  けば きゃ きゃあ
  げば ぎゃ ぎゃあ
  せば しゃ しゃあ
  てば ちゃ
  ねば にゃ にゃあ
  べば びゃ びゃあ
  めば みゃ みゃあ
`);

const janai = {
  ...inflect({ じゃ: 'では' }, 'ない なかった なかっ なくて なく なければ なさ ありません'),
  ...table('ではない じゃねえ じゃねぇ じゃねー'),
};

/** ん for の stands after a whole phrase: 来たん, 静かなん, 行くん. */
const afterPhrase = { prevConj: ['基本形', '体言接続', '連用タ接続'] };

/** 忘れんな forbids: before な the ん of these verbs is る. Of what one can or cannot it is ない. */
const FORBIDDEN = '(?<=[えけげせぜてでねべめれ見寝着出]|起き|降り|借り)';
export const CANNOT = oneOf(`
  ませ [言使会買思歌笑もら]え [行書聞歩動効]け [飲読休住頼進]め [話出返]せ [待持勝立]て 死ね [遊呼飛]べ 泳げ られ 得 ありえ 見え 聞こえ しれ 知れ でき 出来
  [乗取帰入走作送終売知分切やな]れ [倒渡貸許]せ
`);

const PRAISE = oneOf(`
  お買い得 お得 素敵 すてき 上手 立派 綺麗 きれい 便利 最高 天才 完璧 美人 ぴったり おしゃれ オシャレ 幸せ 上出来 大したもの
  元気そう 楽しそう おいしそう 美味しそう 良さそう よさそう
`);

const FEAR = 'んじゃ(?:ない|ね[えぇー])(?=だろうな|でしょうね)';

export const shukuyaku = {
  // もう行かなきゃ、遅れる must go, too.
  'nakya-soon': {
    re: `(?<=(?:もう|そろそろ|早く|急いで|すぐに?)[^、。！!？?]{0,8})${anyOf(nakya)}(?=、)`,
    map: nakya,
  },
  // 行かなきゃ must go; 行かなきゃよかった and 死にたくなきゃ only suppose.
  nakya: {
    re: `(?<!く|じゃ|で)${anyOf(nakya)}(?=[ねなよ]{END}|[。！!？?…」]|$|って|と(?:思|おも|言|ね)|(?:だめ|ダメ|駄目|いけ|なら|なん|いかん|あかん|まず|マズ|やば|ヤバ)(?!ば))`,
    map: nakya,
  },
  'nakya-if': { re: `${anyOf(nakya)}(?!う)`, map: nakya },
  sorya: {
    re: `${anyOf(sorya)}(?!りゃ)|{NB}そら(?=そう|お前|あんた|無理)`,
    // ありゃ、雨だ: a cry of surprise.
    exclude: '{NB}ありゃ(?=[、。！!っ])',
    map: { ...sorya, そら: 'それは' },
    guard: { xposNot: ['動詞'] },
  },
  'te-shimau': {
    re: `{VT}(?:(?=ちゃ{CHAU_TAIL})|(?=ちま)|(?=ちった))${anyOf(teShimau)}`,
    exclude: '(?:{NB}|[はがもをれの])めちゃ',
    guard: { prevXpos: ['動詞', '助動詞'] },
    map: teShimau,
  },
  'te-shimaou': {
    re: `(?:{VT}(?:(?=ちゃ{CHAU_TAIL})|(?=ちま))${anyOf(teShimaou)}|{VD}(?:(?=じゃ{CHAU_TAIL})|(?=じま))${anyOf(deShimaou)})`,
    guard: { prevXpos: ['動詞', '助動詞'] },
    map: { ...teShimaou, ...deShimaou },
  },
  'de-shimau': {
    re: `{VD}(?:(?=じゃ{CHAU_TAIL})|(?=じま))${anyOf(deShimau)}`,
    guard: { prevXpos: ['動詞'] },
    map: deShimau,
  },
  // まだ終わっちゃいない
  'cha-inai': {
    re: '(?:{VT}ちゃ|{VD}じゃ)(?=い(?:ない|なかっ|ね[えぇー]|られ|らん))',
    unit: 'any',
    map: { ちゃ: 'ては', じゃ: 'では' },
  },
  // 馬鹿言ってんじゃない
  'ten-janai': {
    re: '(?:{VT}て|{VD}で)んじゃない(?=(?:わ?よ|ぞ)(?:[。！!」]|$))',
    unit: 'any',
    map: { てんじゃない: 'ているのではない（するな）', でんじゃない: 'でいるのではない（するな）' },
  },
  'te-wa': {
    re: '(?<=く|{VT})ちゃあ?(?!{CHAU_TAIL}|[んめ]|く(?!れ))',
    exclude:
      '(?:{NB}|[はがもをれの])めちゃ|く?ちゃくちゃ|ぶっちゃけ|こっちゃ(?=な|ね)|っちゃ(?=けど)',
    guard: { xpos: ['助詞-接続助詞'] },
    to: 'ては',
  },
  'de-wa-verb': {
    re: '{VD}(?<!{NB}そ?[んい])じゃあ?(?!ろう|った)',
    guard: { xpos: ['助詞-接続助詞'], prevXpos: ['動詞'] },
    to: 'では',
  },
  'te-n': {
    re: `(?<={VT}(?=て)|{VD}(?=で))(?:[てで]ん(?=じゃん)|${anyOf(teN)})`,
    exclude: '(?:ない|た|っつ|[一-龯][くうすつむぶぐる])ってん',
    unit: 'any',
    map: { ...teN, てん: 'ているん', でん: 'でいるん' },
  },
  'te-iru': {
    re: `{VT}(?:${anyOf(teIru)}|てっ(?=から(?!か)|けど|し{END}))(?!ん(?:な(?!ら)|ね)|っしゃ|し[たて]|も[れう])`,
    exclude: 'やってられ', // who can't go on like this
    guard: { xpos: ['動詞-非自立', '助詞-接続助詞'] },
    map: { ...teIru, てっ: 'ている' },
  },
  'de-iru': {
    re: `{VD}${anyOf(deIru)}`,
    guard: { xpos: ['動詞-非自立', '助詞-接続助詞'], prevXpos: ['動詞'] },
    map: deIru,
  },
  'te-inai': {
    re: `(?:{VT}${anyOf(teInai)}|{VD}${anyOf(voiced(teInai))})`,
    // 態度がなってない: it is no good. 遠くなってしまってねえ only draws breath.
    exclude:
      '(?:が|まるで|てんで)なってな[いか]|(?:しまっ|ちゃっ|じゃっ|まし|くださっ|いただい)てね[えぇー]',
    guard: { xpos: ['動詞-非自立', '助詞-接続助詞'], prevXpos: ['動詞', '助動詞'] },
    map: { ...teInai, ...voiced(teInai) },
  },
  // 見てないで手伝え
  'te-inaide': {
    re: '(?:{VT}て|{VD}で)ないで(?!す|しょ|し)',
    unit: 'any',
    guard: { prevXpos: ['動詞', '助動詞'] },
    map: { てないで: 'ていないで', でないで: 'でいないで' },
  },
  'te-ireba': {
    re: `(?:{VT}${anyOf(teIreba)}|{VD}${anyOf(voiced(teIreba))})`,
    guard: { xpos: ['動詞-非自立', '助詞-接続助詞'], prevXpos: ['動詞', '助動詞'] },
    map: { ...teIreba, ...voiced(teIreba) },
  },
  hottoku: {
    re: anyOf(hottoku),
    map: hottoku,
  },
  'te-oku': {
    re: `{VT}${anyOf(teOku)}`,
    exclude: `${BETTER_NOT}と`,
    guard: { xpos: ['動詞-非自立'], lemmaRe: '^とく$' },
    map: teOku,
  },
  'de-oku': {
    re: `{VD}${anyOf(deOku)}`,
    guard: { xpos: ['動詞-非自立'], lemmaRe: '^どく$' },
    map: deOku,
  },
  'te-iku': {
    re: `(?<={VT}(?=て)|{VD}(?=で))${TE_IKU}`,
    guard: { xpos: ['助詞-接続助詞'] },
    map: teIku,
  },
  // 置いてっちゃうよ
  'te-icchau': {
    re: '(?:{VT}て|(?<=ん)で)っちゃ(?:う|った|って|い)',
    unit: 'any',
    map: {
      ...inflect({ てっちゃ: 'ていってしま', でっちゃ: 'でいってしま' }, 'う った って い'),
    },
  },
  // 怒るかんな
  kan: { re: 'かん(?=[なね]{END})', guard: { xpos: ['助詞-接続助詞'] }, to: 'から' },
  'reba-rya': {
    re: `${anyOf(conditional)}(?!あ?し(?:ない|ね|ま))`,
    exclude: 'たちゃ',
    guard: { xpos: ['動詞'], prevConj: ['仮定縮約'] },
    map: conditional,
  },
  // The analyser gives up on the long あ: 行きゃあいい.
  'ba-yaa': {
    re: '(?<=[一-龯])[きぎしにびみ]ゃあ(?=いい|良い|よ[かい]|なん|{END})',
    unit: 'any',
    map: conditional,
  },
  'kereba-kerya': {
    re: 'けりゃあ?|きゃあ?',
    guard: { xpos: ['形容詞', '助動詞'], prevConj: ['仮定縮約'] },
    to: 'ければ',
  },
  'n-node': {
    re: 'ん(?=で(?!す|し|は))',
    exclude: '(?:あんた|アンタ|お前|あなた)なんで', // why
    guard: {
      ...afterPhrase,
      xpos: ['助詞-接続助詞', '名詞-非自立'],
      tokenText: ['んで', 'ん'],
      tokenStart: true,
    },
    to: 'の（ので）',
  },
  // 泣くんじゃない forbids; 泣くんじゃない？ supposes.
  'n-noja-nai': {
    re: '(?<=[るうくぐすつぬぶむ])(?<![てで]い?る)んじゃない(?=(?:わ?よ|ぞ|の)?(?:[。！!」]|$))',
    unit: 'any',
    guard: { prevXpos: ['動詞'], prevConj: ['基本形'], prevLemmaNot: '^(?:{NONVOL})$' },
    to: 'のではない（するな）',
  },
  'n-noja': {
    re: 'ん(?=じゃ(?!ん|{END}|[よがなろぞ](?!い|かっ|く)))',
    exclude: FEAR,
    guard: { ...afterPhrase, xpos: ['名詞-非自立', '接続詞'], tokenStart: true },
    to: 'の（のでは）',
  },
  'n-noda': {
    re: 'ん(?=だ)',
    exclude: 'なんだっけ|{NB}んだ(?:んだ|{END})', // んだんだ agrees, in the north
    guard: { ...afterPhrase, xpos: ['名詞-非自立'], tokenStart: true },
    to: 'の（のだ）',
  },
  // まさか、裏切ったんじゃ… and 裏切ったんじゃないだろうな
  'nja-fear': {
    re: `(?<=[いるただうくぐすつぬぶむ])(?:んじゃ(?=[…‥・])|${FEAR})`,
    unit: 'any',
    to: 'のではないか',
  },
  // 震えてんじゃねえか
  'te-nja-nai-ka': {
    re: '(?:{VT}て|{VD}で)んじゃ(?:ない|ね[えぇー])(?=か)|(?<=決まっ|分かっ|でき|似合っ)てんじゃ(?:ない|ね[えぇー])(?={END})',
    unit: 'any',
    map: table(`
      ているではない てんじゃない てんじゃねえ てんじゃねぇ てんじゃねー
      でいるではない でんじゃない でんじゃねえ でんじゃねぇ でんじゃねー
    `),
  },
  // 来ないんじゃ、仕方ない
  'nja-if': { re: '(?<=[いるただうくぐすつぬぶむ])んじゃ(?=、)', unit: 'any', to: 'のでは' },
  'n-no': {
    re: '(?<!{NB}な)ん(?=で(?:す|し)|か|や|ちゃう|なら|じゃ(?:{END}|[よがなろぞ])|{END}|[はがもをに])',
    exclude: 'なんか(?!{END})',
    guard: { ...afterPhrase, xpos: ['名詞-非自立', '助詞'], tokenStart: true },
    to: 'の',
  },
  ssu: { re: 'っす(?=[かねよわしなけ]|から|{END})', to: 'です' },
  // またあんパンすか。
  'noun-su': {
    re: '(?<=[ァ-ヶー一-龯]|マジ|まじ|そう|なん|いい)す(?=か(?:ね|{END}|[そこあ]れ))',
    exclude: '[一-龯]すか?{END}',
    unit: 'any',
    to: 'です',
  },
  nsu: {
    re: '(?<=[うくぐすつぬぶむるいただな])んす(?=[かねよけ]|から|{END})',
    unit: 'any',
    to: 'んです',
  },
  'ja-arumaishi': {
    re: 'じゃ(?:あるまいし|ないんだから)',
    unit: 'any',
    map: { じゃあるまいし: 'ではあるまいし', じゃないんだから: 'ではないのだから' },
  },
  'ou-janai': {
    re: '(?<=[おこごそとのぼもよろ]う)(?<!だろう|でしょう)じゃ(?:ない|ね[えぇー])か?',
    guard: { prevXpos: ['助動詞'] },
    unit: 'any',
    to: 'ではないか',
  },
  // 言ったじゃない, 仲じゃねえか: no denial, but a call for a nod.
  'ja-nai-ka': {
    re: 'じゃ(?:(?:ない|ね[えぇー])(?=(?:(?:です|っす)?か|の|かよ|のよ)?{END})|ありません(?=か{END}))',
    guard: { prevXpos: ['動詞', '形容詞', '助動詞'] },
    exclude: 'んじゃ|みたいじゃ|{NB}そうじゃ(?:ない|ね[えぇー])(?!か)',
    unit: 'any',
    to: 'ではない（か）',
  },
  // あの人じゃない？
  'ja-nai-q': {
    re: 'じゃ(?:ない|ね[えぇー])(?=の?[？?])',
    exclude: '(?:ん|わけ|訳)じゃ',
    unit: 'any',
    to: 'ではないか',
  },
  // いい奴じゃないか
  'ja-nai-noun': {
    re: 'じゃ(?:ない|ね[えぇー])(?=(?:です)?か(?:よ|ね|な)?{END})',
    guard: { prevXposNot: ['名詞-非自立'] },
    unit: 'any',
    to: 'ではない（か）',
  },
  // 百円なんて、お買い得じゃない: nobody doubts it.
  'ja-nai-praise': {
    re: `(?<=${PRAISE})じゃ(?:ない|ね[えぇー])(?=の?{END})`,
    exclude: '(?:全然|別に|あん?まり|そんなに|ちっとも|少しも|[はも])[^。、！？!?]{0,6}じゃ',
    unit: 'any',
    to: 'ではない（か）',
  },
  // 怒ってるんじゃない？ has been explained with its ん; 鞄の中じゃないの denies nothing.
  'ja-nai': {
    re: anyOf(janai),
    exclude: 'んじゃ(?:ない|ね[えぇー])(?:(?:です|っす)?か|の?[？?])|[中上下前横隣]じゃないの{END}',
    map: janai,
  },
  // Alone じゃ opens a new turn; after a noun it is では. At the end of a phrase it is an old man's だ.
  jaa: {
    re: '(?<!{JP})じゃ[あぁー]?(?!け[んえ]|ん|と|ま[だなをし]|が[いり]|り)',
    guard: {
      xpos: ['接続詞', '助詞', '助動詞', '感動詞'],
      tokenText: ['じゃ', 'じゃあ', 'じゃー'],
      tokenStart: true,
    },
    to: 'では',
  },
  // これじゃ、だめだ; これじゃ。 leaves the rest out. そうじゃ、 is an old man's だ.
  'noun-ja': {
    re: '(?<={JP})じゃ[あぁー]?(?!{END}|[のろよなったがけぞ]|から)(?!ん|と|ま[だなをし]|が[いり]|り)|(?<={JP})(?<!わし|そう|そい|何[奴者]|曲者|誰|どこ|さらば|[んの何])じゃ[あぁー]?(?=、)|(?<=[こそあど]んなん)じゃ[あぁー]?(?=、)|(?<=[こそあ]れ|[こそ]こ|まま|だけ|ばかり|くらい|ぐらい|一人|ひとり)じゃ[あぁー]?(?=。|$)',
    exclude: 'それじゃあ',
    guard: {
      xpos: ['接続詞', '助詞', '助動詞'],
      tokenText: ['じゃ', 'じゃあ', 'じゃー'],
      tokenStart: true,
    },
    to: 'では',
  },
  'ieba-ya': {
    re: '(?<=[うとては])(?:言|い)やあ?(?=いい|良い|よ[かい]|分か|わか|{END})',
    unit: 'any',
    to: '言えば',
  },
  'ya-shinai-stem': {
    re: '(?<=[出寝見来]|[えけせてべめれ])や(?=し(?:ない|ね[えぇー]|ません))',
    unit: 'any',
    to: 'は（しない）',
  },
  sasu: {
    re: '(?<=わ|帰ら|やら|入ら|座ら|寄ら|休ま|行か|飲ま|持た)し(?=て(?:くれ|くだ|もら|やれ|やる|おけ|[よね]?{END}))|(?<=(?<![一-龯])見)し(?=て)',
    exclude: '[遣現表著]わし',
    unit: 'any',
    to: 'せ',
  },
  'ya-shinai': {
    re: '(?:りゃ|きゃ|しゃ|みゃ|びゃ|にゃ|や)あ?(?=し(?:ない|ね[えぇー]|ません))',
    guard: { xpos: ['動詞'], prevConj: ['仮定縮約'] },
    to: 'は（しない）',
  },
  'n-chi': {
    re: '(?<=俺|僕|私|ぼく|おれ|うち|お前|あんた|あいつ|こいつ|君)ん(?=[ちとな中]|だ(?:[よぞろ]|{END}))|(?<=[こそ]こ)ん(?=とこ)|(?<=[一-龯])ん(?=中|とき|時|とこ)',
    exclude: '真ん中',
    unit: 'any',
    to: 'の',
  },
  'te-ageru': {
    re: '{VT}た(?:げる|げて|げた|げよう?)',
    guard: { xpos: ['動詞-非自立'] },
    map: inflect({ た: 'てあ' }, 'げる げて げた げよう げよ'),
  },
  'sonna-n': { re: '(?<=[そこあど]んな)ん(?![かてぞだや])', unit: 'any', to: 'の' },
  'n-nasai': {
    re: '(?<={JP})ん(?=なさい)',
    guard: { xpos: ['動詞'] },
    to: 'り',
  },
  // 気をつけんのよ tells to take care; the analyser hears a negative.
  'n-runo': {
    re: '(?<=[えけせてねべめれげぜ])ん(?=の(?:よ|か|は|が|も|[一-龯]|{END}))|(?<=[えけせてねべめれげぜ見寝出ぎ])ん(?=だ(?:[よぞぜなねろ]|から|けど|って|し|{END}))',
    exclude: '(?<!すぎ|過ぎ)んだろ',
    guard: { xpos: ['助動詞', '名詞-非自立'], prevConj: ['未然', '連用形'] },
    to: 'る',
  },
  // 忘れんな forbids to forget; the analyser hears a negative here, too.
  'n-runa': {
    re: `${FORBIDDEN}ん(?=な(?:よ|って|っ|{END}))`,
    // ぼちぼちでんな
    exclude: `${CANNOT}んな|(?<![撫茹奏愛])でんな`,
    unit: 'any',
    to: 'る',
  },
  tacha: { re: '(?<=[俺僕私]|あたし|お前|おめえ|てめえ)たちゃあ?', unit: 'any', to: 'たちは' },
  ssho: { re: '(?<={JP})っしょ(?!う|っ)', guard: { xpos: ['助動詞'] }, to: 'でしょう' },
  'ru-kara': {
    re: '(?<=[すや来くれきえけせてべめ])っ(?=から(?!か)|けど|ぞ{END})|(?<=[すや来く])っ(?=かな?{END})|(?<=[えけせてべめれ])っ(?=(?:かよ?|ぞ){END})',
    unit: 'any',
    to: 'る',
  },
  // もう寝よ, 帰ろ: the rest of 寝よう and 帰ろう.
  'ou-short': {
    re: '(?<=[一-龯ぁ-ん])[おこごそとのぼもよょろ](?=[ねなやか]?{END}|っと{END})(?!、と)',
    // 書状を読み上げよ orders, as it did of old.
    exclude:
      '早う[^、。]{0,4}よ|[そせ]やそ|られよ|出でよ|であろ|きっしょ|こしょ|(?:なん|何)しよ|を[^、。！!？?]{0,6}[えけげせてねべめれ]よ|(?:答え|述べ|伝え|控え|備え)よ|に入れよ',
    guard: { prevConj: ['未然ウ接続'] },
    special: 'append-u',
    unit: 'any',
  },
  // もう寝よ。 with a full stop the analyser hears a mere よ.
  'ou-stem': {
    re: '(?<=[えけげせてねべめれ見寝]|[てで]み)よ(?=[。！!]|っと{END})',
    exclude: 'を[^、。！!？?]{0,6}[えけげせてねべめれ見]よ|(?:答え|述べ|伝え|控え|備え)よ',
    guard: { xpos: ['助詞-終助詞'], prevXpos: ['動詞'], prevConj: ['連用形'] },
    special: 'append-u',
  },
  // 怒ってたって言う
  'te-tatte': {
    re: '(?:{VT}て|(?<=ん)で)た(?=って(?:言|い[うっ]|思|聞))',
    unit: 'any',
    map: { てた: 'ていた', でた: 'でいた' },
  },
  // 窓からなら行けんだろ
  'ke-ndaro': {
    re: '(?<=なら[^、。！!？?]{0,4}[けせてねべめれえげ])ん(?=だろ)',
    unit: 'any',
    to: 'る',
  },
  // 急がんでよい
  'n-de': {
    re: '(?<=[一-龯][かがさたならわばま])んで(?=よい|いい|ええ|もよ)',
    exclude: '(?:膨ら|黄ば|汗ば)んで',
    unit: 'any',
    to: 'なくて',
  },
  // 行こっか, 食べよっか
  'ou-kka': {
    re: '[おこごそとのぼもよろ]っ(?=かな?{END})',
    guard: { xpos: ['動詞', '助動詞'] },
    unit: 'any',
    map: Object.fromEntries([...'おこごそとのぼもよろ'].map((end) => [`${end}っ`, `${end}う`])),
  },
  // 怒んなって: the analyser hears なって.
  'n-natte': {
    re: '(?<={JP})ん(?=なって{END})',
    exclude: '[みこそあど]んな',
    unit: 'any',
    to: 'る',
  },
  // やつはいんのか asks whether he is there.
  // ついてる is one word to the analyser, the lucky one.
  tsuiteru: {
    re: '(?<=つい)て(?:る|た(?=[。！!？?よのねん]|$)|ない|ね[えぇー])',
    unit: 'any',
    map: table(`
      ている てる
      ていた てた
      ていない てない てねえ てねぇ てねー
    `),
  },
  // この村じゃ、よそ者は歓迎されない
  'place-ja': {
    re: '(?<=[村町街国家店校社所界代今昔日近京阪中上頃]|[こそ]こ|うち)じゃ(?=、)',
    unit: 'any',
    to: 'では',
  },
  // こうしてられるかな
  'te-rareru': {
    re: '(?<=[しっ見])てられ(?=る|な[いかく]|ます|ね[えぇー])',
    exclude: 'やってられ',
    unit: 'any',
    to: 'ていられ',
  },
  // 逆らや殺される
  'eba-ya': {
    re: '(?<=逆ら|もら|買|使|食|払|笑|戦)やあ?(?=いい|[一-龯])',
    unit: 'any',
    to: 'えば',
  },
  // キャラメル味じゃなきゃやだ
  'ja-nakya': { re: 'じゃ(?=なきゃ|なけりゃ|なくちゃ)', unit: 'any', to: 'で' },
  // 俺のなんだから
  'na-n': {
    re: '(?<=(?:[のうり一-龯ァ-ー]|ばっか|から|だけ|まで)な)ん(?=だ(?:から|よ|けど|ね|し|ろ)|です)',
    unit: 'any',
    to: 'の（のだ）',
  },
  // 約束してくんなきゃ
  'kun-nakya': { re: '(?<=[てで])くん(?=なきゃ|なくちゃ|なけりゃ)', unit: 'any', to: 'くれ' },
  // 主役は誰がやんの？
  'yaru-n': { re: '(?<=[がをも]|何|どう)やん(?=の|だろ|だよ)', unit: 'any', to: 'やる' },
  'aru-kara': { re: '(?<=[はがもに])あっ(?=から|けど)', unit: 'any', to: 'ある' },
  'iru-n': { re: '(?<=[はがもに]|誰か|奴|やつ)いん(?=の|だ)', unit: 'any', to: 'いる' },
  'aru-n': {
    re: '(?<=[がもは]|熱|金|用|暇|時間|文句|まだ)あん(?=の|じゃ|だ|で|な)',
    exclude: 'あんな[^らの]',
    unit: 'any',
    to: 'ある',
  },
  // やっとくから: the analyser hears やっと.
  'toku-kara': {
    re: '{VT}(?:とく(?=から|けど)|といて(?=[〜～])|とこう(?=と思|か?な?{END}))|(?<=っ)とき(?=や?{END})',
    unit: 'any',
    map: { とく: 'ておく', といて: 'ておいて', とこう: 'ておこう', とき: 'ておきなさい' },
  },
  // ぐずぐずしてっと
  'te-tto': { re: '{VT}てっと(?=さ?、|[一-龯ァ-ヶ])', unit: 'any', to: 'ていると' },
  // 読んでっから待って, 何やってっかなあ
  'te-rutsu': {
    re: '(?:{VT}て|(?<=[^な]ん)で)っ(?=から(?!か)|けど|とこ|ぞ|か(?:な?[あぁー]*|よ){END})',
    exclude: 'でっか{END}', // ですか in Osaka
    unit: 'any',
    map: { てっ: 'ている', でっ: 'でいる' },
  },
  // 行かねえんだよ
  'n-ee': { re: '(?<=[てね][えぇー])ん(?=だ|です|じゃ)', unit: 'any', to: 'の' },
  // 日が暮れちゃう: the analyser hears a noun.
  'chau-stem': {
    re: '(?<=[一-龯][えけげせてねべめれきぎじちにびみり])ちゃう',
    unit: 'any',
    to: 'てしまう',
  },
  'oba-chi': { re: '(?<=ちゃん|さん|くん)ち(?=[のにでへはがも、]|{END})', unit: 'any', to: 'の家' },
  // やめとけ, やめときな: nothing is done beforehand.
  'toke-tte': {
    re: `(?<!ほ)(?<={VT})とけ(?=って)|(?<=${BETTER_NOT})${anyOf(teOku)}`,
    unit: 'any',
    map: teOku,
  },
} satisfies Record<string, RuleBody>;
