import type { Observable } from '../../../../src/state/observable';

/** Saved lines that are heard one after the other, each in its own episode. */
export interface LineRun {
  /** Index of the one that is heard. */
  readonly at: number;
  readonly count: number;
  /** Where the learner was before, by the index of the line; null for nowhere. */
  readonly backTo: number | null;
}

export interface LineRunControl extends Observable<LineRun | null> {
  previous(): void;
  next(): void;
  /** Goes back to where the learner was. */
  end(): void;
}
