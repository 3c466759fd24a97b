// What all screens say of an episode, a video or an article.

export {
  listenButtonLabel,
  prepActionLabel,
  readButtonLabel,
  showAllLabel,
} from './buttonLabels';
export {
  ageLabel,
  dateGroupLabel,
  daysAgoLabel,
  formatItemDate,
  formatPublishDate,
  relativeDayLabel,
  todayGroupLabel,
  updatedLabel,
} from './dates';
export { TranslationSwitch } from './description/TranslationSwitch';
export { UnfoldSummary } from './description/UnfoldSummary';
export { useDescriptionTranslation } from './description/useDescriptionTranslation';
export {
  canBeStudied,
  episodeState,
  hasLines,
  isDownloadStep,
  prepPercent,
} from './episodeState';
export {
  isBegun,
  itemProgress,
  readLinesLabel,
  remainingSeconds,
  shownProgress,
} from './howFarHeardOrRead';
export { itemImageOf } from './itemImage';
export { itemStatus, prepStatusText, shortPrepStatus } from './itemStatus';
export {
  articleMinutesLabel,
  lengthBadge,
  lengthText,
  minutesLabel,
  readingMinutesLabel,
} from './lengths';
export { MembersOnlyBadge } from './MembersOnlyBadge';
export { numberedTitle } from './numberedTitle';
export { PercentBar } from './PercentBar';
export { sourceLangs, useFeedLang, useSourceLang } from './sourceLangs';
export { SUMMARY_REASONS } from './whyOnlySummary';
