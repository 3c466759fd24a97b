/*
 * Checks the analysis of an episode's lines on fake time, from the slicing of work up to a whole
 * study session. The first tests drive `inSlices` and `createExplanations` directly, with a
 * hand-moved clock or a stubbed `browser` whose replies are fixed. The later ones open a study
 * with prepared answers, show an episode, let time pass and read the store. Since nothing runs
 * until the timers are advanced, each amount of time decides which answers have arrived when a
 * test looks.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { BackgroundMessage } from '../../../../src/background/callBackground';
import type { Cue } from '../../../../src/core/cue';
import { cuesAt } from '../testing/fakePlayer';
import { episodeOf, openStudy } from '../testing/openStudy';
import { createExplanations, newExplainMemory } from './explanations';
import { inSlices } from './inSlices';

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test('works from the current line on, in pieces shorter than a frame, until it is stopped', async () => {
  // Only `work` moves this clock, 3 ms per index, so the slices end at the same places in each
  // run.
  let time = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => time);
  const run = (stop: AbortController) => {
    const done: (number | string)[] = [];
    const work = (index: number) => {
      done.push(index);
      time += 3;
    };
    return { done, end: inSlices(8, 5, work, () => done.push('shown'), stop.signal) };
  };
  const whole = run(new AbortController());
  // Three pieces take 9 ms, which passes the 8 ms of a slice. This much runs before the first
  // await, hence no timer has to be advanced yet.
  expect(whole.done).toEqual([5, 6, 7, 'shown']);
  await vi.runAllTimersAsync();
  // After index 7 the order wraps round to 0. The last two pieces take 6 ms and fill no slice, so
  // no 'shown' follows them.
  expect(whole.done.slice(4)).toEqual([0, 1, 2, 'shown', 3, 4]);

  const stop = new AbortController();
  const { done, end } = run(stop);
  stop.abort();
  // The expectation comes first in the array so that the rejection has a handler before the timers
  // let it happen.
  await Promise.all([expect(end).rejects.toThrow(), vi.runAllTimersAsync()]);
  // The first slice was over before the abort: 5, 6, 7 and 'shown'. The signal is looked at only
  // after the pause between slices.
  expect(done).toHaveLength(4);
});

test('asks for explanations once, and later again when the service could not be reached', async () => {
  const replies: unknown[] = [
    { notes: { a: { mean: 'A' } }, state: 'offline' },
    { notes: {}, state: 'ok' },
  ];
  const asked: unknown[] = [];
  const states: string[] = [];
  const runtime = {
    id: 'test',
    async sendMessage({ type: _, ...fields }: BackgroundMessage) {
      // Without its type the message holds the list of rule ids, which is what gets compared
      // below.
      asked.push(Object.values(fields)[0]);
      return replies.shift();
    },
  };
  vi.stubGlobal('browser', { runtime });
  const memory = newExplainMemory();
  const open = () =>
    createExplanations({
      memory,
      isWanted: () => true,
      onService: () => states.push(memory.service.state),
      onNotes() {},
    });
  const explanations = open();
  await explanations.need(['a', 'b']);
  await explanations.need(['a', 'b']);
  // The offline reply still brought a note for 'a', which is kept. 'b' waits for the timer, so the
  // second call sends nothing.
  expect([asked, explanations.notes()]).toEqual([[['a', 'b']], { a: { mean: 'A' } }]);
  await vi.advanceTimersByTimeAsync(300_000);
  // The timer has already asked for 'b' by now and got no note with state 'ok', which marks it as
  // unexplained. This call therefore adds no request; the second entry in `asked` is the timer's.
  await explanations.need(['b']);
  expect([asked.slice(1), states]).toEqual([[['b']], ['offline', 'ok']]);

  // The next episode has them at once.
  const next = open();
  await next.need(['a', 'b']);
  expect([asked.length, next.notes()]).toEqual([2, { a: { mean: 'A' } }]);
});

test.each([
  { state: 'limited', waitMs: 3_600_000 },
  { state: 'rate', waitMs: 5000 },
])('asks for more when the service says that there will be: $state', async ({ state, waitMs }) => {
  const until = Date.now() + waitMs;
  const sendMessage = vi.fn(async () =>
    Date.now() < until ? { notes: {}, state, until } : { notes: { a: { mean: 'A' } }, state: 'ok' },
  );
  vi.stubGlobal('browser', { runtime: { id: 'test', sendMessage } });
  const explanations = createExplanations({
    memory: newExplainMemory(),
    isWanted: () => true,
    onService() {},
    onNotes() {},
  });
  await explanations.need(['a']);
  // One millisecond before `until` there must still be a single request. A timer that wakes
  // earlier finds the time not yet reached and only arms itself again.
  await vi.advanceTimersByTimeAsync(waitMs - 1);
  expect([sendMessage.mock.calls.length, explanations.notes()]).toEqual([1, {}]);
  await vi.advanceTimersByTimeAsync(1);
  expect(explanations.notes()).toEqual({ a: { mean: 'A' } });
});

test('groups English at once, and better when the breaks arrive', async () => {
  let answer = (_: unknown) => {};
  const breaks = new Promise((resolve) => {
    answer = resolve;
  });
  const study = await openStudy({ answers: { EN_BREAKS: () => breaks } });
  // Five words and the four spaces between them make the nine entries of `groups`.
  const cues = cuesAt([0, 2000]).map((cue) => ({ ...cue, text: 'I know that you know' }));
  study.show(episodeOf('film', cues));
  const groups = async () => {
    await vi.advanceTimersByTimeAsync(20);
    return study.store.get().view?.analysis?.groups;
  };
  expect(await groups()).toEqual([0, 0, 0, 0, 0, 0, 0, 0, 0]);
  // Block 4 is 'that', after 'I', a space, 'know' and a space, so the second group starts there.
  answer([[4]]);
  expect(await groups()).toEqual([0, 0, 0, 0, 1, 1, 1, 1, 1]);
});

test('the lines around the playhead do not wait for a long episode', async () => {
  const cat = { surface: '猫', reading: 'ねこ', lemma: '猫', pos: '名詞', posDetail: '名詞-一般' };
  const study = await openStudy({
    settings: { studyLang: 'ja' },
    answers: {
      async TOKENIZE_EPISODE({ lines }) {
        await new Promise((resolve) => setTimeout(resolve, 500));
        return (lines as string[]).map(() => [cat]);
      },
    },
  });
  const times = Array.from({ length: 1000 }, (_, at) => [at * 1000, at * 1000 + 1000] as const);
  const cues = cuesAt(...times).map((cue) => ({ ...cue, text: '猫' }));
  study.player.drag(456_100);
  study.show(episodeOf('film', cues, 'ja'));
  await vi.advanceTimersByTimeAsync(600);
  const { view, list } = study.store.get();
  // Each part takes 500 ms. After 600 ms only the first one is there: the current line has its
  // reading, while the list still waits for all the lines.
  expect([view?.analysis?.blocks[0]?.top, list.analyses.length]).toEqual(['ねこ', 0]);
  // The four parts are through after 2000 ms; this brings the clock to 2200.
  await vi.advanceTimersByTimeAsync(1600);
  expect(study.store.get().list.analyses).toHaveLength(1000);
});

test("a change of the learner's language changes the notes, and the warnings for readers of Chinese", async () => {
  const fine = {
    surface: '大丈夫',
    reading: 'ダイジョウブ',
    lemma: '大丈夫',
    pos: '名詞',
    posDetail: '名詞-形容動詞語幹',
  };
  const terrible = {
    ...fine,
    surface: 'やばい',
    reading: 'ヤバイ',
    lemma: 'やばい',
    pos: '形容詞',
  };
  const settings = { v: 2, studyLang: 'ja', nativeLang: 'zh-Hans' } as const;
  let mean = '糟了';
  const study = await openStudy({
    settings,
    answers: {
      TOKENIZE_EPISODE: () => [[fine], [terrible]],
      EXPLAIN_NEED: () => ({ state: 'ok', notes: { 'zokugo.yabai': { mean } } }),
    },
  });
  const [first, second] = cuesAt([0, 2000], [2000, 4000]);
  const cues = [
    { ...first, text: '大丈夫' },
    { ...second, text: 'やばい' },
  ] as readonly Cue[];
  study.show(episodeOf('film', cues, 'ja'));
  const told = async () => {
    await vi.advanceTimersByTimeAsync(2000);
    // The defaults stand in while the list has no analyses, so that `told` gives an empty list
    // then.
    const [{ subtext } = { subtext: [] }, { hits } = { hits: [] }] =
      study.store.get().list.analyses;
    return [...subtext.map(({ ruleId }) => ruleId), ...hits.map((hit) => hit.mean)];
  };
  expect(await told()).toEqual(['subtext.kanji.daijoubu', '糟了']);
  // The prepared answer reads `mean` when it is called, so 'krass' can appear only if the rule is
  // asked for again.
  mean = 'krass';
  await study.local.set({ settings: { ...settings, nativeLang: 'de' } });
  expect(await told()).toEqual(['krass']);
});
