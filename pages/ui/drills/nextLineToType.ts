// Practice and dictation go through an episode in the same way: from one line that can be typed to
// the next, while the player keeps to the line.

import type { Cue } from '../../../src/core/cue';
import { ABOUT_DRILL_MS, NO_VOICE } from '../session';
import type { DrillStage } from './drillStage';
import { NO_READINGS_YET } from './drillTexts';
import type { TypingTarget } from './typing';

/** Lines in which nothing can be typed are passed over. */
export const isWorthTyping = ({ units }: Pick<TypingTarget, 'units'>): boolean => units.length > 0;

/** What was typed can be looked at for so long before the next line comes. */
export const TYPED_LINE_STAYS_MS = 1200;

export interface LineToType {
  readonly index: number;
  readonly cue: Cue;
  readonly target: TypingTarget;
}

export interface LineWalkEvents {
  /** Lines can't be typed without being heard. */
  readonly isByEar?: boolean;
  /** Nothing of the episode can be typed. */
  readonly noLinesText: string;
  readonly introText: string;
  /** The drill goes on or off, so the learner's own pauses and repeats rest or come back. */
  onSwitch(): void;
  /** A line is there to be typed. `isHeard`: it is played too. */
  onLine(line: LineToType, isHeard: boolean): void;
  /** The line is left, whatever has become of it. */
  onLeave(): void;
}

export interface LineWalk {
  isOn(): boolean;
  /** The line being typed; null while none can be. */
  line(): LineToType | null;
  /** The last line is done. */
  isDone(): boolean;
  /** Nothing happens now: an advertisement plays, or readings are still to come. */
  isResting(): boolean;
  /** Begins at the current line. */
  start(): boolean;
  startAt(index: number, isHeard?: boolean): boolean;
  next(doneText: string): void;
  /** Another line is the current one. */
  follow(index: number): void;
  readingsCame(): void;
  suspend(on: boolean): void;
  stop(): void;
}

export function createLineWalk(stage: DrillStage, events: LineWalkEvents): LineWalk {
  let state: 'off' | 'waiting' | 'line' | 'done' = 'off';
  let line: LineToType | null = null;
  let isWaitingForReadings = false;
  let isSuspended = false;
  /** When its keys were told; null before. */
  let introducedAt: number | null = null;

  function findLine(index: number): LineToType | null {
    const [cue, target] = [stage.cues()[index], stage.targetOf(index)];
    return cue && target && isWorthTyping(target) ? { index, cue, target } : null;
  }

  function isRefused(): boolean {
    const isSilent = events.isByEar === true && !stage.canBeHeard();
    const refusal = stage.cues().length === 0 ? '还没有字幕' : isSilent ? NO_VOICE : null;
    if (refusal) stage.flash(refusal);
    return refusal !== null;
  }

  function leave() {
    if (line) events.onLeave();
    line = null;
  }

  function enter(next: LineToType, isHeard: boolean) {
    leave();
    [line, state] = [next, 'line'];
    stage.playback()?.setHold(true);
    events.onLine(next, isHeard);
  }

  function switchOn(first: 'waiting' | 'line') {
    isSuspended = false;
    if (state !== 'off') return;
    state = first;
    stage.playback()?.setRepeat(false, 1);
    stage.playback()?.setAutoPause(false);
  }

  function introduce() {
    stage.sound.warm();
    if (introducedAt !== null) return;
    introducedAt = stage.now();
    stage.flash(events.introText, ABOUT_DRILL_MS);
  }

  /** Takes the introduction away early, so that it doesn't cover the line after the drill. */
  function endIntroduction() {
    if (introducedAt !== null && stage.now() - introducedAt < ABOUT_DRILL_MS) stage.flash('', 0);
  }

  function goTo(index: number, isHeard: boolean): boolean {
    const next = findLine(index);
    if (!next) return false;
    enter(next, isHeard);
    if (!isHeard) stage.player.pause();
    else if (events.isByEar) stage.playback()?.hear(index);
    else stage.playback()?.jump(index);
    stage.repaint();
    return true;
  }

  const firstFromHere = () => stage.findTypable(Math.max(0, stage.playback()?.currentIndex() ?? 0));

  function stop() {
    if (state === 'off') return;
    leave();
    endIntroduction();
    [state, isWaitingForReadings, isSuspended] = ['off', false, false];
    stage.playback()?.setHold(false);
    events.onSwitch();
  }

  return {
    isOn: () => state !== 'off',
    line: () => line,
    isDone: () => state === 'done',
    isResting: () => isSuspended || state === 'off' || state === 'waiting',
    start() {
      if (state !== 'off') return true;
      if (isRefused()) return false;
      if (!stage.hasReadings()) {
        isWaitingForReadings = true;
        switchOn('waiting');
        events.onSwitch();
        stage.flash(NO_READINGS_YET);
        return true;
      }
      const first = firstFromHere();
      if (first < 0) {
        stage.flash(events.noLinesText);
        return false;
      }
      switchOn('line');
      introduce();
      goTo(first, true);
      events.onSwitch();
      return true;
    },
    startAt(index, isHeard = true) {
      if (isRefused() || !stage.hasReadings() || !findLine(index)) return false;
      const wasOff = state === 'off';
      switchOn('line');
      if (wasOff) introduce();
      goTo(index, isHeard);
      // Only now, because listeners read the line.
      if (wasOff) events.onSwitch();
      return true;
    },
    next(doneText) {
      if (!line) return;
      if (goTo(stage.findTypable(line.index + 1), true)) return;
      state = 'done';
      stage.playback()?.setHold(false);
      stage.player.pause();
      stage.flash(doneText);
      stage.repaint();
    },
    follow(index) {
      if (state === 'off' || isWaitingForReadings || index === line?.index) return;
      const next = findLine(index);
      if (next) enter(next, !stage.player.paused());
      else {
        leave();
        state = 'waiting';
        stage.playback()?.setHold(false);
      }
    },
    readingsCame() {
      if (!isWaitingForReadings || !stage.hasReadings()) return;
      const first = firstFromHere();
      if (first < 0) {
        stage.flash(events.noLinesText);
        stop();
        return;
      }
      isWaitingForReadings = false;
      introduce();
      goTo(first, true);
    },
    suspend(on) {
      isSuspended = on;
    },
    stop,
  };
}
