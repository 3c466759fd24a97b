import { clamp } from '../core/clamp';
import { isLineBreak, SENTENCE_END_MARKS } from '../text/characters';

const isEnd = (character: string) => SENTENCE_END_MARKS.includes(character);
const isHalf = (unit: string | undefined) => unit !== undefined && /^[\udc00-\udfff]$/.test(unit);

/**
 * The sentence at a position of a text (in UTF-16 units), without the line's other sentences.
 * Of a longer one than `most` units it is the part around the position.
 */
export function sentenceAround(text: string, position: number, most = 200): string {
  const at = clamp(Math.floor(position) || 0, 0, Math.max(0, text.length - 1));
  let start = at;
  while (start > 0 && !isEnd(text.charAt(start - 1)) && !isLineBreak(text.charAt(start - 1))) {
    start--;
  }
  let end = at;
  while (end < text.length && !isLineBreak(text.charAt(end))) {
    end++;
    if (isEnd(text.charAt(end - 1))) break;
  }

  const range = text.slice(start, end);
  const sentence = range.trim();
  if (sentence.length <= most) return sentence;
  const center = at - start - (range.length - range.trimStart().length);
  let from = clamp(center - Math.floor(most / 2), 0, sentence.length - most);
  let to = from + most;
  // A character of two units is taken whole or not at all.
  if (isHalf(sentence[from])) from++;
  if (isHalf(sentence[to])) to--;
  return sentence.slice(from, to);
}
