// What all screens say of an episode, a video or an article.
export { dateGroupLabel, formatItemDate, formatPublishDate, todayGroupLabel } from './dates';
export { TranslationSwitch } from './description/TranslationSwitch';
export { UnfoldSummary } from './description/UnfoldSummary';
export { useDescriptionTranslation } from './description/useDescriptionTranslation';
export { canBeStudied, episodeState, hasLines } from './episodeState';
export {
  articleMinutesLabel,
  listenButtonLabel,
  minutesLabel,
  prepActionLabel,
  readButtonLabel,
  readingMinutesLabel,
  readLinesLabel,
  SUMMARY_REASONS,
  showAllLabel,
} from './itemLabels';
export { itemStatus, prepStatusText, shortPrepStatus } from './itemStatus';
export { MembersOnlyBadge } from './MembersOnlyBadge';
export { PercentBar } from './PercentBar';
export { isDownloadStep, prepPercent, remainingSeconds } from './preparation';
export { sourceLangs, useFeedLang, useSourceLang } from './sourceLangs';
