// no-i18n: Japanese grammar
// Several sounds run together. Where the analyser tells the spoken form from its twins, a guard on
// the token does the choosing: て is a verb's て or the end of って.
import { anyOf, inflect, type RuleBody, spellings } from './forms';

/**
 * Two full forms are kept apart here: なきゃ and なけりゃ go back to なければ, なくちゃ to なくては. The rule that
 * uses this refuses a following う or っ, since なくちゃう and なくちゃった would hold ちゃう and not ては.
 */
const nakya = {
  ...spellings('なければ', ['なきゃ', 'なきゃあ', 'なけりゃ', 'なけりゃあ']),
  ...spellings('なくては', ['なくちゃ', 'なくちゃあ', 'なくっちゃ']),
};

/**
 * ありゃ has a twin: in 金がありゃ it is the verb, あれば, and not あれは. The sorya rule therefore turns down
 * tokens tagged as verbs, and leaves them to reba-rya, which asks for a verb. The rule also
 * refuses a second りゃ, so the cry ありゃりゃ isn’t read as あれは.
 */
const sorya = {
  ...spellings('それは', ['そりゃ', 'そりゃあ', 'そりゃー', 'そりゃぁ']),
  ...spellings('これは', ['こりゃ', 'こりゃあ', 'こりゃー', 'こりゃぁ']),
  ...spellings('あれは', ['ありゃ', 'ありゃあ', 'ありゃー', 'ありゃぁ']),
};

/**
 * Tails that are the same in the spoken and the full form. They stop where the two agree again,
 * and whatever follows stays in the text: in 食べちゃいます only ちゃい is matched and becomes てしまい, while
 * ます is left alone. わ does the same for ちゃわない.
 */
const SHIMAU = ['う', 'った', 'って', 'っち', 'い', 'おう', 'お', 'え', 'わ'];
/**
 * ちゃう and ちまう both go back to てしまう, so the two sets of keys share their values: 食べちゃった and 食べちまった
 * each give 食べてしまった. In the rule only ちゃ has to pass the {CHAU_TAIL} test, because ちゃ can also be
 * ては, which te-wa picks up when that tail is absent. めちゃ is excluded for the same reason: its ちゃ
 * belongs to the word.
 */
const teShimau = { ...inflect('ちゃ', 'てしま', SHIMAU), ...inflect('ちま', 'てしま', SHIMAU) };
/**
 * The voiced twin, for verbs whose て form ends in で: 死んじゃった is 死んでしまった, 飲んじまう is 飲んでしまう. Its rule
 * asks for a verb before it, because じゃ after a noun is では.
 */
const deShimau = { ...inflect('じゃ', 'でしま', SHIMAU), ...inflect('じま', 'でしま', SHIMAU) };

/** What stands where いる is worn down to nothing: 見てた, 見てない, 見てます. */
const IRU = [
  'る',
  'た',
  'ない',
  'なかっ',
  'なく',
  'なきゃ',
  'ねえ',
  'ねぇ',
  'ねー',
  'ます',
  'まし',
  'ませ',
  'て',
  'ろ',
  'りゃ',
  'れば',
  'ら',
  'りゃあ',
  'なさい',
  'ちゃ',
  'たい',
];
/**
 * Only the い is put back; a tail that is itself contracted stays so. 食べてりゃ becomes 食べていりゃ and 見てちゃ
 * becomes 見ていちゃ, while 見てて becomes 見ていて. The bare ら would also catch the start of やってらんない, where
 * the meaning is “can’t”, so the te-iru rule stops before んな and んね.
 */
const teIru = inflect('て', 'てい', IRU);
/**
 * The same tails after a voiced て form: 読んでた is 読んでいた. で is a particle after nouns too, and でた or
 * でます can be the verb 出る, so the de-iru rule also wants a verb in front, which te-iru doesn’t ask.
 */
const deIru = inflect('で', 'でい', IRU);

/**
 * Written out in full because ん doesn’t stand for the same thing in each row. In てんの it is only
 * the worn-down る: してんの is しているの. In てんだ it covers る and the explanatory ん together, so してんだ is
 * しているんだ, and てんすか gets its で back as well. A shared stem with tails would lose that difference.
 * The で rows are listed separately, so a row added for て does nothing for で. The rule lets て
 * follow only {VT}, and で only {VD}.
 */
const teN = {
  てんの: 'ているの',
  てんだ: 'ているんだ',
  てんじゃ: 'ているんじゃ',
  てんで: 'ているんで',
  てんな: 'ているんな',
  てんすか: 'ているんですか',
  でんの: 'でいるの',
  でんだ: 'でいるんだ',
  でんじゃ: 'でいるんじゃ',
  でんで: 'でいるんで',
};

