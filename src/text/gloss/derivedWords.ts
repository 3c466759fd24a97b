// no-i18n: study material: Japanese endings and their Chinese and English glosses
// No dictionary has 食べ損ねる, whose first half alone says the opposite. Its parts tell what it means.
import { katakanaToHiragana } from '../kana';
import { verbOf } from '../lookup';
import { isNumber, isPos, type Token } from '../token';
import type { Word } from '../words';
import { AFTER_ADJECTIVES, AFTER_NOUNS, AFTER_VERBS, BEFORE_NOUNS, type Row } from './derivedRows';

const STEM = /[一-\u9fff々][ぁ-ゖ]?[いきぎしちにびみりえけげせてねべめれ]$/;

const findRow = (rows: readonly Row[], base: string, ending: string) =>
  rows.find(
    ([endings, , , bases]) => endings.split(' ').includes(ending) && (bases?.test(base) ?? true),
  );

/** The Chinese of a word with an ending, put together from that of the word. */
const chineseWith =
  ([, chinese]: Row) =>
  (glosses: readonly string[]) => {
    const [before = '', after = ''] = chinese.split('{}');
    const gloss = glosses.find((text) => !/[…（]/.test(text)) ?? '…';
    // 料理できる is 能做饭 and 予備用 备用: nothing is said twice.
    const opening = gloss.startsWith(before.slice(-1)) ? before.slice(0, -1) : before;
    const ending = after && gloss.endsWith(after) ? '' : after;
    return `${opening}${gloss}${ending}`.replace('到成', '到');
  };

/** 押しかける is no pushing halfway: with these, the English has to say so. */
const AMBIGUOUS = /(?:かける|出す|だす|合う|あう|抜く|切る|きる|回る|歩く|得る|尽くす)$/;
const TELLS_ENDING =
  /^to (?:start|begin|be about)|\b(?:each other|one another|completely|all over)\b/;

/** The parts of a word that dictionaries may have as one: 乗り損ねる is 乗る and an ending. */
export function derivedFrom(lemma: string, english = '') {
  for (let at = 1; at < lemma.length; at++) {
    const [stem, ending] = [lemma.slice(0, at), lemma.slice(at)];
    const verb = STEM.test(stem) && verbOf(stem);
    const verbRow = verb && findRow(AFTER_VERBS, verb, ending);
    if (verbRow) {
      const isClear = !AMBIGUOUS.test(lemma) || TELLS_ENDING.test(english);
      return isClear ? { base: verb, chineseOf: chineseWith(verbRow) } : undefined;
    }
    const adjectiveRow = /[一-\u9fff々し]$/.test(stem) && findRow(AFTER_ADJECTIVES, stem, ending);
    if (adjectiveRow) return { base: `${stem}い`, chineseOf: chineseWith(adjectiveRow) };
    const nounRow = findRow(AFTER_NOUNS, stem, ending);
    if (nounRow) return { base: stem, chineseOf: chineseWith(nounRow) };
  }
  return undefined;
}

/** What Chinese puts before the verb. */
const VOICES = new Map([
  ['れる', '被'],
  ['られる', '被'],
  ['せる', '让'],
  ['させる', '让'],
]);

/** The analyser takes these for nouns. */
const LATE_SUFFIX =
  /^(?:不能|同士|三昧|代わり|がわり|塗り|忘れ|貸し|目当て|気味|終わり|日和|抜き)$/;

/** The dictionary form of what an ending follows, and the endings that may. */
function openingOf(stem: Token, ending: Token): readonly [base: string, rows: readonly Row[]] {
  if (isPos(stem, '動詞-自立', '動詞-接尾') && stem.conj === '連用形')
    return [stem.lemma, AFTER_VERBS];
  if (isPos(stem, '形容詞-自立') && stem.conj === 'ガル接続') return [stem.lemma, AFTER_ADJECTIVES];
  if (!isPos(stem, '名詞') || isPos(stem, '名詞-数', '名詞-接尾', '名詞-非自立')) return ['', []];
  const isVerb =
    STEM.test(stem.surface) && isPos(ending, '名詞-接尾', '動詞-非自立', '形容詞-非自立');
  const canDo = isPos(stem, '名詞-サ変接続') && /^(?:できる|出来る)$/.test(ending.lemma);
  // あんま好き: not every 好き is a part of the word before.
  const isSuffix = isPos(ending, '名詞-接尾', '形容詞-接尾') || LATE_SUFFIX.test(ending.surface);
  const isShort = /^[ぁ-ゖ]$/.test(stem.surface);
  const verb = isVerb ? verbOf(stem.surface) : '';
  return verb && findRow(AFTER_VERBS, verb, ending.lemma)
    ? [verb, AFTER_VERBS]
    : [stem.lemma, (isSuffix || canDo) && !isShort ? AFTER_NOUNS : []];
}

const isNegation = (token: Token | undefined) => /^(?:ない|ぬ|ん|ず)$/.test(token?.lemma ?? '');
const negativeOf = (lemma: string) => `${lemma.replace(/む$/, 'ま').replace(/る$/, '')}ない`;
const readingOf = ({ reading, surface }: Token) => katakanaToHiragana(reading || surface);

