// The learner hears a line, says it, and hears both voices one after the other.

import type { ShadowTake } from '../../../../src/bridge/channels/shadow';
import type { Cue } from '../../../../src/core/cue';
import { refTimeOf } from '../../../../src/core/referenceTime';
import { createNewest } from '../../../../src/state/newest';
import {
  ABOUT_DRILL_MS,
  NO_SOUND,
  RECORDING_PROBLEMS,
  recordLimitMs,
  type ShadowRecorder,
  TOO_SHORT,
} from '../../session';
import type { ShadowView } from '../../stores/study';
import type { DrillStage } from '../drillStage';
import { newestTakes, sentenceKeyOf, takeRows, takesAfterOne } from './takeRows';

export interface ShadowDrill {
  isOn(): boolean;
  /** Begins at the current line. */
  start(): boolean;
  /** For a flow: so many readings of one line, which is played before the first when `isHeard`. */
  startAt(index: number, request: { readonly passes: number; readonly isHeard: boolean }): boolean;
  stop(): void;
  /** The reading that runs, from 1; 0 outside a flow. */
  pass(): number;
  tick(): void;
  /** The player was paused at the end of a line. */
  settled(index: number): void;
  /** Another line is the current one. */
  follow(index: number): void;
  suspend(on: boolean): void;
  /** Starts a recording, or ends the one that runs. */
  pressMic(): void;
  stopRecording(): void;
  /** A recording, or the newest one, and then the speaker. */
  playTake(key?: string): void;
  playOriginal(): void;
}

export interface ShadowDeps {
  readonly stage: DrillStage;
  /** Absent where nothing can be recorded. */
  readonly recorder: ShadowRecorder | undefined;
  /** Names what is studied; empty while nobody knows. */
  mediaKey(): string;
  /** The speed at which lines are played. */
  speed(): number;
}

export interface ShadowEvents {
  /** It begins or ends. */
  onSwitch(): void;
  onView(view: ShadowView | null): void;
  /** The line was read as often as the flow wants. */
  onStepDone(): void;
}

/** By then a player that was told to play does so. */
const PLAY_STARTS_MS = 500;
/** Somebody who plays a line need not be sent back to its first sound. */
const BEGIN_MS = 200;

/** One line that is read after the speaker. */
interface Reading {
  readonly index: number;
  readonly cue: Cue;
  readonly sentence: string;
  /** How often a flow wants it read; 0 outside a flow. */
  readonly passes: number;
  done: number;
  phase: ShadowView['phase'];
  takes: readonly ShadowTake[];
  /** The take that the learner chose. */
  chosen: string | null;
  recorded: { readonly levels: readonly number[]; readonly ms: number } | null;
  playing: ShadowView['playing'];
  notice: string | null;
}

