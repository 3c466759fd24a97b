export { audioOutput, holdOutput } from './audioOutput';
export { displayOf } from './controls';
export type { CreateDrills, Drills } from './drills';
export { type AppHost, createAppHost } from './host/appHost';
export type { DrillControl, StudyCommands } from './host/commands';
export { StudyContext, useStudy, useStudyState } from './host/studyContext';
export type {
  LearningSidebar,
  StudyHost,
  SubtitleBarEvents,
  VideoMaskEvents,
} from './host/studyHost';
export { bindPlayerKeys, keyedPlayerOf } from './keys';
export {
  type ColloquialGroup,
  type ColloquialGroups,
  type ColloquialLine,
  groupColloquialHits,
} from './models';
export { waitsForPause } from './painting';
export { createShadowRecorder, type RecordingProblem, type ShadowRecorder } from './recording';
export { startStudySession } from './session';
export { createPracticeSfx, type PracticeSfx } from './sounds';
export type { MediaPlayer, SourceAdapter } from './source';
export {
  createLineSpeaker,
  createWordSpeaker,
  getSpeechSynthesis,
  type LineSpeaker,
  type Speaker,
  type SpeechPlayer,
  type SpeechSource,
  speechHeard,
} from './speech';
export type { RunningEpisode, Study } from './study';
export { createStudyFeed } from './studyFeed';
export { STUDY_PARTS } from './studyParts';
export {
  currentStatPlatform,
  enterScreen,
  reportUiErrors,
  sendTelemetryAction,
  setStatPlatform,
  statPlatformOfKey,
} from './telemetry';
export { buildWordCardData, isUnknownWord } from './wordLookup/buildWordCardData';
export { createCardVoice } from './wordLookup/cardVoice';
export { lookUpJapanese } from './wordLookup/lookUpJapanese';
export { spokenWordOf } from './wordLookup/spokenWord';
