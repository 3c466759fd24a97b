/*
 * Pins the exact wording of three texts in the settings: the state of the rules, the use of
 * translations and room on the disk. Whole strings are compared, so a changed separator or space
 * fails too.
 */
import { afterEach, expect, test } from 'vitest';
import { setUiLang, type UiLang } from '../../../src/i18n';
import type { RulesStatus } from '../../../src/text/rules';
import { formatBytes } from '../kit';
import { rulesStatusText } from './general/rulesStatusText';
import { translationUsageText } from './read/translationUsageText';

// The interface language outlives a test, and the later tests expect Chinese without setting it.
afterEach(() => setUiLang('zh-Hans'));

const DAY_MS = 86_400_000;
const NOW = Date.UTC(2026, 8, 10);
/**
 * Updated two days before NOW, so Chinese shows the summary; the case with eight days reads 已是最新
 * instead. Months count from zero, so 8 is September, and noon keeps clear of the day's edges.
 */
const STATUS: RulesStatus = {
  state: 'ok',
  rev: 3,
  publishedAt: new Date(2026, 8, 3, 12).toISOString(),
  summary: '新增 12 条',
  source: 'online',
  checkedAt: NOW,
  updatedAt: NOW - 2 * DAY_MS,
};

test.each<[UiLang, Partial<RulesStatus>, string]>([
  ['zh-Hans', {}, '9月3日版 · 新增 12 条'],
  ['zh-Hans', { updatedAt: NOW - 8 * DAY_MS }, '9月3日版 · 已是最新'],
  ['zh-Hans', { rev: 0 }, '安装包自带的版本'],
  ['zh-Hans', { state: 'offline' }, '9月3日版 · 暂时连不上，先用这一版'],
  ['en', {}, 'Sep 3 version · 已是最新'],
  ['ru', {}, 'Версия от 3 сент. · 已是最新'],
  ['th', {}, '9月3日版 · 已是最新'],
  ['es', { state: 'rejected' }, 'Versión 3 sept · 新版没通过检查，先用这一版'],
])('in %s, rules %o read "%s"', (lang, change, text) => {
  setUiLang(lang);
  expect(rulesStatusText({ ...STATUS, ...change }, NOW).text).toBe(text);
});

test.each([
  [{ calls: 0, cached: 0, costUsd: 0 }, '这一集还没有用到翻译服务'],
  [{ calls: 2, cached: 1, costUsd: 0 }, '最近一集：请求 2 次，命中缓存 1 次 · 免费'],
  [{ calls: 2, cached: 1, costUsd: 0.004 }, '最近一集：请求 2 次，命中缓存 1 次 · 约 $0.0040'],
  [{ calls: 0, cached: 1, costUsd: 0 }, '最近一集：请求 0 次，命中缓存 1 次'],
])('the use of translations %o reads "%s"', (usage, text) => {
  expect(translationUsageText(usage)).toBe(text);
});

test('room on the disk is told in the larger unit from a gigabyte on', () => {
  // A function, so that both sizes are formatted again after the language changes.
  const shown = () => [999_999_999, 1_000_000_000].map((bytes) => formatBytes(bytes));
  expect(shown()).toEqual(['1000 MB', '1.0 GB']);
  setUiLang('fr');
  expect(shown()).toEqual(['1000\u202fMo', '1,0\u202fGo']);
});
