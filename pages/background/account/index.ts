export { accountAnswers } from './accountAnswers';
export { accountDeletion } from './accountDeletion';
export { accountErrorText } from './accountErrors';
export { type AccountService, createAccountService } from './accountService';
export { GoTrueError } from './authClient';
export { createDeleteAccountFlow, createSignOutFlow } from './leaveFlows';
export { createScopeChanges, type ScopeChanges } from './scopeChanges';
export type { SignedInUser } from './sessionKeeper';
