/*
 * Types whole lines key by key and checks whether they end as passed, wrong or open. Most cases go
 * one way: a text becomes a target through `typingTargetFor`, `begin` opens a session on it,
 * `type` feeds the keys in and `outcome` names the result. The tables pair a text with keys that
 * must pass and keys that must fail, so a rule that gets looser is noticed as well as one that
 * gets stricter. Other cases look at the units, hints and gaps of a target, at the key matcher
 * alone, and at what is shown when a line is typed from hearing.
 */
import { describe, expect, test } from 'vitest';
import { tokenizePlainLine } from '../../../../src/text/plainWords';
import type { RubyBlock } from '../../../../src/text/words';
import { isWorthTyping } from '../nextLineToType';
import { blindTypingView } from './blindView';
import { romajiToKana } from './japanese/romajiKeys';
import { createKeyMatcher } from './keyMatcher';
import { typingVariantsOf } from './letterKeys';
import {
  aheadLength,
  createTypingSession,
  hasTypingError,
  isTypingPassed,
  type TypingSession,
  typeBackspace,
  typeKey,
} from './rightAndWrongKeys';
import { type TypingTarget, typingHintOf } from './typingTarget';
import { typingTargetFor } from './whatIsTyped';

/**
 * The places in the text are all 0, as these blocks are made by hand and not cut from a line.
 */
const block = (kind: RubyBlock['kind'], top: string, bottom: string | null = null): RubyBlock => ({
  kind,
  top,
  bottom,
  start: 0,
  end: 0,
  word: 0,
});
/**
 * Each text becomes a block of its own, though the units are counted through all of them.
 */
const kana = (...texts: string[]) =>
  typingTargetFor(
    'ja',
    texts.map((text) => block('kana', text)),
  );
/**
 * Puts the whole text into one block, blanks and punctuation included, without cutting it into
 * words first.
 */
const letters = (lang: string, text: string) => typingTargetFor(lang, [block('word', text)]);
/**
 * Makes a fresh session at each call, so one target can serve many attempts. In kana mode the
 * matcher is not used.
 */
const begin = ({ units, mode, matcher }: TypingTarget) => createTypingSession(units, mode, matcher);

/** `<` takes a key back. */
const type = (session: TypingSession, keys: string) =>
  [...keys].reduce(
    (now, key) => (key === '<' ? typeBackspace(now) : typeKey(now, key).session),
    session,
  );

/**
 * A mistake is looked for first. What is neither wrong nor complete is open, like มา after m
 * alone.
 */
function outcome(session: TypingSession): string {
  if (hasTypingError(session)) return 'wrong';
  return isTypingPassed(session) ? 'passed' : 'open';
}

