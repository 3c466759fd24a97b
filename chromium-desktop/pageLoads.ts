// Follows the loads of one page: which began, which ended well, and which the host refuses.
import type { EventEmitter } from 'node:events';
import { fromBrowser, toBrowserAddress } from './addresses';
import { isBlankPage } from './browser';
import type { DevToolsSession } from './devtools';
import { createEvent } from './events';
import { netError } from './netErrors';
import type { PageFrames } from './pageFrames';
import type { PageHistory } from './pageHistory';

export interface PageLoads {
  /** Says whether the page may go to this document; the host is asked by an event. */
  allows(url: string, isMainFrame: boolean, isRedirect: boolean): boolean;
  /** Settles when the page has loaded; fails like the framework's own call. */
  open(address: string): Promise<void>;
  reload(ignoreCache: boolean): void;
  goToHistoryEntry(index: number): void;
}

class LoadError extends Error {
  readonly code: string;
  readonly errno: number;
  constructor(error: ReturnType<typeof netError>, address: string) {
    super(`${error.name} (${error.code}) loading '${address}'`);
    this.code = error.name;
    this.errno = error.code;
  }
}

export function followLoads(
  session: DevToolsSession,
  frames: PageFrames,
  history: PageHistory,
  page: EventEmitter,
): PageLoads {
  /** The browser asks about every document; those the host itself has ordered pass unasked. */
  let ordered: string | undefined;
  /** The main frame shows the browser's error page. */
  let hasFailed = false;
  /** `Page.navigate` is under way and will tell how it ended. */
  let isOpening = false;
  const waiting = new Set<() => void>();

  const fail = (errorText: string, address: string) => {
    const error = netError(errorText);
    page.emit('did-fail-load', createEvent({}), error.code, error.name, address, true, 0, 0);
    return new LoadError(error, address);
  };

  // Events keep their order, though some of them wait for the history.
  let last = Promise.resolve();
  const inOrder = (step: () => void | Promise<void>) => {
    // What a listener raises is reported as unhandled, and holds no later event up.
    last = last.then(step).catch((error: unknown) => void Promise.reject(error));
  };

  session.on('Page.frameNavigated', ({ frame }) => {
    if (!frames.isMain(frame.id)) return;
    const isError = frame.unreachableUrl !== undefined;
    inOrder(async () => {
      hasFailed = isError;
      await history.refresh();
      if (!isError) page.emit('did-navigate', createEvent({}), frames.main.url, 200, 'OK');
    });
  });
  session.on('Page.navigatedWithinDocument', ({ frameId, url }) => {
    const isMain = frames.isMain(frameId);
    inOrder(async () => {
      await history.refresh();
      page.emit('did-navigate-in-page', createEvent({}), fromBrowser(url), isMain, 0, 0);
    });
  });
  session.on('Page.domContentEventFired', () => {
    if (isBlankPage(frames.main.url)) return;
    inOrder(() => {
      if (!hasFailed) page.emit('dom-ready', createEvent({}));
    });
  });
  session.on('Page.loadEventFired', () => {
    // A window that can be seen opens with an empty page. Whatever is sent to that one is lost.
    if (isBlankPage(frames.main.url)) return;
    inOrder(() => {
      if (hasFailed) {
        // A load that the host has ordered reports its failure itself, with the reason.
        if (!isOpening) fail('ERR_FAILED', frames.main.url);
        return;
      }
      page.emit('did-finish-load', createEvent({}));
      for (const loaded of waiting) loaded();
      waiting.clear();
    });
  });

  return {
    allows(url, isMainFrame, isRedirect) {
      const isOrdered = url === ordered && !isRedirect;
      if (isMainFrame) ordered = undefined;
      if (!isMainFrame) return true;
      const facts = { url, isMainFrame, isSameDocument: false };
      const event = createEvent(facts);
      // It comes for navigations that the host then refuses, too.
      if (!isRedirect) page.emit('did-start-navigation', createEvent(facts), url, false, true);
      if (!isOrdered) {
        page.emit(isRedirect ? 'will-redirect' : 'will-navigate', event, url, false, true, 0, 0);
      }
      return !event.defaultPrevented;
    },
    async open(address) {
      let onLoad = () => {};
      const loaded = new Promise<void>((resolve) => {
        onLoad = resolve;
      });
      waiting.add(onLoad);
      ordered = new URL(address).href;
      isOpening = true;
      const { errorText } = await session
        .send('Page.navigate', { url: toBrowserAddress(address) })
        .catch(() => ({ errorText: 'net::ERR_ABORTED' }));
      isOpening = false;
      ordered = undefined;
      if (errorText) {
        waiting.delete(onLoad);
        throw fail(errorText, address);
      }
      return loaded;
    },
    goToHistoryEntry(index) {
      ordered = history.goTo(index);
    },
    reload(ignoreCache) {
      ordered = frames.main.url;
      session.tell('Page.reload', { ignoreCache });
    },
  };
}
