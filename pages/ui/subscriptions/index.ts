// How shows are found and subscribed to, the same on all screens.
export { AddSubscriptionDialog } from './add/AddSubscriptionDialog';
export { type ImportProgress, ImportResults } from './add/ImportResults';
export { ShowResult } from './add/ShowResult';
export { DIRECTORY_UNREACHABLE, studiedStorefront } from './add/searchedDirectory';
export {
  BLOCKED_HOST_TEXT,
  isBlockedFeedHost,
  loadBlockedFeedHosts,
} from './subscribe/blockedFeedHosts';
export { SubscribeChip, type SubscribeState } from './subscribe/SubscribeChip';
export {
  isFull,
  type SubscribeFailure,
  subscribeFailureText,
} from './subscribe/subscribeFailure';
export { subscribeTo } from './subscribe/subscribeTo';
