// Writes the characters of JIS X 0213 that the older JIS X 0208 lacks, by their places in the
// standard. The conversion program of the C library knows them.
import { spawnSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const CELLS = Array.from({ length: 94 }, (_, index) => index + 1);
const FIRST_PLANE = CELLS;
const SECOND_PLANE = CELLS.filter(
  (row) => [1, 3, 4, 5, 8, 12, 13, 14, 15].includes(row) || row >= 78,
);

function charactersAt(codes: readonly (readonly number[])[]): string[] {
  const input = Buffer.concat(codes.map((code) => Buffer.from([...code, 10])));
  const run = spawnSync('iconv', ['-c', '-f', 'EUC-JISX0213', '-t', 'UTF-8'], { input });
  if (run.error) throw run.error;
  return run.stdout.toString().split('\n');
}

function isOlder(row: number, cell: number): boolean {
  if ((row > 8 && row < 16) || row > 84) return false; // makers filled these rows in their own ways
  const text = new TextDecoder('euc-jp').decode(Uint8Array.of(0xa0 + row, 0xa0 + cell));
  return !/[\ufffd\ue000-\uf8ff]/.test(text);
}

/** One row: each cell's character, or a blank. */
function lineOf(plane: number, row: number): string {
  const characters = charactersAt(
    CELLS.map((cell) => [...(plane === 2 ? [0x8f] : []), 0xa0 + row, 0xa0 + cell]),
  );
  return CELLS.map((cell, index) => {
    const character = characters[index] ?? '';
    const isNew = plane === 2 || !isOlder(row, cell);
    return isNew && [...character].length === 1 ? character : ' ';
  })
    .join('')
    .trimEnd();
}

const rows = [
  ...FIRST_PLANE.map((row) => [`1-${row}`, lineOf(1, row)] as const),
  ...SECOND_PLANE.map((row) => [`2-${row}`, lineOf(2, row)] as const),
].filter(([, line]) => line !== '');

writeFileSync(
  fileURLToPath(
    new URL('../../main/books/content/libraries/rareCharacters.generated.json', import.meta.url),
  ),
  `${JSON.stringify(Object.fromEntries(rows), null, 2)}\n`,
);
