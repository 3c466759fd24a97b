/*
 * Reads a Palm database file as a book. The first record is the head: it decides whether the file
 * can be read, how its text is packed and which encoding it has. The text records are trimmed,
 * unpacked and joined as bytes, and only then decoded, since a character may be split between two
 * records. Title, author and language come from the head, or, for the older plain texts, the title
 * alone from the database name.
 */
import { decodeText, decodeWith } from '../../../../../src/textEncoding';
import { BookFileFailure } from '../../bookFileFailure';
import { dropBetween } from '../dropBetween';
import { createByteBuffer } from './byteBuffer';
import { createHuffCdic } from './huffCdic';
import { hasTag, readRecords, uint16, uint32 } from './palmDatabase';
import { unpackPalmDoc } from './palmDoc';

export interface MobiBook {
  readonly title: string;
  readonly author: string;
  /**
   * Null where neither the head's number nor an entry names a known language.
   */
  readonly language: string | null;
  /** Markup, or plain text in the oldest books. */
  readonly text: string;
}

/**
 * Keyed by the low ten bits of the head's language number; the bits above them are ignored.
 */
const LANGUAGES: ReadonlyMap<number, string> = new Map([
  [1, 'ar'],
  [4, 'zh'],
  [7, 'de'],
  [9, 'en'],
  [10, 'es'],
  [12, 'fr'],
  [16, 'it'],
  [17, 'ja'],
  [18, 'ko'],
  [19, 'nl'],
  [22, 'pt'],
  [25, 'ru'],
  [29, 'sv'],
  [30, 'th'],
  [42, 'vi'],
  [57, 'hi'],
]);

/** Numbers at the end of a record are written backwards, seven bits in a byte. */
function sizeAtEnd(data: Uint8Array, end: number): number {
  let size = 0;
  for (const byte of data.subarray(Math.max(0, end - 4), end)) {
    // A set high bit marks the first byte of a number, so the sum starts anew there: 0x81 0x02
    // gives 1, then 1 * 128 + 2 = 130.
    size = (byte & 0x80 ? 0 : size << 7) | (byte & 0x7f);
  }
  return size;
}

/** A text record without the entries behind its text. The flags say which there are. */
export function withoutTrailingEntries(data: Uint8Array, flags: number): Uint8Array {
  let end = data.length;
  // From the highest flag down, because each size is read at the end that the cut before it has
  // left.
  for (let bit = 15; bit > 0; bit--) {
    if (flags & (1 << bit)) end = Math.max(0, end - sizeAtEnd(data, end));
  }
  // The rest of a character that goes on in the next record.
  if (flags & 1 && end > 0) end = Math.max(0, end - ((data[end - 1] ?? 0) & 3) - 1);
  return data.subarray(0, end);
}

function unpackerFor(head: Uint8Array, records: readonly Uint8Array[], isMobi: boolean) {
  const compression = uint16(head, 0);
  if (compression === 1) return (record: Uint8Array) => record;
  if (compression === 2) return unpackPalmDoc;
  // The place and count of the dictionary records are fields of the MOBI head, so without one this
  // packing cannot be read.
  if (compression === 17480 && isMobi) {
    return createHuffCdic(records, uint32(head, 112), uint32(head, 116));
  }
  throw new BookFileFailure('format');
}

/** The newer books keep style sheets and the like behind their text. */
function firstFlow(text: Uint8Array, head: Uint8Array, records: readonly Uint8Array[]): Uint8Array {
  // When the section list is absent or empty, the text is returned whole.
  const sections = uint32(head, 20) >= 196 ? records[uint32(head, 192)] : undefined;
  if (!sections || !hasTag(sections, 0, 'FDST') || uint32(sections, 8) === 0) return text;
  return text.subarray(uint32(sections, 12), uint32(sections, 16));
}

function readAbout(head: Uint8Array, encoding: string) {
  const textAt = (start: number, end: number) =>
    decodeWith(encoding, head.subarray(start, end)).trim();
  const nameAt = uint32(head, 84);
  const nameEnd = nameAt + uint32(head, 88);
  // A name that would run past the head is left out, and the title stays empty unless an entry
  // gives one.
  let title = nameEnd <= head.length ? textAt(nameAt, nameEnd) : '';
  let author = '';
  let language = LANGUAGES.get(uint32(head, 92) & 0x3ff) ?? null;

  const entries = 16 + uint32(head, 20);
  if (uint32(head, 128) & 0x40 && hasTag(head, entries, 'EXTH')) {
    let at = entries + 12;
    for (let left = uint32(head, entries + 8); left > 0 && at + 8 <= head.length; left--) {
      const length = uint32(head, at + 4);
      // The length counts its own eight bytes; a smaller one would be damaged, and zero would
      // never move on.
      if (length < 8) break;
      const type = uint32(head, at);
      // The last title that is not empty wins, also over the name in the head, whereas the first
      // author is kept.
      if (type === 503) title = textAt(at + 8, at + length) || title;
      else if (type === 100) author ||= textAt(at + 8, at + length);
      else if (type === 524) language = textAt(at + 8, at + length) || language;
      at += length;
    }
  }
  return { title, author, language };
}

/** Several documents follow one another; only their bodies count. */
const withoutFrames = (markup: string) =>
  dropBetween(markup, /<head\b/gi, '</head>').replace(
    /<\?xml[^<>]*>|<!doctype[^<>]*>|<\/?(?:html|body)\b[^<>]*>/gi,
    '',
  );

export function parseMobi(file: Uint8Array): MobiBook {
  const records = readRecords(file);
  const isBook = hasTag(file, 60, 'BOOKMOBI');
  if (!isBook && !hasTag(file, 60, 'TEXtREAd')) throw new BookFileFailure('format');
  const [head] = records;
  if (!head || head.length < 16) throw new BookFileFailure('broken');
  const isMobi = isBook && hasTag(head, 16, 'MOBI');
  // Checked before any text is unpacked, so a locked book is reported as such and not as broken.
  if (isMobi && uint16(head, 12) !== 0) throw new BookFileFailure('drm');

  const encoding = uint32(head, 28) === 65001 ? 'utf-8' : 'windows-1252';
  const version = isMobi ? uint32(head, 36) : 0;
  const flags = version >= 5 && uint32(head, 20) >= 228 ? uint16(head, 242) : 0;
  const unpack = unpackerFor(head, records, isMobi);
  const all = createByteBuffer();
  // The head counts the text records, which start at record 1; the records behind them are not
  // text.
  for (const record of records.slice(1, uint16(head, 8) + 1)) {
    // The trailing entries are not packed, so they must go before unpacking or they would be read
    // as codes.
    all.addAll(unpack(withoutTrailingEntries(record, flags)));
  }
  if (!isMobi) {
    // The database name fills up to 32 bytes and ends at the first zero.
    const [name = ''] = decodeWith('windows-1252', file.subarray(0, 32)).split('\0', 1);
    // Plain texts say nothing about their encoding.
    return { title: name.trim(), author: '', language: null, text: decodeText(all.bytes()).text };
  }
  const isNewer = version === 8;
  // Section bounds count bytes, so the cut has to come before decoding.
  const text = decodeWith(encoding, isNewer ? firstFlow(all.bytes(), head, records) : all.bytes());
  return { ...readAbout(head, encoding), text: isNewer ? withoutFrames(text) : text };
}
