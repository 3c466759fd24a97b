import type { HostFamily } from '../host';
import { broadcastKv } from '../kvIpc';
import { registerReader } from './registerReader';

export const reader: HostFamily = {
  name: 'reader',
  start: ({ scopes, kv }) =>
    registerReader({
      dir: scopes.dir,
      syncSoon: () => broadcastKv(kv.set('local', { readerSyncTick: Date.now() })),
    }),
};