// Stepping back has two sizes here. Keys that haven't made a kana go one by one, so kaxq needs two
// steps to lose q and x. A wrong kana goes as a whole, so after kata one step removes た, and after
// konnyu the y must be typed again.
describe('typing kana', () => {
  // An apostrophe does no harm between kana but is wrong after an open k. One n before a vowel or
  // another n may still belong to the next kana, which is why kona fails for こんな while gennin
  // passes for げんいん.
  test.each([
    // One n is enough for ん, and nn is as good.
    ['こんな', 'konna', 'passed'],
    ['こんな', 'kona', 'wrong'],
    ['かんじ', 'kanji', 'passed'],
    ['かんじ', 'kannzi', 'passed'],
    ['こんや', 'konnya', 'passed'],
    ['こんや', "kon'ya", 'passed'],
    ['ほんやく', 'honnyaku', 'passed'],
    ['きんようび', 'kinnyoubi', 'passed'],
    ['げんいん', 'gennin', 'passed'],
    ['こんにちは', 'konnnichiha', 'passed'],
    ['こんにゃく', 'konnyaku', 'passed'],
    ['こんや', 'konnyu', 'wrong'],
    ['こんや', 'konnyq<a', 'passed'],
    ['こんや', 'konnyu<ya', 'passed'],
    ['かん', 'kann', 'passed'],

    ['まっちゃ', 'matcha', 'passed'],
    ['まっちゃ', 'maccha', 'passed'],
    ['きっと', 'kixtuto', 'passed'],
    ['きっと', 'kitt<<<kitto', 'passed'],
    ['かさ', "k'", 'wrong'],
    ['かさ', "'kasa", 'passed'],
    ['かさ', 'kaxq', 'wrong'],
    ['かさ', 'kaxq<<sa', 'passed'],
    ['かさ', 'kata', 'wrong'],
    ['かさ', 'kata<sa', 'passed'],
    ['てぃ', 'texi', 'passed'],
    ['てぃ', 'tei', 'wrong'],
    ['しゃ', 'si', 'wrong'],
    // No key gives ねぇ at once.
    ['ねぇ、きゃあ', 'nexekyaa', 'passed'],
  ])('%s by %s: %s', (text, keys, expected) => {
    expect(outcome(type(begin(kana(text)), keys))).toBe(expected);
  });

  // `rest` holds the keys that have not become kana. After tc it can still grow, as tcha gives
  // っちゃ; xq can't become anything, so it is invalid.
  test('converts letters as they come', () => {
    expect(
      ['nna', "n'", 'nky', 'n-', 'xq', 'tc', 'tcha'].map((text) => romajiToKana(text)),
    ).toEqual([
      { out: 'んな', rest: '', invalid: false },
      { out: 'ん', rest: '', invalid: false },
      { out: 'ん', rest: 'ky', invalid: false },
      { out: 'んー', rest: '', invalid: false },
      { out: '', rest: 'xq', invalid: true },
      { out: '', rest: 'tc', invalid: false },
      { out: 'っちゃ', rest: '', invalid: false },
    ]);
  });

  // Six characters make five units, since ﾃ and ｨ are typed together as てぃ. ﾊﾟ is two code units
  // but one shown character. The line keeps its half-width form on screen while the units are
  // hiragana.
  test('asks for half-width katakana, too', () => {
    const { units, groups } = typingTargetFor('ja', [block('katakana', 'ﾃｨｰﾊﾟｯｸ')]);
    expect(units).toEqual(['てぃ', 'ー', 'ぱ', 'っ', 'く']);
    expect(groups[0]?.chars.map(({ ch }) => ch)).toEqual(['ﾃ', 'ｨ', 'ｰ', 'ﾊﾟ', 'ｯ', 'ｸ']);
  });

  test('asks for the reading of kanji and for katakana as hiragana', () => {
    const target = typingTargetFor('ja', [
      block('kanji', 'きょう', '今日'),
      block('katakana-en', 'ラーメン', 'ramen'),
      block('punct', '。'),
      block('kana', 'ょ'),
    ]);
    // Units are counted through the whole line, so ラ in the second block has unit 2, after きょ and
    // う. The full stop gives none, and the ょ behind it stands alone because no kana before it can
    // take it in.
    expect(target.units).toEqual(['きょ', 'う', 'ら', 'ー', 'め', 'ん', 'ょ']);
    // `kana` is there only where the shown character differs from what is typed, so ー goes without
    // it.
    expect(target.groups[1]).toEqual({
      chars: [
        { ch: 'ラ', typable: true, unit: 2, kana: 'ら' },
        { ch: 'ー', typable: true, unit: 3 },
        { ch: 'メ', typable: true, unit: 4, kana: 'め' },
        { ch: 'ン', typable: true, unit: 5, kana: 'ん' },
      ],
      hint: 'ramen',
      underline: false,
      block: 1,
      kind: 'katakana-en',
    });
    // Digits, a comma and ヱ are not enough to make a line worth typing.
    expect(isWorthTyping(kana('2026、ヱ'))).toBe(false);
  });
});

