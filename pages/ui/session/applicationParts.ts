/*
 * Gathers the functions that build a study's panels, word cards and speech into one object of type
 * `StudyParts`.
 */
import type { StudyParts } from './givenParts';
import { createCasualSpeechModel, createExplainModel } from './panel';
import { createWordSpeaker } from './speech';
import { buildWordCardData } from './wordCard/japaneseCard';

/** The parts as the application page uses them. */
export const STUDY_PARTS: StudyParts = {
  createCasualSpeechModel,
  createExplainModel,
  buildWordCardData,
  // Passes on just the `speaker` of what is created.
  createWordSpeaker: (deps) => createWordSpeaker(deps).speaker,
};
