/*
 * Unpacks text records whose codes stand for phrases in a dictionary. One record gives the code
 * table and those after it the phrases; both are read once, and the returned function keeps them.
 * Unpacking turns bits into a code, the code into a phrase and the phrase into bytes; a phrase
 * that is packed itself goes through the same loop on first use and is then kept plain. The count
 * of produced bytes is shared by records and nested phrases, so one unpacker serves one book.
 */
import { BookFileFailure } from '../../bookFileFailure';
import { LARGEST_TEXT_BYTES } from '../../largestBook';
import { createByteBuffer } from './byteBuffer';
import { hasTag, uint16, uint32 } from './palmDatabase';

interface Code {
  readonly length: number;
  /** The length needs no search. */
  readonly isTerminal: boolean;
  readonly upper: number;
}

interface Phrase {
  bytes: Uint8Array;
  /** Others are packed themselves. */
  isPlain: boolean;
  /**
   * True while the phrase is being unpacked; meeting it again in that time means a cycle.
   */
  isOpen: boolean;
}

const DEEPEST = 32;

/** The last code of a length, as a number of 32 bits. */
const upperBound = (high: number, length: number) =>
  Number(BigInt.asUintN(32, ((BigInt(high) + 1n) << BigInt(32 - length)) - 1n));

function readCodes(table: Uint8Array) {
  const codesAt = uint32(table, 8);
  const limitsAt = uint32(table, 12);
  const codes = Array.from({ length: 256 }, (_, index): Code => {
    const value = uint32(table, codesAt + index * 4);
    const length = value & 0x1f;
    return {
      length,
      isTerminal: (value & 0x80) !== 0,
      upper: length === 0 ? 0 : upperBound(value >>> 8, length),
    };
  });
  const limits = Array.from({ length: 33 }, (_, length) => {
    if (length === 0) return { lowest: 0, upper: 0 };
    const at = limitsAt + (length - 1) * 8;
    // BigInt, because a shift by up to 31 places would overflow the 32 bits of ordinary bit
    // operations.
    const lowest = BigInt(uint32(table, at)) << BigInt(32 - length);
    return {
      lowest: Number(BigInt.asUintN(32, lowest)),
      upper: upperBound(uint32(table, at + 4), length),
    };
  });
  return { codes, limits };
}

function readPhrases(dictionaries: readonly Uint8Array[]): Phrase[] {
  const phrases: Phrase[] = [];
  for (const record of dictionaries) {
    const total = uint32(record, 8);
    const inEach = 2 ** Math.min(32, uint32(record, 12));
    // Two bytes of offset per phrase must fit into the record, so a damaged total cannot make this
    // loop run far past it.
    const most = Math.min(inEach, total - phrases.length, record.length / 2);
    for (let index = 0; index < most; index++) {
      const at = 16 + uint16(record, 16 + index * 2);
      const head = uint16(record, at);
      phrases.push({
        bytes: record.subarray(at + 2, at + 2 + (head & 0x7fff)),
        isPlain: (head & 0x8000) !== 0,
        isOpen: false,
      });
    }
  }
  return phrases;
}

/** The 32 bits from this place on. */
function bitsAt(data: Uint8Array, position: number): number {
  const at = position >> 3;
  const shift = position & 7;
  const first = uint32(data, at);
  // Position 12 gives byte 1 and shift 4: bytes 1 to 4 move up four bits, and the high half of
  // byte 5 fills the gap. The last shift keeps the result unsigned.
  return shift === 0 ? first : ((first << shift) | ((data[at + 4] ?? 0) >> (8 - shift))) >>> 0;
}

/** Prepares to unpack the text records of one book with its dictionary of phrases. */
export function createHuffCdic(
  records: readonly Uint8Array[],
  first: number,
  count: number,
): (record: Uint8Array) => Uint8Array {
  const [table, ...dictionaries] = records.slice(first, first + count);
  const isWhole =
    dictionaries.length === count - 1 && dictionaries.every((it) => hasTag(it, 0, 'CDIC'));
  if (!table || !hasTag(table, 0, 'HUFF') || !isWhole) throw new BookFileFailure('broken');
  const { codes, limits } = readCodes(table);
  const phrases = readPhrases(dictionaries);
  let produced = 0;

  function codeOf(bits: number): { length: number; upper: number } {
    const { length: least, isTerminal, upper } = codes[bits >>> 24] as Code;
    if (isTerminal || least === 0) return { length: least, upper };
    let length = least;
    // Longer codes have lower values here, so the length grows until the bits reach the lowest
    // code of that length.
    while (length < 32 && bits < (limits[length]?.lowest ?? 0)) length++;
    return { length, upper: limits[length]?.upper ?? 0 };
  }

  function bytesOf(phrase: Phrase, depth: number): Uint8Array {
    if (phrase.isPlain) return phrase.bytes;
    if (phrase.isOpen) throw new BookFileFailure('broken'); // it holds itself
    phrase.isOpen = true;
    phrase.bytes = unpack(phrase.bytes, depth + 1);
    phrase.isOpen = false;
    phrase.isPlain = true;
    return phrase.bytes;
  }

  function unpack(data: Uint8Array, depth: number): Uint8Array {
    if (depth > DEEPEST) throw new BookFileFailure('broken');
    const text = createByteBuffer();
    const end = data.length * 8;
    for (let position = 0; ; ) {
      const bits = bitsAt(data, position);
      const { length, upper } = codeOf(bits);
      if (length === 0) throw new BookFileFailure('broken');
      position += length;
      // Bits left over at the end are padding: a code that would reach past the data ends the text
      // and is not written.
      if (position > end) return text.bytes();
      const phrase = phrases[((upper - bits) / 2 ** (32 - length)) >>> 0];
      // The second check is needed too: a small negative quotient would be cut to 0 and pass for
      // the first phrase.
      if (!phrase || upper < bits) throw new BookFileFailure('broken');
      const bytes = bytesOf(phrase, depth);
      // Counted before the bytes are added, and again at each level of nesting, so short records
      // cannot grow without limit.
      produced += bytes.length;
      if (produced > LARGEST_TEXT_BYTES) throw new BookFileFailure('broken');
      text.addAll(bytes);
    }
  }

  return (record) => unpack(record, 0);
}
