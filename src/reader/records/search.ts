import type { ReferenceTime } from '../../core/times';
import type { ItemKind } from './items';

export interface FoundSource {
  readonly key: string;
  readonly title: string;
  readonly imageUrl: string | null;
}

export interface FoundItem {
  readonly key: string;
  readonly sourceKey: string;
  readonly title: string;
  readonly summary: string;
  readonly kind: ItemKind;
  readonly sourceTitle: string;
  readonly sourceImage: string | null;
}

/** A transcript line with the item it belongs to. */
export interface SearchLine {
  readonly key: string;
  readonly sourceKey: string;
  readonly text: string;
  /** Where the line begins. */
  readonly ms: ReferenceTime;
  readonly title: string;
  readonly summary: string;
  readonly sourceTitle: string;
}

export interface SearchResults {
  readonly sources: readonly FoundSource[];
  readonly items: readonly FoundItem[];
  readonly lines: readonly SearchLine[];
}

/** One stretch of the transcript lines; ask again with `cursor` until `done`. */
export interface SearchBodyPage {
  readonly lines: readonly SearchLine[];
  readonly cursor: number;
  readonly done: boolean;
}

export interface TranscriptLine {
  readonly ms: ReferenceTime;
  readonly text: string;
}

export interface SampleLine extends TranscriptLine {
  readonly key: string;
  readonly source: string;
}
