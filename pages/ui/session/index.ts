export { STUDY_PARTS } from './applicationParts';
export { audioOutput, holdOutput } from './audioOutput';
export type { CreateDrills, Drills } from './drillsInStudy';
export { bindPlayerKeys, keyedPlayerOf } from './keys';
export {
  type EpisodeExpression,
  type EpisodeExpressions,
  type ExpressionLine,
  expressionsOfEpisode,
} from './panel';
export { PAUSE_BETWEEN_PLAYS } from './playback';
export {
  createShadowRecorder,
  NO_SOUND,
  RECORDING_PROBLEMS,
  recordLimitMs,
  type ShadowRecorder,
  TOO_SHORT,
} from './recording';
export { type AppHost, createAppHost } from './screens/appHost';
export type { DrillControl, StudyCommands } from './screens/commands';
export { ABOUT_DRILL_MS } from './screens/howLongNoticesStay';
export { StudyContext, useStudy, useStudyState } from './screens/studyContext';
export type {
  LearningSidebar,
  StudyHost,
  SubtitleBarEvents,
  VideoMaskEvents,
} from './screens/studyHost';
export { startStudySession } from './session';
export { chimeOnSaves, createPracticeSfx, type PracticeSfx } from './sounds';
export type { MediaPlayer, SourceAdapter } from './sourceAdapter';
export {
  createLineSpeaker,
  createSystemSpeaker,
  createWordSpeaker,
  getSpeechSynthesis,
  type LineSpeaker,
  NO_VOICE,
  type Speaker,
  type SpeechPlayer,
  type SpeechSource,
  speechHeard,
} from './speech';
export type { RunningEpisode, Study } from './study';
export { createStudyFeed } from './studyFeed';
export { displayOf, waitsForPause } from './subtitles';
export {
  currentStatPlatform,
  enterScreen,
  reportUiErrors,
  sendTelemetryAction,
  setStatPlatform,
  statPlatformOfKey,
} from './telemetry';
export { withChosenTranslation } from './translation';
export { createCardVoice, spokenWordOf } from './wordCard/cardVoice';
export { buildWordCardData, isUnknownWord, shownOn } from './wordCard/japaneseCard';
export { loadJapaneseLookup, lookUpJapanese } from './wordCard/loadJapaneseLookup';
