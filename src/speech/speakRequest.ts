import { isRecord, isTextWithin, isWholeWithin } from '../outsideData/checks';
import type { SpeakRequest } from './speak';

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
