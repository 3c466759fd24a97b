/*
 * Checks the unpackers and the parser on small books built byte by byte. The helpers write numbers
 * and text into records, palmFile joins these to a file, and parseMobi reads it back. Codes,
 * offsets and lengths are laid out by hand, so a change to one helper shifts what the parser
 * finds.
 */
import { strToU8 } from 'fflate';
import { expect, test } from 'vitest';
import { mobiHead, palmFile } from '../../../../../fixtures/bookFiles';
import { unpackPalmDoc } from './palmDoc';
import { parseMobi, withoutTrailingEntries } from './parseMobi';

const bytes = (...values: readonly (number | string)[]) =>
  Uint8Array.from(
    values.flatMap((value) => (typeof value === 'string' ? [...strToU8(value)] : [value])),
  );
/**
 * Big-endian, as the parser reads them: 258 in two bytes becomes 1, 2.
 */
const number = (value: number, width: 2 | 4) =>
  Array.from({ length: width }, (_, at) => (value >>> (8 * (width - 1 - at))) & 0xff);

test('unpacks back-references, spaces and plain runs', () => {
  // Ten times the letter before; a blank with a letter; two bytes as they are; one that points nowhere.
  const packed = bytes('a', 0x80, 0x0f, 0xe2, 2, 0xc3, 0xa9, 0xbf, 0xff);
  expect(unpackPalmDoc(packed)).toEqual(bytes(`${'a'.repeat(11)} bé`));
});

// Bit 1 cuts the last byte, as 0x81 holds the size 1; bit 0 then reads the 0 before it and cuts
// that one byte.
test('cuts off what stands behind the text of a record', () => {
  expect(withoutTrailingEntries(bytes('text', 0, 0x81), 0b11)).toEqual(bytes('text'));
});

/**
 * An entry's length includes the eight bytes of its type and length, so "The Quay" is stored with
 * 16.
 */
const author = bytes(
  'EXTH',
  ...number(0, 4),
  ...number(3, 4),
  ...[
    [100, 'Jane Example'],
    [503, 'The Quay'],
    [524, 'en-GB'],
  ].flatMap(([type, text]) => [
    ...number(Number(type), 4),
    ...number(String(text).length + 8, 4),
    text as string,
  ]),
);

test('reads who wrote a book and what it is called', () => {
  // The header length 232 makes the parser look for the entries at 16 + 232 = 248. The number 1041
  // alone would give "ja", so the expected "en-GB" shows that the entry wins.
  const plain = mobiHead('', 1, [
    [20, 232],
    [92, 1041],
    [128, 0x40],
  ]);
  const head = bytes(...plain, ...author);
  const book = parseMobi(palmFile('BOOKMOBI', [head, bytes('<p>Text</p>')]));
  expect(book).toEqual({
    title: 'The Quay',
    author: 'Jane Example',
    language: 'en-GB',
    text: '<p>Text</p>',
  });
  // Sixteen bytes are the shortest head that is accepted; the one at offset 9 says that one text
  // record follows.
  const text = palmFile('TEXtREAd', [
    bytes(0, 1, 0, 0, ...number(4, 4), 0, 1, ...number(0, 4), 0, 0),
    bytes('Été'),
  ]);
  expect(parseMobi(text)).toEqual({ title: 'sample', author: '', language: null, text: 'Été' });
});

/** Every code has eight bits: the byte 255 stands for the first phrase, 254 for the second … */
const codeTable = bytes(
  'HUFF',
  ...number(24, 4),
  ...number(24, 4),
  ...number(24 + 1024, 4),
  ...number(0, 4),
  ...number(0, 4),
  ...Array.from({ length: 256 }, () => number((255 << 8) | 0x80 | 8, 4)).flat(),
  ...Array(256).fill(0),
);

function dictionaryOf(phrases: readonly (string | readonly number[])[]): Uint8Array {
  const entries = phrases.map((phrase) => {
    const content = typeof phrase === 'string' ? bytes(phrase) : bytes(...phrase);
    const isPlain = typeof phrase === 'string';
    return bytes(...number(content.length | (isPlain ? 0x8000 : 0), 2), ...content);
  });
  // Offsets count from the start of their own list, so the first phrase stands right behind it,
  // two bytes per phrase further on.
  let at = phrases.length * 2;
  const offsets = entries.flatMap(({ length }) => {
    at += length;
    return number(at - length, 2);
  });
  const head = bytes('CDIC', ...number(16, 4), ...number(phrases.length, 4), ...number(8, 4));
  return bytes(...head, ...offsets, ...entries.flatMap((entry) => [...entry]));
}

/**
 * Record 1 is the text; the numbers at 112 and 116 name record 2 as the first of two that hold the
 * table and the dictionary.
 */
const packedBook = (...phrases: readonly (string | readonly number[])[]) =>
  palmFile('BOOKMOBI', [
    mobiHead('', 1, [
      [0, 17480],
      [112, 2],
      [116, 2],
    ]),
    bytes(255, 254, 255),
    codeTable,
    dictionaryOf(phrases),
  ]);

test('unpacks phrases that are made of others, and refuses one that holds itself', () => {
  // 254 stands for the second phrase, whose codes 253 and 255 give "in " and "ma"; with "ma" on
  // both sides this makes "main mama".
  expect(parseMobi(packedBook('ma', [253, 255], 'in ')).text).toBe('main mama');
  expect(() => parseMobi(packedBook('ma', [254]))).toThrow('broken');
});

test.each([
  { reason: 'drm', file: palmFile('BOOKMOBI', [mobiHead('', 1, [[12, 2]])]) },
  { reason: 'format', file: palmFile('BOOKMOBI', [mobiHead('', 1, [[0, 3]])]) },
  { reason: 'format', file: palmFile('DATAcall', [mobiHead('', 1)]) },
  { reason: 'broken', file: palmFile('BOOKMOBI', []) },
])('refuses a file with "$reason"', ({ reason, file }) => {
  expect(() => parseMobi(file)).toThrow(reason);
});
