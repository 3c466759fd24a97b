// Writes the characters of Big5 that browsers know and Node does not: those of Hong Kong, and kana.
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { runInThisContext } from 'node:vm';
import { openBrowserPage } from '../../fixtures/browser';

/** All characters of the encoding, a row for each first byte. */
const READ_ROWS = `(() => {
  const decoder = new TextDecoder('big5');
  const rows = {};
  for (let lead = 0x81; lead < 0xff; lead++) {
    rows[lead] = [];
    for (let trail = 0x40; trail < 0xff; trail++) {
      rows[lead].push(decoder.decode(Uint8Array.of(lead, trail)));
    }
  }
  return rows;
})()`;

type Rows = Readonly<Record<string, readonly string[]>>;

const { page, close } = await openBrowserPage('<!doctype html>', '');
const browser = await page.evaluate<Rows>(READ_ROWS);
await close();
const node = runInThisContext(READ_ROWS) as Rows;

const rows = Object.entries(browser).map(([lead, characters]) => {
  const missing = characters.map((character, at) => {
    const isKnown = character === node[lead]?.[at];
    return !isKnown && [...character].length === 1 && character !== '\ufffd' ? character : ' ';
  });
  return [lead, missing.join('').trimEnd()] as const;
});
writeFileSync(
  fileURLToPath(new URL('../../src/textEncoding/big5Extensions.generated.json', import.meta.url)),
  `${JSON.stringify(Object.fromEntries(rows.filter(([, row]) => row !== '')), null, 2)}\n`,
);
