/*
 * Checks the Chinese wording that screens show for dates, preparations, items and the button to a
 * whole source. The clock is passed in as a fixed Wednesday or Monday, so results don't depend on
 * the day of the run. Item rows are laid over one untouched episode and name just the fields that
 * matter to them.
 */
import { describe, expect, test } from 'vitest';
import type { PrepProgress, ReaderItem } from '../../../src/reader/records';
import { showAllLabel } from './buttonLabels';
import { homeHeading, podcastHeading } from './dateHeadings';
import { formatItemDate, formatPublishDate } from './datesInLists';
import { itemStatus, prepStatusText } from './statusTexts';

/**
 * Months count from 0 in this constructor, so 5 is June. All dates are built in local time, which
 * keeps the expected hours and days the same in any time zone.
 */
const WEDNESDAY = new Date(2026, 5, 10, 9, 30).getTime();
const MONDAY = new Date(2026, 5, 8, 9, 30).getTime();
/**
 * Takes months from 1 and fixes the time at 09:05, which is where "今天 09:05" comes from.
 */
const day = (month: number, date: number, year = 2026) =>
  new Date(year, month - 1, date, 9, 5).getTime();

// Columns are the date, its short form, its long form and its group heading. Seen from Wednesday
// 10 June, the 9th is "昨天" although it is also in this week, and Sunday the 7th already falls
// under its month.
test.each([
  [day(6, 10), '今天 09:05', '6月10日 周三', '今天'],
  [day(6, 9), '6月9日', '6月9日 周二', '昨天'],
  [day(6, 8), '6月8日', '6月8日 周一', '本周'],
  [day(6, 7), '6月7日', '6月7日 周日', '6月'],
  [day(3, 3, 2025), '2025年3月3日', '2025年3月3日 周一', '2025年3月'],
  [null, '', '', '更早'],
])('dates %s', (publishedAt, short, whole, group) => {
  expect([
    formatItemDate(publishedAt, WEDNESDAY),
    formatPublishDate(publishedAt, WEDNESDAY),
    podcastHeading(publishedAt, WEDNESDAY),
  ]).toEqual([short, whole, group]);
});

// From Monday the 8th, Sunday is still "昨天" though its week is over, and Saturday goes to the
// month. The home heading puts the 9th, a day ahead, under "今天" as well.
test('a week begins on Monday', () => {
  expect([7, 6].map((date) => podcastHeading(day(6, date), MONDAY))).toEqual(['昨天', '6月']);
  expect([9, 8, 7].map((date) => homeHeading(day(6, date), MONDAY))).toEqual([
    '今天',
    '今天',
    '昨天',
  ]);
});

/**
 * The cast hides that fields such as title are absent; rows that give articleChars therefore bring
 * a title too.
 */
const FRESH = {
  key: 'a',
  kind: 'episode',
  durationSec: 1830,
  positionSec: 0,
  finishedAt: null,
  readAt: null,
  hasTranscript: false,
  articleChars: null,
  prepError: null,
  prepLines: null,
  prepStep: null,
  prepState: null,
  prepProgress: null,
  prepEngine: null,
} as ReaderItem;
const live = (progress: Partial<PrepProgress>): PrepProgress => ({
  key: 'a',
  step: 'transcribe',
  percent: 42,
  etaSec: null,
  ...progress,
});
const running = { prepState: 'running', prepEngine: 'local' } as const;
const failed = { prepState: 'failed', prepStep: 'transcribe', prepEngine: 'local' } as const;

// Which words appear depends on several fields at once. A stopped download reads "转写停在" when an
// engine is set and "下载停在" when it is null; a running transcription shows its percentage only once
// startedAt is there, and otherwise reads "准备中".
describe('a preparation', () => {
  test.each([
    [{}, undefined, null],
    [{ prepState: 'done', prepLines: 120 }, undefined, '已转写 · 120 句'],
    [{ prepState: 'done', hasTranscript: true }, undefined, '有文稿 · 0 句'],
    [
      { prepState: 'failed', prepStep: 'download', prepError: 'evicted', prepLines: 120 },
      undefined,
      '已转写 · 120 句 · 音频已清理',
    ],
    [{ ...failed, prepStep: 'download', prepError: 'stopped' }, undefined, '转写停在 1%'],
    [
      { ...failed, prepStep: 'download', prepError: 'stopped', prepEngine: null },
      undefined,
      '下载停在 0%',
    ],
    [{ ...failed, prepError: 'on-battery', prepProgress: 30 }, undefined, '等接上电源 · 停在 30%'],
    [{ ...failed, prepStep: 'download', prepError: 'disk-full' }, undefined, '硬盘空间不够'],
    [{ ...failed, prepStep: 'download', prepError: 'interrupted' }, undefined, '下载失败'],
    [{ ...failed, prepError: 'spawn x ENOENT' }, undefined, '找不到转写工具，重开 App 再试'],
    [
      { ...running, prepStep: 'transcribe' },
      live({ etaSec: 30, startedAt: 1 }),
      '转写中 42% · 约 1 分钟',
    ],
    [{ ...running, prepStep: 'transcribe' }, live({ etaSec: 30 }), '准备中'],
    [{ ...running, prepStep: 'transcribe' }, live({ step: 'model' }), '准备中 · 下载模型 42%'],
    [
      { ...running, prepStep: 'download', prepEngine: null },
      live({ step: 'download' }),
      '下载中 42%',
    ],
  ] as const)('%o %o reads %s', (item, progress, text) => {
    expect(prepStatusText({ ...FRESH, ...item }, progress)).toBe(text);
  });
});

const done = { prepState: 'done' } as const;
// Minutes are rounded: 1830 s is 30.5, shown as 31, and after 600 s the remaining 1230 s is 20.5,
// shown as 21. The mixed title has 4 signs among 11 letters, and 4 × 3 ≥ 11 counts as Japanese, so
// 8000 characters take 8000 / 400 = 20 minutes; the German title gives 8000 / 1000 = 8.
test.each([
  [done, 2, '能学了 · 收了 2 句 · 31 分'],
  [{ ...done, prepLines: 0 }, 0, '31 分'],
  [{ ...done, positionSec: 600, atLine: 57 }, 2, '听到第 57 句 · 收了 2 句 · 剩 21 分'],
  [{ positionSec: 600 }, 0, '听到 10:00 · 没下载 · 31 分'],
  [{ kind: 'article' }, 0, ''],
  [{ kind: 'article', readAt: 1 }, 0, '只有摘要'],
  [{ kind: 'article', title: 'iPhoneのレビュー', articleChars: 8000 }, 0, '能学了 · 约 20 分'],
  [{ kind: 'article', title: 'Eine Kritik', articleChars: 8000 }, 0, '能学了 · 约 8 分'],
  [{ kind: 'article', positionSec: 4, durationSec: 9 }, 0, '读到 4/9 句'],
] as const)('an item %o with %i saved lines reads "%s"', (item, saved, text) => {
  expect(itemStatus({ ...FRESH, ...item }, undefined, saved)).toEqual({ text, trans: false });
});

// A count of 9 is passed for the video source too, yet its label leaves the number out.
test('leads to all items of a source', () => {
  expect([
    showAllLabel('podcast', 12),
    showAllLabel('podcast'),
    showAllLabel('site', 3),
    showAllLabel('youtube', 9),
  ]).toEqual(['全部 12 集', '全部单集', '全部 3 篇', '全部视频']);
});
