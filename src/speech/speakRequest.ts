// What the pages ask the background page to read aloud, and what comes back.
import { isRecord, isTextWithin, isWholeWithin } from '../outsideData/checks';

/** A word of a text, by UTF-16 offsets. */
export interface SpokenWord {
  readonly start: number;
  readonly end: number;
  readonly reading?: string;
}

export interface SpeakRequest {
  readonly lang: 'ja';
  readonly text: string;
  readonly words: readonly Required<SpokenWord>[];
}

export interface SpeakReply {
  /** A sound file in base64. */
  readonly audio: string;
  readonly mime: string;
  /** When words begin, where the voice tells. */
  readonly marks?: readonly { readonly word: number; readonly ms: number }[];
}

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

// What a failure to read aloud says in place of a message.

/** No voice service can take this request: a voice of this machine reads it. */
export const NO_PROVIDER = 'no-provider';
/** The cloud voice's quota is used up. */
export const TTS_QUOTA = 'tts-quota';
