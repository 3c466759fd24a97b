import { decodeWith, type SubtitleEncoding } from './encodings';
import { guessEncoding } from './guessEncoding';

export interface DecodedSubtitles {
  readonly text: string;
  readonly encoding: SubtitleEncoding;
  /** So much of the text is broken that it was probably written in another encoding. */
  readonly suspicious: boolean;
}

const SAMPLE_BYTES = 512;
const FEW_BROKEN = 0.01;
/** Longer than any film's subtitles. */
const JUDGED_CHARACTERS = 1_000_000;

function markedEncoding([first, second, third]: Uint8Array): SubtitleEncoding | null {
  if (first === 0xef && second === 0xbb && third === 0xbf) return 'utf-8';
  if (first === 0xff && second === 0xfe) return 'utf-16le';
  return first === 0xfe && second === 0xff ? 'utf-16be' : null;
}

/** In UTF-16, one half of every Latin character is zero. */
function unmarkedUtf16(bytes: Uint8Array): SubtitleEncoding | null {
  const sample = bytes.subarray(0, SAMPLE_BYTES);
  if (sample.length < 2) return null;
  const zerosAt = (parity: number) =>
    sample.filter((byte, index) => byte === 0 && index % 2 === parity).length;
  const evenShare = zerosAt(0) / Math.ceil(sample.length / 2);
  const oddShare = zerosAt(1) / Math.floor(sample.length / 2);
  if (Math.max(evenShare, oddShare) <= 0.3) return null;
  return oddShare > evenShare ? 'utf-16le' : 'utf-16be';
}

function isUtf8(bytes: Uint8Array): boolean {
  try {
    new TextDecoder('utf-8', { fatal: true }).decode(bytes);
    return true;
  } catch {
    return false;
  }
}

function isSuspicious(whole: string): boolean {
  const text = whole.slice(0, JUDGED_CHARACTERS);
  const broken = text.match(/[\ufffd\ue000-\uf8ff]/g)?.length ?? 0;
  return broken > 0 && broken > text.replace(/\s+/g, '').length * FEW_BROKEN;
}

/** Reads a subtitle file's bytes, in the given encoding or in the one that fits best. */
export function decodeSubtitleBytes(
  bytes: Uint8Array,
  chosen?: SubtitleEncoding,
): DecodedSubtitles {
  const encoding =
    chosen ??
    markedEncoding(bytes) ??
    unmarkedUtf16(bytes) ??
    (isUtf8(bytes) ? 'utf-8' : guessEncoding(bytes));
  const text = decodeWith(encoding, bytes).replace(/^\ufeff+/, '');
  return { text, encoding, suspicious: isSuspicious(text) };
}
