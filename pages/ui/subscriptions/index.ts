// What all screens say and do about subscriptions and their items.
export { AddSubscriptionDialog } from './add/AddSubscriptionDialog';
export { type ImportProgress, ImportResults } from './add/ImportResults';
export { ShowResult } from './add/ShowResult';
export { dateGroupLabel, formatItemDate, formatPublishDate, todayGroupLabel } from './items/dates';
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
} from './items/itemLabels';
export { itemStatus, prepStatusText, shortPrepStatus } from './items/itemStatus';
export {
  canBeStudied,
  isDownloadStep,
  isPrepBusy,
  isPrepDone,
  prepPercent,
  remainingSeconds,
} from './items/preparation';
export { sourceLangs, useFeedLang, useSourceLang } from './items/sourceLangs';
export { useDescriptionTranslation } from './items/useDescriptionTranslation';
export { TranslationSwitch } from './notes/TranslationSwitch';
export { UnfoldSummary } from './notes/UnfoldSummary';
export { LangTabs, langTabLabel, pickStudyLang } from './pieces/LangTabs';
export { MembersOnlyBadge } from './pieces/MembersOnlyBadge';
export { ModelDownloadConfirm } from './pieces/ModelDownloadConfirm';
export { PercentBar } from './pieces/PercentBar';
export { SubscribeChip, type SubscribeState } from './pieces/SubscribeChip';
export { createRecommendationCache, normalizeFeedUrl } from './recommended/recommendationCache';
export {
  DIRECTORY_UNREACHABLE,
  isNoPromoteShow,
  itemImageOf,
  showMetaLabel,
  storefrontOf,
  studiedStorefront,
  whyLabel,
} from './recommended/recommended';
export { BLOCKED_HOST_TEXT, isBlockedFeedHost, loadBlockedFeedHosts } from './subscribe/feedHosts';
export {
  isFull,
  type SubscribeFailure,
  subscribeFailureText,
} from './subscribe/subscribeFailure';
export { subscribeTo } from './subscribe/subscribeTo';
