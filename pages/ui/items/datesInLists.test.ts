/*
 * Checks that days are counted by the calendar and not by 24 hours, also across a change of the
 * clocks.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { setUiLang, type UiLang } from '../../../src/i18n';
import { relativeDayLabel, updatedLabel } from './datesInLists';

// Language and time zone outlast a test, so both are put back.
afterEach(() => {
  setUiLang('zh-Hans');
  vi.unstubAllEnvs();
});

/**
 * Five past midnight on 9 March: a time six minutes earlier is already yesterday.
 */
const now = new Date(2026, 2, 9, 0, 5).getTime();

test.each<{ time: Date; label: string; lang?: UiLang }>([
  { time: new Date(2026, 2, 9, 23), label: '今天' },
  { time: new Date(2026, 2, 8, 23, 59), label: '昨天' },
  { time: new Date(2026, 1, 7, 23, 59), label: '30 天前' },
  { time: new Date(2026, 1, 6), label: '2 月 6 日' },
  { time: new Date(2026, 1, 6), label: '6. Feb.', lang: 'de' },
])('calls $time $label', ({ time, label, lang = 'zh-Hans' }) => {
  setUiLang(lang);
  expect(relativeDayLabel(time.getTime(), now)).toBe(label);
});

test.each([
  ['2026-03-29T00:10', '今天更新'],
  // The clocks were put forward since: an hour more has passed on them.
  ['2026-03-28T23:30', '昨天更新'],
  ['2026-03-26T00:10', '3 天前更新'],
])('says how long ago a show had something new: %s', (time, label) => {
  // Must come before Date.parse, which reads times without a zone as local ones.
  vi.stubEnv('TZ', 'Europe/Berlin');
  expect(updatedLabel(Date.parse(time), Date.parse('2026-03-29T09:00'))).toBe(label);
});
