// no-i18n: the analyser's parts of speech
// A line as grown-ups write it: rows for phrases and neighbours are listed so, and what てを つないで means
// is what 手をつないで does.
import { usualHomonym } from '../../../../src/text/homonyms';
import { hasKanji, isHiragana } from '../../../../src/text/kana';
import { bestKana, type JmdictEntry } from '../../../../src/text/lookup';
import { isPos, type Token, textOfTokens } from '../../../../src/text/token';
import type { Word } from '../../../../src/text/words';
import { isGap } from '../../../../src/text/writtenApart';
import { isWrittenForChildren } from '../../../../src/text/writtenForChildren';
import type { JapaneseLine } from './japaneseMeaning';

const NOUNS = ['名詞-一般', '名詞-サ変接続', '名詞-副詞可能', '名詞-形容動詞語幹'];

/** Words in kana that most people write in kanji. */
export const isSpelledOut = (token: Token) =>
  isPos(token, ...NOUNS, '動詞-自立', '形容詞-自立') &&
  isHiragana(token.surface) &&
  (hasKanji(token.lemma) || token.lemma.length > 1);

const isOftenKana = ({ tags }: JmdictEntry) => /\buk\b/.test(tags?.[0] ?? '');

/** How the word is written in kanji, if it is: the line may say which of several is meant. */
function inKanji(token: Token, entry: JmdictEntry | null | undefined) {
  if (hasKanji(token.lemma)) return { kanji: token.lemma, isSure: true };
  const isNoun = isPos(token, '名詞');
  const usual = usualHomonym(token.lemma, isNoun);
  if (usual && hasKanji(usual)) return { kanji: usual, isSure: true };
  // なる stays as it is, but もん has the entry of 物.
  if (usual && !isNoun) return { kanji: undefined, isSure: true };
  return { kanji: entry && !isOftenKana(entry) ? entry.kanji[0] : undefined, isSure: false };
}

/** とじ of とじる is 閉じ, where the dictionary has 閉じる. */
function respell(token: Token, entry: JmdictEntry | null | undefined, isInKana: boolean): Token {
  const { surface, lemma } = token;
  const { kanji, isSure } = inKanji(token, entry);
  if (!kanji) return token;
  if (isPos(token, '名詞')) {
    return { ...token, lemma: kanji, ...(isInKana && isSure && { surface: kanji }) };
  }
  if (!isInKana) return token;
  const [, stem = '', ending = ''] = /^(.*[一-\u9fff々])([ぁ-ん]*)$/.exec(kanji) ?? [];
  const base = hasKanji(lemma) ? entry && bestKana(entry, surface) : lemma;
  const sound = base?.slice(0, base.length - ending.length);
  if (!stem || !sound) return token;
  // 来る changes its sound.
  if (!surface.startsWith(sound) && stem !== '来') return token;
  return { ...token, surface: stem + surface.slice(sound.length), lemma: kanji };
}

export interface UsualLine {
  readonly line: JapaneseLine;
  /** Whether the word is one in a line whose phrases stand apart: かみ きった cuts hair, and bites nothing. */
  isWhole(word: Word): boolean;
  wordFor(word: Word): Word;
  /** The word where it stands in the line that the learner sees. */
  restore(word: Word): Word;
}

/** @param entries Those of the words that are spelled out. */
export function usualLine(
  { words, tokens }: JapaneseLine,
  entries: ReadonlyMap<Token, JmdictEntry | null> = new Map(),
): UsualLine {
  const starts = [0];
  const places: number[] = [];
  const usual: Token[] = [];
  const text = textOfTokens(tokens);
  const isInKana = isWrittenForChildren(text);
  for (const [at, token] of tokens.entries()) {
    starts.push((starts[at] ?? 0) + token.surface.length);
    if (isGap(token)) continue;
    places.push(at);
    usual.push(entries.has(token) ? respell(token, entries.get(token), isInKana) : token);
  }
  const usualStarts = [0];
  for (const { surface } of usual) usualStarts.push((usualStarts.at(-1) ?? 0) + surface.length);

  function wordFor(word: Word): Word {
    const tokenStart = places.findIndex((place) => place >= word.tokenStart);
    const last = places.findLastIndex((place) => place < word.tokenEnd);
    const own = usual.slice(tokenStart, last + 1);
    const [first] = own;
    const isFirst =
      isInKana &&
      word.lemma === tokens[word.tokenStart]?.lemma &&
      first?.surface !== tokens[word.tokenStart]?.surface;
    const surface = textOfTokens(own);
    return {
      ...word,
      surface,
      lemma: isFirst ? (first?.lemma ?? word.lemma) : word.lemma,
      start: usualStarts[tokenStart] ?? 0,
      end: usualStarts[last + 1] ?? 0,
      tokenStart,
      tokenEnd: last + 1,
    };
  }
  const closed = tokens.filter((token) => !isGap(token));
  const isRespelled = usual.some(({ surface }, at) => surface !== closed[at]?.surface);
  /** 目をとじる, as it was written: cards and saved words have verbs so. */
  function writtenLemma({ lemma, tokenStart, tokenEnd }: Word): string {
    if (lemma === usual[tokenStart]?.lemma) return closed[tokenStart]?.lemma ?? lemma;
    return closed.slice(tokenStart, tokenEnd).reduce((written, token, at) => {
      const respelt = usual[tokenStart + at] ?? token;
      return isPos(token, '名詞')
        ? written
        : written.replace(respelt.lemma, token.lemma).replace(respelt.surface, token.surface);
    }, lemma);
  }
  // Others ask for a word's place among those of its line.
  const own = words.filter((word) => !isGap(word));
  const respelled = own.map(wordFor);
  const originals = new Map(respelled.map((word, at) => [word, own[at]]));
  return {
    line: { tokens: usual, words: respelled, ...(isRespelled && { inKana: closed }) },
    isWhole({ tokenStart, tokenEnd }) {
      const gaps = tokens.flatMap((token, at) =>
        isGap(token) && at > tokenStart && at < tokenEnd ? [at] : [],
      );
      const opensPhrase = tokenStart === 0 || isGap(tokens[tokenStart - 1]);
      return (
        gaps.length === 0 || (opensPhrase && gaps.every((at) => isPos(tokens[at - 1], '助詞')))
      );
    },
    wordFor(word) {
      const known = respelled[own.indexOf(word)] ?? wordFor(word);
      originals.set(known, word);
      return known;
    },
    restore(word) {
      const same = originals.get(word);
      if (same) return { ...same, pos: word.pos, posDetail: word.posDetail };
      const tokenStart = places[word.tokenStart] ?? 0;
      const tokenEnd = (places[word.tokenEnd - 1] ?? 0) + 1;
      const [start = 0, end = 0] = [starts[tokenStart], starts[tokenEnd]];
      return {
        ...word,
        surface: text.slice(start, end),
        lemma: writtenLemma(word),
        start,
        end,
        tokenStart,
        tokenEnd,
      };
    },
  };
}
