// Tables of interface texts as files: one line per row, in order, so that merges stay easy.
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import type { LocaleTable } from '../../src/i18n/localeTable';

const fileOf = (name: TableName) =>
  fileURLToPath(new URL(`../../src/i18n/en/${name}.json`, import.meta.url));

/** In the order in which the converter reads them. */
const TABLE_NAMES = [
  'common',
  'studyBar',
  'settings',
  'localFiles',
  'account',
  'reading',
  'datesAndTimes',
  'app',
  'recommended',
] as const;
export type TableName = (typeof TABLE_NAMES)[number];

/** Merges can leave a comma too few or too many at the seams. */
const mendCommas = (text: string) =>
  text.replace(/(["}])[ \t]*\n(?=[ \t]*")/g, '$1,\n').replace(/,(?=\s*\}\s*$)/, '');

export const parseRows = (text: string) => JSON.parse(mendCommas(text)) as LocaleTable;

export function writeRows(file: string, table: LocaleTable) {
  const rows = Object.keys(table)
    .sort()
    .map((key) => {
      const value = JSON.stringify(table[key], null, 1).replace(/\n\s*/g, ' ');
      return `${JSON.stringify(key)}: ${value}`;
    });
  writeFileSync(file, `{\n${rows.join(',\n')}\n}\n`);
}

const readTable = (name: TableName) => parseRows(readFileSync(fileOf(name), 'utf8'));

export const readTables = (): readonly LocaleTable[] => TABLE_NAMES.map(readTable);

/** Puts the rows in order; a key stays only in the first table that has it. */
export function tidyTables() {
  const known = new Set<string>();
  for (const name of TABLE_NAMES) {
    const table = readTable(name);
    const rows = Object.entries(table).filter(([key]) => !known.has(key));
    for (const [key] of rows) known.add(key);
    writeRows(fileOf(name), Object.fromEntries(rows));
  }
}
