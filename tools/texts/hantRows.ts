// Which interface texts the Traditional Chinese tables hold, and whether they hold them all.
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import type { LocaleTable } from '../../src/i18n/localeTable';
import type { HantTables } from '../../src/i18n/traditionalInterface';

const fileOf = (name: string) =>
  fileURLToPath(new URL(`../../src/i18n/zh-hant/${name}.json`, import.meta.url));
export const HANT_FILE = fileOf('tables');

const read = (file: string): unknown => JSON.parse(readFileSync(file, 'utf8'));

/** What a dictionary cannot know: how this interface names its things. */
type Wording = Pick<Required<HantTables>, 'terms' | 'full' | 'japanese'>;
export const readWording = () => read(fileOf('wording')) as Wording;

const KANA = /[\u3041-\u3093\u30a1-\u30f6\u30fc]/;

/** Texts with Japanese in them are converted piece by piece, and need no row. */
export const hantTexts = (tables: readonly LocaleTable[]): string[] =>
  tables.flatMap((table) => Object.keys(table)).filter((text) => !KANA.test(text));

/** The texts that the tables on disk lack, or word differently from `wording.json`. */
export function findHantGaps(tables: readonly LocaleTable[]): string[] {
  const { full, terms } = read(HANT_FILE) as HantTables;
  const wording = readWording();
  const isOther = (given: HantTables['full'], own: HantTables['full']) =>
    Object.keys(own).filter((text) => given[text] !== own[text]);
  return [
    ...hantTexts(tables).filter((text) => !Object.hasOwn(full, text)),
    ...isOther(terms, wording.terms),
    ...isOther(full, wording.full),
  ];
}
