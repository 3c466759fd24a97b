/*
 * Checks the converter on small tables made for the purpose. The first group runs two overlapping
 * tables through one English converter, to show precedence, nested texts, separators and texts
 * that must stay untouched. The other two build a converter per locale, for the case of language
 * names, plural forms and punctuation.
 */
import { expect, test } from 'vitest';
import type { LocaleTable } from './localeTable';
import { createEnConverter } from './phraseTable';

const first: LocaleTable = {
  暂停: 'Pause',
  设置: 'Settings',
  开: 'On',
  字幕: 'Subtitles',
  语速: 'Speed',
  听写: 'Dictation',
  练习: 'Practice',
  '{n} 分钟前': { one: '{n} minute ago', other: '{n} minutes ago' },
  '自动暂停：{s}': 'Auto-pause: {s}',
  '同步没成功：{s}': 'Sync failed: {s}',
  '听 {n} 遍（{s}）': 'Listen {n}× ({s})',
  '长音 ー：用减号': 'Long vowel ー: use the hyphen key',
  '{s} · {s1}说了 {n} 次': {
    one: '{s} · said {n} time in {s1}',
    other: '{s} · said {n} times in {s1}',
  },
  '这份字幕里没有{s}，要{s}字幕': 'No {s} here, {s} subtitles needed',
  退出登录: 'Sign out',
};
/**
 * Repeats keys of `first`, which must win. `退出 {s}` has three literal characters and `退出{s}` two,
 * so the one with the space is tried first; `{s}秒前` and `{n}秒前` are equally long, so their order
 * here decides.
 */
const second: LocaleTable = {
  暂停: 'never used',
  '{n} 分钟前': 'never used',
  '退出{s}': 'Exit {s}',
  '不算{s}': 'Not {s}',
  '退出 {s}': 'Quit {s}',
  '{s}秒前': 'earlier table first',
  '{n}秒前': 'never used',
};
const english = createEnConverter([first, second]);

// `同步没成功：` has 6 units, so 394 letters make 400, the longest text that is tried against patterns;
// with one more it comes back unchanged.
test.each([
  ['  暂停 ', '  Pause '],
  ['3 分钟前', '3 minutes ago'],
  ['1.0 分钟前', '1.0 minute ago'],
  ['\u22125 分钟前', '\u22125 minutes ago'],
  ['１ 分钟前', '１ 分钟前'], // only ASCII digits are numbers
  ['{n} 分钟前', '{n} minutes ago'],
  ['自动暂停：开', 'Auto-pause: On'],
  ['同步没成功：没人认识的话', 'Sync failed: 没人认识的话'],
  ['字幕 · 语速', 'Subtitles · Speed'],
  ['字幕、听写、练习', 'Subtitles, Dictation, Practice'],
  ['字幕、、练习', 'Subtitles, , Practice'],
  ['字幕、没人认识的话', '字幕、没人认识的话'],
  ['设置：', 'Settings:'],
  ['设置：长音 ー：用减号', 'Settings: Long vowel ー: use the hyphen key'],
  ['听 3 遍（字幕）→听 2 遍（练习）', 'Listen 3× (Subtitles) → Listen 2× (Practice)'],
  ['語り · 第一集说了 2 次', '語り · said 2 times in 第一集'],
  ['这份字幕里没有听写，要日文字幕', 'No Dictation here, Dictation subtitles needed'],
  ['退出登录', 'Sign out'],
  ['退出 Tessaline', 'Quit Tessaline'],
  ['退出Tessaline', 'Exit Tessaline'],
  ['3秒前', 'earlier table first'],
  ['不算字幕', 'Not Subtitles'],
  // Names that begin like a row, or as one.
  ['不要说你不是我.srt', '不要说你不是我.srt'],
  ['不算我的错.srt', '不算我的错.srt'],
  ['です、（）', 'です、（）'],
  [`同步没成功：${'a'.repeat(394)}`, `Sync failed: ${'a'.repeat(394)}`],
  [`同步没成功：${'a'.repeat(395)}`, `同步没成功：${'a'.repeat(395)}`], // 401 units
])('shows "%s" as "%s"', (text, shown) => {
  expect(english(text)).toBe(shown);
  expect(english(text)).toBe(shown); // from the cache
});

test('writes the name of a language small within a sentence, where people do', () => {
  const rows = {
    日文: 'Japonés',
    '没有{s}字幕': 'Sin subtítulos en {s}',
    '{s}字幕': '{s} (subtítulos)',
  };
  // One converter serves both texts, so the capital of the second must not suffer from the first.
  const shown = (locale: string) =>
    ['没有日文字幕', '日文字幕'].map(createEnConverter([rows], locale));
  expect(shown('es')).toEqual(['Sin subtítulos en japonés', 'Japonés (subtítulos)']);
  expect(shown('de')[0]).toBe('Sin subtítulos en Japonés');
});

test('chooses plural forms and separators by language', () => {
  // Each form carries its category's name, except `other`, which shows the bare number.
  const forms = { '{n} 句': { one: '1:{n}', few: 'few:{n}', many: 'many:{n}', other: '{n}' } };
  const shown = (locale: string, texts: readonly string[]) =>
    texts.map(createEnConverter([forms], locale));
  expect(shown('ru', ['21 句', '2 句', '5 句', '1.5 句'])).toEqual([
    '1:21',
    'few:2',
    'many:5',
    '1.5',
  ]);
  // Brazilian Portuguese counts 0 as `one`.
  expect(shown('pt-BR', ['0 句', '2 句'])).toEqual(['1:0', '2']);
  // Splits at ` · ` first and then splits the left part at `，`, each with its own Japanese mark.
  expect(shown('ja', ['1 句，2 句 · 3 句'])).toEqual(['1、2・3']);
  expect(shown('fr', ['1 句：2 句'])).toEqual(['1:1 : 2']);
  // `Intl.PluralRules` throws on this tag, so only the count 1 takes `one`.
  expect(shown('not a locale', ['1 句', '2 句'])).toEqual(['1:1', '2']);
});
