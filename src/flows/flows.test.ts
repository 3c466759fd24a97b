/*
 * Checks the rules of study flows through the folder's public exports: what sanitizing keeps, how
 * names are made, how flows are stored and synced, where a session resumes and how finished lines
 * are counted. Each test gets new in-memory storage and a clock that stands still at noon, so
 * times can be compared exactly and days pass only when a test moves the clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../browser/memoryStorage';
import common from '../i18n/en/common.json';
import { createEnConverter } from '../i18n/phraseTable';
import type { StorageArea } from '../storage/storageItem';
import {
  applyRemoteFlows,
  copyFlow,
  countFlowCues,
  flowSummary,
  loadFlows,
  newFlow,
  PRESET_FLOWS,
  readFlowSession,
  removeFlow,
  type StudyFlow,
  sanitizeFlow,
  sanitizeFlows,
  saveFlowSession,
  saveFlows,
  setActiveFlow,
} from '.';

let local: StorageArea;
beforeEach(() => {
  ({ local } = installMemoryStorage());
  // Only `Date` is faked. Real timers keep running, so asynchronous code that waits for one does
  // not hang.
  vi.useFakeTimers({ now: new Date(2026, 0, 1, 12), toFake: ['Date'] });
});
afterEach(() => vi.useRealTimers());

const listen = { kind: 'listen', plays: 2, subs: 'jp' } as const;
/**
 * All flows made here share the one `listen` step, and the name is the id unless a test needs its
 * own.
 */
const flow = (id: string, name = id): StudyFlow => ({ id, name, steps: [listen] });

test.each<[string, unknown, unknown]>([
  [
    'keeps one step for typing, as the last one',
    [{ kind: 'practice' }, listen, { kind: 'dictation', subs: 'jp' }],
    [listen, { kind: 'dictation' }],
  ],
  ['drops an unknown speed, not its step', [{ ...listen, rate: 1 }], [listen]],
  ['drops steps beyond the limits', [{ ...listen, plays: 11 }, listen], [listen]],
  ['refuses a flow with too many steps', Array(7).fill({ kind: 'practice' }), undefined],
  ['refuses a flow without a step', [{ ...listen, subs: 'zh' }], undefined],
])('%s', (_, steps, kept) => {
  // A refused flow is `undefined` as a whole, and `?.` passes that on to compare with `kept`. In
  // the first case the earlier typing step goes and the later one stays, without its `subs`.
  expect(sanitizeFlow({ id: 'a', name: ' 学习 ', steps })?.steps).toEqual(kept);
});

test('unusable flows give the presets, and no flows are no flows', () => {
  // `toBe` asks for the preset object itself, not an equal copy. An empty list is a valid choice
  // and must not bring the presets back.
  expect(sanitizeFlows({ flows: [{ id: 'a' }] })).toBe(PRESET_FLOWS);
  expect(sanitizeFlows({ flows: [], activeId: 'a' })).toEqual({ flows: [], activeId: '' });
  // The second `a` is dropped as a duplicate, and the unknown active id `c` gives way to the first
  // flow that is left.
  expect(sanitizeFlows({ flows: [flow('a'), flow('a'), flow('b')], activeId: 'c' })).toEqual({
    flows: [flow('a'), flow('b')],
    activeId: 'a',
  });
});

test('new and copied flows get names of their own', () => {
  // The plain name and number 2 are taken, so the count goes on to 3.
  expect(newFlow([flow('a', '新学习流'), flow('b', '新学习流 2')]).name).toBe('新学习流 3');
  // The cut at 17 UTF-16 units falls inside the emoji, which takes units 17 and 18. The expected
  // name has 16 characters, with no half of a surrogate pair before the suffix.
  expect(copyFlow(flow('a', `${'字'.repeat(16)}😀字字`)).name).toBe(`${'字'.repeat(16)} 副本`);
});

test('a flow is summed up in the language of the interface', () => {
  const steps = [
    { ...listen, rate: 0.5 },
    { kind: 'read', times: 2, pauseSec: 5, subs: 'both' },
  ];
  const summary = flowSummary({ ...flow('a'), steps } as StudyFlow);
  expect(summary).toBe('听 2 遍（0.5× · 只原文）→跟读 2 遍（停 5 秒 · 原文 + 中文）');
  expect(createEnConverter([common])(summary)).toBe(
    'Listen 2× (0.5× · Original only) → Shadow 2× (pause 5s · Original + translation)',
  );
});

test('flows from other devices beyond the limit outlive a change made here', async () => {
  // Two more than the 12 that are shown.
  const ids = Array.from({ length: 14 }, (_, at) => `flow-${at}`);
  // A `null` flow stands for a deletion, so the presets go and only the fourteen remote flows are
  // left; the entry without a name or steps is not taken over.
  await applyRemoteFlows([
    ...PRESET_FLOWS.flows.map(({ id }) => ({ id, flow: null })),
    ...ids.map((id) => ({ id, flow: { name: id, steps: [listen] } })),
    { id: 'bad', flow: { name: '', steps: [] } },
  ]);
  const shown = await loadFlows();
  expect(shown.flows).toHaveLength(12);

  // `shown` holds `flow-0` to `flow-11`. Saving it without the first must not delete `flow-12` and
  // `flow-13`, which were never shown, so 13 flows remain in storage.
  await saveFlows(removeFlow(shown, 'flow-0'));
  const { flows, flowsAt } = (await local.get()) as {
    flows: { flows: StudyFlow[] };
    flowsAt: object;
  };
  expect(flows.flows.map(({ id }) => id)).toEqual(ids.slice(1));
  expect(flowsAt).toEqual({});
});

test('the sync learns when a flow was changed here', async () => {
  const [first, ...others] = PRESET_FLOWS.flows;
  await saveFlows({ ...PRESET_FLOWS, flows: [{ ...first, name: '我的' } as StudyFlow, ...others] });
  await setActiveFlow('preset-ear');
  await setActiveFlow('unknown');
  expect((await loadFlows()).activeId).toBe('preset-ear');
  // Only the renamed flow gets a time; choosing another active flow is no change to a flow.
  // `Date.now()` equals the time of saving because the clock stands still.
  expect((await local.get('flowsAt')).flowsAt).toEqual({ 'preset-binge': Date.now() });
});

test('a flow goes on where it stopped, for thirty days and in the same episode', async () => {
  const place = { platform: 'local', episodeId: 'film', flowId: 'a' };
  // The step index of -1 is stored on purpose: reading it back gives 0.
  await saveFlowSession({ ...place, cue: 8, stepIx: -1 });
  expect(await readFlowSession(place, 9)).toEqual({ cue: 8, stepIx: 0 });
  // Cue 8 is the ninth, counted from zero, so it exists among 9 cues but not among 8.
  expect(await readFlowSession(place, 8)).toBeNull();
  expect(await readFlowSession({ ...place, flowId: 'b' }, 9)).toBeNull();
  // One millisecond more than thirty days of 86,400,000 ms.
  vi.setSystemTime(Date.now() + 30 * 86_400_000 + 1);
  expect(await readFlowSession(place, 9)).toBeNull();
});

test('finished lines are counted by day, however many come at once', async () => {
  // The calls overlap. If each read the old count before another had written, one line would be
  // lost and the next call would give 4 instead of 1 + 1 + 0 + 3 = 5.
  await Promise.all([countFlowCues(1), countFlowCues(1), countFlowCues(0)]);
  expect(await countFlowCues(3)).toBe(5);
  vi.setSystemTime(new Date(2026, 0, 2));
  expect(await countFlowCues(3)).toBe(3);
});
