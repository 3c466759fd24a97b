/*
 * Checks the time of day at five past midnight, where 24-hour and 12-hour clocks differ most; the
 * language is shared state, reset after each test.
 */
import { afterEach, expect, test } from 'vitest';
import { setUiLang } from '../i18n';
import { formatTimeOfDay } from './howDatesAreWritten';

afterEach(() => setUiLang('zh-Hans'));

test.each([
  ['zh-Hans', '00:05'],
  ['zh-Hant', '00:05'],
  ['en', '12:05 AM'],
] as const)('the time of day in %s', (lang, shown) => {
  setUiLang(lang);
  const time = new Date(2024, 0, 1, 0, 5).getTime();
  // Some ICU versions put a narrow no-break space before AM.
  expect(formatTimeOfDay(time).replace(/\s/g, ' ')).toBe(shown);
});
