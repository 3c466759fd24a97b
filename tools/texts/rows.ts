// The English rows as files: one line per row, in order, so that merges stay easy.
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import type { LocaleTable } from '../../src/i18n/phraseTable';

const folder = fileURLToPath(new URL('../../src/i18n/en/', import.meta.url));

/** In the order in which the converter reads them. */
export const TABLE_NAMES = [
  'common',
  'studyBar',
  'settings',
  'localFiles',
  'account',
  'reading',
  'app',
] as const;
export type TableName = (typeof TABLE_NAMES)[number];

/** Merges can leave a comma too few or too many at the seams. */
const mendCommas = (text: string) =>
  text.replace(/(["}])[ \t]*\n(?=[ \t]*")/g, '$1,\n').replace(/,(?=\s*\}\s*$)/, '');

const writeRows = (table: LocaleTable) =>
  `{\n${Object.keys(table)
    .sort()
    .map((key) => {
      const value = JSON.stringify(table[key], null, 1).replace(/\n\s*/g, ' ');
      return `${JSON.stringify(key)}: ${value}`;
    })
    .join(',\n')}\n}\n`;

/** Reads the tables and puts their files in order. */
export function tidyTables(): readonly LocaleTable[] {
  const known = new Set<string>();
  return TABLE_NAMES.map((name) => {
    const file = `${folder}${name}.json`;
    const text = readFileSync(file, 'utf8');
    const table = JSON.parse(mendCommas(text)) as LocaleTable;
    const rows = Object.fromEntries(Object.entries(table).filter(([key]) => !known.has(key)));
    for (const key of Object.keys(rows)) known.add(key);
    const tidy = writeRows(rows);
    if (tidy !== text) writeFileSync(file, tidy);
    return rows;
  });
}
