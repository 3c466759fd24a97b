// What the learner looks at while an episode is studied.

export { ownNameLine, sampleLine } from './appearance/sampleLine';
export { KanjiSlider, TextSizeSlider, textSizeName } from './appearance/TextSliders';
export { BarButton } from './controls/BarButton';
export { RepeatChoice } from './controls/RepeatControl';
export { SpeedChoice } from './controls/SpeedControl';
export { TypedUnits } from './drills/TypedUnits';
export { HeardLine, TypingField } from './drills/TypingField';
export { FilmStudyPage } from './FilmStudyPage';
export type { FilmSource, FilmState } from './filmSource';
export { GlobalCaption } from './floating/GlobalCaption';
export { copyLabel } from './line/copiedText';
export { type LinePlace, type LineRows, scrolledLine, useFollow } from './line/followCurrentLine';
export { LineInLists } from './line/LineInLists';
export { letterWidth } from './line/letterWidth';
export { StudiedLine } from './line/StudiedLine';
export { PointExamples } from './notes/PointExamples';
export { NowPlayingSlot } from './nowPlaying/NowPlayingSlot';
export type { ParkedStudy } from './nowPlaying/StudyNowBar';
export {
  AI_ANSWERS_KEPT,
  type AiExplainer,
  closeWithLines,
  createAiExplainer,
  LearningPanel,
} from './panel';
export type { StudyPageParts, StudyPagePlace } from './StudyFrame';
export { APPEARANCE_EVENT, GLOBAL_TOGGLE_EVENT, PANEL_OUT_EVENT } from './studyEvents';
export type { StudyPageSource } from './studyPageSource';
export { StudiedLineTranslation, Translation } from './subtitles/StudiedLineTranslation';
export { subtitleBarStyle } from './subtitles/subtitleBarStyle';
export { translationProblem } from './subtitles/translationTexts';
export { VideoAndArticleStudyPage } from './VideoAndArticleStudyPage';
