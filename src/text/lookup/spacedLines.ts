// no-i18n: the analyser's parts of speech
// Children's books and learners' texts leave a blank between words: おにいさんと いった ほうが いい. What a
// word means there is told by its neighbours as in any other line.
import { isPos, type Token } from '../token';
import type { Word } from '../words';

interface Line {
  readonly words: readonly Word[];
  readonly tokens: readonly Token[];
}

const isBlank = (token: Token | undefined) => token !== undefined && token.surface.trim() === '';

/** Subtitles leave a blank where others put a comma, but hardly ever behind these. */
const leadsOn = (token: Token | undefined) =>
  isPos(
    token,
    '助詞-格助詞',
    '助詞-連体化',
    '連体詞',
    '助詞-係助詞',
    '助詞-接続助詞',
    '助詞-副詞化',
  ) || token?.conj === '体言接続';

/** Whether the line's blanks part words, and not sentences. */
const partsWords = (tokens: readonly Token[]) =>
  tokens.some((token, at) => isBlank(token) && leadsOn(tokens[at - 1]));

/**
 * The line as others write it, and the word of it that stands for a word of the given one. Its words keep
 * the places that they have in the given line's text.
 */
export function withoutBlanks<Given extends Line>(
  line: Given,
  touched: Word,
): { readonly line: Given; readonly touched: Word } {
  if (!partsWords(line.tokens)) return { line, touched };
  const placeOf: number[] = [];
  let count = 0;
  for (const token of line.tokens) {
    placeOf.push(count);
    if (!isBlank(token)) count++;
  }
  placeOf.push(count);
  const moved = new Map(
    line.words
      .filter((word) => word.surface.trim() !== '')
      .map((word) => [
        word,
        {
          ...word,
          tokenStart: placeOf[word.tokenStart] ?? 0,
          tokenEnd: placeOf[word.tokenEnd] ?? count,
        },
      ]),
  );
  return {
    line: {
      ...line,
      words: [...moved.values()],
      tokens: line.tokens.filter((token) => !isBlank(token)),
    },
    touched: moved.get(touched) ?? touched,
  };
}
