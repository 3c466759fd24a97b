// The learner types each line while hearing it, and is led to the next one.

import { TYPING_HINT_KEY } from '../../../src/keys/appKeys';
import { NOTHING_TYPED, type PracticeProgress, type PracticeView } from '../stores/study';
import {
  createWayOut,
  type DrillKey,
  isForDrill,
  isIdleKey,
  leaveButton,
  pressesButton,
  typedKeyOf,
  wrongEntryOf,
} from './drillPresses';
import type { DrillStage } from './drillStage';
import { HOW_TO_TYPE, NOT_A_LETTER } from './drillTexts';
import { createLineWalk, type LineWalk, TYPED_LINE_STAYS_MS } from './nextLineToType';
import {
  aheadLength,
  hasTypingError,
  isInvalid,
  isTypingPassed,
  startTypedLine,
  type TypedLine,
  type TypingSession,
  takeKeyBack,
  typedProgress,
  typeIntoLine,
  typingHintOf,
} from './typing';

/** A line counts as heard from a moment before it begins. */
const LEAD_MS = 50;
/** Whoever was elsewhere for so long is not waited for. */
const UNHEARD_MS = 3000;

export interface TypingDrill
  extends Pick<
    LineWalk,
    'isOn' | 'start' | 'startAt' | 'stop' | 'follow' | 'readingsCame' | 'suspend'
  > {
  tick(): void;
  key(event: DrillKey): boolean;
  view(): PracticeView | null;
}

export interface TypingEvents {
  onSwitch(): void;
  onProgress(progress: PracticeProgress): void;
  onPassed(): void;
  /** Whether somebody else leads on from a line that was typed. */
  isLed(): boolean;
}

/**
 * What is kept for the line being typed. `onLine` makes a new one and `onLeave` drops it, so
 * nothing carries over between lines, and null means that there is no line to type into.
 */
interface Typing {
  line: TypedLine;
  /**
   * Taken from the stage's clock, not from the playback position: the wait of `UNHEARD_MS` is
   * measured from here even if the player stands still.
   */
  readonly armedAt: number;
  hasBegun: boolean;
  /**
   * Keeps the pause at the end from being given twice: a learner who then plays on is not stopped
   * again until the playback has been before the end once more.
   */
  isPausedAtEnd: boolean;
  /** When the line stood still after it was typed. */
  passedAt: number | null;
}

function errorText(before: TypingSession, after: TypingSession): string {
  // Only the key that makes the letters invalid gets this text.
  if (isInvalid(after) && !isInvalid(before)) return NOT_A_LETTER;
  const entry = wrongEntryOf(after);
  if (after.mode === 'kana') return entry ? `打错了（${entry}），退格改对` : '打错了，退格改对';
  return entry ? `打错了（${entry}），退格改对 · Tab 看怎么打` : '打错了，退格改对 · Tab 看怎么打';
}

