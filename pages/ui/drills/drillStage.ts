import type { Cue } from '../../../src/core/cue';
import type { MediaPlayer, PracticeSfx, RunningEpisode } from '../session';
import type { TypingTarget } from './typing';

/** What the drills play on: the running episode, line by line. */
export interface DrillStage {
  readonly player: MediaPlayer;
  playback(): RunningEpisode['playback'] | undefined;
  cues(): readonly Cue[];
  /** What is typed of each line is known. */
  hasReadings(): boolean;
  targetOf(index: number): TypingTarget | undefined;
  /** The first line from `index` on that can be typed; -1 without one. */
  findTypable(index: number): number;
  /** Real time in milliseconds. */
  now(): number;
  flash(text: string, ms?: number): void;
  /** Shows the current line anew. */
  repaint(): void;
  readonly sound: PracticeSfx;
}
