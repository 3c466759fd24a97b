import type { Cue } from '../../../../src/core/cue';
import type { LineSpeaker, MediaPlayer } from '../../session';

const TICK_MS = 100;
/** Between two lines. */
const LINE_PAUSE_MS = 250;

/** Reads timed lines aloud, and keeps time like a recording of them. Times are in milliseconds. */
export interface ReadAloud extends MediaPlayer {
  /** Other lines, from a time on; nothing is read yet. */
  load(cues: readonly Cue[], ms: number): void;
  total(): number;
  canSpeak(): boolean;
  /** How long the last line took to say, as a part of the time that it has. */
  pace(): number;
  /** The learner wants to hear it. */
  start(): void;
  /** The learner has heard enough. */
  stop(): void;
}

export interface ReadAloudOptions {
  readonly speaker: LineSpeaker;
  readonly clock: () => number;
  readonly onChange: (event: 'play' | 'pause') => void;
}

const NOTHING = -1;

export function createReadAloud({ speaker, clock, onChange }: ReadAloudOptions): ReadAloud {
  let cues: readonly Cue[] = [];
  let anchor = { ms: 0, at: clock(), rate: 1 };
  let timer: ReturnType<typeof setInterval> | undefined;
  let spoken = NOTHING;
  let restsUntil = 0;
  let pace = 1;
  /** The study has paused it, for a repeat or a word, and may go on. */
  let isInterrupted = false;

  const isRunning = () => timer !== undefined;
  const total = () => cues.at(-1)?.end ?? 0;

  /** However long the voice takes, its line isn't over before it has said it. */
  function now(): number {
    if (!isRunning()) return anchor.ms;
    const end = cues[spoken]?.end;
    const most = end === undefined ? total() : end - 1;
    return Math.min(anchor.ms + (clock() - anchor.at) * anchor.rate, most);
  }

  function setClock(ms: number, rate = anchor.rate) {
    anchor = { ms, at: clock(), rate };
  }

  function hush() {
    spoken = NOTHING;
    speaker.stop();
  }

  function pause() {
    if (!isRunning()) return;
    setClock(now());
    clearInterval(timer);
    timer = undefined;
    hush();
    onChange('pause');
  }

  function step() {
    if (!isRunning() || clock() < restsUntil) return;
    const time = now();
    const line = cues.find(({ end }) => end > time);
    if (!line) {
      pause();
      return;
    }
    if (line.index === spoken) return;
    hush();
    spoken = line.index;
    const begunAt = clock();
    speaker.speak(line.text, anchor.rate, (isSaid) => {
      if (spoken !== line.index) return;
      if (!isSaid) {
        pause();
        return;
      }
      spoken = NOTHING;
      pace = (clock() - begunAt) / (line.end - line.begin);
      setClock(line.end);
      restsUntil = clock() + LINE_PAUSE_MS;
    });
  }

  function start() {
    isInterrupted = false;
    if (isRunning() || !speaker.canSpeak()) return;
    setClock(now() >= total() ? 0 : now());
    restsUntil = 0;
    timer = setInterval(step, TICK_MS);
    onChange('play');
    step();
  }

  return {
    now,
    total,
    canSpeak: speaker.canSpeak,
    paused: () => !isRunning(),
    hasJustSaid: () => isRunning() && clock() < restsUntil,
    pace: () => pace,
    load(loaded, ms) {
      pause();
      isInterrupted = false;
      cues = loaded;
      setClock(ms);
    },
    seek(ms) {
      if (isRunning()) hush();
      restsUntil = 0;
      setClock(Math.min(Math.max(0, ms), total()));
      step();
    },
    start,
    stop() {
      isInterrupted = false;
      pause();
    },
    // The study plays whatever it goes to. Who reads in silence shall not be startled by a voice.
    play() {
      if (isInterrupted) start();
    },
    pause() {
      if (isRunning()) isInterrupted = true;
      pause();
    },
    setRate: (rate) => setClock(now(), rate),
  };
}
