export { TRIED_KEPT_MS } from './howLongTriedShowsStay';
export { createReaderService, type ReaderService, type ReaderServiceDeps } from './readerService';
export { ONLINE_AFTER_WAKING_MS, SYNCED_AFTER_WAKING_MS } from './refreshTimes';
export { writeOpml } from './subscriptionLists';
export { openSubscriptionSwitches, type SubscriptionSwitchStore } from './subscriptionSwitchStore';
export { applePodcastFeeds } from './subscriptionsInApplePodcasts';
export { createUnsubscribe } from './unsubscribe';
