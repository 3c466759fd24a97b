export { createAccountSync } from './startAccountSync';
export { type CloudItem, createSyncApi, type SyncApi, SyncHttpError, syncKeyOf } from './syncApi';
export type { Timers } from './whenToSync';
export { COMPARED_EVERY_MINUTES } from './whenToSync';
