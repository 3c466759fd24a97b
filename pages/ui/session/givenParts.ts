// Parts that the study session is given by the page's start and doesn't import itself, so that tests
// can give it simpler ones.

import type { CasualSpeechModel, ExplainModel, LineTarget } from '../stores/study';
import type { Speaker } from './speech';
import type { BuildWordCardData } from './wordCard/japaneseCard';

interface PlaysLines {
  /** Asks the session to play a line. */
  onPlay(target: LineTarget): void;
}

/** The models of the learning panel. They live in `./panel`. */
export interface PanelModels {
  createCasualSpeechModel(events: PlaysLines): CasualSpeechModel;
  createExplainModel(events: PlaysLines, book: CasualSpeechModel): ExplainModel;
}

/** Reads Japanese aloud. */
export type CreateWordSpeaker = (deps: { voiceName(): string }) => Speaker;

export interface StudyParts extends PanelModels {
  readonly buildWordCardData: BuildWordCardData;
  readonly createWordSpeaker: CreateWordSpeaker;
}
