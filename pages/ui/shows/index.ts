// Looking into shows before they are subscribed to.

export { episodeAction } from './episodeAction';
export { RecShowPanel } from './panels/RecShowPanel';
export { ShowSheet } from './panels/ShowSheet';
export { ImportPrompt } from './recommended/ImportPrompt';
export {
  channelsOf,
  type RecommendedChannel,
  type RecommendedSource,
  recommendedSourcesOf,
  type StreamingTitle,
  streamingTitlesOf,
} from './recommended/lists/recommendedLists';
export { RecCard } from './recommended/RecCard';
export { recCardHeight } from './recommended/recCardHeight';
export { createRecommendationCache } from './recommended/recommendationCache';
export { loadRecommendations, type Recommendation } from './recommended/recommendations';
export { type RecShow, recShowOfCard, recShowOfFeatured } from './recommended/recShow';
export { ShowCard } from './recommended/ShowCard';
export { useRecommendations } from './recommended/useRecommendations';
export {
  type RecSubscribe,
  useRecSubscribe,
} from './recommended/useRecSubscribe';
export { SubscribeButton } from './SubscribeButton';
export { KIND_TEXTS } from './showTexts';
export { type ShowRef, type ShowTools, ShowToolsContext, useShowTools } from './showTools';
export { useShowBrowse } from './useShowBrowse';
export { useTryListen } from './useTryListen';
