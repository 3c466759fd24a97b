import type { Cue } from '../../../../src/core/cue';
import { cueIndexAt, lastCueBegunBy } from '../../../../src/core/cueAtTime';
import type { Episode } from '../../../../src/core/episode';
import { DEFAULT_SETTINGS } from '../../../../src/settings/allDefaults';
import {
  clampRepeatCount,
  type RepeatCount,
  SPEED_MAX,
} from '../../../../src/settings/choices/speedAndRepeat';
import type { MediaPlayer } from '../sourceAdapter';
import { nextLine, previousLine } from './previousAndNextLine';
import { guardSeek, guardTime, isWithin, SEEK_SETTLE_MS, type SeekGuard } from './seekGuard';

/** The end of a line counts only this long: later the learner is elsewhere. */
const AUTO_PAUSE_WINDOW_MS = 1500;

/** A line keeps its place when the playhead stands just before it. */
const LEAD_IN_MS = 50;
/** What a playhead may stray without anybody having moved it, but for the subtitles by a step. */
const STRAY_MS = 200;
/** So much of the next line may be gone when a pause comes late. */
const CUT_MS = 100;
/** Twice as far as the fastest playback comes from one tick to the next. */
const REACH_MS = 400;
/** Between two looks at a paused player. */
const PAUSED_LOOK_MS = 20;

export interface CuePlaybackOptions {
  /** Pause after each line. */
  readonly autoPause: boolean;
  readonly repeat?: boolean;
  readonly repeatCount?: RepeatCount;
  /** The pause between two plays, as a part of the line's length. */
  repeatGap?(): number;
  /** Real time in milliseconds. */
  now?(): number;
  onIndex?(index: number): void;
  /** The play that runs, from 1; 0 without repeats. */
  onPass?(pass: number, count: RepeatCount): void;
  /** The player was paused at the end of a line, after its last play. */
  onSettled?(index: number): void;
  /** The learner wants to hear a line again. */
  onNudge?(index: number, kind: 'back' | 'replay'): void;
}

/** Plays an episode line by line. Lines are known by the index of their cue; -1 is none. */
export interface CuePlayback {
  /** Called every 80 ms. Answers the current line, which stays current until the next one begins. */
  tick(): number;
  currentIndex(): number;
  /** The player rests before it plays the line again. */
  isInGap(): boolean;
  prev(): void;
  replay(): void;
  next(): void;
  jump(index: number): void;
  /** The same for a learner who asked to hear the line: an article is then read aloud, too. */
  hear(index: number): void;
  /** Stops for the learner. A repeat to come waits until they play on. */
  pause(): void;
  setAutoPause(on: boolean): void;
  /**
   * Keeps to a line for a drill, also while a shorter one is said within it, and pauses at its end. A
   * repeat to come is off.
   */
  setHold(on: boolean): void;
  setRepeat(on: boolean, count: RepeatCount): void;
  /** The same lines have other times. */
  retime(cues: readonly Cue[]): void;
  close(): void;
}

/** What one look at the player found. */
interface Look {
  readonly time: number;
  readonly clock: number;
  readonly isPlaying: boolean;
  /** The material is over, so every line is. */
  readonly hasEnded: boolean;
}

const isOver = ({ end }: Cue, { time, hasEnded }: Look): boolean => time >= end || hasEnded;

