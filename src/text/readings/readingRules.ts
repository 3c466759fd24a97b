/*
 * Mends the reading of one token when its neighbours settle which reading is meant. A rule is
 * plain data: an exact surface, the readings it may replace, the new one and a test on the
 * surroundings. ruleFix turns such a rule into a fix that looks at one position, gathers the
 * neighbours into a Surroundings and asks the rule's test. The tests compare surfaces and parts of
 * speech as they stand at that moment, so a rule depends on how the line has been cut into tokens.
 */
import { hasKanji } from '../kana';
import { isCounter, isNumber, isPos, type Token } from '../token';
import { type Fix, textAround, tokenFix } from './fix';

/** Re-reads one word by the words around it. */
export interface ReadingRule {
  readonly id: string;
  /** For whoever maintains the list; never shown. */
  readonly name: string;
  /**
   * Compared with the whole token, so 金 inside a longer token is not touched.
   */
  readonly surface: string;
  /** The readings the rule may replace. */
  readonly from: readonly string[];
  readonly to: string;
  readonly when: (around: Surroundings) => boolean;
}

interface Surroundings {
  readonly token: Token;
  readonly previous: Token | undefined;
  readonly next: Token | undefined;
  /** The token two back. */
  readonly beforePrevious: Token | undefined;
  readonly afterNext: Token | undefined;
  /** Surfaces; empty at the edge of the line. */
  readonly left: string;
  readonly right: string;
  /** The text of the next few tokens. */
  readonly following: string;
  /** The line, or a good stretch of it. */
  readonly line: string;
}

const words = (text: string): ReadonlySet<string> => new Set(text.split(' '));

/**
 * Compared with the whole next token, hence pieces such as だっ and でし beside だ and です. が is absent,
 * so 何が keeps なに.
 */
const NAN_NEXT = words(
  'だ だっ だろ で でも です でし でしょ じゃ じゃん の て って と とか や なん なの',
);
const KANE_NEXT = words(
  'が を は も に で だ だっ じゃ って なら より さえ しか か まで だけ ばかり ばっかり とか や なんか なんて',
);
const HOKA_NEXT = words('の に は も を が で と には にも では でも って 、 。 ？ ！');
/**
 * What keeps こん: 今 before 学期 stays as it is.
 */
const IMA_KEEP = words(
  '学期 年度 期 回 度 週 週末 月 年 日 号 季 春 夏 秋 冬 朝 晩 夜 世紀 世界 国会 シーズン',
);
const JUPPUN_NEXT = words('後 前 間 ほど くらい ぐらい 以内 おき ごと しか 経っ 経つ 経て');

/** 上 and 下 after an amount: 二つ上, 5歳下. */
function followsAmount({ token, previous, beforePrevious }: Surroundings): boolean {
  // 二つ上 passes by the spelling of 二つ, 5歳下 by a counter, or a noun behind a number. Without the
  // suffix tag nothing else is tried.
  if (!isPos(token, '名詞-接尾') || !previous) return false;
  return (
    isPos(previous, '名詞-代名詞') ||
    isCounter(previous) ||
    /^[一二三四五六七八九十幾]+つ$/.test(previous.surface) ||
    (isPos(previous, '名詞') && isNumber(beforePrevious))
  );
}

