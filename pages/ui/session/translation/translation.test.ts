/*
 * Runs study sessions against a fake player and a scripted translation service, then reads the
 * store for what the learner would see and the recorded requests for what was asked. A test stores
 * its settings and answers first, moves the player and shows an episode; after that, time passes
 * only through settle. Exchanging an answer midway lets a service fail and recover within one
 * session. The tests at the end call the helpers for trimming, pairing and choosing subtitles
 * directly, without a session.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Episode } from '../../../../src/core/episode';
import { createObservable } from '../../../../src/state/observable';
import { cuesAt } from '../testing/fakePlayer';
import { episodeOf, openStudy } from '../testing/openStudy';
import { overlappingCue, withChosenTranslation } from './ownOrAutomaticTranslation';
import { trimLeadingPunct } from './translateAhead';

// The code under test waits up to 30 seconds before it asks again, and writes a warning for failed
// requests. Fake time makes those waits instant, and the silent spy keeps expected failures out of
// the test output.
beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * Even with 0 ms this lets pending promises and timers that are due run, so an answer that comes
 * at once is in the store afterwards.
 */
const settle = (ms = 0) => vi.advanceTimersByTimeAsync(ms);
/**
 * Line n, counted from 0, runs from n × 1000 to n × 1000 + 900 ms and has n + 1 as its text. So
 * the position 50_100 falls in the line "51", and 100 lines take 100 seconds.
 */
const minutes = (count: number) =>
  cuesAt(...Array.from({ length: count }, (_, at) => [at * 1000, at * 1000 + 900] as const));
/**
 * The provider decides the route: only with "google" are lines sent in batches, while others are
 * asked line by line.
 */
const service = (provider: string) => ({
  stored: { translateStatus: { enabled: true, provider, model: '', literal: false } },
});

interface Translation {
  readonly text?: string;
  readonly texts?: readonly string[];
}
const requestOf = (request: object) => (request as { req: Translation }).req;

/** The service takes its time for a batch. */
const batchIn =
  (ms: number, translate: (text: string) => string | null) => async (request: object) => {
    // While this timer runs, the lines of the batch count as in flight and are not asked for a
    // second time.
    await new Promise((resolve) => setTimeout(resolve, ms));
    return { texts: requestOf(request).texts?.map(translate) };
  };

test('translates the current line at once and the whole episode in batches from there', async () => {
  const study = await openStudy({
    ...service('google'),
    answers: {
      // The prefixes tell the two routes apart: 一 marks a line translated alone, 批 one that came
      // in a batch. The batch gives null for "60", so that line has to be asked for alone
      // afterwards.
      TRANSLATE: (request) => ({ text: `一 ${requestOf(request).text}` }),
      TRANSLATE_BATCH: batchIn(100, (text) => (text === '60' ? null : `批 ${text}`)),
    },
  });
  // This one cue covers the same time as the line "52", which therefore needs no machine. Its own
  // text is "1", as it is the first of its track.
  const second = { lang: 'zh-CN', label: '', cues: cuesAt([51_000, 51_900]) };
  study.player.drag(50_100);
  study.show(episodeOf('film', minutes(100), 'en', second));
  await settle();
  expect(study.store.get().view).toMatchObject({ secondary: '一 51', secondaryMt: true });
  await settle(2000);
  // Batches go round the episode from the current line. The first takes 53 to 92, the second 93 to
  // 100 and then 1 to 32, and the third the 18 lines left, 33 to 50.
  const batches = study.asked
    .filter(({ type }) => type === 'TRANSLATE_BATCH')
    .map((request) => requestOf(request).texts ?? []);
  expect(batches.map((texts) => [texts[0], texts.length])).toEqual([
    ['53', 40], // 51 is asked for alone, 52 has subtitles of its own
    ['93', 40],
    ['33', 18],
  ]);

  const shownAt = async (ms: number) => {
    study.player.drag(ms);
    await settle(100);
    return study.store.get().view?.secondary;
  };
  // Three sources in turn: the second subtitles for "52", a batch for "53", and a request of its
  // own for "60".
  expect([await shownAt(51_100), await shownAt(52_100), await shownAt(59_100)]).toEqual([
    '1',
    '批 53',
    '一 60',
  ]);

  // Translations already received are hidden while the service is off, not just new requests
  // stopped.
  await study.local.set({ translateStatus: { enabled: false, provider: 'google' } });
  await settle();
  expect(study.store.get().view?.secondary).toBeNull();
});