/**
 * Shared by ほっとく, とく and どく: 見といて takes とい to ておい and leaves て, giving 見ておいて. With と in front,
 * several of these tails spell everyday words, such as とき, とか and とこ. That is why te-oku and
 * de-oku check that the token’s dictionary form is とく or どく. ほっと is distinctive enough to be
 * matched with no guard.
 */
const OKU = ['く', 'い', 'き', 'け', 'か', 'こ'];

/**
 * 行く after a て form, with its い dropped: 持ってった is 持っていった, 飛んでった is 飛んでいった. The te-iku pattern
 * stops at か or け and merely looks ahead at ない or ば, so the text to look up is てか, not てかない. The
 * rule therefore adds the short keys to these: か for て, and く, か, け for で. It has no to beside its
 * map, so a form added to the pattern needs a key too.
 */
const iku = {
  ...inflect('て', 'てい', ['く', 'った', 'って', 'こう', 'かない', 'けば', 'け']),
  ...inflect('で', 'でい', ['った', 'って', 'こう']),
};

/** 行きゃ is 行けば: the last sound of the stem melts into ゃ. */
const conditional = {
  りゃ: 'れば',
  きゃ: 'けば',
  ぎゃ: 'げば',
  しゃ: 'せば',
  ちゃ: 'てば',
  にゃ: 'ねば',
  びゃ: 'べば',
  みゃ: 'めば',
  りゃあ: 'れば',
  きゃあ: 'けば',
};

/**
 * The first five tails are common to both sides, so じゃなかった becomes ではなかった with its た untouched.
 * The rough じゃねえ has no such match and goes straight to ではない, which drops the roughness along with
 * the contraction. The jaa rule refuses な after じゃ inside a sentence, leaving those cases to this
 * table.
 */
const janai = {
  ...inflect('じゃ', 'では', ['ない', 'なかっ', 'なく', 'なさ', 'ありません']),
  ...spellings('ではない', ['じゃねえ', 'じゃねぇ', 'じゃねー']),
};

/** ん for の stands after a whole phrase: 来たん, 静かなん, 行くん. */
const afterPhrase = { prevConj: ['基本形', '体言接続', '連用タ接続'] };

/**
 * The pattern finds a spelling, exclude drops known look-alikes, and guard asks the analyser’s
 * tags which twin it is. Some rules divide a sound between them and must change together: reba-rya
 * skips りゃ or きゃ before しない, and ya-shinai takes just that, so 行きゃ is 行けば but 行きゃしない is 行きは（しない）.
 * Both rely on the tag 仮定縮約. In n-node, n-noja and n-noda only ん is replaced, since で, じゃ or だ is
 * merely looked at; the brackets show the whole reading, as in の（ので）. n-no takes ん before です, か or
 * an end, where plain の will do.
 */
