/*
 * Checks how a moment is named relative to now: by calendar day up to 30 days back, then by its
 * date, worded for the interface language.
 */
import { afterEach, expect, test } from 'vitest';
import type { UiLang } from './languages';
import { setUiLang } from './pageLang';
import { relativeDayLabel } from './relativeDay';

afterEach(() => setUiLang('zh-Hans'));

/**
 * Five past midnight: 23:59 on the 8th is six minutes earlier, yet yesterday.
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
