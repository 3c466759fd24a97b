import type { HostFamily } from '../host';
import { broadcastKv } from '../kvIpc';
import { registerReader } from './registerReader';

export const reader: HostFamily = {
  name: 'reader',
  start: ({ scopes, kv, threadDir }) =>
    registerReader({
      dir: scopes.dir,
      threadDir,
      syncSoon: () => broadcastKv(kv.set('local', { readerSyncTick: Date.now() })),
    }),
};
