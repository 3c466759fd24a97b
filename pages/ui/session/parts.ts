// Rooms of their own that the study is built from. The page's start hands them over, so none of
// them has to be there for the others to be tried.

import type { GlossTable } from '../../../src/text/gloss';
import type { JmdictEntry } from '../../../src/text/lookup';
import type { RuleHit } from '../../../src/text/rules';
import type { Word } from '../../../src/text/words';
import type {
  CategoryColors,
  ColloquialBookModel,
  ExplainModel,
  LineTarget,
  WordCardData,
} from '../stores/study';
import type { Speaker } from './speech';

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

/** Reads Japanese aloud. */
export type CreateWordSpeaker = (deps: { voiceName(): string }) => Speaker;

export interface StudyParts extends PanelModels {
  readonly buildWordCardData: BuildWordCardData;
  readonly createWordSpeaker: CreateWordSpeaker;
}
