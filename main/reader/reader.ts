/*
 * Starts the reader and wires its parts together: the store over reader.sqlite, the worker
 * threads, the network session, the service that refreshes sources, the preparation, the covers
 * and the books. A database that can't be opened ends the start early with a handler that only
 * explains the error. Otherwise the channels are answered once the parts handed to them exist.
 * Refreshes come from a timer and from the machine waking up, both followed by the same
 * afterRefresh. On close, what could start new work is stopped first and the store goes last.
 */
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { app, ipcMain, powerMonitor } from 'electron';
import { hostRequests } from '../../src/account/requests';
import { reader as channels } from '../../src/bridge/channels/reader';
import { isRecord } from '../../src/outsideData/checks';
import { atMostEvery } from '../../src/state/atMostEvery';
import { registerBooks } from '../books';
import { broadcastKv } from '../data/kvChannels';
import { startDrawingThread } from '../guards/drawingThread';
import type { Host, HostFamily } from '../host';
import { allowedOrigin, fetchKnown, guardedSession, relayAsFetched, textOf } from '../network';
import { startPreparation } from '../prep';
import { openReaderStore, type ReaderStore } from '../readerStore';
import { createAfterRefresh } from './afterRefresh';
import { createArticles } from './articles/articles';
import { answerReader } from './channels';
import { createCoverColors, startCoverThread } from './covers';
import { explainUnreadable } from './databaseUnreadable';
import { createNewContentNotifications } from './newContentNotifications';
import { studyLangOf } from './studyLangOf';
import {
  applePodcastFeeds,
  createReaderService,
  createUnsubscribe,
  ONLINE_AFTER_WAKING_MS,
  openSubscriptionSwitches,
  SYNCED_AFTER_WAKING_MS,
} from './subscriptions';
import { startTextThread, type TextThread } from './textThread';

const CHANGES_GAP_MS = 300;
/** Lists are read again at every change: room for more of what is thrown away would stay taken. */
const STORE_LIMITS = { maxYoungGenerationSizeMb: 16 };

/**
 * However often the store reports an unreadable database, the learner gets one explanation:
 * isExplained belongs to this one opening of the store and is never set back.
 */
function openStore(file: string, { threadDir, window }: Pick<Host, 'threadDir' | 'window'>) {
  let isExplained = false;
  return openReaderStore(file, Date.now, {
    startWorker: (workerData) =>
      new Worker(join(threadDir, 'readerStore.js'), { workerData, resourceLimits: STORE_LIMITS }),
    onUnreadable(error) {
      const opened = window();
      // Without a window the flag stays false, so a later report can still be explained once there
      // is one to show it in.
      if (isExplained || !opened) return;
      isExplained = true;
      void explainUnreadable(opened, file, error);
    },
  });
}

