import type { Bridge } from '../bridge/channels';
import { createAlarms } from './alarms';
import { createExtensionStubs } from './extensionStubs';
import { withMissingApis } from './missingApis';
import { createRuntimeShim } from './runtime';
import { createStorageShim } from './storage';

/** The interface of a browser extension, which the pages are written against, over the bridge. */
export type PageBrowser = ReturnType<typeof createBrowser>;

export function createBrowser(bridge: Bridge) {
  const storage = createStorageShim(bridge.kv);
  const runtime = createRuntimeShim({
    relay: bridge.runtime,
    isFirstRun: async () => (await storage.local.get('uiLangSettled')).uiLangSettled !== true,
    platform: bridge.platform,
    dev: bridge.dev,
    version: bridge.version,
  });
  const { openPage } = bridge;
  const stubs = createExtensionStubs({ openPage, sendMessage: runtime.sendMessage });
  return withMissingApis(
    { runtime, storage, alarms: createAlarms(), ...stubs },
    'browser',
    bridge.dev,
  );
}

/** Comes first in each page's start: stored items and requests need the global `browser`. */
export function installBrowser(bridge: Bridge): PageBrowser {
  const browser = createBrowser(bridge);
  Object.assign(globalThis, {
    browser,
    // Pages' entries are written as an extension's are.
    defineBackground: (main: () => void) => ({ main }),
    defineContentScript: <T>(definition: T) => definition,
  });
  return browser;
}
