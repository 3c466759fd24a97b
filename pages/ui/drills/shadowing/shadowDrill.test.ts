/*
 * Runs the shadow drill inside a whole study on a fake clock, with a film of three short lines and
 * a recorder that ends when a test says so. Input goes in as host actions, controls, modes and
 * advertisement signals, and the outcome is read back from the store and the recorder's log. Time
 * moves through `settle`, so the waits decide which phase a check meets: a line lasts a second,
 * and a take its own length. The last test calls the functions for takes and recording limits
 * directly, without a study.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ShadowTake } from '../../../../src/bridge/channels/shadow';
import type { FlowStep } from '../../../../src/flows';
import { type Drills, recordLimitMs, type ShadowRecorder } from '../../session';
import { cuesAt } from '../../session/testing/fakePlayer';
import { episodeOf, openStudy } from '../../session/testing/openStudy';
import { createDrills } from '../createDrills';
import { newestTakes, takeRows } from './takeRows';

beforeEach(() => {
  // A fixed noon keeps the day labels and the start times of what plays the same on each run.
  vi.useFakeTimers({ now: new Date(2026, 4, 6, 12) });
  vi.stubGlobal('document', { documentElement: { toggleAttribute() {} } });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

type Recording = Awaited<ReturnType<ShadowRecorder['record']>>;

/**
 * The key follows from the time, so `takeAt(3)` is 'take 3'. The sentence is the first line's,
 * which begins at 1000; other lines find none of these takes.
 */
const takeAt = (recordedAt: number, durationMs = 1000): ShadowTake => ({
  key: `take ${recordedAt}`,
  sentence: 'local:film@1000',
  recordedAt,
  durationMs,
});

/** Records until it is told how that ended. A take is played for its length. */
function createFakeRecorder(stored: readonly ShadowTake[] = []) {
  const calls: string[] = [];
  let end = (_: Recording) => {};
  const recorder: ShadowRecorder = {
    record(sentence, maxMs, onLevel) {
      calls.push(`record ${sentence} ${maxMs}`);
      // One level arrives before the promise is returned, so a test sees a bar and 45 ms right
      // after the press, without waiting.
      onLevel(0.5, 45);
      return new Promise((resolve) => {
        end = resolve;
      });
    },
    // Only noted: the recording stays open until `end` is called, so a test can let the answer
    // come late.
    stop: () => void calls.push('stop'),
    async play(key, ms) {
      calls.push(`play ${key}`);
      await new Promise((resolve) => setTimeout(resolve, ms));
      return true;
    },
    halt() {},
    list: async (sentence) => stored.filter((take) => take.sentence === sentence),
  };
  // Wrapped, because `end` is replaced with each recording; handing out the variable itself would
  // give the first function, which does nothing.
  return { recorder, calls, end: (recording: Recording) => end(recording) };
}

/**
 * Even with 0 it lets waiting promises go on, which a recording's end needs before its result
 * shows.
 */
const settle = (ms = 0) => vi.advanceTimersByTimeAsync(ms);

/** Three lines of a second each. */
async function openFilm({
  steps,
  stored,
  left,
}: {
  readonly steps?: readonly FlowStep[];
  readonly stored?: readonly ShadowTake[];
  /** Where the flow was left before. */
  readonly left?: { readonly cue: number; readonly stepIx: number };
} = {}) {
  const voice = createFakeRecorder(stored);
  let drills: Drills | undefined;
  const flows = { flows: [{ id: 'f', name: 'F', steps }], activeId: 'f' };
  const place = { platform: 'local', episodeId: 'film', flowId: 'f', at: Date.now() };
  const flowSession = left && { ...place, ...left };
  const study = await openStudy({
    createDrills(...deps) {
      drills = createDrills(...deps);
      return drills;
    },
    recorder: voice.recorder,
    ...(steps && { stored: { flows, ...(flowSession && { flowSession }) } }),
  });
  study.show(episodeOf('film', cuesAt([1000, 2000], [3000, 4000], [5000, 6000])));
  await settle(200);
  return {
    ...study,
    voice,
    skipStep: () => drills?.flowStep(']'),
    // One action for everything: the first press starts the drill, the next a recording, and one
    // during a recording ends it.
    press: () => study.host.emit.action('shadow'),
    now: () => {
      const { shadow, list, flashText } = study.store.get();
      // Null while the drill is off, which the tests use to see that it has stopped.
      return shadow && { ...shadow, line: list.active, flashText, isPaused: study.player.paused() };
    },
  };
}

