// Rooms of their own that the study is built from. The page's start hands them over, so none of
// them has to be there for the others to be tried.

import type { InsightAction } from '../../../src/insights';
import type { GlossTable } from '../../../src/text/gloss';
import type { JmdictEntry } from '../../../src/text/lookup';
import type { RuleHit } from '../../../src/text/rules';
import type { RubyBlock, Word } from '../../../src/text/words';
import type {
  CategoryColors,
  ColloquialBookModel,
  ExplainModel,
  LineTarget,
  WordCardData,
} from '../stores/study';

interface PlaysLines {
  /** Asks the session to play a line. */
  onPlay(target: LineTarget): void;
}

/** The models of the learning panel. They live in `./models`. */
export interface PanelModels {
  createColloquialBookModel(events: PlaysLines): ColloquialBookModel;
  createExplainModel(events: PlaysLines, book: ColloquialBookModel): ExplainModel;
}

/** The word that is saved when the learner keeps the card. */
export interface WordDraft {
  readonly lemma: string;
  readonly reading: string;
  readonly pos: string;
  readonly gloss: string;
}

/** Puts together what a card shows of a Japanese word. It lives in `./wordCard`. */
export type BuildWordCardData = (
  word: Word,
  found: {
    readonly entry: JmdictEntry | null;
    /** Why the dictionary could not be asked. */
    readonly error: string | null;
    /** Chinese glosses, where the learner reads Chinese. */
    readonly zh: GlossTable | null;
  },
  context: {
    readonly hits: readonly RuleHit[];
    readonly savedIds: ReadonlySet<string>;
    readonly colors: CategoryColors;
  },
) => { readonly data: WordCardData; readonly draft: WordDraft };

/** Reads Japanese aloud. It lives in `./speech`. */
export interface WordSpeaker {
  /**
   * Ready when speech has begun; fails with a text for the learner. `onWord` hears the index of each
   * word as it is said, and -1 at the end.
   */
  speak(
    request: {
      readonly text: string;
      /** UTF-16 offsets. */
      readonly words: readonly {
        readonly start: number;
        readonly end: number;
        readonly reading?: string;
      }[];
    },
    onWord: (word: number) => void,
  ): Promise<void>;
  stop(): void;
  playing(): boolean;
}

export type CreateWordSpeaker = (deps: { voiceName(): string }) => WordSpeaker;

/** The sounds of typing. They live in `./sounds`. */
export interface PracticeSfx {
  setEnabled(on: boolean): void;
  /** Gets ready ahead of the first key. */
  warm(): void;
  key(): void;
  error(): void;
  pass(): void;
}

/** Counts what is used. It never fails. It lives in `./telemetry`. */
export type SendTelemetryAction = (
  name: InsightAction,
  code?: string,
  platform?: string,
  ms?: number,
) => void;

/** What is to be typed of a line. It lives in `../drills/typing`. */
export type TypingTargetFor<Target> = (lang: string, blocks: readonly RubyBlock[]) => Target;

export interface StudyParts extends PanelModels {
  readonly buildWordCardData: BuildWordCardData;
  readonly createWordSpeaker: CreateWordSpeaker;
  readonly sendTelemetryAction: SendTelemetryAction;
}
