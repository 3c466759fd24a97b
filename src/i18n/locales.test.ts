/*
 * Checks the tables of the extra languages against the English ones, whose keys are the list of
 * valid texts. Tables are found by file name, and a language without one is left out instead of
 * failing. Each table is checked row by row and then used in a real converter, and its names for
 * the preset flows are measured against the longest name allowed. The last test ties the tables
 * found here to what `hasUiLang` reports.
 */
import { expect, test } from 'vitest';
import { LONGEST_FLOW_NAME, PRESET_FLOWS } from '../flows';
import { EN_TABLES } from './enTables';
import { EXTRA_UI_LANGS, htmlLang } from './interfaceLanguages';
import type { LocaleTable } from './localeTable';
import { createEnConverter } from './phraseTable';
import { hasUiLang } from './tables';

const english = Object.assign({}, ...EN_TABLES) as LocaleTable;
const files = import.meta.glob<LocaleTable>('./locales/*.json', { eager: true, import: 'default' });
/**
 * Keeps the order of `EXTRA_UI_LANGS`, on which the comparison in the last test relies.
 */
const locales = EXTRA_UI_LANGS.flatMap((lang) => {
  const table = files[`./locales/${lang}.json`];
  return table ? [{ lang, table }] : [];
});

const CHINESE = /[\u3400-\u9fff]/;
const CHINESE_MARKS = /[，。：；？！「」（）]/;
const placesOf = (text: string) =>
  text
    .match(/\{[ns]\d*\}/g)
    ?.sort()
    .join() ?? '';
const formsOf = (value: LocaleTable[string]) =>
  typeof value === 'string' ? { other: value } : value;
/** Japanese examples stay as they are in every language. */
const withoutJapanese = (text: string) =>
  text
    .replace(/タメ口|[\u3041-\u30ff][\u3041-\u30ff\u4e00-\u9fff]*/g, '')
    .replace(/です／ます/g, '');

test.each(locales)('every text of $lang can be shown', ({ lang, table }) => {
  // In alphabetical order, as the sorted keys are. Languages other than Russian need both `one`
  // and `other`, even those whose plural rules know no `one`.
  const plural = lang === 'ru' ? 'few,many,one,other' : 'one,other';
  const faults = Object.entries(table).flatMap(([key, value]) => {
    const forms = Object.values(formsOf(value)) as string[];
    const source = english[key];
    // Japanese is exempt from the last two checks because it shares these characters and marks
    // with Chinese.
    const found = {
      'no such text': source === undefined,
      'an empty form': forms.some((form) => form.trim() === ''),
      'other places': forms.some((form) => placesOf(form) !== placesOf(key)),
      'plural forms': source !== undefined && typeof source !== typeof value,
      'other plural forms':
        typeof value !== 'string' && Object.keys(value).sort().join() !== plural,
      'Chinese left': lang !== 'ja' && forms.some((form) => CHINESE.test(withoutJapanese(form))),
      'Chinese marks': lang !== 'ja' && forms.some((form) => CHINESE_MARKS.test(form)),
    };
    return Object.entries(found).flatMap(([fault, is]) => (is ? [`${key}: ${fault}`] : []));
  });
  expect(faults).toEqual([]);
  const convert = createEnConverter([table], htmlLang(lang));
  // Keeps the samples that came back unchanged, so an empty list means that all were converted.
  const shown = ['退出登录', '3 分钟前', '最多 6 步，一直循环'].filter(
    (text) => convert(text) === text,
  );
  expect(shown).toEqual([]);
});

test.each(locales)('learners of $lang can change the names of our study flows', ({ table }) => {
  const names = PRESET_FLOWS.flows.map(({ name }) => String(table[name]));
  expect(names.filter((name) => name.length > LONGEST_FLOW_NAME)).toEqual([]);
});

test('a language can be chosen when its table is there', () => {
  expect(EXTRA_UI_LANGS.filter(hasUiLang)).toEqual(locales.map(({ lang }) => lang));
});
