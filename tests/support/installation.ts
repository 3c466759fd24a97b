// The application's background page on its real stores, without windows or a browser. Several
// installations run side by side in one process, each with its own folder, clock and connection.
import { AsyncLocalStorage } from 'node:async_hooks';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { IDBFactory } from 'fake-indexeddb';
import { openScopes } from '../../main/account/openScopes';
import { createSecureStore } from '../../main/account/secureStore';
import { openKvStore } from '../../main/data/kv';
import { openReaderStore, type ReaderStore } from '../../main/readerStore';
import { routeMessages } from '../../pages/background/routeMessages';
import { startAccounts } from '../../pages/background/startAccounts';
import { studyRecordAnswers } from '../../pages/background/studyRecordAnswers';
import type { HostedBackend } from '../../src/account/secondServer';
import type { Bridge } from '../../src/bridge/channels';
import { RUNTIME_ID, type RuntimeDelivery } from '../../src/bridge/relayedRequests';
import { createBrowser, type PageBrowser } from '../../src/browser/browser';
import type { KvChange } from '../../src/storage/kvChange';
import { createStudyRecords } from '../../src/studyRecords';

export interface Installation {
  readonly userData: string;
  /** How far its clock is ahead. */
  skewMs: number;
  isOnline: boolean;
  /** The application's, from its next start on. */
  version: string;
  /** Whether the system opens what it has encrypted. */
  hasKeychain: boolean;
  readonly isRunning: boolean;
  /** Does something in the middle of whatever runs next: before its `steps`-th step outside. */
  interrupt(steps: number, act: () => void): void;
  /** The way to the host, as its pages have it. */
  readonly bridge: Bridge;
  /** The subscriptions, which nobody refreshes here. */
  readonly reader: ReaderStore;
  /** Runs code as this installation's pages would. */
  run<T>(work: () => T): T;
  /** Asks the background page. Undefined when the application ends or restarts before it answers. */
  request(
    type: string,
    fields?: Readonly<Record<string, unknown>>,
    /** Address of whoever asks; the application page unless told. */
    sender?: string,
  ): Promise<unknown>;
  /** Ends the host at once. What it had sent may still arrive. */
  kill(): void;
  /** Starts it unless it runs, and waits until it stays with one account's data. */
  start(): Promise<void>;
  /** Deletes its folder too. */
  remove(): void;
}

interface Run {
  readonly browser: PageBrowser;
  readonly indexedDB: IDBFactory;
  readonly clock: () => number;
}

const context = new AsyncLocalStorage<Run>();
const realNow = Date.now;

function define(name: string, get: () => unknown) {
  Object.defineProperty(globalThis, name, { configurable: true, get });
}

/** Lets every installation see its own globals, and lets time pass without waiting. */
export function shareGlobals() {
  define('browser', () => context.getStore()?.browser);
  define('indexedDB', () => context.getStore()?.indexedDB);
  Date.now = () => context.getStore()?.clock() ?? realNow();
}

