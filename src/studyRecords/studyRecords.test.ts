/*
 * Writes through `createStudyRecords` into in-memory storage and compares what is then stored.
 * Each test gets new storage and a clock that stands at the epoch, so that times can be compared
 * exactly. The last test needs neither: it hands damaged values straight to the functions with
 * which pages read records.
 */
import { beforeEach, expect, test } from 'vitest';
import { installMemoryStorage } from '../browser/memoryStorage';
import type { StorageArea } from '../storage/storageItem';
import { createStudyRecords, episodeKeyOf, recentLinesOf, reportsOf, type StudyRecords } from '.';

let local: StorageArea;
let records: StudyRecords;
beforeEach(() => {
  ({ local } = installMemoryStorage());
  records = createStudyRecords(() => new Date(0));
});

const hit = { start: 0, end: 2, text: 'じゃ', cat: 'c', catLabel: '缩约', to: 'では' };
const line = { index: 1, begin: 900, text: 'じゃあ', hits: [hit] };
const report = {
  kind: 'wrong',
  platform: 'local',
  episodeId: 'film',
  title: 'Film',
  index: 1,
  begin: 900,
} as const;

test('the played position only goes forward', async () => {
  // Both writes are under way together, and the lower position comes second: it must not replace
  // 9000.
  await Promise.all([9000, 5000].map((ms) => records.saveSeen('local:film', ms)));
  expect(await local.get()).toEqual({ 'kivSeen:local:film': 9000 });
});

test('an article with any id has records of its own', async () => {
  // The first id has 223 units and is cut to its last 200, which end in '#first_post'. Cutting the
  // end instead would make both ids alike.
  const ids = ['first post', 'second post'].map((id) => `article:rss:${'a'.repeat(200)}#${id}`);
  const keys = ids.map((episodeId) => episodeKeyOf({ platform: 'local', episodeId }));
  for (const key of keys) await records.saveSeen(key, 9000);
  expect(Object.keys(await local.get())).toHaveLength(2);
});

// Sizes are one past their limits: a day has 86,400,000 ms, six lines are remembered, and a title
// may have 300 units.
test.each([
  ['学习记录的剧集不对', () => records.saveSeen('youtube:', 0)],
  ['学习记录的剧集不对', () => records.saveRecent('web:page', [])],
  ['已播放进度不对', () => records.saveSeen('local:film', 86_400_001)],
  ['最近出现的格式不对', () => records.saveRecent('local:film', Array(7).fill(line))],
  [
    '最近出现的格式不对',
    () => records.saveRecent('local:film', [{ ...line, hits: [{ ...hit, catLabel: undefined }] }]),
  ],
  ['标注反馈的格式不对', () => records.addReport({ ...report, title: 'a'.repeat(301) })],
])('refuses what is no record: %s (%#)', async (reason, write) => {
  await expect(write()).rejects.toThrow(reason);
  expect(await local.get()).toEqual({});
});

test('only known members are kept, and the last 500 reports', async () => {
  await records.saveRecent('local:film', [{ ...line, extra: 1 }]);
  // These are 501 entries, one of them damaged. With the new report added, only the newest 500 may
  // stay.
  await local.set({ kivReports: ['damaged', ...Array(500).fill({ ...report, at: 'old' })] });
  expect(await records.addReport({ ...report, ruleId: 'ja', extra: 1 })).toBe(500);

  const stored = await local.get();
  expect(stored['kivRecent:local:film']).toEqual([line]);
  const last = { at: '1970-01-01T00:00:00.000Z', ...report, ruleId: 'ja' };
  expect((stored.kivReports as unknown[]).at(-1)).toEqual(last);
});

test('pages skip records that they could not show', () => {
  const bare = { index: 0, begin: 0 };
  expect(recentLinesOf([bare, { ...bare, hits: [{ ...hit, to: 1 }] }, null])).toEqual([bare]);
  // An empty `at` is still text, so this report is fit, unlike those with an unknown kind or a
  // numeric `ruleId`.
  const stored = { ...report, at: '' };
  expect(reportsOf([{ ...stored, kind: 'note' }, stored, { ...stored, ruleId: 7 }])).toEqual([
    stored,
  ]);
  expect(reportsOf('damaged')).toEqual([]);
});