test('gives the current line to the next batch where nobody answers for it alone', async () => {
  const study = await openStudy({
    ...service('google'),
    answers: {
      TRANSLATE: () => ({ error: '连不上翻译服务' }),
      TRANSLATE_BATCH: batchIn(3000, (text) => `批 ${text}`),
    },
  });
  study.player.drag(100);
  study.show(episodeOf('film', minutes(100)));
  // The first batch leaves without "1", which is being asked for alone at that moment. It answers
  // at 3000 ms, and after the pause of 400 ms the second one takes "1" along and answers at 6400.
  // No error is flashed, because a batch could still bring the line.
  await settle(6500);
  expect(study.store.get()).toMatchObject({ flashText: null, view: { secondary: '批 1' } });
});

test('goes on line by line where batches fail, and tries failed lines again', async () => {
  const study = await openStudy({
    ...service('google'),
    answers: {
      TRANSLATE: () => ({ error: '连不上翻译服务' }),
      TRANSLATE_BATCH: () => ({ error: '连不上翻译服务' }),
    },
  });
  study.player.drag(100);
  study.show(episodeOf('film', minutes(100)));
  await settle();
  // With both routes failing for the current line, nothing is left to wait for, so now the learner
  // is told.
  expect(study.store.get()).toMatchObject({
    flashText: '连不上翻译服务',
    view: { primary: '1', secondary: null },
  });

  study.asked.length = 0;
  study.answers.TRANSLATE = (request) => ({ text: `${requestOf(request).text}.` });
  study.player.drag(20_100);
  await settle(100);
  // Batches are still resting after their failure, so the lines come one by one: "21" first, then
  // the 12 ahead of it, which makes 13.
  const ahead = study.asked.map((request) => requestOf(request).text);
  expect([ahead[0], ahead.length]).toEqual(['21', 13]);
  // Line "1" failed a moment ago and would rest for 30 seconds. Another service clears those
  // rests, so it can be asked for again at once.
  await study.local.set({ translateStatus: { enabled: true, provider: 'apple' } });
  study.player.drag(100);
  await settle(100);
  expect(study.store.get()).toMatchObject({ view: { secondary: '1.' }, mtSource: 'Apple 翻译' });
});

test('translates a whole film although a batch failed and no line can be had alone', async () => {
  let isDown = true;
  const study = await openStudy({
    ...service('google'),
    answers: {
      // A promise that never settles keeps both places for single requests taken for good, so only
      // batches can bring the translations here.
      TRANSLATE: () => new Promise(() => {}),
      TRANSLATE_BATCH: (request) =>
        isDown ? { error: '连不上翻译服务' } : batchIn(3000, (text) => `批 ${text}`)(request),
    },
  });
  study.player.drag(100);
  study.show(episodeOf('film', minutes(60)));
  await settle(3000);
  isDown = false;
  await settle(35_000);
  expect(study.store.get().view?.secondary).toBe('批 1');
  study.player.drag(55_100);
  await settle(100);
  expect(study.store.get().view?.secondary).toBe('批 56');
});

test('translates a line that failed before the learner came to it, and stays there', async () => {
  const study = await openStudy({
    ...service('deepseek'),
    answers: { TRANSLATE: () => ({ error: '服务暂时不可用（500）' }) },
  });
  study.player.drag(100);
  study.show(episodeOf('film', minutes(60)));
  await settle(1000);
  // Line "5" was among the 12 asked for ahead and has failed already. Coming to it has to start
  // the timer for another try, as the learner makes no further move that would ask for it.
  study.player.drag(4100);
  await settle(100);
  study.answers.TRANSLATE = (request) => ({ text: `一 ${requestOf(request).text}` });
  await settle(35_000);
  expect(study.store.get().view?.secondary).toBe('一 5');
});