// Brackets vanish from the inside out, so nested ones go completely, while one that is never
// closed hides nothing. A name before a colon must be in capitals: GRACE goes together with her
// (laughs), but "He said:" and "Wait:" are typed. The brackets 〈 〉 don't mark an aside, so そうか
// stays.
test.each([
  ['ja', '（たろう）ねえ、［おと］まって', 'ねえまって'],
  ['ja', '((でんしゃ（の）おと))♪', ''],
  ['ja', '〈そうか〉♪ ららら', 'そうかららら'],
  ['ja', 'ねえ（まって', 'ねえまって'],
  ['en', 'GRACE (laughs): Hi. DR. SMITH: Bye :)', 'hibye'],
  ['en', 'He said: OK [door opens] Wait: NOW', 'hesaidokwaitnow'],
  ['zh-Hans', '[音乐] 你好', '你好'],
  ['th', '(เสียง) ไป', 'ไป'],
  ['ar', '(ضحك) نعم', 'نعم'],
  ['hi', '(हँसी) हाँ', 'हाँ'],
])('%s: of "%s" only what is said is typed, and all is shown', (lang, text, typed) => {
  // `kana` is the typed text of the target here, in whatever script, and hides the helper of that
  // name.
  const { kana, groups } = typingTargetFor(lang, tokenizePlainLine(lang, text).blocks);
  const shown = groups.flatMap(({ chars }) => chars.map(({ ch }) => ch)).join('');
  // Comparing the full text proves that each aside is put back in its own place, not just left out
  // of the typing.
  expect({ kana, shown }).toEqual({ kana: typed, shown: text });
});

// The third argument turns the hiding of asides off. Otherwise NASA: would pass for a speaker and
// (twice) for a sound, and only itflew would be left to type.
test('of a text that a voice reads aloud, brackets are typed, too', () => {
  const { blocks } = tokenizePlainLine('en', 'NASA: It flew (twice).');
  expect(typingTargetFor('en', blocks, true).kana).toBe('nasaitflewtwice');
});

