import { call } from '../channel';

/** A recording of the learner saying a line after the speaker. */
export interface ShadowTake {
  readonly key: string;
  /** Milliseconds since the epoch. */
  readonly recordedAt: number;
  readonly durationMs: number;
  /** The line it belongs to; absent where the key itself names the line. */
  readonly sentence?: string;
  /** How loud it was, from 0 to 1. */
  readonly levels?: readonly number[];
}

export const shadow = {
  save: call<
    [
      key: string,
      sentence: string,
      bytes: Uint8Array,
      durationMs: number,
      levels?: readonly number[],
    ],
    ShadowTake
  >('shadow:save'),
  /** The oldest comes first. */
  list: call<[sentence: string], readonly ShadowTake[]>('shadow:list'),
  load: call<[key: string], Uint8Array | null>('shadow:load'),
  /** Removes recordings that are too old, and answers how many. */
  clean: call<[], number>('shadow:clean'),
  /** On macOS the system may ask the learner. */
  mic: call<[], 'granted' | 'denied'>('shadow:mic'),
  micSettings: call('shadow:micSettings'),
};