/** `aheadMs`: how far the world's time is ahead of this machine's. */
export function createInstallation(backend: HostedBackend, aheadMs: () => number): Installation {
  const userData = mkdtempSync(join(tmpdir(), 'tessaline-sync-'));
  const indexedDB = new IDBFactory();
  let current: ReturnType<typeof open> | undefined;
  let restart = Promise.resolve();

  let interruption: { steps: number; readonly act: () => void } | undefined;
  function step() {
    if (!interruption || --interruption.steps > 0) return;
    const { act } = interruption;
    interruption = undefined;
    act();
  }

  const plainCipher = {
    isAvailable: async () => installation.hasKeychain,
    encrypt: async (text: string) => Buffer.from(text),
    decrypt: async (bytes: Uint8Array) => Buffer.from(bytes).toString(),
  };
  const clock = () => realNow() + aheadMs() + installation.skewMs;

  function open() {
    let isAlive = true;
    const root = openKvStore(join(userData, 'kv.sqlite'));
    const scopes = openScopes(userData, {
      root,
      now: clock,
      relaunch() {
        restart = new Promise((resolve) => {
          // Quitting takes a moment, in which the pages go on.
          setTimeout(() => {
            if (current) {
              installation.kill();
              current = open();
            }
            resolve();
          }, 2);
        });
      },
    });
    if (scopes.liveId === null) root.remove('local', ['scopeOwner']);
    else root.set('local', { scopeOwner: scopes.liveId });
    const reader = openReaderStore(join(scopes.dir, 'reader.sqlite'), clock);
    const vault = createSecureStore(scopes.kv, plainCipher, () => {});

    /** A dead host answers nobody. */
    const answer =
      <Args extends readonly unknown[], Result>(run: (...args: Args) => Result) =>
      async (...args: Args): Promise<Awaited<Result>> => {
        await undefined;
        step();
        if (!isAlive) throw new Error('The host is gone');
        return structuredClone(await run(...(structuredClone(args) as Args)));
      };

    const listeners: ((change: KvChange) => void)[] = [];
    const told = (change: KvChange | null) => {
      if (change)
        setImmediate(() => isAlive && runHere(() => listeners.map((hear) => hear(change))));
      return change;
    };
    let deliver: (delivery: RuntimeDelivery) => void = () => {};
    let started = () => {};
    const replies = new Map<number, (body: string | undefined) => void>();
    const { backend: scopeBackend, kv } = scopes;
    const bridge = {
      platform: 'linux',
      dev: false,
      version: installation.version,
      openPage: () => {},
      kv: {
        get: answer(kv.get),
        getTexts: answer(kv.getTexts),
        set: answer((area: string, items: Record<string, unknown>) => told(kv.set(area, items))),
        remove: answer((area: string, keys: string[]) => told(kv.remove(area, keys))),
        findInList: answer(kv.findInList),
        editList: answer((...edit: Parameters<typeof kv.editList>) => told(kv.editList(...edit))),
        clear: answer((area: string) => told(kv.clear(area))),
        onChanged: (hear: (change: KvChange) => void) => void listeners.push(hear),
      },
      reader: {
        setting: answer(reader.setting),
        saveSetting: answer(reader.saveSetting),
        known: answer(reader.known),
        setKnown: answer(reader.setKnown),
        syncRound: answer(reader.syncRound),
        startSyncRound: answer(reader.startSyncRound),
        syncRead: answer(reader.syncRead),
        syncApply: answer(async (changes: Parameters<typeof reader.syncApply>[0]) => {
          const { removed } = await reader.syncApply(changes);
          for (const key of removed) await reader.removeSource(key);
        }),
        // Nobody subscribes to anything here.
        setPolicy: async () => {},
      },
      vault: {
        get: answer(vault.get),
        set: answer(vault.set),
        isLocked: answer(vault.isLocked),
      },
      scope: Object.fromEntries(
        Object.entries(scopeBackend).map(([name, run]) => [name, answer(run as () => unknown)]),
      ),
      runtime: {
        send: async () => ({ ok: false, error: 'nobody listens' }),
        reply: (id: number, body?: string) => replies.get(id)?.(body),
        onMessage: (hear: typeof deliver) => {
          deliver = hear;
        },
        onStarted: (hear: () => void) => {
          started = hear;
        },
      },
    } as unknown as Bridge;

    const runHere = <T>(work: () => T): T => context.run({ browser, indexedDB, clock }, work);
    const browser = createBrowser(bridge);
    browser.alarms.create = async () => {};

    /** A connection that ends with the host, and whose last answers nobody hears. */
    const send: typeof fetch = async (input, init) => {
      step();
      if (!isAlive || !installation.isOnline) throw new TypeError('offline');
      const response = await backend.fetch(input, init);
      const text = await response.text();
      step();
      if (!isAlive || !installation.isOnline) throw new TypeError('offline');
      const body = [101, 204, 205, 304].includes(response.status) ? null : text;
      return new Response(body, response);
    };
    runHere(() => {
      const records = createStudyRecords(() => new Date(clock()));
      routeMessages({
        ...studyRecordAnswers(records),
        ...startAccounts({
          bridge,
          backend: { ...backend, fetch: send },
          records,
          now: clock,
          // The test decides when the sync runs.
          timers: { now: clock, set: () => undefined, clear: () => {} },
        }).answers,
      });
      started();
    });

    let lastId = 0;
    return {
      bridge,
      reader,
      runHere,
      ask(message: object, url = 'app://ui/ui/index.html') {
        const id = ++lastId;
        return new Promise<unknown>((resolve) => {
          replies.set(id, (body) => resolve(body === undefined ? undefined : JSON.parse(body)));
          const sender = { id: RUNTIME_ID, url };
          runHere(() => deliver({ id, body: JSON.stringify(message), sender }));
        });
      },
      close() {
        isAlive = false;
        for (const giveUp of replies.values()) giveUp(undefined);
        reader.close();
        scopes.close();
        root.close();
      },
    };
  }

  function running() {
    if (!current) throw new Error('This installation is not running');
    return current;
  }

  const installation: Installation = {
    userData,
    skewMs: 0,
    isOnline: true,
    version: '1',
    hasKeychain: true,
    get isRunning() {
      return current !== undefined;
    },
    interrupt(steps, act) {
      interruption = { steps, act };
    },
    get bridge() {
      return running().bridge;
    },
    get reader() {
      return running().reader;
    },
    run: (work) => running().runHere(work),
    request: (type, fields, sender) => running().ask({ type, ...fields }, sender),
    kill() {
      interruption = undefined;
      current?.close();
      current = undefined;
    },
    async start() {
      current ??= open();
      for (let seen: unknown; seen !== restart; ) {
        seen = restart;
        await restart;
        await running().ask({ type: 'SYNC_NOW' });
      }
    },
    remove() {
      installation.kill();
      rmSync(userData, { recursive: true, force: true });
    },
  };
  return installation;
}