test('asks a slow service for the line that the learner stopped at, not for those in between', async () => {
  const answer = async (request: object) => {
    await new Promise((resolve) => setTimeout(resolve, 20_000));
    return { text: `一 ${requestOf(request).text}` };
  };
  const study = await openStudy({ ...service('deepseek'), answers: { TRANSLATE: answer } });
  const asked = () =>
    study.asked.flatMap((request) =>
      request.type === 'TRANSLATE' ? [requestOf(request).text] : [],
    );
  study.show(episodeOf('film', minutes(60)));
  // Nine lines pass in 900 ms, while both places for single requests are held by "1" and "2" for
  // 20 seconds. The next line is chosen only when a place comes free, so "3" to "8" are skipped.
  for (let line = 0; line < 9; line++) {
    study.player.drag(line * 1000 + 100);
    await settle(100);
  }
  expect(asked()).toEqual(['1', '2']);
  await settle(20_000);
  expect(asked()).toEqual(['1', '2', '9', '10']);
  await settle(20_000);
  expect(study.store.get().view?.secondary).toBe('一 9');
});

test('hides the translation until the learner pauses, or asks for it', async () => {
  const second = { lang: 'zh-CN', label: '', cues: minutes(3) };
  const study = await openStudy({ settings: { zhOnPause: true } });
  const { store, player, host, local } = study;
  study.show(episodeOf('film', minutes(3), 'en', second));
  player.play();
  // The translation comes with the film here, so its absence is due to the setting and not to a
  // slow answer.
  await settle(500);
  expect(store.get().view?.secondary).toBeNull();
  player.pause();
  await settle(80);
  expect(store.get().view?.secondary).toBe('1');

  await local.set({
    settings: { v: 2, studyLang: 'en', nativeLang: 'zh-Hans', maskSecondary: true },
  });
  await settle();
  expect(store.get()).toMatchObject({ view: { secondaryMasked: true }, revealHint: true });
  host.emit.control('reveal');
  expect(store.get().view?.secondaryMasked).toBe(false);
  // Revealing holds for the line it was asked on; the next one is masked again.
  player.drag(1100);
  await settle(80);
  expect(store.get().view?.secondaryMasked).toBe(true);
});

// An opening quote or question mark belongs to the line and stays. A text of nothing but
// punctuation is kept whole, since trimming would leave it empty.
test.each([
  ['，你好', '你好'],
  ['...and then', 'and then'],
  ['「你好」', '「你好」'],
  ['¿Qué?', '¿Qué?'],
  ['……', '……'],
])('begins "%s" with "%s"', (text, trimmed) => {
  expect(trimLeadingPunct(text)).toBe(trimmed);
});

// The time in common must reach 200 ms or half the span, whichever is less. From 3000 to 3150 the
// second cue shares 100 ms, and 75 are enough. The empty span needs 0 ms but still finds no cue,
// as a cue must share more than 0 to be picked.
test.each([
  { span: [1000, 3000], cue: 1 },
  { span: [3000, 5000], cue: -1 }, // only 100 ms in common
  { span: [3000, 3150], cue: 1 }, // more than half of a short span
  { span: [5000, 6000], cue: -1 },
  { span: [5000, 5000], cue: -1 },
] as const)('pairs a translation at $span with a line', ({ span, cue }) => {
  expect(overlappingCue(cuesAt([900, 1500], [1500, 3100]), span[0], span[1])).toBe(cue);
});

test("a machine's translation takes the place of second subtitles, and gives it back", () => {
  const track = { lang: 'ja', label: '', cues: [] };
  const episode = { platform: 'local', id: 'a', title: '', primary: track, secondary: track };
  let open = (_: Episode) => {};
  let clear = () => {};
  const source = {
    onEpisode(listener: typeof open) {
      open = listener;
    },
    onClear(listener: typeof clear) {
      clear = listener;
    },
    stop() {},
  };
  const appearance = createObservable<{ subZh: 'sub' | 'mt' }>({ subZh: 'sub' });
  const heard: unknown[] = [];
  const adapter = withChosenTranslation(source, appearance);
  adapter.onEpisode(({ secondary }) => heard.push(secondary));
  adapter.onClear(() => heard.push('clear'));
  open(episode);
  appearance.set({ subZh: 'mt' });
  clear();
  appearance.set({ subZh: 'sub' });
  // Clearing forgets the episode, so the last change of the setting has nothing to send again.
  expect(heard).toEqual([track, null, 'clear']);
});