test('hearing the line again ends the recording, which would record the film', async () => {
  const { host, press, now, voice } = await openFilm();
  press();
  await settle(1200);
  press();
  await settle(300);
  expect(now()).toMatchObject({ phase: 'recording', isPaused: true });
  // The wait before this matters: a tick must have found the player paused during the recording,
  // or a playing film would not be taken for a replay.
  host.emit.control('replay');
  await settle(300);
  expect(now()).toMatchObject({ phase: 'original', isPaused: false, recording: null });
  // The answer comes when the phase is already another one, so it is dropped and the line plays
  // on.
  voice.end({ ok: false, problem: 'cancelled' });
  await settle(1000);
  expect(now()).toMatchObject({ phase: 'done', isPaused: true });
});

test('a line is heard, read and compared, and the learner goes on to another', async () => {
  const { host, store, press, now, voice } = await openFilm({
    stored: [1, 2, 3].map((at) => takeAt(at)),
  });
  press();
  await settle(500);
  expect(now()).toMatchObject({ phase: 'original', line: 0, isPaused: false, selected: 'take 3' });
  await settle(700);
  expect(now()).toMatchObject({ phase: 'done', isPaused: true });

  press();
  // Three takes are kept, so the oldest gives up its place at once: of 1, 2 and 3 the last two
  // stay, and the new one is number 3.
  expect(now()).toMatchObject({
    phase: 'recording',
    selected: null,
    takes: [{ key: 'take 2' }, { key: 'take 3' }],
    recording: { no: 3, ms: 45, levels: [0.5], level: 0.5 },
  });
  press();
  expect(voice.calls).toEqual(['record local:film@1000 10000', 'stop']);
  voice.end({ ok: true, take: takeAt(4, 1600) });
  await settle(1500);
  // The take of 1600 ms still plays after 1500. It is 600 ms longer than the line, hence 0.6
  // slower, and as the longest it sets the scale.
  expect(now()).toMatchObject({
    phase: 'mine',
    selected: 'take 4',
    playing: { key: 'take 4', ms: 1600 },
    scaleMs: 1600,
    takes: [{ no: 1, key: 'take 2' }, { no: 2 }, { no: 3, pace: '慢 0.6' }],
  });
  await settle(500);
  expect(now()).toMatchObject({ phase: 'compare', isPaused: false });
  await settle(1000);
  expect(now()).toMatchObject({ phase: 'done', isPaused: true });

  host.emit.control('next');
  await settle(300);
  expect(now()).toMatchObject({ phase: 'original', line: 1, takes: [] });
  host.emit.mode('shadow');
  expect([store.get().shadow, store.get().toggles.shadow]).toEqual([null, false]);
});

test('recordings are found again in a copy with other advertisements', async () => {
  // Stored under the time the line has in this copy, 9000, while the other take goes by its
  // reference time, 1000. The drill asks for both names and merges the lists.
  const here = { ...takeAt(2), sentence: 'local:film@9000' };
  const { show, press, now } = await openFilm({ stored: [takeAt(1), here] });
  show(
    episodeOf(
      'film',
      cuesAt([9000, 10_000]).map((cue) => ({ ...cue, ref: 1000 })),
    ),
  );
  press();
  await settle(200);
  expect(now()).toMatchObject({ takes: [{ key: 'take 1' }, { key: 'take 2' }] });
});

test('an advertisement ends a recording, and the line is heard again after it', async () => {
  const { source, press, now, voice } = await openFilm();
  press();
  await settle(1200);
  press();
  source.emit('ad', true, 5000);
  voice.end({ ok: false, problem: 'cancelled' });
  await settle(300);
  expect(now()).toMatchObject({ phase: 'original', recording: null, playing: null });
  source.emit('ad', false, null);
  await settle(700);
  // Must change nothing: if the line began anew here, 700 ms in, it would still be playing at the
  // check 500 ms later.
  source.emit('ad', false, null); // told twice
  await settle(500);
  expect(now()).toMatchObject({ phase: 'done', line: 0 });
});

