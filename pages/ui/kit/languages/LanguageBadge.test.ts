/*
 * Checks how language codes become badge themes, how badges are drawn, and that the colour table
 * and `mixHex` give well-formed colours.
 */
import { expect, test } from 'vitest';
import { languageBadge, mixHex, normalizeBadgeLang } from './LanguageBadge';
import { languageBadgeColors } from './languageBadgeColors';

test.each([
  ['ja', 'ja'],
  [' zh-Hant ', 'zh-Hant'],
  ['zh-TW', 'zh-Hant'],
  ['ZH_cn', 'zh-Hans'],
  ['pt-BR', 'pt'],
  ['xx', null],
  ['', null],
])('the code "%s" gets the theme %s', (code, theme) => {
  expect(normalizeBadgeLang(code)).toBe(theme);
});

test('badges are drawn at their size, each with ids of its own', () => {
  const draw = () => languageBadge('es', 4, { on: 'light' }) ?? '';
  const [first, second] = [draw(), draw()];
  expect(first).toContain('width="8" height="8"');
  const idOf = (svg: string) => svg.match(/id="([^"]+)"/)?.[1];
  // Ids count for the whole document, so two badges on one page must not share one.
  expect(idOf(first)).not.toBe(idOf(second));
  expect(languageBadge('tr', 18, { on: 'light' })).toBeNull();
});

test('colours are whole, and mix channel by channel', () => {
  const colors = [...languageBadgeColors.values()].flatMap(({ primary, acc1, acc2 }) =>
    acc2 ? [primary, acc1, acc2] : [primary, acc1],
  );
  // Filtering for the misfits makes a failure list the wrong colours.
  expect(colors.filter((color) => !/^#[0-9A-F]{6}$/.test(color))).toEqual([]);
  // 6% of 255 is 15.3, rounded to 15, which is `0f`.
  expect(mixHex('#000000', '#FFFFFF', 0.06)).toBe('#0f0f0f');
});