// Letters may be typed plainly, with their accents, by the keys of their own keyboard or in Latin
// spelling. An accent that arrives after its letter changes nothing, since the letter has already
// counted without it.
describe('typing letters', () => {
  // Numbers and short forms may be written out or typed as they stand, but each way has to be
  // followed through: after twenty, the s of twentysix fits no reading of 25, and 201 does not add
  // up to twenty-one. A word that only sounds alike, such as for instead of four, fails.
  test.each([
    ['ru', 'День', 'den', 'passed'],
    ['ru', 'День', "den'", 'passed'],
    ['ru', 'съесть', 'sest', 'passed'],
    ['ru', 'щи', 'shchi', 'passed'],
    ['fr', 'été', 'ete', 'passed'],
    ['fr', 'été', 'été', 'passed'],
    // Vietnamese keyboards give ơ, and then the tone.
    ['vi', 'phởbò', 'phơ\u0309bo\u0300', 'passed'],
    ['de', 'Straße', 'STRASSE', 'passed'],
    ['de', 'Fähre', 'faehre', 'passed'],
    ['ko', '한', 'gks', 'passed'],
    ['ko', '한', 'ㅎㅏㄴ', 'passed'],
    ['ko', '한국', 'hanguk', 'passed'],
    ['ko', '그렇지', 'geureochi', 'passed'],
    ['ko', '까', 'Rk', 'passed'],
    ['ko', '까', 'rk', 'wrong'],
    ['ko', 'ㅋㅋ', 'ㅋz', 'passed'],
    // What no keyboard of the learner gives is typed plainly, or not at all.
    ['es', '1º, 2ª: ½ m²', '1o2a12m2', 'passed'],
    ['en', '你好 is hi', 'ishi', 'passed'],
    ['ru', 'за́мок', 'zamok', 'passed'],
    ['hi', 'नमस्ते', 'नमस्ते', 'passed'],
    ['ar', 'مرحبا', 'مرحبا', 'passed'],
    ['ar', 'iPhone جديد', 'iphonejadid', 'passed'],
    ['en', "it's", "it's", 'passed'],
    ['en', 'a b', 'ac<b', 'passed'],
    ['en', 'ab', 'ac', 'wrong'],
    // Who writes down what is heard may write it out.
    ['en', 'Mr. Lee is 25.', 'misterleeistwenty-five', 'passed'],
    ['en', 'Mr. Lee is 25.', 'mrleeis25', 'passed'],
    ['en', 'Mr. Lee is 25.', 'mrleeistwentysix', 'wrong'],
    ['en', '1,250 or 100 men', 'athousandtwohundredandfiftyorahundredmen', 'passed'],
    [
      'en',
      'In 1984, 2005 and 1900',
      'innineteeneightyfourtwentyohfiveandnineteenhundred',
      'passed',
    ],
    ['en', '$5 on the 21st at 10:30', 'fivedollarsonthetwentyfirstattenthirty', 'passed'],
    ['en', "3.5% in the 80's", 'threepointfivepercentintheeighties', 'passed'],
    ['en', 'May 5 or 6 June', 'mayfifthorthesixthofjune', 'passed'],
    ['en', 'May 5th, May fifth', 'may5may5th', 'passed'],
    ['en', 'At 10:00, 9:45', "atteno'clockaquartertoten", 'passed'],
    ['en', "Twenty-one at ten o'clock", '21at10:00', 'passed'],
    ['en', 'Two thousand and five, a hundred', '2005100', 'passed'],
    ['en', 'Twenty-one', '201', 'wrong'],
    ['en', 'Three million in the eighties', '3millioninthe80s', 'passed'],
    ['en', 'All right, boss', 'alrightboss', 'passed'],
    ['en', 'R&B & me', 'randbandme', 'passed'],
    ['en', 'Okay, ok, Doctor', 'okokaydr', 'passed'],
    ['en', 'My favourite color', 'myfavoritecolour', 'passed'],
    ['en', 'Four hours', 'forhors', 'wrong'],
  ])('%s: %s by %s: %s', (lang, text, keys, expected) => {
    expect(outcome(type(begin(letters(lang, text)), keys))).toBe(expected);
  });

  test('knows where blanks may be typed, and how', () => {
    // The blank at the start counts for nothing, as no unit comes before it. The only gap is
    // before unit 2, the c.
    const { units, gaps } = letters('en', ' ab cd.');
    expect({ units, gaps }).toEqual({ units: ['a', 'b', 'c', 'd'], gaps: new Set([2]) });
    // Thai targets carry no gaps at all, even where the text has a blank.
    expect(letters('th', 'ab cd').gaps).toBeUndefined();
    expect(typingHintOf(letters('ko', '한'), 0)).toBe('gks / han / hal');
    // The last two look the same, but one is the Latin letter and the other the Cyrillic one.
    expect(typingVariantsOf('ё')).toEqual(['ё', 'yo', 'jo', 'e', 'е']);
    expect(typingVariantsOf('값')).toContain('gaps');
  });

  test('follows all readings of the keys at once', () => {
    // Two ways lead from place 0 to place 1, so after a alone it is not yet known whether a b will
    // follow.
    const edges = [
      [
        { to: 1, keys: 'ab' },
        { to: 1, keys: 'a' },
      ],
      [{ to: 2, keys: 'c' }],
    ];
    // 3 is allowed at place 1 only. Typing it after a therefore settles that the a was complete.
    const match = createKeyMatcher(edges, 2, {
      free: (key, { node }) => node === 1 && key === '3',
    });
    // After a, `pos` stays 0 because the longer reading is still possible, while `ahead` is
    // already 1. With ab, or with a and the free 3, `pos` becomes 1. A line that is done stays
    // done when x follows, and b fits nothing from the start.
    expect(['a', 'ab', 'a3', 'ac', 'acx', 'b'].map((keys) => match([...keys]))).toEqual([
      { status: 'live', pos: 0, pending: 'a', ahead: 1 },
      { status: 'live', pos: 1, pending: '', ahead: 1 },
      { status: 'live', pos: 1, pending: '', ahead: 1 },
      { status: 'done', pos: 2, pending: '', ahead: 2 },
      { status: 'done', pos: 2, pending: '', ahead: 2 },
      { status: 'dead', pos: 0, pending: '', ahead: 0 },
    ]);
  });
});