export function createTypingDrill(stage: DrillStage, events: TypingEvents): TypingDrill {
  let typing: Typing | null = null;
  const leadsOut = createWayOut();

  const walk = createLineWalk(stage, {
    noLinesText: '这一集没有可以练习的句子',
    introText: HOW_TO_TYPE.practice,
    onSwitch: events.onSwitch,
    onLine({ target }) {
      typing = {
        line: startTypedLine(target),
        armedAt: stage.now(),
        hasBegun: false,
        isPausedAtEnd: false,
        passedAt: null,
      };
      // Must follow the assignment above, since `report` reads `typing`.
      report();
    },
    onLeave() {
      typing = null;
    },
  });

  /** The keys of a finished unit are told once. */
  function report() {
    if (!typing) {
      events.onProgress(NOTHING_TYPED);
      return;
    }
    events.onProgress(typedProgress(typing.line));
    // Cleared only after the progress was sent; the other way round, the listener would never get
    // these keys.
    typing.line = { ...typing.line, doneKeys: '' };
  }

  /** A line is heard once and stops at its end, also where the playback has not seen to it. */
  function keepToLine(now: Typing, begin: number, end: number) {
    const time = stage.player.now();
    if (time < end) now.isPausedAtEnd = false;
    // With a line from 5000 to 8000, times from 4950 up to just before 8000 are inside; at 8000
    // the pause below is due.
    const isInside = time >= begin - LEAD_MS && time < end;
    // Once true it stays true here. Until then a playback that stands behind the end, perhaps
    // after a jump, is left alone, but no longer than `UNHEARD_MS`.
    now.hasBegun ||= isInside || stage.now() - now.armedAt > UNHEARD_MS;
    if (now.hasBegun && !now.isPausedAtEnd && !stage.player.paused() && time >= end) {
      stage.player.pause();
      now.isPausedAtEnd = true;
    }
  }

  function backspace(now: Typing) {
    if (isTypingPassed(now.line.session)) return;
    now.line = takeKeyBack(now.line);
    stage.sound.key();
    report();
  }

  function type(now: Typing, key: string) {
    // Kept from before the key, because only the step from right to wrong sounds and flashes.
    // Further keys on a line that is already wrong stay silent unless they are accepted.
    const before = now.line.session;
    const { line, accepted, error, passed } = typeIntoLine(now.line, key);
    now.line = line;
    if (passed) {
      stage.sound.pass();
      events.onPassed();
    } else if (error && !hasTypingError(before)) {
      stage.sound.error();
      stage.flash(errorText(before, line.session));
    } else if (accepted) stage.sound.key();
    report();
  }

  function tellHint(now: Typing) {
    const line = walk.line();
    // Counts the units of the most hopeful reading, so the hint is for the unit after them. With
    // three units all counted, index 3 has no unit and the last one is named instead.
    const unit = aheadLength(now.line.session);
    const hint = line && typingHintOf(line.target, unit);
    if (hint) stage.flash(`${line.target.units[unit] ?? line.target.units.at(-1)}：${hint}`);
  }

  // Comes first so that the `suspend` below replaces the walk's own, which it still calls.
  return {
    ...walk,
    tick() {
      const line = walk.line();
      if (!line || !typing || walk.isResting() || walk.isDone()) return;
      keepToLine(typing, line.cue.begin, line.cue.end);
      // Typing the line is not enough to go on: the playback must have stopped too, so a fast
      // typist still hears the rest.
      if (!isTypingPassed(typing.line.session) || !stage.player.paused()) return;
      // Set once, on the first tick that finds the line both typed and paused; later ticks measure
      // from that moment.
      typing.passedAt ??= stage.now();
      if (stage.now() - typing.passedAt < TYPED_LINE_STAYS_MS || events.isLed()) return;
      walk.next('本集练完了');
    },
    suspend(on) {
      walk.suspend(on);
      if (on && typing) typing.hasBegun = false;
    },
    // True means that the key was taken here, false that others may have it.
    key(event) {
      const { key } = event;
      if (!walk.isOn() || !isForDrill(event)) return false;
      if (walk.isResting() || pressesButton(event)) return false;
      // Between lines there is no session, and kana stands in, so the hint key is not taken as
      // such then.
      const mode = typing?.line.session.mode ?? 'kana';
      if (key === 'Backspace') {
        if (typing) backspace(typing);
        // Taken even when there is nothing to take back.
        return true;
      }
      if (key === TYPING_HINT_KEY && mode === 'direct') {
        if (leadsOut(event)) return false;
        if (typing) tellHint(typing);
        return true;
      }
      const typed = typedKeyOf(event, mode);
      // A key that types nothing is still taken if it counts as idle.
      if (typed === null) return isIdleKey(key);
      leaveButton(event);
      // A key that is held down is meant once.
      if (typing && !event.repeat && !isTypingPassed(typing.line.session)) type(typing, typed);
      return true;
    },
    view() {
      const line = walk.line();
      return line && { groups: line.target.groups };
    },
  };
}
