export { accountAnswers } from './accountAnswers';
export { accountDeletion } from './accountDeletion';
export { accountErrorText } from './accountErrors';
export { type AccountService, createAccountService } from './accountService';
export { GoTrueError } from './authClient';
export { createScopeChanges, type ScopeChanges } from './openDataOfUser';
export type { SignedInUser } from './sessionKeeper';
export { createDeleteAccountFlow, createSignOutFlow } from './signOutAndDelete';
