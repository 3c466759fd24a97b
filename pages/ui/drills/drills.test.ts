/*
 * Runs the drills against a fake player, host and store, and checks what the learner would see,
 * hear and have recorded. studyLines opens a study with one-second lines; a test then sends
 * commands and keys through the host, lets fake time pass with settle, and reads the store, the
 * player or the requests that were made. Since the clock stands still between calls, the waits
 * decide which moment is looked at, and many of them lie just before or just after a change.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { FlowStep } from '../../../src/flows';
import type { Token } from '../../../src/text/token';
import { cuesAt } from '../session/testing/fakePlayer';
import { episodeOf, openStudy } from '../session/testing/openStudy';
import { createDrills } from './createDrills';

// The drills touch the document element, so a stub with that one method stands in for it. Warnings
// are silenced.
beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('document', { documentElement: { toggleAttribute() {} } });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/**
 * The async variant also lets pending promises run, so even settle(0) is enough for work that
 * waits on no timer.
 */
const settle = (ms = 0) => vi.advanceTimersByTimeAsync(ms);

/** Each line lasts a second. A line of dots has nothing to type. */
async function studyLines(
  texts: readonly string[],
  options: NonNullable<Parameters<typeof openStudy>[0]> = {},
) {
  const study = await openStudy({ ...options, createDrills });
  const times = texts.map((_, at) => [1000 * (at + 1), 1000 * (at + 2)] as const);
  const cues = cuesAt(...times).map((cue) => ({ ...cue, text: texts[cue.index] ?? '' }));
  study.show(episodeOf('film', cues, options.settings?.studyLang ?? 'en'));
  await settle(200);
  const { host, store, player } = study;
  return {
    ...study,
    type: (keys: string) => {
      for (const key of keys) host.emit.drillKey(key);
    },
    now: () => ({
      line: store.get().list.active,
      typed: store.get().typed.pos,
      isPaused: player.paused(),
      flash: store.get().flashText,
    }),
  };
}

test('practises one line after the other, and skips those that nobody can type', async () => {
  const { host, store, type, now, player } = await studyLines(['Hi', '…', 'so']);
  host.emit.mode('practice');
  await settle(1500);
  expect(now()).toMatchObject({ line: 0, typed: 0, isPaused: true });
  expect(player.now()).toBeLessThan(2100);

  // After the wrong x the i isn't accepted, so the position stays at 1. One Backspace and another
  // i then complete the line.
  type('hxi');
  expect(now()).toMatchObject({ typed: 1, flash: '打错了（x），退格改对 · Tab 看怎么打' });
  host.emit.drillKey('Backspace');
  type('i');
  expect(store.get().typed).toMatchObject({ passed: true, error: false });
  await settle(1100);
  expect(now()).toMatchObject({ line: 0 });
  await settle(300);
  expect(now()).toMatchObject({ line: 2, typed: 0, isPaused: false });

  type('so');
  await settle(2500);
  expect(now()).toMatchObject({ line: 2, isPaused: true });
  host.emit.drillKey('Escape');
  expect([store.get().toggles.practice, store.get().view?.practice]).toEqual([false, null]);
});

test('stays at its line while those to come are fitted to a recording that still arrives', async () => {
  const { host, show, type, now, player } = await studyLines(['Hi', 'so']);
  host.emit.mode('practice');
  await settle(1500);
  type('h');
  const fitted = cuesAt([1000, 2000], [7000, 8000]);
  show(
    episodeOf(
      'film',
      fitted.map((cue) => ({ ...cue, text: ['Hi', 'so'][cue.index] ?? '' })),
      'en',
    ),
  );
  type('i');
  await settle(1500);
  expect(now()).toMatchObject({ line: 1, typed: 0 });
  expect(player.now()).toBeGreaterThanOrEqual(7000);
});

test('shows auto-pause as the learner sets it while a line is practised', async () => {
  const { host, store } = await studyLines(['Hi']);
  host.emit.mode('practice');
  host.emit.control('autoPause');
  await settle();
  expect(store.get()).toMatchObject({ flashText: '自动暂停：开', toggles: { autoPause: true } });
});

