/*
 * Checks the English tables as data and then through the converter. The rows of all tables are
 * flattened into one list, tested for faults that would keep them from matching or from being
 * filled, and searched for keys that stand in more than one table. The samples afterwards go
 * through a converter built from the tables in their real order, so they also show which row wins
 * where several fit.
 */
import { expect, test } from 'vitest';
import { EN_TABLES } from './enTables';
import { createEnConverter } from './phraseTable';

const rows = EN_TABLES.flatMap((table) => Object.entries(table));
/**
 * Sorted, because a translation may put its places in another order than the key does.
 */
const placesOf = (text: string) => text.match(/\{[ns]\d*\}/g)?.sort() ?? [];

/** What is wrong with a row. */
function faultsOf([key, value]: (typeof rows)[number]): string[] {
  const forms = typeof value === 'string' ? [value] : Object.values(value);
  const places = placesOf(key);
  // A key of only `{s}` would fit every text, and one with white space at its ends could never
  // fit, since texts are trimmed before they are looked up.
  const faults = {
    'no Chinese to find it by': !/[\u3400-\u9fff]/.test(key),
    'white space around the key': key !== key.trim(),
    'takes any text': /^\{s\d*\}$/.test(key),
    'an empty form': forms.includes(''),
    'other placeholders': forms.some((form) => placesOf(form).join() !== places.join()),
    'Chinese punctuation': forms.some((form) => /[，。：；？！「」（）]/.test(form)),
    'plural without a number': typeof value !== 'string' && !places.join().includes('{n'),
  };
  return Object.entries(faults)
    .filter(([, isFault]) => isFault)
    .map(([name]) => `${key}: ${name}`);
}

test('every row can be found and filled', () => {
  expect(rows.flatMap(faultsOf)).toEqual([]);
  const keys = rows.map(([key]) => key);
  // A repeated key has the index of its first occurrence, so just the repeats are left.
  expect(keys.filter((key, index) => keys.indexOf(key) !== index)).toEqual([]);
});

test.each([
  ['1 句', '1 line'],
  ['2.5 句', '2.5 lines'],
  ['这一集刷完了 · 1 句 · 今天 3 句', 'Video finished · 1 line · 3 today'],
  ['2025年3月9日', '3/9/2025'],
  ['2 和原声差不多', 'Take 2 is close to the original'],
  ['3 比原声慢 0.4″', 'Take 3 is 0.4s slower than the original'],
  ['退出登录', 'Sign out'],
  ['退出 Tessaline', 'Quit Tessaline'],
  ['退出Tessaline', 'Exit Tessaline'],
  ['学习流：听写', 'Tessaline Flow: Dictation'],
  [
    '这份字幕里没有英文，Tessaline 要日文字幕才能用',
    'No English in these subtitles. Tessaline needs English subtitles to work.',
  ],
  ['删除「我的文件夹」？', 'Delete “我的文件夹”?'],
  ['朗读超时（2.5 秒没有结果）', 'Read aloud took too long (no result in 2.5s).'],
])('shows "%s" as "%s"', (text, shown) => {
  expect(createEnConverter(EN_TABLES)(text)).toBe(shown);
});
