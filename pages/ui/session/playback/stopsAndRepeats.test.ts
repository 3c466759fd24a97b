/*
 * Drives the line-by-line playback against a fake player under fake timers and checks which line
 * is current, where the playhead stands and which callbacks were sent. A test picks lines with
 * awkward times, plays, drags or jumps, then advances the clock so that an 80 ms tick can notice
 * what happened. Some cases give the player a delay in answering or a film that ends inside a
 * line. Line numbers are indexes into the cues, with -1 for none, and times are milliseconds of
 * the film. The last test stands apart and checks how a repeat count is read.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Cue } from '../../../../src/core/cue';
import { clampRepeatCount } from '../../../../src/settings/choices/speedAndRepeat';
import { createFakePlayer, cuesAt } from '../testing/fakePlayer';
import { type CuePlaybackOptions, createCuePlayback } from '.';

beforeEach(() => void vi.useFakeTimers());
// Going back to real timers also discards the tick interval that a test has started and not
// cleared.
afterEach(() => void vi.useRealTimers());

/**
 * The caller's options are spread last, so they can switch the automatic pause back on. With
 * `delayMs` above 0 the player answers late, and its old time and state still show for a while.
 */
function open(cues: readonly Cue[], options: Partial<CuePlaybackOptions>, delayMs = 0) {
  const player = createFakePlayer(delayMs);
  const track = { lang: 'ja', label: '', cues };
  const playback = createCuePlayback({ primary: track }, player, { autoPause: false, ...options });
  setInterval(playback.tick, 80);
  return { player, playback };
}

/**
 * Each set strains the search for a line's end differently. At speed 2.5 one tick covers 200 ms of
 * film, more than two of the 80 ms lines, so ticks alone would miss ends and the extra looks
 * between them are needed.
 */
const LINES = {
  'that touch': cuesAt([1000, 2000], [2000, 3000], [3000, 4000]),
  'with gaps': cuesAt([1000, 2000], [2700, 3000], [8000, 8600]),
  'that overlap': cuesAt([1000, 2000], [1500, 3000], [2900, 4000]),
  'said at once': cuesAt([1000, 2000], [1000, 2500], [2500, 4000]),
  'of 80 ms': cuesAt([1000, 1080], [1080, 1160], [1160, 1240], [1300, 1380], [1500, 1580]),
};

test.each(
  Object.entries(LINES).flatMap(([kind, cues]) =>
    [0.5, 1, 2.5].map((speed) => ({ kind, cues, speed })),
  ),
)('pauses at the end of every line: lines $kind at speed $speed', ({ cues, speed }) => {
  const stops: { line: number; late: number }[] = [];
  const { player } = open(cues, {
    autoPause: true,
    onSettled(line) {
      // Lateness is counted in film time, so the limit of 10 ms leaves just 4 ms of real time at
      // speed 2.5.
      stops.push({ line, late: player.now() - (cues[line]?.end ?? 0) });
      // 333 is no multiple of the 80 ms tick, so the restarts shift against the ticks.
      setTimeout(player.play, 333);
    },
  });
  player.setRate(speed);
  player.play();
  vi.advanceTimersByTime(20_000);
  // Equal lists mean that no line was skipped, settled twice or taken out of order.
  expect(stops.map(({ line }) => line)).toEqual(cues.map((_, index) => index));
  expect(Math.max(...stops.map(({ late }) => late))).toBeLessThan(10);
});

test.each([
  { speed: 1, delayMs: 0 },
  { speed: 2.5, delayMs: 0 },
  { speed: 1, delayMs: 250 },
  { speed: 2.5, delayMs: 250 },
])('plays short lines three times at speed $speed, answering after $delayMs ms', (given) => {
  // The gap is half a line: 40 ms after the lines of 80 ms, 410 ms after the one of 820 ms. A
  // delay of 250 ms outlasts a short line, so a repeat must not be judged by the old time that
  // still shows.
  const cues = cuesAt([500, 580], [580, 1400], [1400, 1480]);
  const heard: (string | number)[] = [];
  const options: Partial<CuePlaybackOptions> = {
    autoPause: true,
    repeat: true,
    repeatCount: 3,
    repeatGap: () => 0.5,
    onPass: (pass) => heard.push(pass),
    onSettled(line) {
      heard.push(`line ${line}`);
      if (line < 2) setTimeout(playback.next, 1000);
    },
  };
  const { player, playback } = open(cues, options, given.delayMs);
  player.setRate(given.speed);
  player.play();
  vi.advanceTimersByTime(20_000);
  expect(heard).toEqual([1, 2, 3, 'line 0', 1, 2, 3, 'line 1', 1, 2, 3, 'line 2']);
  expect(player.paused()).toBe(true);
});

