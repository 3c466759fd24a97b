// What the pages ask the background page to read aloud, and what comes back.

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
