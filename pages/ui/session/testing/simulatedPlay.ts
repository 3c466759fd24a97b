/*
 * Runs a whole study without waiting and measures the real time that each simulated step takes.
 * `installClock` replaces `performance.now` and the global timers, and they stay replaced
 * afterwards.
 */
import { cuesAt } from './fakePlayer';
import { episodeOf, openStudy } from './openStudy';

const TICK_MS = 80;

/** Puts the page under a clock that only `pass` moves. */
function installClock() {
  // Taken before the replacement below, or the measurements would read the simulated time.
  const realNow = performance.now.bind(performance);
  const timers = new Map<number, { due: number; every?: number; run: () => void }>();
  let time = 0;
  let lastId = 0;

  const add = (run: () => void, ms = 0, isRepeated = false) => {
    lastId += 1;
    timers.set(lastId, { due: time + ms, run, ...(isRepeated && { every: ms }) });
    return lastId;
  };
  const clear = (id: number) => void timers.delete(id);
  performance.now = () => time;
  Object.assign(globalThis, {
    setTimeout: add,
    setInterval: (run: () => void, ms: number) => add(run, ms, true),
    clearTimeout: clear,
    clearInterval: clear,
  });

  return {
    realNow,
    /** Lets time pass and runs what is due, in its order. */
    pass(ms: number) {
      const end = time + ms;
      for (;;) {
        // Sorted anew for each timer, because the one that just ran may have added or cleared
        // others within the same span.
        const [id, timer] =
          [...timers]
            .filter(([, { due }]) => due <= end)
            .sort(([, a], [, b]) => a.due - b.due)[0] ?? [];
        if (!id || !timer) break;
        // A callback sees its own due time: from 0, `pass(80)` runs a 30 ms interval at 30 and 60,
        // then ends at 80.
        time = Math.max(time, timer.due);
        // Removed or moved on before it runs, so that a callback can clear its own interval. An
        // interval of 0 would never let the loop end.
        if (timer.every === undefined) timers.delete(id);
        else timer.due += timer.every;
        timer.run();
      }
      time = end;
    },
  };
}

/**
 * Studies a silent episode by a simulated clock. Answers a function that plays on for some minutes
 * and gives the real milliseconds that each tick took.
 */
export async function simulatePlay(lines: number) {
  // Comes before `openStudy`, since the player reads the clock as soon as it is created.
  const clock = installClock();
  const translate = ({ req }: Record<string, unknown>) => ({
    texts: (req as { texts: readonly string[] }).texts.map((text) => `${text}!`),
  });
  const study = await openStudy({
    settings: { repeat: true, repeatCount: 2 },
    stored: { translateStatus: { enabled: true, provider: 'google', model: '', literal: false } },
    answers: { TRANSLATE_BATCH: translate },
  });
  const cues = cuesAt(
    ...Array.from({ length: lines }, (_, at) => [at * 1200, at * 1200 + 1150] as const),
  ).map((cue) => ({
    ...cue,
    text: `Line ${cue.index}: why, did you think I would not come back?`,
  }));
  study.show(episodeOf('film', cues));
  study.player.play();

  return async (minutes: number): Promise<readonly number[]> => {
    const ticks: number[] = [];
    const { active } = study.store.get().list;
    for (let passed = 0; passed < minutes * 60_000; passed += TICK_MS) {
      const start = clock.realNow();
      clock.pass(TICK_MS);
      ticks.push(clock.realNow() - start);
      // Gives waiting promises a turn between ticks, outside the measured time.
      await Promise.resolve();
    }
    // Guards against measuring a stalled study, so a run must last long enough to reach another
    // line.
    if (study.store.get().list.active === active) throw new Error('The film stands still');
    return ticks;
  };
}
