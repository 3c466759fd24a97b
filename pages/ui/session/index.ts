export { audioOutput } from './audioOutput';
export { displayOf } from './controls';
export type { CreateDrills, DrilledLine, Drills } from './drills';
export { type AppHost, type AppHostOptions, createAppHost } from './host/appHost';
export type { DrillControl, StudyAction, StudyCommands, StudyControl } from './host/commands';
export type {
  LearningSidebar,
  SidebarEvents,
  StudyHost,
  StudyKeyHandlers,
  SubtitleBar,
  SubtitleBarEvents,
  VideoMask,
  VideoMaskEvents,
  WordCard,
  WordCardEvents,
} from './host/studyHost';
export { bindPlayerKeys, type KeyedPlayer, keyedPlayerOf } from './keys';
export {
  type ColloquialGroup,
  type ColloquialGroups,
  type ColloquialLine,
  groupColloquialHits,
} from './models';
export type {
  CreateWordSpeaker,
  PanelModels,
  StudyParts,
} from './parts';
export { createShadowRecorder, type RecordingProblem, type ShadowRecorder } from './recording';
export { type SessionParts, startStudySession } from './session';
export { createPracticeSfx, type PracticeSfx } from './sounds';
export type { MediaPlayer, SourceAdapter, StudySessionConfig } from './source';
export {
  createLineSpeaker,
  createWordSpeaker,
  getSpeechSynthesis,
  type LineSpeaker,
  type Speaker,
  type SpeechPlayer,
  type SpeechRequest,
  type SpeechSource,
  speechHeard,
  type WordSpeakerOptions,
} from './speech';
export type { RunningEpisode, Screens, Study } from './study';
export { STUDY_PARTS } from './studyParts';
export {
  currentStatPlatform,
  enterScreen,
  reportUiErrors,
  sendTelemetryAction,
  setStatPlatform,
  statPlatformOfKey,
} from './telemetry';
