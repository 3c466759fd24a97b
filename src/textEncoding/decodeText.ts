import { decodeWith, type TextEncoding } from './encodings';
import { guessEncoding } from './guessEncoding';

export interface DecodedText {
  readonly text: string;
  readonly encoding: TextEncoding;
  /** So much of the text is broken that it was probably written in another encoding. */
  readonly suspicious: boolean;
}

const SAMPLE_BYTES = 512;
const FEW_BROKEN = 0.01;
/** Longer than any film's subtitles. */
const JUDGED_CHARACTERS = 1_000_000;

function markedEncoding([first, second, third]: Uint8Array): TextEncoding | null {
  if (first === 0xef && second === 0xbb && third === 0xbf) return 'utf-8';
  if (first === 0xff && second === 0xfe) return 'utf-16le';
  return first === 0xfe && second === 0xff ? 'utf-16be' : null;
}

/** In UTF-16, one half of every Latin character is zero. */
function unmarkedUtf16(bytes: Uint8Array): TextEncoding | null {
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

/** The Unicode encoding that the bytes themselves prove. */
const provenEncoding = (bytes: Uint8Array): TextEncoding | null =>
  markedEncoding(bytes) ?? unmarkedUtf16(bytes) ?? (isUtf8(bytes) ? 'utf-8' : null);

function isSuspicious(whole: string): boolean {
  const text = whole.slice(0, JUDGED_CHARACTERS);
  const broken = text.match(/[\ufffd\ue000-\uf8ff]/g)?.length ?? 0;
  return broken > 0 && broken > text.replace(/\s+/g, '').length * FEW_BROKEN;
}

const withoutMark = (text: string) => text.replace(/^\ufeff+/, '');

/** Reads a text file's bytes, in the given encoding or in the one that fits best. */
export function decodeText(bytes: Uint8Array, chosen?: TextEncoding): DecodedText {
  const encoding = chosen ?? provenEncoding(bytes) ?? guessEncoding(bytes);
  const text = withoutMark(decodeWith(encoding, bytes));
  return { text, encoding, suspicious: isSuspicious(text) };
}

const HEAD_BYTES = 2048;

/** The character set that a page or an XML document names at its beginning. */
function declaredEncoding(bytes: Uint8Array): string | null {
  const head = decodeWith('windows-1252', bytes.subarray(0, HEAD_BYTES));
  return (
    head.match(/^\s*<\?xml[^>]*?\bencoding\s*=\s*["']([^"']+)/i)?.[1] ??
    head.match(/<meta[^>]*?\bcharset\s*=\s*["']?\s*([^\s"'/>;]+)/i)?.[1] ??
    null
  );
}

/** Seven-bit Japanese: its bytes are proper UTF-8 and yet no text. */
const isIso2022Jp = (bytes: Uint8Array) =>
  /\x1b\$[@B]/.test(decodeWith('windows-1252', bytes.subarray(0, HEAD_BYTES)));

/**
 * Reads a document that may name its character set, itself or in what came with it. Bytes that are
 * plainly Unicode stay so, whatever they were declared: many documents were converted later.
 */
export function decodeDocument(bytes: Uint8Array, declared = declaredEncoding(bytes)): string {
  if (isIso2022Jp(bytes)) return decodeWith('iso-2022-jp', bytes);
  const proven = provenEncoding(bytes);
  if (proven || !declared) return decodeText(bytes, proven ?? undefined).text;
  try {
    const text = decodeWith(declared.trim(), bytes);
    if (!isSuspicious(text)) return text;
  } catch {
    // A name that no decoder has says nothing.
  }
  return decodeText(bytes).text;
}
