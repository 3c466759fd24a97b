// Subtitle files of any age and origin: their text, their language, and which of them to show.
export { guessChineseVariant } from './chineseVariant';
export {
  type ChosenSubtitles,
  choosePrimarySubtitle,
  chooseSecondarySubtitle,
  chooseSubtitles,
  studiedLangOf,
  subtitleRoleOf,
} from './chooseSubtitles';
export {
  type SubtitleEncoding,
  subtitleEncodingLabels,
  subtitleEncodings,
} from './encodingMenu';
export { type FileLanguage, studyLangOfFile } from './fileLanguage';
export {
  isRemembered,
  type SavedSubtitles,
  type SubtitleRole,
  withoutOutsideSub,
  withSavedSub,
} from './rememberedSubtitles';
export { parseSubtitleFile, type SubtitleInput, subtitleFileFor } from './subtitleFile';
export {
  addedSubtitlePath,
  candidateSubtitles,
  episodeSubtitleInputs,
  isAddedSubtitlePath,
  otherSubtitlesOf,
} from './subtitleFilesToRead';
export { type SubtitleMenuState, subtitleMenuStateOf } from './subtitleMenu';
export { movedShift, SHIFT_STEP, shiftAtOpening } from './subtitleShift';
export { subtitleNoticeTexts } from './subtitleWarnings';
