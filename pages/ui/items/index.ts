// What all screens say of an episode, a video or an article.

export {
  listenButtonLabel,
  prepActionLabel,
  readButtonLabel,
  showAllLabel,
  watchButtonLabel,
} from './buttonLabels';
export { countLabel, countWithMore } from './countLabel';
export { type DatedRow, homeRows, showRows } from './dateHeadings';
export {
  ageLabel,
  daysAgoLabel,
  formatItemDate,
  formatPublishDate,
  relativeDayLabel,
  updatedLabel,
} from './datesInLists';
export { DESCRIPTION_LINES, firstLineOf, UNFOLDED_FROM } from './description/howMuchIsShown';
export { TranslationSwitch } from './description/TranslationSwitch';
export { UnfoldDescription } from './description/UnfoldDescription';
export { useDescriptionTranslation } from './description/useDescriptionTranslation';
export {
  isBegun,
  itemProgress,
  minutesLeft,
  readLinesLabel,
  remainingSeconds,
  shownProgress,
} from './howFarHeardOrRead';
export {
  canBeStudied,
  episodeState,
  hasLines,
  isDownloadStep,
  prepPercent,
} from './howFarPrepared';
export { cardImageOf, itemImageOf, recommendedImageOf } from './itemImage';
export { COVER_BADGES, foundIcon, kindIcon } from './kindIcon';
export { sourceLangs, useFeedLang, useSourceLang } from './languageOfShow';
export {
  articleMinutesLabel,
  lengthBadge,
  lengthText,
  minutesLabel,
  readingMinutesLabel,
} from './lengths';
export { MembersOnlyBadge } from './MembersOnlyBadge';
export { episodeNumberOf, numberedTitle } from './numberedTitle';
export { PercentBar } from './PercentBar';
export { HEADING_HEIGHTS, ROW_HEIGHTS } from './rowHeights';
export { itemStatus, prepStatusText, shortPrepStatus } from './statusTexts';
export { SUMMARY_REASONS } from './whyOnlySummary';
