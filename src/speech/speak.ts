// What the pages ask the background page to read aloud, and what comes back.
import { isRecord } from '../outsideData/checks';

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

/** Null for a reply that cannot be played. */
export function readSpeakReply(reply: unknown): SpeakReply | null {
  if (!isRecord(reply) || typeof reply.audio !== 'string') return null;
  const marks = Array.isArray(reply.marks) ? reply.marks.filter(isRecord) : [];
  return {
    audio: reply.audio,
    mime: String(reply.mime ?? ''),
    marks: marks.map(({ word, ms }) => ({ word: Number(word), ms: Number(ms) })),
  };
}
