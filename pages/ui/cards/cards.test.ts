/*
 * Checks the pure helpers of the cards with fixed inputs, and the batch loader with a fake fetch
 * and a clock that the test moves by hand. The loader test is one story: each step relies on the
 * keys that earlier steps have loaded, so their order matters.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { setUiLang } from '../../../src/i18n';
import type { RuleHit } from '../../../src/text/rules';
import type { RubyBlock } from '../../../src/text/words';
import { createBatchLoader } from './batchLoader';
import { tintOf } from './cardColor';
import { formatViews } from './formatViews';
import { quoteParts } from './quoteParts';

// The interface language is shared by the whole module, so it is put back after each test.
afterEach(() => setUiLang('zh-Hans'));

test.each([
  ['zh-Hans', 999, '999 次播放'],
  ['zh-Hans', 12_345, '1.2 万次播放'],
  ['zh-Hans', 100_000_000, '1 亿次播放'],
  ['en', 12_345, '12.3K views'],
  ['fr', 12_345, '12,3 k vues'],
] as const)('says in %s how often a video was seen: %i', (lang, count, text) => {
  setUiLang(lang);
  // Intl may put no-break spaces between number and unit, which would not equal the plain ones
  // expected here.
  expect(formatViews(count).replace(/\s/g, ' ')).toBe(text);
});

test('turns the colours of covers into quiet grounds', () => {
  const covers = [
    { h: 44.7, s: 0.86, l: 0.59 },
    { h: 211.3, s: 0.5, l: 0.28 },
    { h: 210, s: 0.05, l: 0.5 },
  ];
  // The third cover's saturation of 0.05 counts as grey, so its three channels are equal: in light
  // 0.9 × 255 rounds to 230, which is e6, and in dark 0.24 × 255 rounds to 61, which is 3d.
  expect(covers.map((color) => [tintOf(color, 'light'), tintOf(color, 'dark')])).toEqual([
    ['#eeeadd', '#5f4e20'],
    ['#dde5ee', '#1c3755'],
    ['#e6e6e6', '#3d3d3d'],
  ]);
});

test('underlines what is colloquial, and only the first of two that overlap', () => {
  const hit = (start: number, end: number, cat: string) => ({ start, end, cat }) as RuleHit;
  const blocks = [{ start: 0, end: 6 }] as RubyBlock[];
  // Out of order, so sorting matters. The hit 1–4 is taken first and moves the cursor to 4; 3–5
  // starts before that and is skipped; 7–8 lies outside the block that ends at 6, so its text
  // stays in the plain rest.
  const hits = [hit(3, 5, 'b'), hit(1, 4, 'a'), hit(7, 8, 'outside')];
  expect(quoteParts('あいうえおかきく', { hits, blocks })).toEqual([
    { text: 'あ' },
    { text: 'いうえ', cat: 'a' },
    { text: 'おかきく' },
  ]);
});

test('asks for many colours at once, and again for what was missing or failed', async () => {
  let time = 0;
  const fetch = vi.fn(async (keys: readonly string[]) => {
    if (keys.includes('down')) throw new Error('offline');
    return new Map(keys.filter((key) => key !== 'none').map((key) => [key, key.length]));
  });
  const loader = createBatchLoader(fetch, () => time);
  // Requests each key in a call of its own and answers with the sizes of the batches fetched
  // since, so [60, 1] means that 61 single requests became two fetches.
  const ask = async (...keys: string[]) => {
    const before = fetch.mock.calls.length;
    for (const key of keys) loader.request([key, '']);
    await vi.waitFor(() => expect(fetch.mock.calls.length).toBeGreaterThanOrEqual(before));
    await new Promise((resolve) => setTimeout(resolve));
    return fetch.mock.calls.slice(before).map(([asked]) => asked.length);
  };
  expect(await ask(...Array.from({ length: 61 }, (_, index) => `a${index}`))).toEqual([60, 1]);
  // Only "none" is fetched, as "a1" is known from the step before.
  expect(await ask('a1', 'none')).toEqual([1]);
  expect([loader.get('a1'), loader.get('none'), loader.get('later')]).toEqual([2, null, undefined]);
  expect(await ask('none')).toEqual([]);
  // Just over ten minutes later the missing key is asked for again; at time 0 it was not.
  time = 600_001;
  expect(await ask('none')).toEqual([1]);
  // A failed key is fetched again at once, without the clock moving.
  expect(await ask('down')).toEqual([1]);
  expect(await ask('down')).toEqual([1]);
});