export const READING_RULES: readonly ReadingRule[] = [
  {
    id: 'nan',
    name: '何 在 だ、で、の 等之前读 なん',
    surface: '何',
    from: ['なに'],
    to: 'なん',
    when: ({ right }) => NAN_NEXT.has(right),
  },
  {
    id: 'kane',
    name: '金 作“钱”时读 かね',
    surface: '金',
    from: ['きん', 'きむ'],
    to: 'かね',
    // お金が passes because お has no kanji. Behind a word with kanji, 金 must not be a suffix and that
    // word must not be a single character. 金メダル fails at once, as メダル is not in KANE_NEXT.
    when: ({ token, previous, left, right }) =>
      KANE_NEXT.has(right) &&
      !isNumber(previous) &&
      (!hasKanji(left) || (!isPos(token, '名詞-接尾') && left.length !== 1)),
  },
  {
    id: 'hoka',
    name: '他 单用时读 ほか',
    surface: '他',
    from: ['た'],
    to: 'ほか',
    // The end of the line counts as standing alone. その, 自 and 利 before it keep た whatever follows.
    when: ({ next, left, right }) =>
      (!next || HOKA_NEXT.has(right) || next.pos === '接頭詞') && !/^(その|自|利)$/.test(left),
  },
  {
    id: 'fuu',
    name: 'そんな风、という风 的 風 读 ふう',
    surface: '風',
    from: ['かぜ'],
    to: 'ふう',
    when: ({ previous, left }) =>
      /^[そこあど]んな$|[いゆ]う$/.test(left) || previous?.lemma === '言う',
  },
  {
    id: 'ato',
    name: 'した後 的 後 读 あと',
    surface: '後',
    from: ['のち'],
    to: 'あと',
    when: ({ previous, left }) => isPos(previous, '助動詞') && /^[ただ]$/.test(left),
  },
  {
    id: 'aida',
    name: '……の間、ている間 的 間 读 あいだ',
    surface: '間',
    from: ['ま'],
    to: 'あいだ',
    // The next word is checked first, so 間 at the end of a line stays ま. Behind の, it also stays ま
    // after 一瞬, 瞬く or a single kana. Without の, the helper verb must be in its base form, as in
    // 寝ている間に.
    when: ({ previous, beforePrevious, left, right }) => {
      if (!/^(に|は|で|も|を|が|じゅう|中|ずっと)$/.test(right)) return false;
      if (left === 'の') {
        return !/^(一瞬|瞬く|[ぁ-ゖァ-ヺ])$/.test(beforePrevious?.surface ?? '');
      }
      return (
        isPos(previous, '動詞-非自立') &&
        /^(いる|てる|でる)$/.test(previous?.lemma ?? '') &&
        previous?.conj === '基本形'
      );
    },
  },
  {
    id: 'hen',
    name: 'この辺、そこら辺 的 辺 读 へん',
    surface: '辺',
    from: ['あたり'],
    to: 'へん',
    when: ({ left }) => /^[このそあど]の$|ら$/.test(left),
  },
  {
    id: 'ima',
    name: '今 不是“本学期”之类的前缀时读 いま',
    surface: '今',
    from: ['こん'],
    to: 'いま',
    // Needs a next word: at the end of the line the reading stays.
    when: ({ token, next, right }) => token.pos === '接頭詞' && !!next && !IMA_KEEP.has(right),
  },
  {
    id: 'shou',
    name: '心配性、冷え性 的 性 读 しょう',
    surface: '性',
    from: ['せい'],
    to: 'しょう',
    when: ({ left }) => /^(心配|苦労|凝り|冷え|貧乏|飽き)$/.test(left),
  },
  {
    id: 'mamori',
    name: '守り 读 まもり，子守り 除外',
    surface: '守り',
    from: ['もり'],
    to: 'まもり',
    when: ({ left }) => !left.endsWith('子'),
  },
  {
    id: 'tsuchi',
    name: '土 读 つち，括号里的星期除外',
    surface: '土',
    from: ['ど'],
    to: 'つち',
    // Both brackets are needed to keep ど: （土） keeps it, while 土 with a bracket on one side becomes
    // つち.
    when: ({ left, right }) => !(/^[（(【［[]$/.test(left) && /^[）)】］\]]$/.test(right)),
  },
  {
    id: 'juppun',
    name: '十分後、十分ほど 是时间，读 じゅっぷん',
    surface: '十分',
    from: ['じゅうぶん'],
    to: 'じゅっぷん',
    // もう十分 at the end of a line has an empty right side, which is not in the set, so it keeps
    // じゅうぶん.
    when: ({ right }) => JUPPUN_NEXT.has(right),
  },
  {
    id: 'ke',
    name: '姓氏和地名后的 家 读 け',
    surface: '家',
    from: ['か'],
    to: 'け',
    // A country is itself a 地域, so it has to be ruled out separately.
    when: ({ token, previous }) =>
      isPos(token, '名詞-接尾') &&
      isPos(previous, '名詞-固有名詞-人名', '名詞-固有名詞-地域') &&
      !isPos(previous, '名詞-固有名詞-地域-国'),
  },
  {
    id: 'ue',
    name: '二つ上、5歳上 的 上 读 うえ',
    surface: '上',
    from: ['じょう'],
    to: 'うえ',
    when: followsAmount,
  },
  {
    id: 'shita',
    name: '二つ下、5歳下 的 下 读 した',
    surface: '下',
    from: ['か'],
    to: 'した',
    when: followsAmount,
  },
  {
    id: 'kimi',
    name: '不跟在名字后面的 君 读 きみ',
    surface: '君',
    from: ['くん'],
    to: 'きみ',
    // 田中君 keeps くん because a name is a noun. Nouns of time and pronouns are let through, and 君 at
    // the start of a line is left alone.
    when: ({ previous }) =>
      !!previous && (!isPos(previous, '名詞') || isPos(previous, '名詞-副詞可能', '名詞-代名詞')),
  },
  {
    id: 'mori',
    name: '盛りすぎ 读 もりすぎ',
    surface: '盛り',
    from: ['ざかり'],
    to: 'もり',
    when: ({ right }) => /^(すぎ|過ぎ|すぎる|過ぎる)$/.test(right),
  },
];

export const ruleFix = ({ surface, from, to, when }: ReadingRule): Fix =>
  tokenFix((tokens, at) => {
    const token = tokens[at];
    // A reading outside `from` ends it here, so what an earlier fix has already changed to
    // something else survives.
    if (token?.surface !== surface || !from.includes(token.reading)) return undefined;
    const previous = tokens[at - 1];
    const next = tokens[at + 1];
    const applies = when({
      token,
      previous,
      next,
      beforePrevious: tokens[at - 2],
      afterNext: tokens[at + 2],
      left: previous?.surface ?? '',
      right: next?.surface ?? '',
      // Getters, so the text is joined just for rules that ask for it. It covers up to four
      // tokens, fewer near the end of the line.
      get following() {
        return tokens
          .slice(at + 1, at + 5)
          .map((each) => each.surface)
          .join('');
      },
      get line() {
        return textAround(tokens, at);
      },
    });
    // A copy with a new reading; the surface and the grammar stay, and the old token is not
    // altered.
    return applies ? { ...token, reading: to } : undefined;
  });