describe('typing Chinese', () => {
  // The second column holds several ways to type, split at blanks, and the third one way that must
  // fail. Numbers go by how they are said, with room for habits: 15:05 is sandianlingwufen or
  // shiwudianwufen, and 50% is baifenzhiwushi, wushi or just 50. Tones may be given as digits, and
  // ü as v, u or itself.
  test.each([
    ['你好', 'nihao ni3hao3 你好 NIHAO', 'nihou'],
    ['绿色的女孩儿', 'lvsedenvhaier lusedenvhair lyusedenühaier', 'lasedenvhaier'],
    ['去学校', 'quxuexiao qvxuexiao', 'chuxuexiao'],
    ['长大', 'zhangda changda', 'zhengda'],
    ['10:30', 'shidianban shidiansanshifen yishidiansanshi 1030', 'shiyidian'],
    ['15:05', 'sandianlingwufen shiwudianwufen', 'sidian'],
    ['8:00-22:30', 'badiandaoershierdianban badianshidianban 8002230', 'badiandaojiu'],
    ['50%', 'baifenzhiwushi wushi 50', 'baifenzhiwuba'],
    ['¥3.5', 'sankuaiwu sanyuanwujiao sandianwuyuan', 'sanmei'],
    ['3.5元', 'sankuaiwu sandianwuyuan', 'sankuaisi'],
    ['1500人', 'yiqianwuren yiqianwubairen 1500ren', 'yiqiansi'],
    ['2000年', 'liangqiannian erqiannian erlinglinglingnian', 'liangbai'],
    ['2026-09-01', 'erlingerliunianjiuyueyiri erlingerliunianjiuyueyihao', 'erlingerliunianba'],
    ['5 km', 'wugongli wukm 5km', 'wumi'],
    ['-3°C', 'lingxiasandu fusansheshidu', 'lingxiasanmi'],
    ['3/4', 'sifenzhisan sanyuesihao', 'sifenzhier'],
    ['1,200', 'yiqianerbai yiqianliangbai yiqianer 1200', 'yibai'],
    ['３月８日', 'sanyueba4hao sanyuebari', 'sanyuebatian'],
    ['星期日', 'xingqiri xingqitian', 'xingqihao'],
    ['二十五岁', 'ershiwusui 25sui er4shi2wu3sui4', '26'],
    ['一百五', 'yibaiwu 150', '16'],
    ['3+5=8', 'sanjiawudengyuba 358', 'sanjianwu'],
    ['北京—上海', 'beijingdaoshanghai beijingshanghai', 'beijinghe'],
    ['玩手机', 'wanrshouji wanshouji', 'wansouji'],
    ['3.5万', 'sandianwuwan sanwanwu sanwanwuqian', 'sanwansi'],
    ['用AI', 'yongai yongAI', 'yongei'],
  ])('%s by %s, not by %s', (text, right, wrong) => {
    // The target is built once for the row. Its matcher can be shared because a session hands it
    // all keys typed so far each time.
    const { units, mode, matcher } = letters('zh-Hans', text);
    const outcomes = right.split(' ').map((keys) => {
      return [keys, outcome(type(createTypingSession(units, mode, matcher), keys))];
    });
    // Pairs of keys and outcome are compared so that a failure names the spelling that didn't
    // pass.
    expect(outcomes).toEqual(right.split(' ').map((keys) => [keys, 'passed']));
    expect(outcome(type(begin(letters('zh-Hans', text)), wrong))).toBe('wrong');
  });

  test('tells how a character is read', () => {
    // Five characters give three units: the exclamation mark and 𠮷 are only shown. A character
    // with several readings has them all in its hint.
    const target = letters('zh-Hans', '女行！龘𠮷');
    expect(target.units.map((_, index) => typingHintOf(target, index))).toEqual([
      'nü / ru',
      'xing / hang / heng',
      'da',
    ]);
  });
});

