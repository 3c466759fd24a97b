/*
 * Gives pages the tab, window, permission, scripting and badge calls of an extension. Most have
 * nothing to act on: queries answer empty and registrations do nothing, while opening a page and
 * sending a message go to the functions passed in.
 */
import { getUILanguage } from '../i18n';
import { createEventHub } from './eventHub';

interface Address {
  readonly url: string;
}

/** The rest of an extension's interface, as far as a desktop has it. */
export function createExtensionStubs(deps: {
  readonly openPage: (address: string) => void;
  readonly sendMessage: (message?: unknown) => Promise<unknown>;
}) {
  // Serves tabs and windows alike. The object it answers is empty, so callers get no id to work
  // with.
  const openPage = async ({ url }: Address) => {
    deps.openPage(url);
    return {};
  };
  return {
    tabs: {
      create: openPage,
      query: async (_filter?: unknown): Promise<readonly []> => [],
      getCurrent: async () => undefined,
      // The tab id is dropped: the message goes where any other message goes.
      sendMessage: async (_tabId: number, message?: unknown) => deps.sendMessage(message),
      onRemoved: createEventHub(),
    },
    windows: { create: openPage, getLastFocused: async () => ({}) },
    permissions: {
      contains: async (_query?: unknown) => true,
      request: async (_query?: unknown) => true,
      onAdded: createEventHub(),
      onRemoved: createEventHub(),
    },
    scripting: {
      getRegisteredContentScripts: async (): Promise<readonly []> => [],
      registerContentScripts: async (_list?: unknown) => {},
      unregisterContentScripts: async (_filter?: unknown) => {},
    },
    action: {
      setBadgeText: async (_details?: unknown) => {},
      setBadgeBackgroundColor: async (_details?: unknown) => {},
    },
    i18n: { getUILanguage },
  };
}
