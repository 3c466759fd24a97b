export { createAccountSync } from './accountSync';
export { type CloudItem, createSyncApi, type SyncApi, SyncHttpError, syncKeyOf } from './syncApi';
export { COMPARED_EVERY_MINUTES } from './syncTimes';
export type { Timers } from './whenToSync';
