export {
  type AnswerView,
  type BlindView,
  type DictationView,
  type FlowProgress,
  type FlowSteps,
  NOTHING_TYPED,
  type PracticeProgress,
  type PracticeView,
  type ShadowView,
  type TakeRow,
  type TargetChar,
  type TargetGroup,
} from './drillViews';
export { isPanelOut } from './isPanelOut';
export type { LineRun, LineRunControl } from './lineRun';
export type {
  CasualSpeechModel,
  CasualSpeechState,
  ExplainEpisode,
  ExplainLine,
  ExplainModel,
  ExplainModelState,
  LineTarget,
} from './panelModels';
export { createSessionSwitcher, type StudySession } from './sessionSwitcher';
export { type SettingsOverlayLink, settingsOverlayLink } from './settingsOverlay';
export {
  createPanelTabsStore,
  type PanelTabsStore,
  panelTabsInOrder,
  panelTabsStore,
  pickPanelTab,
  type StudyTab,
} from './shownPanelTabs';
export {
  INITIAL_LIST,
  type ListSegment,
  type SavedContext,
  type StudyListState,
} from './studyList';
export {
  activeStudyMode,
  isCinemaLayout,
  isDrilling,
  isJumping,
  isLineTyped,
  isSecondaryOff,
  type StudyMode,
} from './studyMode';
export {
  createStudyStore,
  INITIAL_STUDY_STATE,
  type StudyState,
  type StudyStore,
  type StudyToggle,
} from './studyState';
export {
  type CategoryColors,
  INITIAL_SUBTITLES,
  type LineDisplay,
  type PhraseHighlight,
  type StudyDisplay,
  type SubtitleView,
} from './subtitleState';
export { watchMtFailures } from './watchMtFailures';
export { gateFlashText, NO_CURRENT_LINE, SECONDARY_OFF } from './whyNotNow';
export type { CardAnchor, CardRect, WordCardData } from './wordCardState';