test('a drag into the next line plays that line to its end', () => {
  const settled = vi.fn();
  const { player, playback } = open(LINES['that touch'], { autoPause: true, onSettled: settled });
  player.play();
  vi.advanceTimersByTime(1500);
  player.drag(2400);
  vi.advanceTimersByTime(500);
  expect([playback.currentIndex(), settled.mock.calls]).toEqual([1, []]);
  vi.advanceTimersByTime(500);
  expect(settled.mock.calls).toEqual([[1]]);
  // A precision of -1 accepts less than 5 ms of difference.
  expect(player.now()).toBeCloseTo(3000, -1);

  player.drag(1200); // while paused
  vi.advanceTimersByTime(100);
  expect(playback.currentIndex()).toBe(0);
});

test('after a seek into silence, the line before it counts', () => {
  const { player, playback } = open(LINES['with gaps'], {});
  player.play();
  const lines = [8100, 5000, 500, 1500].map((time) => {
    player.drag(time);
    vi.advanceTimersByTime(80);
    return playback.currentIndex();
  });
  expect(lines).toEqual([2, 1, -1, 0]);
  player.drag(5000);
  vi.advanceTimersByTime(80);
  playback.replay();
  expect(player.now()).toBe(2700);
});

// The first look has nothing to compare with and is treated as a jump, so the line before the
// silence is found though nothing has played.
test('a film that is taken up in a silence stands at the line before it', () => {
  const { player, playback } = open(LINES['with gaps'], {});
  player.drag(5000);
  vi.advanceTimersByTime(80);
  expect(playback.currentIndex()).toBe(1);
});

test('a player that stops late returns, so that the next line begins whole', () => {
  const { player, playback } = open(LINES['that touch'], { autoPause: true }, 300);
  player.play();
  vi.advanceTimersByTime(2650);
  expect([playback.currentIndex(), player.now()]).toEqual([0, expect.closeTo(2300, -1)]);
  vi.advanceTimersByTime(1500);
  expect([playback.currentIndex(), player.now()]).toEqual([0, 2001]);
  player.play();
  vi.advanceTimersByTime(800);
  expect([playback.currentIndex(), player.now()]).toEqual([1, 2501]);
});

test.each([
  [0, 'a shorter one within it'],
  [1, 'a longer one around it'],
])('a drill hears line %i to its end, with %s', (line) => {
  // The automatic pause is off here, so the hold alone must stop the player at the end.
  const cues = cuesAt([1000, 4000], [1000, 2000], [4000, 5000]);
  const settled = vi.fn();
  const { player, playback } = open(cues, { onSettled: settled });
  playback.setHold(true);
  playback.jump(line);
  vi.advanceTimersByTime(5000);
  expect(settled.mock.calls).toEqual([[line]]);
  expect(player.now()).toBeCloseTo(cues[line]?.end ?? 0, -1);

  player.drag(4500); // the learner goes elsewhere while it rests
  vi.advanceTimersByTime(100);
  expect(playback.currentIndex()).toBe(2);
});

test.each([
  { what: 'a slow player', delayMs: 250, lengthMs: 9000 },
  { what: 'a film that ends within it', delayMs: 0, lengthMs: 2500 },
])('a drill goes from a line to a longer one around it, with $what', ({ delayMs, lengthMs }) => {
  const player = createFakePlayer(delayMs, lengthMs);
  const track = { lang: 'ja', label: '', cues: cuesAt([1000, 3000], [1000, 2000]) };
  const heard: number[] = [];
  const onSettled = (line: number) => void heard.push(line);
  const playback = createCuePlayback({ primary: track }, player, { autoPause: false, onSettled });
  setInterval(playback.tick, 80);
  playback.setHold(true);
  for (const line of [1, 0]) {
    playback.jump(line);
    vi.advanceTimersByTime(5000);
    expect(playback.currentIndex()).toBe(line);
  }
  expect(heard).toEqual([1, 0]);
});