// The key hint is gone as soon as the dictation ends, instead of staying for the rest of its time.
test('takes its keys away with it, so that the line can be read again', async () => {
  const { host, now } = await studyLines(['Hi']);
  host.emit.mode('dictation');
  await settle(500);
  expect(now().flash).toContain('Tab 偷看');
  host.emit.drillKey('Escape');
  await settle();
  expect(now().flash).toBeNull();
});

test('a dictated line that was heard is played over and over once that is wanted', async () => {
  const { host, now } = await studyLines(['Hi', 'so']);
  host.emit.mode('dictation');
  await settle(1500);
  expect(now().isPaused).toBe(true);
  host.emit.control('repeat');
  await settle(100);
  expect(now()).toMatchObject({ line: 0, isPaused: false, flash: '循环听：开（一直播这一句）' });
});

/**
 * The token is read in katakana, whereas the report is expected to say ねこ in hiragana.
 */
const cat: Token = {
  surface: '猫',
  reading: 'ネコ',
  lemma: '猫',
  pos: '名詞',
  posDetail: '名詞-一般',
};

test('tells the background page how dictation went, and shows what was written', async () => {
  const { host, store, type, asked, player } = await studyLines(['猫', '猫'], {
    settings: { studyLang: 'ja' },
    answers: { TOKENIZE_EPISODE: () => [[cat], [cat]], DICTATION_STATS: () => ({ ok: true }) },
  });
  const reports = () =>
    asked.flatMap(({ type: name, payload }) => (name === 'DICTATION_STATS' ? [payload] : []));
  player.drag(1200);
  await settle(2000);
  host.emit.mode('dictation');
  await settle(500);
  expect(store.get().dictation).toMatchObject({ kind: 'blind', typed: '' });
  // This makes な where ね is wanted: one error at unit 0. Tab then shows the right sound, and
  // Backspace makes room for the whole word, which gives the counts of one error, one peek and one
  // backspace below.
  type('na');
  host.emit.drillKey('Tab');
  expect(store.get().dictation).toMatchObject({ typed: 'な', wrongAt: 0, peek: 'ね' });
  host.emit.drillKey('Backspace');
  type('neko');
  expect(store.get().dictation).toMatchObject({ kind: 'answer', passed: true, kanji: false });
  // Kanji are held back for 1500 ms after the line, so they are missing right after the last key
  // and present now.
  await settle(1600);
  expect(store.get().dictation).toMatchObject({ kanji: true });
  expect(reports()).toMatchObject([
    {
      session: { sentences: 1, passed: 1, errors: 1, peeks: 1, backspaces: 1, endedAt: null },
      sentence: { cue: 0, units: 2, kanji: 1, result: 'passed', giveUpAt: null },
      points: [
        { word: '猫', reading: 'ねこ', pos: '名詞', target: 'ね', typed: 'な', action: 'error' },
        { index: 0, count: 2, typed: '', next: 'こ', action: 'peek' },
      ],
    },
  ]);

  host.emit.drillKey(' ');
  await settle(100);
  host.emit.drillKey('Enter');
  expect(store.get().dictation).toMatchObject({ kind: 'answer', passed: false, isLast: false });
  host.emit.drillKey('Enter');
  expect(store.get().dictation).toMatchObject({ kind: 'answer', kanji: true, isLast: true });
  host.emit.drillKey('Escape');
  // The first report was checked above. The totals go on from it, so the closing one counts two
  // sentences, one of them given up.
  expect(reports().slice(1)).toMatchObject([
    { sentence: { cue: 1, result: 'gaveUp', giveUpAt: 0 }, points: [{ action: 'giveUp' }] },
    { session: { sentences: 2, gaveUp: 1, endedAt: expect.any(Number) }, sentence: null },
  ]);
});

test('reviews only the lines with words that often go wrong', async () => {
  const dog: Token = { ...cat, surface: '犬', reading: 'イヌ', lemma: '犬' };
  const { host, store, now, type } = await studyLines(['猫', '犬', '猫', '犬'], {
    settings: { studyLang: 'ja' },
    answers: {
      TOKENIZE_EPISODE: () => [[cat], [dog], [cat], [dog]],
      DICTATION_WEAK_WORDS: () => ({
        words: [{ word: '犬', reading: 'いぬ', lemma: '犬', pos: '名詞', kind: 'kanji', count: 3 }],
      }),
    },
  });
  // A review can't begin until the readings of the whole episode are there, so they get time to
  // arrive.
  await settle(2000);
  host.emit.control('review');
  await settle(100);
  expect([now().line, store.get().toggles.review]).toEqual([1, true]);
  type('inu  ');
  await settle(100);
  expect(now()).toMatchObject({ line: 3 });
  host.emit.drillKey('Escape');
  // Ending the dictation ends the review with it.
  expect(store.get().toggles.review).toBe(false);
});