export function createCuePlayback(
  { primary }: Pick<Episode, 'primary'>,
  player: MediaPlayer,
  options: CuePlaybackOptions,
): CuePlayback {
  let { cues } = primary;
  const clock = options.now ?? (() => performance.now());
  let current = -1;
  let { autoPause, repeat = false } = options;
  let count = clampRepeatCount(options.repeatCount ?? DEFAULT_SETTINGS.repeatCount);
  let hold = false;

  /** Repeats already played of the current line. */
  let passes = 0;
  /** The line at whose end the player was paused here. */
  let settledAt: number | null = null;
  let guard: SeekGuard | undefined;
  /** Until then a player that was told to pause may still play. */
  let pausesBy = 0;
  let gapTimer: ReturnType<typeof setTimeout> | undefined;
  let lookTimer: ReturnType<typeof setTimeout> | undefined;
  let last: Look | undefined;
  let reported: { pass: number; count: RepeatCount } = { pass: 0, count };

  const passLimit = () => (count === 'loop' ? Number.POSITIVE_INFINITY : count);
  const stopsAtEnds = () => autoPause || hold || repeat;

  function pause() {
    player.pause();
    pausesBy = clock() + SEEK_SETTLE_MS;
    isPauseAwaited();
  }

  function isPauseAwaited(): boolean {
    if (pausesBy > 0 && player.paused()) returnToEnd();
    if (player.paused() || clock() >= pausesBy) pausesBy = 0;
    return pausesBy > 0;
  }

  /** Where a late pause has cut into the next line, that line shall still begin whole. */
  function returnToEnd() {
    const [line, next] = [cues[current], cues[current + 1]];
    const time = player.now();
    if (!line || !next || gapTimer !== undefined) return;
    if (time <= Math.max(line.end, next.begin)) return;
    if (time - line.end <= CUT_MS && time < next.end) return;
    standAt(line.end + 1); // and not a rounded bit before it
  }

  function standAt(time: number) {
    player.seek(time);
    guard = guardTime(time, player.now(), clock());
    last = { time, clock: clock(), isPlaying: false, hasEnded: false };
  }

  function endGap() {
    clearTimeout(gapTimer);
    gapTimer = undefined;
  }

  function makeCurrent(index: number) {
    if (index === current) return;
    current = index;
    passes = 0;
    options.onIndex?.(index);
    reportPass();
  }

  function seekTo(index: number) {
    const target = cues[index];
    if (!target) return;
    const before = player.now();
    const isChained = guard !== undefined;
    const wasWithin = isWithin(target, before);
    settledAt = null;
    pausesBy = 0;
    endGap();
    player.seek(target.begin);
    player.play();
    const after = player.now();
    guard = guardSeek(target, { before, after, clock: clock(), wasWithin, isChained });
    const time = guard ? target.begin : after;
    last = { time, clock: clock(), isPlaying: true, hasEnded: false };
    makeCurrent(index);
    aim();
  }

  function playFromBegin(index: number) {
    if (!cues[index]) return;
    passes = 0;
    seekTo(index);
    reportPass();
  }

  function hear(index: number) {
    playFromBegin(index);
    if (cues[index] && player.paused()) player.start?.();
  }

  function repeatLine({ begin, end }: Cue) {
    passes += 1;
    const gapMs = (options.repeatGap?.() ?? 0) * (end - begin);
    if (!(gapMs > 0)) {
      seekTo(current);
      return;
    }
    settledAt = current;
    gapTimer = setTimeout(() => {
      look();
      if (gapTimer !== undefined) seekTo(current);
    }, gapMs);
    pause();
  }

  function settle() {
    settledAt = current;
    pause();
    options.onSettled?.(current);
  }

  /** Whether the playhead moved by more than playing explains. */
  function hasJumped(seen: Look, before: Look): boolean {
    if (seen === before) return true; // the first look: it may have come from anywhere
    if (player.hasJustSaid?.()) return false;
    const moved = seen.time - before.time;
    if (!seen.isPlaying && !before.isPlaying) return Math.abs(moved) > STRAY_MS;
    return moved < -STRAY_MS || moved > (seen.clock - before.clock) * SPEED_MAX + STRAY_MS;
  }

  /** Repeats the current line, or pauses, when its end has just been reached. */
  function actAtEnd(seen: Look, before: Look): boolean {
    const line = cues[current];
    if (!line || !isOver(line, seen) || isOver(line, before)) return false;
    if (!seen.isPlaying && !before.isPlaying) return false; // at the end of the film it stops by itself
    if (seen.time - line.end >= AUTO_PAUSE_WINDOW_MS) return false;
    const isLastPass = passes + 1 >= passLimit();
    if (repeat && !isLastPass) {
      repeatLine(line);
      return true;
    }
    if (!(autoPause || hold) || settledAt === current) return false;
    settle();
    return true;
  }

  /** The line that belongs to a time; -1 in a gap that was played into. */
  function lineAt(time: number, before: Look, isJump: boolean): number {
    const line = cues[current];
    if (line && time < line.begin && time >= line.begin - LEAD_IN_MS) return current;
    const latest = cueIndexAt(cues, time);
    // In a silence that somebody sought, the line before it counts, and not the one far away.
    if (isJump) return latest < 0 ? lastCueBegunBy(cues, time) : latest;
    if (!stopsAtEnds()) return latest;
    // Where lines overlap, each is heard to its end first, except around a shorter one.
    const isKept = hold || (line && (cues[latest]?.end ?? 0) > line.end);
    if (isKept && isWithin(line, time)) return current;
    // A line that was over before anybody looked still gets its turn.
    for (let index = current + 1; index <= lastCueBegunBy(cues, time); index++) {
      if ((cues[index]?.end ?? 0) > before.time) return index;
    }
    return latest;
  }

  function follow(seen: Look, before: Look) {
    const isJump = hasJumped(seen, before);
    const next = lineAt(seen.time, before, isJump);
    // Whoever has left a line neither waits at its end nor hears it again.
    if (isJump) makeCurrent(next);
    else if (next >= 0 && next !== current) {
      if (actAtEnd(seen, before)) return;
      const isResting = !seen.isPlaying && (hold || settledAt === current);
      if (!isResting) makeCurrent(next);
    }
    if (seen.time < (cues[current]?.end ?? 0) - LEAD_IN_MS) settledAt = null;
    if (!isJump) actAtEnd(seen, before);
  }

  function look() {
    if (isPauseAwaited()) return;
    const seen: Look = {
      time: player.now(),
      clock: clock(),
      isPlaying: !player.paused(),
      hasEnded: player.hasEnded?.() === true,
    };
    if (gapTimer !== undefined) {
      if (!seen.isPlaying && last && !hasJumped(seen, last)) {
        last = seen;
        return;
      }
      endGap(); // the learner plays on, or went elsewhere
      if (!seen.isPlaying) player.play();
    }
    if (guard && !guard.isOver(seen.time, seen.clock)) return;
    guard = undefined;
    const before = last ?? seen;
    last = seen;
    follow(seen, before);
  }

  function reportPass() {
    const pass = repeat && passLimit() > 1 && current >= 0 ? passes + 1 : 0;
    if (pass === reported.pass && count === reported.count) return;
    reported = { pass, count };
    options.onPass?.(pass, count);
  }

  /** How far it is to the next end of a line. */
  function distanceToEnd(time: number): number {
    if (guard) return guard.lineMs;
    let nearest = Number.POSITIVE_INFINITY;
    for (let index = Math.max(current, 0); index < cues.length; index++) {
      const { begin, end } = cues[index] as Cue;
      if (begin > time + REACH_MS) break;
      if (end > time) nearest = Math.min(nearest, end - time);
    }
    return nearest;
  }

  /**
   * The next tick can come too late for the end of a line. So the player is looked at as early as
   * the fastest playback can be there, and again from then on.
   */
  function aim() {
    clearTimeout(lookTimer);
    if (!last || !stopsAtEnds()) return;
    const distance = distanceToEnd(last.time);
    if (distance > REACH_MS) return;
    const soonest = last.isPlaying ? 1 : PAUSED_LOOK_MS;
    lookTimer = setTimeout(tick, Math.max(soonest, distance / SPEED_MAX));
  }

  function tick(): number {
    look();
    reportPass();
    aim();
    return current;
  }

  const lineAfter = () => nextLine(cues, current, player.now());

  return {
    tick,
    currentIndex: () => current,
    isInGap: () => gapTimer !== undefined,
    prev() {
      const index = Math.max(0, previousLine(cues, current, player.now()));
      if (cues[index]) options.onNudge?.(index, 'back');
      playFromBegin(index);
    },
    replay() {
      const index = current < 0 ? Math.max(0, lineAfter()) : current;
      if (cues[index]) options.onNudge?.(index, 'replay');
      hear(index);
    },
    next: () => playFromBegin(lineAfter()),
    jump: playFromBegin,
    hear,
    pause() {
      player.pause();
      const line = cues[current];
      if (gapTimer === undefined || !line) return;
      endGap();
      pausesBy = 0;
      standAt(line.begin);
    },
    setAutoPause(on) {
      autoPause = on;
      aim();
    },
    setHold(on) {
      if (on) endGap();
      hold = on;
      aim();
    },
    setRepeat(on, newCount) {
      if (on !== repeat) passes = 0;
      repeat = on;
      count = clampRepeatCount(newCount);
      reportPass();
      aim();
    },
    retime(newCues) {
      cues = newCues;
      aim();
    },
    close() {
      endGap();
      clearTimeout(lookTimer);
    },
  };
}
