// Who writes English down by ear may write it another way than the subtitle does: 25, Mr., colour.
import { clockReadings, numberReadings } from './digitReadings';
import type { Reading } from './reading';
import { otherSpellingOf } from './spellings';
import { writtenNumberReadings } from './writtenNumbers';

const SHORT: Readonly<Record<string, readonly string[]>> = {
  mr: ['mister'],
  mrs: ['missus', 'misses', 'missis'],
  ms: ['miss', 'miz'],
  dr: ['doctor', 'drive'],
  prof: ['professor'],
  st: ['saint', 'street'],
  mt: ['mount'],
  jr: ['junior'],
  sr: ['senior'],
  vs: ['versus'],
  etc: ['etcetera'],
  ok: ['okay'],
  // And the other way round, where no other word is written so.
  mister: ['mr'],
  missus: ['mrs'],
  doctor: ['dr'],
  professor: ['prof'],
  versus: ['vs'],
  okay: ['ok'],
};

/** What is more than one word, or no word. */
const PHRASES: readonly (readonly [written: RegExp, keys: string])[] = [
  [/\ball right\b/gi, 'alright'],
  [/\bo\.k\b/gi, 'okay'],
  [/\bno\. ?(?=\d)/gi, 'number'],
];

function wordReadings(word: string): readonly string[] {
  const other = otherSpellingOf(word);
  return [...(SHORT[word] ?? []), ...(other ? [other] : [])];
}

/** "R&B": what is said for the mark is typed before the letter behind it. */
function withAnd(text: string, readings: readonly Reading[]): readonly Reading[] {
  return Array.from(
    text.matchAll(/&\s*([\p{L}\d])/gu),
    ({ 0: { length }, 1: letter = '', index }) => {
      const end = index + length;
      const start = end - letter.length;
      return [
        { start, end, keys: letter.toLowerCase() },
        ...readings.filter((reading) => reading.start === start),
      ].map((reading) => ({ ...reading, keys: `and${reading.keys}` }));
    },
  ).flat();
}

/** Other ways to write what an English text says, where it has any. */
export function englishReadings(text: string): readonly Reading[] {
  const pieces = [...text.matchAll(/\d{1,3}(?:,\d{3})+(?!\d)|\d+|\p{L}+/gu)].flatMap(
    ({ 0: piece, index }) => {
      if (/^\d/.test(piece)) return numberReadings(text, piece, index);
      const end = index + piece.length;
      return wordReadings(piece.toLowerCase()).map((keys) => ({ start: index, end, keys }));
    },
  );
  const phrases = PHRASES.flatMap(([written, keys]) =>
    Array.from(text.matchAll(written), ({ 0: found, index }) => {
      const end = index + found.trimEnd().replace(/\.$/, '').length;
      return { start: index, end, keys };
    }),
  );
  const readings = [...pieces, ...phrases, ...clockReadings(text), ...writtenNumberReadings(text)];
  return [...readings, ...withAnd(text, readings)];
}