export function createShadowDrill(
  { stage, recorder, mediaKey, speed }: ShadowDeps,
  events: ShadowEvents,
): ShadowDrill {
  let reading: Reading | null = null;
  /** What was begun in an earlier phase and ends now is ignored. */
  const phases = createNewest();
  /** A line that the learner went to. */
  let wanted: number | null = null;
  let isSuspended = false;
  let hasToldProblem = false;
  let playsSince = 0;
  /** The film has fallen silent for the learner's voice. */
  let isSilent = false;

  const lengthOf = ({ cue }: Reading) => cue.end - cue.begin;

  const isAtBegin = ({ cue }: Reading) =>
    Math.abs(stage.player.now() - cue.begin) < BEGIN_MS &&
    stage.playback()?.currentIndex() === cue.index;

  function viewOf(now: Reading): ShadowView {
    const { phase, passes, done, takes, recorded, playing, notice } = now;
    const ms = lengthOf(now);
    const lengths = takes.map(({ durationMs }) => durationMs);
    return {
      phase,
      passes,
      playing,
      notice,
      pass: Math.min(passes, done + 1),
      hasMine: takes.length > 0,
      original: { ms, text: now.cue.text },
      takes: takeRows(takes, ms, Date.now(), recorded !== null),
      recording: recorded && {
        ...recorded,
        no: takesAfterOne(takes.length),
        level: recorded.levels.at(-1) ?? 0,
      },
      scaleMs: Math.max(1, ms, ...lengths, recorded?.ms ?? 0),
      selected: recorded ? null : (now.chosen ?? takes.at(-1)?.key ?? null),
    };
  }

  const show = () => events.onView(reading && viewOf(reading));

  /** What was going on before counts no more. */
  function enter(now: Reading, phase: Reading['phase'], change: Partial<Reading> = {}) {
    Object.assign(now, { phase, recorded: null, playing: null, notice: null, ...change });
    isSilent = false;
    show();
    return phases.begin();
  }

  function playLine(now: Reading, phase: 'original' | 'compare') {
    recorder?.halt();
    const ms = lengthOf(now) / speed();
    enter(now, phase, { playing: { key: null, ms, at: Date.now() } });
    playsSince = stage.now();
    if (stage.player.paused() || !isAtBegin(now)) stage.playback()?.hear(now.index);
  }

  function waitForLearner(now: Reading, notice: string | null = null) {
    stage.player.pause();
    enter(now, 'done', { notice });
  }

  async function loadTakes(now: Reading) {
    // Recordings may still go by the line's time in this copy.
    const names = [now.sentence, sentenceKeyOf(mediaKey(), now.cue.begin)];
    const stored = await Promise.all(names.map(async (name) => (await recorder?.list(name)) ?? []));
    if (reading !== now) return;
    now.takes = newestTakes([...stored.flat(), ...now.takes]);
    show();
  }

  function begin(index: number, cue: Cue, passes: number, isHeard: boolean) {
    const now: Reading = {
      index,
      cue,
      passes,
      done: 0,
      phase: 'original',
      takes: [],
      // In a copy with other advertisements the line has another time.
      sentence: sentenceKeyOf(mediaKey(), refTimeOf(cue)),
      chosen: null,
      recorded: null,
      playing: null,
      notice: null,
    };
    reading = now;
    wanted = null;
    stage.playback()?.setHold(true);
    void loadTakes(now);
    if (isHeard) playLine(now, 'original');
    else waitForLearner(now);
  }

  function startAt(index: number, { passes, isHeard }: Parameters<ShadowDrill['startAt']>[1]) {
    const cue = stage.cues()[index];
    const refusal = !cue
      ? '还没有字幕'
      : !recorder
        ? RECORDING_PROBLEMS.unsupported
        : mediaKey() === ''
          ? '这个视频还没准备好，稍等一下'
          : undefined;
    if (!cue || refusal) {
      if (refusal) stage.flash(refusal);
      return false;
    }
    const wasOn = reading !== null;
    begin(index, cue, passes, isHeard);
    if (!wasOn) {
      isSuspended = false;
      stage.playback()?.setRepeat(false, 1);
      stage.playback()?.setAutoPause(false);
      events.onSwitch();
    }
    return true;
  }

  function stop() {
    if (!reading) return;
    reading = null;
    phases.drop();
    recorder?.halt();
    stage.playback()?.setHold(false);
    events.onView(null);
    events.onSwitch();
  }

  function endPass(now: Reading) {
    now.done += 1;
    waitForLearner(now);
    if (now.passes > 0 && now.done >= now.passes) events.onStepDone();
  }

  function heardLine(now: Reading) {
    if (now.phase === 'original') waitForLearner(now);
    else if (now.phase === 'compare') endPass(now);
  }

  function tellProblem(now: Reading, text: string) {
    const isInFlow = now.passes > 0;
    if (!isInFlow || !hasToldProblem) stage.flash(text, ABOUT_DRILL_MS);
    if (!isInFlow) {
      stop();
      return;
    }
    hasToldProblem = true;
    waitForLearner(now);
    events.onStepDone();
  }

  async function playMine(now: Reading, take: ShadowTake) {
    stage.player.pause();
    const { key, durationMs: ms } = take;
    const isNewest = enter(now, 'mine', { playing: { key, ms, at: Date.now() } });
    await recorder?.play(key, ms);
    if (isNewest()) playLine(now, 'compare');
  }

  async function record(now: Reading) {
    if (!recorder) return;
    stage.player.pause();
    const isNewest = enter(now, 'recording', { chosen: null, recorded: { levels: [], ms: 0 } });
    const limitMs = recordLimitMs(lengthOf(now) / 1000);
    const recording = await recorder.record(now.sentence, limitMs, (level, ms) => {
      if (!isNewest()) return;
      now.recorded = { levels: [...(now.recorded?.levels ?? []), level], ms };
      show();
    });
    if (!isNewest()) return;
    if (recording.ok) {
      const { take } = recording;
      if (!take) {
        waitForLearner(now, TOO_SHORT);
        return;
      }
      now.takes = newestTakes([...now.takes, take]);
      await playMine(now, take);
    } else if (recording.problem === 'nosound') waitForLearner(now, NO_SOUND);
    else {
      const text = recording.text ?? RECORDING_PROBLEMS[recording.problem];
      if (text) tellProblem(now, text);
    }
  }

  /** The learner may choose what is heard: not while recording, and not in a flow. */
  const free = () =>
    reading && !isSuspended && reading.passes === 0 && reading.phase !== 'recording'
      ? reading
      : null;

  return {
    isOn: () => reading !== null,
    start: () =>
      startAt(Math.max(0, stage.playback()?.currentIndex() ?? 0), { passes: 0, isHeard: true }),
    startAt,
    stop,
    pass: () => (reading ? Math.min(reading.passes, reading.done + 1) : 0),
    tick() {
      const now = reading;
      if (!now || isSuspended) return;
      const cue = wanted === null ? undefined : stage.cues()[wanted];
      if (cue && wanted !== null) {
        begin(wanted, cue, 0, true);
        return;
      }
      if (now.phase === 'recording' || now.phase === 'mine') {
        if (stage.player.paused()) isSilent = true;
        else if (isSilent) playLine(now, now.phase === 'mine' ? 'compare' : 'original');
        return;
      }
      // An article may have no voice.
      const isAtRest = stage.player.paused() && stage.now() - playsSince > PLAY_STARTS_MS;
      if (isAtRest && isAtBegin(now)) heardLine(now);
    },
    settled(index) {
      if (reading?.index === index && !isSuspended) heardLine(reading);
    },
    follow(index) {
      if (!reading || reading.passes > 0 || index < 0) return;
      wanted = index === reading.index ? null : index;
    },
    suspend(on) {
      if (on === isSuspended) return;
      isSuspended = on;
      if (!reading) return;
      if (on) {
        recorder?.halt();
        enter(reading, 'original');
      } else playLine(reading, 'original');
    },
    pressMic() {
      if (!reading || isSuspended) return;
      if (reading.phase === 'recording') recorder?.stop();
      else void record(reading);
    },
    stopRecording: () => recorder?.stop(),
    playTake(key) {
      const now = free();
      const take = now?.takes.find((one) => one.key === key) ?? now?.takes.at(-1);
      if (!now || !take) return;
      now.chosen = take.key;
      void playMine(now, take);
    },
    playOriginal() {
      const now = free();
      if (now) playLine(now, 'compare');
    },
  };
}