/** Subscriptions with their articles and episodes, and books. */
export const reader: HostFamily = {
  name: 'reader',
  start(host) {
    const { kv, scopes, grants, threadDir, userData, platform, window, tellApp } = host;
    const file = join(scopes.dir, 'reader.sqlite');
    let store: ReaderStore;
    try {
      store = openStore(file, host);
    } catch (error) {
      console.error('[Tessaline] 订阅的数据库打不开：', error);
      // An empty store in its place would let the sync delete the subscriptions everywhere.
      return {
        // With only this handler returned, no channel is answered and no thread or timer starts.
        // The explanation waits until the page has loaded, and runs once for each window handed
        // in.
        onWindow(opened) {
          const explain = () => void explainUnreadable(opened, file, error);
          opened.webContents.once('did-finish-load', explain);
        },
      };
    }
    const ipc = ipcMain;
    // On a new installation hundreds of sources fill up one after another.
    const changed = atMostEvery(CHANGES_GAP_MS, () => tellApp(channels.onChanged));
    // The tick is only a signal: writing the present time gives the key a new value, and the
    // broadcast passes that change on.
    const syncSoon = () => broadcastKv(kv.set('local', { readerSyncTick: Date.now() }));
    const studyLang = () => studyLangOf(kv, app.getLocale());

    /** To the product's server; null while nobody is signed in. */
    async function token(): Promise<string | null> {
      // The reply comes from another page and is checked before use: anything but a record with a
      // string token counts as signed out.
      const reply = await host.backgroundPage.ask({ type: hostRequests.accessToken.type });
      return isRecord(reply) && typeof reply.token === 'string' ? reply.token : null;
    }

    const texts = startTextThread(threadDir);
    // What the learner waits for never queues behind a refresh of many sources.
    const urgentTexts = startTextThread(threadDir);
    const coverThread = startCoverThread(threadDir);
    // These callbacks reach for things that are set up elsewhere: preparation is a const declared
    // further down, so onBadAddress must not run before that line has been passed. The feed
    // addresses are read from the store at each call, so a subscription added later counts without
    // a new session.
    const network = guardedSession({
      allowOrigin: allowedOrigin(host),
      onBadAddress: (address) => preparation.cancelWhere(address),
      feeds: () => store.sourceAddresses().map(({ url }) => url),
    });

    const service = createReaderService({
      store,
      fetch: network.fetch,
      jobs: texts.jobs,
      urgentJobs: urgentTexts.jobs,
      changed,
      askPolicy: () => host.backgroundPage.ask({ type: hostRequests.applyPolicy.type }),
      onImport: (progress) => tellApp(channels.onImport, progress),
      studyLang,
      relay: relayAsFetched({
        mayTell: network.mayTellOthers,
        token: async () => (await token()) ?? '',
        fetch: fetchKnown,
      }),
    });
    const { web, gate, noFullTextHosts } = service;
    // Both sets of articles share one store, web and gate and differ in the thread that does the
    // parsing: the one that follows refreshes uses texts, the one that answers the learner uses
    // urgentTexts and is marked as awaited.
    const articlesBy = ({ jobs }: TextThread, isAwaited: boolean) =>
      createArticles({ store, web, gate, texts: jobs, noFullTextHosts, isAwaited });
    const switches = openSubscriptionSwitches(join(scopes.dir, 'source-prefs.json'));
    const preparation = startPreparation({
      host,
      store,
      network,
      fetchTranscript: service.fetchTranscript,
      switches: switches.all,
      studyLang,
      token,
      syncSoon,
      ipc,
    });

    const removeSource = createUnsubscribe({ store, preparation, service });

    const afterRefresh = createAfterRefresh({
      store,
      articles: articlesBy(texts, false),
      preparation,
      switches,
      removeSource,
      tellOfNew: createNewContentNotifications({
        file: join(userData, 'notified.json'),
        store,
        open(sourceKey) {
          host.toFront();
          tellApp(channels.onOpenSource, sourceKey);
        },
      }),
    });
    const covers = createCoverColors({
      fetch: network.fetch,
      decode: coverThread.decode,
      file: join(userData, 'cover-colors.json'),
    });
    const drawings = startDrawingThread(threadDir, network.fetch);

    answerReader(ipc, {
      store,
      service,
      articles: articlesBy(urgentTexts, true),
      covers,
      drawing: drawings.load,
      switches,
      preparation,
      grants,
      window,
      platform,
      systemPodcasts: applePodcastFeeds,
      removeSource,
      afterRefresh,
      changed,
      // Positions are passed on one by one, past the gap that holds back the general message about
      // changes.
      positionChanged: (position) => tellApp(channels.onPosition, position),
      syncSoon,
    });
    const books = registerBooks({
      ipc,
      window,
      threadDir,
      userData,
      async text(address) {
        // A status of 400 or more gives null, so the text of an error page is never taken for the
        // book's: 404 answers null, 200 the text.
        const reply = await web.get(address);
        return reply.status < 400 ? textOf(reply) : null;
      },
      subscribedKey: service.subscribedKey,
      detect: urgentTexts.jobs.detectLanguage,
    });
    const stopTimer = service.startTimer(afterRefresh);
    let waking: ReturnType<typeof setTimeout> | undefined;
    function refreshAwake() {
      service.refresh(undefined, true).then(afterRefresh, (error: unknown) => {
        console.warn('[Tessaline] 唤醒后刷新出错：', String(error));
      });
    }
    /** Timers sleep with the machine, while sites and the learner's other machines go on. */
    function onWake() {
      // The variable holds whichever of the two waits is pending, so this one call ends an earlier
      // sequence at either stage. Waking twice in a row starts over instead of refreshing twice.
      clearTimeout(waking);
      // With the network back already, before the learner goes on at a place that is old by now.
      syncSoon();
      // The second sync is for a network that was not back at the first. The refresh waits a
      // further SYNCED_AFTER_WAKING_MS, which gives that sync time to bring in what other machines
      // changed.
      waking = setTimeout(() => {
        syncSoon();
        waking = setTimeout(refreshAwake, SYNCED_AFTER_WAKING_MS);
      }, ONLINE_AFTER_WAKING_MS);
    }
    powerMonitor.on('resume', onWake);

    return {
      onQuit() {
        // Quitting doesn't wait for the cover colors: flush is started and its promise is left
        // alone.
        preparation.onQuit();
        void covers.flush();
      },
      close() {
        // The timer, the listener and the pending wait go first, because each of them could still
        // start a refresh that needs the threads and the store closed below.
        stopTimer();
        powerMonitor.off('resume', onWake);
        clearTimeout(waking);
        for (const thread of [texts, urgentTexts, coverThread, drawings]) thread.stop();
        books.close();
        store.close();
      },
    };
  },
};
