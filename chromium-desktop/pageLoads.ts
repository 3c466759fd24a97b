// Follows the loads of one page: which began, which ended well, and which the host refuses.
import type { EventEmitter } from 'node:events';
import { fromBrowser, toBrowserAddress } from './addresses';
import type { DevToolsSession } from './devtools';
import { createEvent } from './events';
import { netError } from './netErrors';
import type { PageFrames } from './pageFrames';

export interface PageLoads {
  /** Settles when the page has loaded; fails like the framework's own call. */
  open(address: string): Promise<void>;
  reload(ignoreCache: boolean): void;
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

  session.on('Page.frameNavigated', ({ frame }) => {
    if (!frames.isMain(frame.id)) return;
    hasFailed = frame.unreachableUrl !== undefined;
    if (!hasFailed) page.emit('did-navigate', createEvent({}), frames.main.url, 200, 'OK');
  });
  session.on('Page.navigatedWithinDocument', ({ frameId, url }) => {
    const isMain = frames.isMain(frameId);
    page.emit('did-navigate-in-page', createEvent({}), fromBrowser(url), isMain, 0, 0);
  });
  session.on('Page.domContentEventFired', () => {
    if (!hasFailed) page.emit('dom-ready', createEvent({}));
  });
  session.on('Page.loadEventFired', () => {
    if (hasFailed) {
      // A load that the host has ordered reports its failure itself, with the reason.
      if (!isOpening) fail('ERR_FAILED', frames.main.url);
      return;
    }
    page.emit('did-finish-load', createEvent({}));
    for (const loaded of waiting) loaded();
    waiting.clear();
  });
  session.on('Fetch.requestPaused', ({ requestId, request, frameId, redirectedRequestId }) => {
    const url = fromBrowser(`${request.url}${request.urlFragment ?? ''}`);
    const isMainFrame = frames.isMain(frameId);
    if (isMainFrame && (redirectedRequestId !== undefined || url !== ordered)) {
      const event = createEvent({ url, isMainFrame, isSameDocument: false });
      const name = redirectedRequestId === undefined ? 'will-navigate' : 'will-redirect';
      page.emit(name, event, url, false, isMainFrame, 0, 0);
      if (event.defaultPrevented) {
        // The old page stays.
        session.tell('Fetch.failRequest', { requestId, errorReason: 'Aborted' });
        return;
      }
    }
    if (isMainFrame) ordered = undefined;
    session.tell('Fetch.continueRequest', { requestId });
  });
  session.tell('Fetch.enable', { patterns: [{ resourceType: 'Document' }] });

  return {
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
    reload(ignoreCache) {
      ordered = frames.main.url;
      session.tell('Page.reload', { ignoreCache });
    },
  };
}
