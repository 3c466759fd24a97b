// The further interface languages as files: one table each, with a row for every English one.
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { EXTRA_UI_LANGS, type ExtraUiLang } from '../../src/i18n/interfaceLanguages';
import type { LocaleTable } from '../../src/i18n/localeTable';
import { parseRows, writeRows } from './rows';

const fileOf = (lang: ExtraUiLang) =>
  fileURLToPath(new URL(`../../src/i18n/locales/${lang}.json`, import.meta.url));

const worded = () => EXTRA_UI_LANGS.filter((lang) => existsSync(fileOf(lang)));

const readLocale = (lang: ExtraUiLang): LocaleTable =>
  parseRows(readFileSync(fileOf(lang), 'utf8'));

/** Puts the rows in order, and drops those whose text is no longer shown anywhere. */
export function tidyLocales(english: readonly LocaleTable[]) {
  const known = new Set(english.flatMap((table) => Object.keys(table)));
  for (const lang of worded()) {
    const rows = Object.entries(readLocale(lang)).filter(([key]) => known.has(key));
    writeRows(fileOf(lang), Object.fromEntries(rows));
  }
}

/** The texts that a language lacks, each with its English. */
export function findLocaleGaps(english: readonly LocaleTable[]) {
  const rows = english.flatMap((table) => Object.entries(table));
  return worded().flatMap((lang) => {
    const table = readLocale(lang);
    const missing = rows.filter(([key]) => !Object.hasOwn(table, key));
    return missing.length > 0 ? [{ lang, missing }] : [];
  });
}

/** The rows to write, ready to be copied into the files named. */
export function describeLocaleGaps(gaps: ReturnType<typeof findLocaleGaps>): string {
  return gaps
    .flatMap(({ lang, missing }) => [
      `\nsrc/i18n/locales/${lang}.json lacks ${missing.length} texts:`,
      ...missing.map(([key, value]) => `${JSON.stringify(key)}: "",    ← ${JSON.stringify(value)}`),
    ])
    .join('\n');
}
