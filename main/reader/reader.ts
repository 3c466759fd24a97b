import { transcriptToSrt } from '../../src/reader/transcripts';
import { isRecord } from '../../src/state/checks';
import type { HostFamily } from '../host';
import { broadcastKv } from '../kvIpc';
import { startPreparation } from '../prep';
import { studyLangOf } from '../studyLang';
import { createHostGate, createWeb, guardedSession, textOf } from './network';
import { registerReader } from './registerReader';

export const reader: HostFamily = {
  name: 'reader',
  start(host) {
    const { scopes, kv, threadDir, mode, env, servicePage } = host;
    const syncSoon = () => broadcastKv(kv.set('local', { readerSyncTick: Date.now() }));
    const { store, close } = registerReader({ dir: scopes.dir, threadDir, syncSoon });
    const network = guardedSession({
      allowOrigin: mode.dev ? env.TESSALINE_READER_ALLOW : undefined,
      onBadAddress: (address) => preparation.cancelWhere(address),
    });
    const gate = createHostGate({ now: Date.now });
    const web = createWeb({ fetch: network.fetch, gate, now: Date.now });
    const preparation = startPreparation({
      host,
      store,
      network,
      async fetchTranscript({ url, type }) {
        const reply = await web.get(url);
        return reply.status < 400 ? transcriptToSrt(textOf(reply), type) : null;
      },
      switches: () => ({}),
      studyLang: () => studyLangOf(kv),
      async token() {
        const reply = await servicePage.ask({ type: 'TRANSCRIBE_TOKEN' });
        return isRecord(reply) && typeof reply.token === 'string' ? reply.token : null;
      },
      syncSoon,
    });
    return { onQuit: preparation.onQuit, close };
  },
};