describe('typing Thai', () => {
  // Letters that are hardly heard may be left out: kap is enough for ครับ, as ร after ค is weak.
  // What is typed must still fit, so khram fails at its m, which gives neither รั nor บ.
  test.each([
    ['สวัสดี', 'sawasdee sawatdi sawaddee สวัสดี', 'sabasdee'],
    ['ขอบคุณ', 'khopkhun kobkun khobkhun ขอบคุณ', 'khopsun'],
    ['ครับ', 'khrap krub kap ครับ', 'khram'],
    ['อร่อย', 'aroi aroy อร่อย', 'akoi'],
    ['ไม่เป็นไร', 'maipenrai mypenrai ไม่เป็นไร', 'maikenrai'],
    ['จริง', 'jing ching jring', 'king'],
    ['ทราบ', 'sap saab tsap', 'kap'],
    ['เศร้า', 'sao srao เศร้า', 'kao'],
    ['หา', 'ha haa หา', 'ma'],
    ['ทำไม', 'tammai thammai tham-mai ทำไม', 'tamkai'],
    ['น้ำ', 'nam น้ำ', 'mam'],
    ['แล้ว', 'laeo laew แล้ว', 'maeo'],
    ['พระ', 'phra pra พระ', 'kra'],
    ['ไป', 'pai ไป bpai', 'kai'],
    ['เธอ', 'thoe ter เธอ', 'koe'],
    ['ไหว้', 'wai ไหว้', 'kai'],
    ['เออ', 'oe เออ', 'ke'],
    ['จันทร์', 'chan jan จันทร์', 'kan'],
    ['เด็กๆ ไทย', 'dekdekthai dekthai เด็กๆไทย', 'demdekthai'],
    ['๒๕ บาท', '25baht ๒๕บาท', '26'],
  ])('%s by %s, not by %s', (text, right, wrong) => {
    // `letters` builds a new target for each spelling here, so no attempt can depend on the one
    // before.
    const outcomes = right
      .split(' ')
      .map((keys) => [keys, outcome(type(begin(letters('th', text)), keys))]);
    expect(outcomes).toEqual(right.split(' ').map((keys) => [keys, 'passed']));
    expect(outcome(type(begin(letters('th', text)), wrong))).toBe('wrong');
  });

  test('asks for the vowel that ends a line', () => {
    // m gives the only consonant, yet the line stays open until a vowel follows. `aheadLength` is
    // then 1, which lies past the last needed letter, so the hint changes from m to the vowels.
    const target = letters('th', 'มา');
    const half = type(begin(target), 'm');
    expect([
      outcome(half),
      typingHintOf(target, 0),
      typingHintOf(target, aheadLength(half)),
    ]).toEqual(['open', 'm', 'a / e / i / o / u']);
  });
});

/**
 * Unlike `letters`, it cuts the text into words first, as the app's plain lines are, so rules that
 * depend on where a word begins or ends can apply.
 */
const words = (lang: string, text: string) =>
  typingTargetFor(lang, tokenizePlainLine(lang, text).blocks);