test.each([
  { when: 'is played', afterMs: 500 },
  { when: 'is about to be repeated', afterMs: 1200 },
])('a short move out of a line that $when ends its repeats', ({ afterMs }) => {
  const options = { repeat: true, repeatCount: 'loop', repeatGap: () => 0.5 } as const;
  const { player, playback } = open(LINES['that touch'], options);
  playback.jump(0);
  vi.advanceTimersByTime(afterMs);
  player.drag(2300);
  vi.advanceTimersByTime(600);
  expect([playback.currentIndex(), player.now() > 2700]).toEqual([1, true]);
});

test.each([4000, 3700])(
  'repeats the last line until 4000 where the film ends at %i',
  (lengthMs) => {
    const player = createFakePlayer(0, lengthMs);
    const settled = vi.fn();
    const cues = LINES['that touch'];
    const options = { autoPause: true, repeat: true, repeatCount: 2, onSettled: settled };
    const playback = createCuePlayback(
      { primary: { lang: 'ja', label: '', cues } },
      player,
      options,
    );
    setInterval(playback.tick, 80);
    playback.jump(2);
    // Two plays without a gap take 2000 ms, or 1400 ms where the film ends at 3700. This looks 100
    // ms before that, and the next step 200 ms after it.
    vi.advanceTimersByTime(2 * (lengthMs - 3000) - 100);
    expect(settled).not.toHaveBeenCalled();
    vi.advanceTimersByTime(300);
    expect(settled.mock.calls).toEqual([[2]]);
  },
);

test('playing on during the gap between two repeats leaves the line', () => {
  const { player, playback } = open(LINES['that touch'], { repeat: true, repeatGap: () => 0.5 });
  player.play();
  vi.advanceTimersByTime(2100);
  expect(player.paused()).toBe(true);
  player.play();
  vi.advanceTimersByTime(500);
  expect([playback.currentIndex(), player.now()]).toEqual([1, expect.closeTo(2500, -1)]);
});

test.each([0, 250])(
  'a repeat waits for a learner who stops, and not for one who leaves',
  (delayMs) => {
    const options = { repeat: true, repeatCount: 'loop', repeatGap: () => 0.5 } as const;
    const { player, playback } = open(LINES['with gaps'], options, delayMs);
    playback.jump(0);
    // Seek and pause each add one delay, so this falls within the gap in both cases: 1200 of 1000
    // to 1500, or 1700 of 1250 to 1750.
    vi.advanceTimersByTime(1200 + 2 * delayMs);
    expect(player.paused()).toBe(true);
    playback.pause();
    vi.advanceTimersByTime(5000);
    // Stopping in the gap cancels the timer and puts the playhead at the begin of the line, so
    // playing on hears it again.
    expect([player.paused(), player.now(), playback.currentIndex()]).toEqual([true, 1000, 0]);

    player.play();
    vi.advanceTimersByTime(1200 + 2 * delayMs);
    expect(player.paused()).toBe(true);
    player.drag(8100);
    vi.advanceTimersByTime(100 + delayMs);
    expect([player.paused(), playback.currentIndex()]).toEqual([false, 2]);
  },
);

test('moves from line to line', () => {
  const nudge = vi.fn();
  const { player, playback } = open(LINES['with gaps'], { onNudge: nudge });
  player.drag(2500);
  playback.replay(); // in a gap, and no line was played yet
  playback.prev();
  playback.prev();
  expect([playback.currentIndex(), player.now()]).toEqual([0, 1000]);
  playback.jump(2);
  playback.next();
  playback.jump(7);
  expect([playback.currentIndex(), player.now()]).toEqual([2, 8000]);
  expect(nudge.mock.calls).toEqual([
    [1, 'replay'],
    [0, 'back'],
    [0, 'back'],
  ]);

  player.drag(7970);
  vi.advanceTimersByTime(0);
  expect(playback.tick()).toBe(2);
});

test('goes back past lines that are said at once', () => {
  const { player, playback } = open(cuesAt([0, 900], [1000, 2000], [1000, 2500]), {});
  player.drag(1500);
  player.play();
  vi.advanceTimersByTime(100);
  // The way back looks for a line begun by 999, one before the shared begin, and so passes both
  // lines at 1000.
  playback.prev();
  vi.advanceTimersByTime(100);
  expect(playback.currentIndex()).toBe(0);
});

test.each([
  [0, 1],
  [11, 10],
  [2.4, 2],
  ['often', 1],
  ['loop', 'loop'],
])('reads the repeat count %s as %s', (given, count) => {
  expect(clampRepeatCount(given)).toBe(count);
});
