import { decodeExtended, missingFrom } from './extensions';

/** The encodings that texts without a declared one are looked at in. */
export type TextEncoding =
  | 'utf-8'
  | 'utf-16le'
  | 'utf-16be'
  | 'gb18030'
  | 'big5'
  | 'shift_jis'
  | 'euc-jp'
  | 'euc-kr'
  | 'windows-1252'
  | 'macintosh'
  | 'windows-1251'
  | 'koi8-r'
  | 'ibm866'
  | 'windows-874'
  | 'windows-1256'
  | 'windows-1258';

/** Takes any name that the Encoding Standard knows, and raises at others. */
export function decodeWith(encoding: string, bytes: Uint8Array): string {
  const decoder = new TextDecoder(encoding);
  const missing = missingFrom(decoder.encoding);
  if (missing) return decodeExtended(encoding, bytes, missing);
  // As part of a stream, a character that was cut off at the end is left out.
  const text = decoder.decode(bytes, { stream: true });
  // That encoding writes tones apart from their letters.
  return decoder.encoding === 'windows-1258' ? text.normalize('NFC') : text;
}
