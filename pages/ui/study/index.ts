// What the learner looks at while an episode is studied.
export { PointExamples, PointSubtext } from './line/PointSubtext';
export { WordLine } from './line/WordLine';
export { WordRows } from './line/WordRows';
export { type AiExplainer, createAiExplainer, LearningPanel } from './panel';
export { STUDY_BAR_HEIGHT, type StudiedItem, StudyPage } from './StudyPage';
export { SubtitleBody } from './subtitles/SubtitleBody';
export { subtitleBarStyle } from './subtitles/subtitleBarStyle';
