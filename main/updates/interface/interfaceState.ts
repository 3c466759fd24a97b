import { isNumberWithin, isRecord } from '../../../src/outsideData/checks';
import { type HotUiManifest, readManifest } from './manifest';

/** What the store remembers from one start to the next. */
export interface HotUiState {
  readonly shell: string;
  /** Shown now; null for the installation's own pages. */
  readonly active: HotUiManifest | null;
  /** To go back to. */
  readonly previous: HotUiManifest | null;
  /** Downloaded, and waiting for a moment without anybody at the screen. */
  readonly staged: HotUiManifest | null;
  /** `active` has not come up yet; `tries` counts its starts. */
  readonly trial: { readonly seq: number; readonly tries: number } | null;
  /** Numbers of interfaces that did not come up: they are never taken again. */
  readonly bad: readonly number[];
  /** Numbers of sound interfaces whose files were damaged here: they may come once more. */
  readonly lost: readonly number[];
  /** The highest number seen. */
  readonly maxSeq: number;
}

export const freshState = (shell: string): HotUiState => ({
  shell,
  active: null,
  previous: null,
  staged: null,
  trial: null,
  bad: [],
  lost: [],
  maxSeq: 0,
});

const numbersOf = (value: unknown): number[] =>
  Array.isArray(value) ? value.filter((item) => typeof item === 'number') : [];

/** What another host build has stored says nothing to this one. */
export function readState(stored: unknown, shell: string): HotUiState {
  const fresh = freshState(shell);
  if (!isRecord(stored) || stored.shell !== shell) return fresh;
  const { trial, maxSeq } = stored;
  const isTrial =
    isRecord(trial) && typeof trial.seq === 'number' && isNumberWithin(trial.tries, 0, 100);
  return {
    shell,
    active: readManifest(stored.active, shell),
    previous: readManifest(stored.previous, shell),
    staged: readManifest(stored.staged, shell),
    trial: isTrial ? { seq: Number(trial.seq), tries: Number(trial.tries) } : null,
    bad: numbersOf(stored.bad),
    lost: numbersOf(stored.lost),
    maxSeq: typeof maxSeq === 'number' ? maxSeq : 0,
  };
}