/**
 * Stored data with a single flow, which is also the active one.
 */
const flowOf = (...steps: readonly FlowStep[]) => ({
  flows: { flows: [{ id: 'f', name: 'F', steps }], activeId: 'f' },
});
const listen: FlowStep = { kind: 'listen', plays: 2, subs: 'jp' };

// The saved place names step index 3, but the flow has just the indexes 0 to 2. The line is kept
// and begins again at its first step.
test('leads every line through the steps of a flow, and goes on where it was left', async () => {
  const read: FlowStep = { kind: 'read', times: 1, pauseSec: 2, subs: 'none', rate: 0.5 };
  const { host, store, type, now, player, local } = await studyLines(['Hi', 'so', 'ok'], {
    stored: {
      ...flowOf(listen, read, { kind: 'practice' }),
      flowSession: {
        platform: 'local',
        episodeId: 'film',
        flowId: 'f',
        // The flow has lost this step since.
        cue: 1,
        stepIx: 3,
        at: Date.now(),
      },
    },
  });
  const steps = () => store.get().flowNow?.items.map(({ label, state }) => `${state} ${label}`);
  host.emit.mode('flow');
  await settle(200);
  expect(now()).toMatchObject({ line: 1, flash: '接着刷：第 2 句 · 第 1 步' });
  expect(steps()).toEqual(['now 听 1/2 遍', 'next 跟读 1 遍', 'next 练习']);
  // Two plays of a one-second line are over by now, and the reading step has slowed the player
  // down and hidden the text in both the view and the list.
  await settle(3000);
  expect([steps()?.[1], player.rate()]).toEqual(['now 跟读 1/1 遍', 0.5]);
  expect(store.get()).toMatchObject({ view: { primary: null }, list: { masked: true } });
  // At half speed the line takes two seconds, after which the two-second pause is counting down.
  await settle(2000);
  expect(steps()?.[1]).toMatch(/^now 停 [12] 秒$/);
  await settle(2000);
  // Typing needs the text and the normal speed, so the practice step restores what the reading
  // step changed.
  expect(steps()).toEqual(['done 听 2 遍', 'done 跟读 1 遍', 'now 练习']);
  expect([now().isPaused, player.rate(), store.get().list.masked]).toEqual([true, 1, false]);
  type('so');
  await settle(1500);
  expect([now().line, steps()?.[0]]).toEqual([2, 'now 听 1/2 遍']);
  expect(await local.get('flowSession')).toMatchObject({ flowSession: { cue: 2, stepIx: 0 } });

  // Picking a line keeps the flow on and starts that line from its first step.
  host.emit.line(0);
  await settle(200);
  expect([now().line, steps()?.[0]]).toEqual([0, 'now 听 1/2 遍']);
  host.emit.mode('flow');
  expect([store.get().flow.on, store.get().flowNow]).toEqual([false, null]);
});

test('lets the learner look up a word in their turn to read', async () => {
  const { host, now, store } = await studyLines(['Hi', 'so'], {
    stored: flowOf({ kind: 'read', times: 1, pauseSec: 2, subs: 'jp' }),
    answers: { LOOKUP_EN: () => [null], LOOKUP_EN_PHRASES: () => [] },
  });
  host.emit.mode('flow');
  await settle(1500);
  host.emit.word(0, { left: 0, top: 0, right: 0, bottom: 0, width: 0, height: 0 });
  await settle(9000);
  expect([store.get().card?.lemma, now()]).toMatchObject(['Hi', { line: 0, isPaused: true }]);
  host.emit.cardClose();
  // Once the card is closed the pause has to run out first: it isn't over after 1800 ms, but is
  // after 2300.
  await settle(1800);
  expect(now().line).toBe(0);
  await settle(500);
  expect(now()).toMatchObject({ line: 1, isPaused: false });
});

