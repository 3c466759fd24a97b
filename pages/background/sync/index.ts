export { createAccountSync } from './accountSync';
export { type CloudItem, createSyncApi, type SyncApi, SyncHttpError, syncKeyOf } from './syncApi';
export type { Timers } from './syncRunner';
export { COMPARED_EVERY_MINUTES } from './syncTimes';