describe('typing Arabic and Hindi', () => {
  // Short vowels may be left out, as in mrhba and mtlb, and digits may stand for Arabic letters,
  // like 7 in mar7aba and 3 in na3am. The article may follow its sound or its spelling: ashshams
  // and alshams both pass.
  test.each([
    ['ar', 'مرحبا', 'marhaba mar7aba mrhba مرحبا', 'marsaba'],
    ['ar', 'نعم', 'na3am naam نعم', 'kaam'],
    ['ar', 'شكرا', 'shukran shokran chokran شكرا', 'shuran'],
    ['ar', 'الشمس', 'ashshams alshams elshams الشمس', 'albams'],
    ['ar', 'صباح الخير', 'sabahalkhair saba7el5er sabahelkheir صباحالخير', 'sabahelmer'],
    ['ar', 'السلام عليكم', 'assalamu3alaykum salamalaikum alsalamalaikom', 'salamalaimum'],
    ['ar', 'ما شاء الله', 'mashaallah mashallah', 'masmallah'],
    ['ar', 'قال OK ثم ذهب', 'qalokthummadhahab 2althomzahab', 'k9rr'],
    ['ar', 'على', 'ala 3ala على', 'ma'],
    ['hi', 'नहीं', 'nahi nahin nhi nai नहीं', 'nak'],
    ['hi', 'नमस्ते', 'namaste namastey nmst नमस्ते', 'namaske'],
    ['hi', 'क्षमा', 'kshama xama chhama', 'kmama'],
    ['hi', 'लड़कों', 'ladkon larko', 'lamkon'],
    ['hi', 'बुद्धि', 'buddhi budhi', 'bugdhi'],
    ['hi', 'मतलब', 'matlab mtlb mutlab', 'matpab'],
    ['hi', 'शहर', 'shahar sheher sher', 'shakar'],
    ['hi', 'हिन्दुस्तान', 'hindustan hindustaan', 'hindumtan'],
    ['hi', 'टी.वी. देखो', 'tvdekho teeveedekho tividekho', 'tpdekho'],
    ['hi', 'मैं २ चाय लूँगा', 'main2chailunga mai2chaayloonga', 'main3'],
    ['hi', 'स्कूल', 'school skool iskool', 'mcool'],
  ])('%s: %s by %s, not by %s', (lang, text, right, wrong) => {
    const outcomes = right
      .split(' ')
      .map((keys) => [keys, outcome(type(begin(words(lang, text)), keys))]);
    expect(outcomes).toEqual(right.split(' ').map((keys) => [keys, 'passed']));
    expect(outcome(type(begin(words(lang, text)), wrong))).toBe('wrong');
  });

  test('tells one good way to type', () => {
    const hints = (lang: string, text: string) => {
      const target = words(lang, text);
      // Asks for the hint of each unit without typing anything, so it shows what a learner would
      // be told at every place.
      return target.units.map((_, index) => typingHintOf(target, index));
    };
    // The a is left out of a hint where it isn't said, as after झ in समझना and at the end of संभव.
    // The dot in सं is read as m before भ.
    expect(hints('hi', 'समझना संभव')).toEqual(['sa', 'ma', 'jh', 'na', 'sam', 'bha', 'v']);
    expect(hints('ar', 'حب')).toEqual(['h / 7 / kh', 'b / p']);
  });
});

test('shows only what was typed from hearing', () => {
  const target = letters('de', 'so schön');
  // Returns just the three fields that change with the keys. No letter is peeked at and nothing is
  // replayed in these cases.
  const seen = (keys: string, isSpaceTyped = false) => {
    const { typed, wrongAt, pending } = blindTypingView(
      type(begin(target), keys),
      null,
      0,
      target.gaps,
      isSpaceTyped,
    );
    return { typed, wrongAt, pending };
  };
  // `wrongAt` is where the right part ends, even without a mistake. The blank after so is not
  // shown until it is typed, which moves the end from 2 to 3.
  expect(seen('so')).toEqual({ typed: 'so', wrongAt: 2, pending: '' });
  expect(seen('so', true)).toEqual({ typed: 'so ', wrongAt: 3, pending: '' });
  // The next letter brings the blank with it, so four keys show five characters.
  expect(seen('sosc')).toEqual({ typed: 'so sc', wrongAt: 5, pending: '' });
  // The a is wrong, and the right part ends before the blank that came with it: 2, not 3.
  expect(seen('soa')).toEqual({ typed: 'so a', wrongAt: 2, pending: '' });

  const korean = letters('ko', '한 국');
  // gks completes 한, and r begins 국. The open key is enough to show the blank, but it is given in
  // `pending` and not among the typed letters.
  const half = blindTypingView(type(begin(korean), 'gksr'), '국', 2, korean.gaps);
  expect(half).toEqual({
    kind: 'blind',
    typed: '한 ',
    wrongAt: 2,
    pending: 'r',
    error: false,
    peek: '국',
    replays: 2,
  });
});