test.each([
  {
    title: 'a repeat',
    restMs: 500,
    options: { settings: { repeat: true, repeatCount: 3 } },
    mode: null,
  },
  {
    title: 'a turn to read',
    restMs: 2000,
    options: { stored: flowOf({ kind: 'read', times: 1, pauseSec: 2, subs: 'jp' }) },
    mode: 'flow',
  },
] as const)('$title waits for the learner after a sleep', async ({ restMs, options, mode }) => {
  const { host, now, player } = await studyLines(['Hi', 'so'], options);
  if (mode) host.emit.mode(mode);
  else host.emit.line(0);
  await settle(1200);
  host.pause();
  await settle(9000);
  // The nine seconds don't use up the rest. The player is back at 1000 ms, the start of the line,
  // which is then played again and followed by a new rest.
  expect([now(), player.now()]).toMatchObject([{ line: 0, isPaused: true }, 1000]);
  player.play();
  await settle(1200);
  expect(now()).toMatchObject({ line: 0, isPaused: true });
  await settle(restMs);
  expect(now().isPaused).toBe(false);
});

// The last line would end at 5000 ms, but the film stops at 4800, so its end is never reached by
// playing.
test('counts the lines that went through a flow, also when the film ends before its last line', async () => {
  const { host, store, type, local, player } = await studyLines(['Hi', 'so', 'ok', '…'], {
    stored: flowOf({ kind: 'read', times: 1, pauseSec: 2, subs: 'jp' }, { kind: 'practice' }),
    lengthMs: 4800,
  });
  player.drag(2500);
  await settle(100);
  host.emit.mode('flow');
  await settle(500);
  host.emit.line(2);
  await settle(3500);
  expect(await local.get('flowStats')).toEqual({});
  type('ok');
  await settle(1500);
  expect(await local.get('flowStats')).toMatchObject({ flowStats: { cues: 1 } });
  await settle(3000);
  expect([store.get().flow.on, store.get().flashText]).toEqual([
    false,
    '这一集刷完了 · 4 句 · 今天 2 句',
  ]);
});

test('plays the last line as often as the flow says, where the film ends with it', async () => {
  const { host, store } = await studyLines(['Hi', 'so'], {
    stored: flowOf(listen),
    lengthMs: 3000,
  });
  host.emit.mode('flow');
  await settle(4600);
  expect(store.get().flowNow?.items[0]?.label).toBe('听 2/2 遍');
  await settle(1500);
  expect(store.get().flow.on).toBe(false);
});

// Shadowing fails to start in this setup; the flow must then stop instead of passing over its
// lines and counting them.
test('ends a flow whose shadowing cannot begin, before any line counts as done', async () => {
  const { host, store, local } = await studyLines(['Hi', 'so'], {
    stored: flowOf({ kind: 'shadow', times: 1, subs: 'jp' }),
  });
  host.emit.mode('flow');
  await settle(500);
  expect([store.get().flow.on, await local.get('flowStats')]).toEqual([false, {}]);
});

test('a line that the quick drill jumps to does not count as played', async () => {
  const { host, heard, now, player, store } = await studyLines(['Hi', 'so', 'No']);
  host.emit.line(0);
  host.emit.control('quick');
  host.emit.line(2);
  await settle(1200);
  expect([heard.line?.index, store.get().heard]).toEqual([0, { line: 2 }]);
  // The study page is left.
  host.emit.stopDrill();
  expect([heard.line?.index, now().line]).toEqual([0, 0]);
  await settle(1500);
  expect(player.paused()).toBe(false);
});

test('brings hidden subtitles back for a drill, which an advertisement does not keep going', async () => {
  const { host, store, source } = await studyLines(['Hi', 'so'], {
    settings: { subtitleArea: false },
  });
  host.emit.action('shadow');
  await settle();
  expect(store.get().display.subtitleArea).toBe(true);

  host.emit.control('practice');
  source.emit('ad', true, null);
  // Practice was on when the advertisement began, so this press may end it. The next one would
  // start it and is refused with a message.
  host.emit.control('practice');
  expect(store.get().toggles.practice).toBe(false);
  host.emit.control('practice');
  expect(store.get()).toMatchObject({ toggles: { practice: false }, flashText: '广告结束后再练' });
});
