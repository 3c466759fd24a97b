/*
 * Compares the colours set in code with those in the style sheet, so that changing one without the
 * other fails here.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { bgFor } from './titleBars';

const css = readFileSync('pages/ui/kit/colorsSizesDurations.css', 'utf8');
/**
 * Searches from the start of the theme's block, so the first match is the theme's own value if the
 * block declares it.
 */
const colorOf = (name: string, theme: string) =>
  css.slice(css.indexOf(`\n${theme} {`)).match(new RegExp(`--${name}: (#\\w+);`))?.[1];

test.each([
  ['.light', false],
  ['.dark', true],
] as const)('a window begins in the colours that its page has in %s', (theme, dark) => {
  const colors = [bgFor('main', dark), bgFor('panel', dark)].map((color) => color.toLowerCase());
  expect(colors).toEqual([colorOf('bg', theme), colorOf('side', theme)]);
});
