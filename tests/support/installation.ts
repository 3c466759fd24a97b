// The application's service page on its real stores, without windows or a browser. Several
// installations run side by side in one process, each with its own folder, clock and connection.
import { AsyncLocalStorage } from 'node:async_hooks';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { IDBFactory } from 'fake-indexeddb';
import { openScopes } from '../../main/scope';
import { createSecureStore } from '../../main/secureStore';
import { startAccounts } from '../../pages/background/accounts';
import { routeMessages } from '../../pages/background/routeMessages';
import type { HostedBackend } from '../../src/account/backend';
import type { Bridge } from '../../src/bridge/channels';
import type { KvChange } from '../../src/bridge/channels/kv';
import { RUNTIME_ID, type RuntimeDelivery } from '../../src/bridge/runtime';
import { openKvStore } from '../../src/data/kv';
import { createBrowser, type PageBrowser } from '../../src/platform/browser/browser';
import { createStudyRecords } from '../../src/studyRecords';

export interface Installation {
  /** How far its clock is ahead. */
  skewMs: number;
  isOnline: boolean;
  /** Runs code as this installation's pages would. */
  run<T>(work: () => T): T;
  /** Asks the service page, and follows the application through a restart. */
  request(type: string, fields?: Readonly<Record<string, unknown>>): Promise<unknown>;
  /** Ends the host at once. What it had sent may still arrive. */
  kill(): void;
  start(): void;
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

const plainCipher = {
  isAvailable: async () => true,
  encrypt: async (text: string) => Buffer.from(text),
  decrypt: async (bytes: Uint8Array) => Buffer.from(bytes).toString(),
};

/** `aheadMs`: how far the world's time is ahead of this machine's. */
export function createInstallation(backend: HostedBackend, aheadMs: () => number): Installation {
  const userData = mkdtempSync(join(tmpdir(), 'tessaline-sync-'));
  const indexedDB = new IDBFactory();
  let current: ReturnType<typeof open> | undefined;

  const clock = () => realNow() + aheadMs() + installation.skewMs;

  function open() {
    let isRelaunching = false;
    let isAlive = true;
    const root = openKvStore(join(userData, 'kv.sqlite'));
    const scopes = openScopes(userData, {
      root,
      now: clock,
      relaunch: () => {
        isRelaunching = true;
      },
    });
    if (scopes.liveId === null) root.remove('local', ['scopeOwner']);
    else root.set('local', { scopeOwner: scopes.liveId });
    const vault = createSecureStore(scopes.kv, plainCipher, () => {});

    /** A dead host answers nobody. */
    const answer =
      <Args extends readonly unknown[], Result>(run: (...args: Args) => Result) =>
      async (...args: Args): Promise<Awaited<Result>> => {
        await undefined;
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
      openPage: () => {},
      kv: {
        get: answer(kv.get),
        set: answer((area: string, items: Record<string, unknown>) => told(kv.set(area, items))),
        remove: answer((area: string, keys: string[]) => told(kv.remove(area, keys))),
        clear: answer((area: string) => told(kv.clear(area))),
        onChanged: (hear: (change: KvChange) => void) => void listeners.push(hear),
      },
      vault: { get: answer(vault.get), set: answer(vault.set) },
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
      if (!isAlive || !installation.isOnline) throw new TypeError('offline');
      const response = await fetch(input, init);
      const text = await response.text();
      if (!isAlive || !installation.isOnline) throw new TypeError('offline');
      const body = [101, 204, 205, 304].includes(response.status) ? null : text;
      return new Response(body, response);
    };
    runHere(() => {
      routeMessages(
        startAccounts({
          bridge,
          backend: { ...backend, fetch: send },
          records: createStudyRecords(),
          now: clock,
          // The test decides when the sync runs.
          timers: { now: clock, set: () => undefined, clear: () => {} },
        }).requests,
      );
      started();
    });

    let lastId = 0;
    return {
      isRelaunching: () => isRelaunching,
      runHere,
      ask(message: object) {
        const id = ++lastId;
        return new Promise<unknown>((resolve) => {
          replies.set(id, (body) => resolve(body === undefined ? undefined : JSON.parse(body)));
          const sender = { id: RUNTIME_ID, url: 'app://ui/ui/index.html' };
          runHere(() => deliver({ id, body: JSON.stringify(message), sender }));
        });
      },
      close() {
        isAlive = false;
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
    skewMs: 0,
    isOnline: true,
    run: (work) => running().runHere(work),
    async request(type, fields = {}) {
      const reply = await running().ask({ type, ...fields });
      while (current?.isRelaunching()) {
        installation.kill();
        installation.start();
        await running().ask({ type: 'SYNC_STATUS' });
        await new Promise((resolve) => setTimeout(resolve, 5));
      }
      return reply;
    },
    kill() {
      current?.close();
      current = undefined;
    },
    start() {
      current ??= open();
    },
    remove() {
      installation.kill();
      rmSync(userData, { recursive: true, force: true });
    },
  };
  return installation;
}
