/*
 * Checks how `highlightParts` marks matches in either case, shortens a long beginning, and leaves
 * texts whole without a match; brackets stand for marks.
 */
import { expect, test } from 'vitest';
import { highlightParts } from './highlightParts';

test.each([
  ['Tea and TEA', 'tea', '[Tea] and [TEA]'],
  ['関西の人はな', '関西', '[関西]の人はな'],
  [`${'a'.repeat(100)}港`, '港', `…${'a'.repeat(40)}[港]`],
  ['潮', '港', '潮'],
  ['潮', '', '潮'],
])('marks in "%s" what was looked for', (text, query, marked) => {
  const parts = highlightParts(text, query);
  expect(parts.map((part) => (part.isMatch ? `[${part.text}]` : part.text)).join('')).toBe(marked);
});
