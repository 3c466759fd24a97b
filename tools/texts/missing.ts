/*
 * Finds the Chinese interface texts for which the English tables have no row, and lists them as
 * rows to fill in. Each scanned file goes through collectTexts; a found text becomes a key with
 * named holes, is filled with sample values and sent through the converter. What still reads as
 * Chinese in every filling is missing, and the file's path decides which table to name for it.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { LocaleTable } from '../../src/i18n/localeTable';
import { createEnConverter } from '../../src/i18n/phraseTable';
import { collectTexts, type FoundText } from './collect';
import type { TableName } from './rows';

const SCANNED = /^(main|src|pages|page-scripts)\/.*\.tsx?$/;
/** Tests, the tables themselves, and Japanese grammar. */
const NOT_SCANNED = /\.test\.tsx?$|^src\/i18n\/|^src\/text\/(readings\/|words\/|numbers|token)/;

/** Which table takes a new text, by the folder that shows it; the longest row counts. */
const TABLES: readonly (readonly [folder: string, table: TableName])[] = [
  ['', 'app'],
  ['src/text/', 'common'],
  ['pages/ui/study/', 'common'],
  ['pages/ui/session/', 'common'],
  ['src/core/howDatesAreWritten', 'datesAndTimes'],
  ['pages/ui/items/dates', 'datesAndTimes'],
  ['pages/ui/youtube/', 'studyBar'],
  ['pages/ui/drills/', 'studyBar'],
  ['pages/ui/settings/', 'settings'],
  ['src/settings/', 'settings'],
  ['pages/ui/ownFilms/', 'localFiles'],
  ['src/local/', 'localFiles'],
  ['pages/ui/account/', 'account'],
  ['pages/background/', 'account'],
  ['src/account/', 'account'],
];

export interface MissingText {
  readonly key: string;
  readonly place: string;
  readonly table: TableName;
}

/** Every way to fill the holes with a number or a word. */
function fillings({ parts, holes }: FoundText): string[] {
  // Two values per hole: `共 {n} 集` gives `共 3 集` and `共 Abc 集`, and two holes give four texts.
  return holes.reduce(
    (texts, _, index) =>
      texts.flatMap((text) => ['3', 'Abc'].map((value) => text + value + parts[index + 1])),
    [parts[0] ?? ''],
  );
}

/** Japanese examples stay in English texts too. */
const isChinese = (text: string) =>
  /[\u3400-\u9fff]/.test(text.replace(/[\u3041-\u30ff][\u3041-\u30ff\u4e00-\u9fff]*/g, ''));

function keyOf({ parts, holes }: FoundText): string {
  // The first hole of a kind has no number, the next ones count from 1: `{n}`, `{n1}`, `{s}`.
  const used = { n: 0, s: 0 };
  return parts
    .map((part, index) => {
      const kind = holes[index];
      if (!kind) return part;
      const number = used[kind]++;
      return `${part}{${kind}${number || ''}}`;
    })
    .join('')
    .trim();
}

/**
 * The '' row matches each path, so a table is always found; `pages/ui/settings/x.tsx` matches that
 * row and the one for `settings`, which is longer and wins.
 */
const tableFor = (file: string): TableName =>
  TABLES.filter(([folder]) => file.startsWith(folder)).sort(
    ([a], [b]) => b.length - a.length,
  )[0]?.[1] ?? 'app';

export function findMissingTexts(
  files: readonly string[],
  root: string,
  tables: readonly LocaleTable[],
): MissingText[] {
  const convert = createEnConverter(tables);
  const missing = new Map<string, MissingText>();
  for (const file of files) {
    if (!SCANNED.test(file) || NOT_SCANNED.test(file)) continue;
    for (const found of collectTexts(readFileSync(join(root, file), 'utf8'), file)) {
      const key = keyOf(found);
      // One filling that comes out without Chinese is enough, since the kind of a hole is only
      // guessed. A key found again keeps its first place.
      if (missing.has(key) || fillings(found).some((text) => !isChinese(convert(text)))) continue;
      missing.set(key, { key, place: `${file}:${found.line}`, table: tableFor(file) });
    }
  }
  return [...missing.values()];
}

/** The rows to write, ready to be copied into the files named. */
export function describeMissing(missing: readonly MissingText[]): string {
  // Tables come in the order in which their first text was found.
  const lines = [...Map.groupBy(missing, ({ table }) => table)].flatMap(([table, texts]) => [
    `\nsrc/i18n/en/${table}.json`,
    ...texts.map(({ key, place }) => `${JSON.stringify(key)}: "",    ← ${place}`),
  ]);
  return [
    `${missing.length} interface texts have no English yet.`,
    'Add a row for each (anywhere in the file), then run `npm run texts`: it puts them in order.',
    'Is it no interface text? Say so above it: // no-i18n: the reason',
    ...lines,
  ].join('\n');
}