// Outside a flow, silence or a take that is too short leaves the drill on with a notice, while a
// recorder that cannot work ends it with a flash. The recorder's own text goes before the general
// one.
test.each<{ ended: Recording; tells: object | null; flash?: string }>([
  { ended: { ok: false, problem: 'nosound' }, tells: { notice: '没听到声音，再试一次' } },
  { ended: { ok: true, take: null }, tells: { notice: '太短了，再读一遍' } },
  { ended: { ok: false, problem: 'mic-denied', text: '不行' }, tells: null, flash: '不行' },
  { ended: { ok: false, problem: 'failed' }, tells: null, flash: '这句没录上，再试一次' },
])('a recording that ended with $ended is told', async ({ ended, tells, flash = null }) => {
  const { press, now, voice, store } = await openFilm({ stored: [takeAt(1)] });
  press();
  await settle(1200);
  press();
  voice.end(ended);
  await settle();
  if (tells) expect(now()).toMatchObject({ ...tells, phase: 'done', takes: [{ no: 1 }] });
  else expect([now(), store.get().flashText]).toEqual([null, flash]);
});

const steps: readonly FlowStep[] = [
  { kind: 'listen', plays: 1, subs: 'jp' },
  { kind: 'shadow', times: 2, subs: 'jp' },
];

test('a flow that was left while a line was read goes back to that line', async () => {
  const { host, now } = await openFilm({ steps, left: { cue: 1, stepIx: 1 } });
  host.emit.mode('flow');
  await settle(500);
  expect(now()).toMatchObject({ phase: 'original', line: 1, isPaused: false });
  await settle(1000);
  expect(now()).toMatchObject({ phase: 'done', line: 1, isPaused: true });
});

test('a line that is skipped to between two plays waits for the learner', async () => {
  const [listen, shadow] = steps as [FlowStep, FlowStep];
  const { host, now, player, skipStep } = await openFilm({
    steps: [{ ...listen, plays: 3 } as FlowStep, shadow],
  });
  host.emit.mode('flow');
  await settle(1200);
  skipStep();
  await settle(100);
  expect(now()).toMatchObject({ phase: 'done', isPaused: true });
  await settle(2000);
  expect(now()).toMatchObject({ phase: 'done', line: 0, isPaused: true });
  // The line ends at 2000, so a play left over from the listening step would show as a film that
  // moved on.
  expect(player.now()).toBeLessThan(2100);
});

test('a flow has the line read as often as it says, and then goes on', async () => {
  const { host, press, now, voice } = await openFilm({ steps });
  host.emit.mode('flow');
  await settle(1500);
  for (const pass of [1, 2]) {
    expect(now()).toMatchObject({ phase: 'done', pass, passes: 2, line: 0 });
    press();
    // The recorder was already called during the press, so there is a promise to resolve. The take
    // and the line then need a second each, within the 2200 ms.
    voice.end({ ok: true, take: takeAt(pass) });
    await settle(2200);
  }
  // Two recordings and two playbacks make four calls. The second reading completes the step, so
  // the drill is off while the next line is listened to.
  expect([now(), voice.calls.length]).toEqual([null, 4]);
  await settle(1000);
  expect(now()).toMatchObject({ phase: 'done', pass: 1, line: 1 });
});

test('takes stand in their order, with their day and their pace', () => {
  const noon = (day: number) => new Date(2026, 4, day, 12).getTime();
  const times = [noon(6), noon(5), noon(3), noon(3) + 1];
  // Lengths of 1000, 1250, 1500 and 1750 ms against a line of 1250. The third take is the oldest
  // by a millisecond and falls out; the first is exactly 250 ms shorter, which already counts as
  // faster and rounds to 0.3.
  const takes = times.map((time, at) => takeAt(time, 1000 + at * 250));
  const kept = newestTakes(takes);
  expect(takeRows(kept, 1250, noon(6), false).map(({ day, pace }) => [day, pace])).toEqual([
    ['5月3日', '慢 0.5'],
    ['昨天', '差不多'],
    ['今天', '快 0.3'],
  ]);
  // Seconds go in and milliseconds come out; a very short line still gets ten seconds.
  expect([2, 30, 0.5].map(recordLimitMs)).toEqual([11_000, 60_000, 10_000]);
});