export interface DerivedWord {
  readonly word: Word;
  /** What the ending was put behind: 食べる. */
  readonly base: Word;
  /** The same ending behind a whole phrase: 鍵をかけ忘れる. */
  readonly behind: (phrase: Word) => Word;
  readonly chineseOf: (glosses: readonly string[]) => string;
  readonly englishOf: (gloss: string) => string;
}

/** The word that another makes with an ending, where the line has one at the clicked word. */
export function derivedWordAt(tokens: readonly Token[], clicked: Word): DerivedWord | undefined {
  for (const at of [clicked.tokenStart, clicked.tokenStart + 1, clicked.tokenStart + 2]) {
    const [stem, ending] = [tokens[at - 1], tokens[at]];
    const derived = stem && ending && derivedWord(tokens, at, stem, ending, clicked);
    if (derived) return derived;
  }
  return undefined;
}

function derivedWord(
  tokens: readonly Token[],
  at: number,
  stem: Token,
  ending: Token,
  clicked: Word,
): DerivedWord | undefined {
  // 再起動: the noun comes last.
  const isPrefixed = isPos(stem, '接頭詞-名詞接続') && isPos(ending, '名詞') && !isNumber(ending);
  const [opened, rows] = isPrefixed ? [ending.lemma, BEFORE_NOUNS] : openingOf(stem, ending);
  // 勉強し続ける: the noun says what is done. 怒鳴られっぱなし: the verb before れ does.
  const voice = isPos(stem, '動詞-接尾') ? VOICES.get(stem.lemma) : '';
  const says = voice
    ? isPos(tokens[at - 2], '動詞-自立')
    : opened === 'する' && isPos(tokens[at - 2], '名詞-サ変接続');
  const noun = says ? tokens[at - 2] : undefined;
  const tokenStart = noun ? at - 2 : at - 1;
  if (clicked.tokenEnd <= tokenStart || (isPos(stem, '動詞-接尾') && !noun)) return undefined;

  const [next, afterNext] = [tokens[at + 1], tokens[at + 2]];
  // 空気読めなさすぎ and 気持ちよさそう are no amounts, and 返品できかねます a polite できません.
  if (ending.surface === 'さ' && /^(?:すぎる|過ぎる|そう)$/.test(next?.lemma ?? ''))
    return undefined;
  const isNegative =
    (ending.lemma === 'できる' && next?.lemma === 'かねる') ||
    isNegation(next) ||
    (next?.lemma === 'ます' && isNegation(afterNext));
  const base = noun?.lemma ?? opened;
  const negative = isNegative ? negativeOf(ending.lemma) : '';
  const lemma = findRow(rows, base, negative) ? negative : ending.lemma;
  const row = findRow(rows, voice ? 'られる' : base, isPrefixed ? stem.surface : lemma);
  if (!row) return undefined;
  // 書きかけの手紙 is no verb any more.
  const isNoun =
    isPos(ending, '名詞') ||
    (rows === AFTER_NOUNS && LATE_SUFFIX.test(ending.surface)) ||
    (ending.conj === '連用形' && isPos(next, '助詞-連体化'));

  const textBefore = (to: number) =>
    tokens
      .slice(0, to)
      .map(({ surface }) => surface)
      .join('').length;
  const start = clicked.start + textBefore(tokenStart) - textBefore(clicked.tokenStart);
  const opening = tokens.slice(tokenStart, at);
  const head = isPrefixed ? ending : (noun ?? stem);
  const headStart = isPrefixed ? start + stem.surface.length : start;
  const headAt = isPrefixed ? at : tokenStart;
  const isVerb = rows === AFTER_VERBS && (!noun || voice);
  const text = opening.map(({ surface }) => surface).join('');
  const { pos, posDetail } = isNoun ? { pos: '名詞', posDetail: '名詞-一般' } : ending;
  const [, , english] = row;
  const word = {
    surface: text + ending.surface,
    reading: opening.map(readingOf).join('') + readingOf(ending),
    lemma: text + (isNoun ? ending.surface : lemma),
    pos,
    posDetail,
    start,
    end: start + text.length + ending.surface.length,
    tokenStart,
    tokenEnd: at + 1,
  };
  return {
    word,
    behind: (phrase) => ({
      ...word,
      surface: phrase.surface + ending.surface,
      reading: phrase.reading + readingOf(ending),
      lemma: phrase.surface + word.lemma.slice(text.length),
      start: phrase.start,
      tokenStart: phrase.tokenStart,
    }),
    base: {
      surface: head.surface,
      reading: readingOf(head),
      lemma: base,
      pos: isVerb ? '動詞' : head.pos,
      posDetail: isVerb ? '動詞-自立' : head.posDetail,
      start: headStart,
      end: headStart + head.surface.length,
      tokenStart: headAt,
      tokenEnd: headAt + 1,
    },
    // 振り回されっぱなし: what stands beside the verb may have told already who is at its mercy.
    chineseOf: (glosses) =>
      chineseWith(row)(
        glosses.map((gloss) => (gloss.startsWith('被') ? gloss : `${voice ?? ''}${gloss}`)),
      ),
    englishOf: (gloss) =>
      english.replace('{}', gloss.replace(/^to /, '').replace(/ ?\([^)]*\)/g, '')),
  };
}
