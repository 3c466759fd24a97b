import { isRecord, isTextWithin, isWholeWithin } from '../../../src/outsideData/checks';
import type { SpeakRequest } from '../../../src/speech/speak';

const LONGEST_TEXT = 2000;

export function isSpeakRequest(value: unknown): value is SpeakRequest {
  if (!isRecord(value) || value.lang !== 'ja') return false;
  const { text, words } = value;
  if (!isTextWithin(text, 0, LONGEST_TEXT) || !Array.isArray(words)) return false;
  return words.every(
    (word) =>
      isRecord(word) &&
      isWholeWithin(word.end, 1, text.length) &&
      isWholeWithin(word.start, 0, word.end - 1) &&
      typeof word.reading === 'string',
  );
}

// Hiragana and katakana with their repeat and length marks.
const KANA = /^[\u3041-\u3096\u309d-\u309f\u30a1-\u30fa\u30fc-\u30ff]{1,24}$/;

/** Anything else would need the sentence to be read right. */
export function isSingleKanaWord({ text, words }: SpeakRequest): boolean {
  const [word, another] = words;
  return !another && word?.start === 0 && word.end === text.length && KANA.test(text);
}
