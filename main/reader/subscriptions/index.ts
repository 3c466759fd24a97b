export { applePodcastFeeds } from './applePodcasts';
export { createReaderService, type ReaderService, type ReaderServiceDeps } from './readerService';
export { ONLINE_AFTER_WAKING_MS, SYNCED_AFTER_WAKING_MS } from './refreshTimes';
export { writeOpml } from './subscriptionLists';
export { openSubscriptionSwitches, type SubscriptionSwitchStore } from './subscriptionSwitchStore';
export { TRIED_KEPT_MS } from './triedShows';
export { createUnsubscribe } from './unsubscribe';