export const shukuyaku = {
  nakya: { re: `${anyOf(nakya)}(?!う|っ)`, map: nakya },
  sorya: { re: `${anyOf(sorya)}(?!りゃ)`, map: sorya, guard: { xposNot: ['動詞'] } },
  'te-shimau': {
    re: `{VT}(?:(?=ちゃ{CHAU_TAIL})|(?=ちま))${anyOf(teShimau)}`,
    exclude: '(?:{NB}|[はがもをれの])めちゃ',
    guard: { xposNot: ['動詞-自立'] },
    map: teShimau,
  },
  'de-shimau': {
    re: `{VD}(?:(?=じゃ{CHAU_TAIL})|(?=じま))${anyOf(deShimau)}`,
    guard: { prevXpos: ['動詞'] },
    map: deShimau,
  },
  'te-wa': {
    re: '(?<=く|{VT})ちゃあ?(?!{CHAU_TAIL}|[んくめ])',
    exclude: '(?:{NB}|[はがもをれの])めちゃ|く?ちゃくちゃ|ぶっちゃけ',
    guard: { xpos: ['助詞-接続助詞'] },
    to: 'ては',
  },
  'de-wa-verb': {
    re: '{VD}じゃあ?',
    guard: { xpos: ['助詞-接続助詞'], prevXpos: ['動詞'] },
    to: 'では',
  },
  'te-n': {
    re: `(?<={VT}(?=て)|{VD}(?=で))${anyOf(teN)}`,
    guard: { xpos: ['動詞-非自立', '助詞-接続助詞'] },
    map: teN,
  },
  'te-iru': {
    re: `{VT}${anyOf(teIru)}(?!ん(?:な|ね))`,
    guard: { xpos: ['動詞-非自立', '助詞-接続助詞'] },
    map: teIru,
  },
  'de-iru': {
    re: `{VD}${anyOf(deIru)}`,
    guard: { xpos: ['動詞-非自立', '助詞-接続助詞'], prevXpos: ['動詞'] },
    map: deIru,
  },
  hottoku: {
    re: anyOf(inflect('ほっと', '放ってお', OKU)),
    map: inflect('ほっと', '放ってお', OKU),
  },
  'te-oku': {
    re: `{VT}${anyOf(inflect('と', 'てお', OKU))}`,
    guard: { xpos: ['動詞-非自立'], lemmaRe: '^とく$' },
    map: inflect('と', 'てお', OKU),
  },
  'de-oku': {
    re: `{VD}${anyOf(inflect('ど', 'でお', OKU))}`,
    guard: { xpos: ['動詞-非自立'], lemmaRe: '^どく$' },
    map: inflect('ど', 'でお', OKU),
  },
  // 待ってって言う quotes 待って.
  'te-iku': {
    re: `(?<={VT}(?=て)|{VD}(?=で))(?:[てで]く(?={END}|[とけねよかぞぜわのん])|[てで]った|[てで]って(?!{SAY})|[てで]こう(?={END}|か|と|ぜ|よ|ね)|[てで]か(?=な[いかくき])|[てで]け(?=ば|よ|{END}))`,
    guard: { xpos: ['助詞-接続助詞'] },
    map: {
      ...iku,
      ...inflect('て', 'てい', ['か']),
      ...inflect('で', 'でい', ['く', 'か', 'け']),
    },
  },
  'reba-rya': {
    re: `${anyOf(conditional)}(?!し(?:ない|ね|ま))`,
    exclude: 'たちゃ',
    guard: { xpos: ['動詞'], prevConj: ['仮定縮約'] },
    map: conditional,
  },
  'kereba-kerya': {
    re: 'けりゃあ?|きゃあ?',
    guard: { xpos: ['形容詞', '助動詞'], prevConj: ['仮定縮約'] },
    to: 'ければ',
  },
  'n-node': {
    re: 'ん(?=で(?!す|し))',
    guard: {
      ...afterPhrase,
      xpos: ['助詞-接続助詞', '名詞-非自立'],
      tokenText: ['んで', 'ん'],
      tokenStart: true,
    },
    to: 'の（ので）',
  },
  'n-noja': {
    re: 'ん(?=じゃ(?!ん))',
    guard: { ...afterPhrase, xpos: ['名詞-非自立', '接続詞'], tokenStart: true },
    to: 'の（のでは）',
  },
  'n-noda': {
    re: 'ん(?=だ)',
    exclude: 'なんだっけ',
    guard: { ...afterPhrase, xpos: ['名詞-非自立'], tokenStart: true },
    to: 'の（のだ）',
  },
  'n-no': {
    re: '(?<!{NB}な)ん(?=で(?:す|し)|か|や|ちゃう|{END}|[はがもをに])',
    exclude: 'なんか(?!{END})',
    guard: { ...afterPhrase, xpos: ['名詞-非自立', '助詞'], tokenStart: true },
    to: 'の',
  },
  ssu: { re: 'っす(?=[かねよわしなけ]|から|{END})', to: 'です' },
  nsu: {
    re: '(?<=[うくぐすつぬぶむるいただな])んす(?=[かねよけ]|から|{END})',
    unit: 'any',
    to: 'んです',
  },
  'ja-nai': { re: `${anyOf(janai)}`, map: janai },
  // Alone じゃ opens a new turn; after a noun it is では. At the end of a phrase it is an old man's だ.
  jaa: {
    re: '(?:(?<!{JP})じゃ[あぁー]?|(?<={JP})じゃ[あぁー]?(?!{END}|[のろよなったがけ]|から))(?!ん|と|ま[だなをし]|が[いり]|り)',
    guard: { xpos: ['接続詞', '助詞', '助動詞'], tokenText: ['じゃ', 'じゃあ'], tokenStart: true },
    to: 'では',
  },
  'iya-ieba': {
    re: '(?<=[うとては])(?:言|い)やあ?(?=いい|良い|よ[かい]|分か|わか|{END})',
    unit: 'any',
    to: '言えば',
  },
  'ya-shinai': {
    re: '(?:りゃ|きゃ|しゃ|みゃ|びゃ|や)(?=し(?:ない|ね[えぇー]|ません))',
    guard: { xpos: ['動詞'], prevConj: ['仮定縮約'] },
    to: 'は（しない）',
  },
  'n-chi': {
    re: '(?<=俺|僕|私|うち|お前|あんた|あいつ|こいつ|君)ん(?=[ちとな中])',
    unit: 'any',
    to: 'の',
  },
  'te-ageru': {
    re: '{VT}た(?:げる|げて|げた|げよう)',
    guard: { xpos: ['動詞-非自立'] },
    map: inflect('た', 'てあ', ['げる', 'げて', 'げた', 'げよう']),
  },
} satisfies Record<string, RuleBody>;
