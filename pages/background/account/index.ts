export { accountAnswers } from './accountAnswers';
export { accountDeletion } from './accountDeletion';
export { type AccountService, createAccountService } from './accountService';
export { createScopeChanges, type ScopeChanges } from './dataFollowsSignIn';
export type { SignedInUser } from './sessionKeeper';
export { createDeleteAccountFlow, createSignOutFlow } from './signOutAndDelete';
