// The one browser process of the default session, and the pages in it.
import { randomUUID } from 'node:crypto';
import { toBrowserAddress } from './addresses';
import { appPaths } from './appPaths';
import { type BrowserProcess, startBrowser } from './browserProcess';
import type { DevToolsSession } from './devtools';
import { hasDisplay } from './options';
import { BLANK_PATH } from './schemeServer';
import { settlePermissions } from './session';
import type { PageTarget } from './webContents';

export interface NewPage {
  readonly width: number;
  readonly height: number;
  readonly isShown: boolean;
  /** The address it will load: a window without tabs belongs to one origin. */
  readonly address: string;
}

export interface Browser {
  readonly devTools: DevToolsSession;
  openPage(page: NewPage): Promise<PageTarget>;
  close(): Promise<void>;
}

/** A page that another page has opened. */
export interface OpenedPage extends PageTarget {
  readonly openerId: string | undefined;
}

interface BrowserListeners {
  /** False when nobody knows this page; it is then left to itself. */
  readonly onOpened: (page: OpenedPage) => boolean;
  readonly onPageGone: (targetId: string) => void;
  readonly onEnded: () => void;
}

async function followBrowser(
  process: BrowserProcess,
  firstPage: NewPage | undefined,
  listeners: BrowserListeners,
): Promise<Browser> {
  const { browser, session } = process;
  /** Pages that we have ordered, by the address that tells them apart. */
  const ordered = new Map<string, (page: PageTarget) => void>();
  let takeFirst: ((page: PageTarget) => void) | undefined;
  const first =
    firstPage &&
    new Promise<PageTarget>((resolve) => {
      takeFirst = resolve;
    });
  let isFirstFree = first !== undefined;

  browser.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
    const { targetId, url, openerId } = targetInfo;
    const page = { targetId, session: session(sessionId) };
    const take = ordered.get(url) ?? (openerId === undefined ? takeFirst : undefined);
    if (take) {
      if (take === takeFirst) takeFirst = undefined;
      take(page);
    } else if (!listeners.onOpened({ ...page, openerId })) {
      page.session.tell('Runtime.runIfWaitingForDebugger');
    }
  });
  browser.on('Target.detachedFromTarget', ({ targetId }) => {
    if (targetId) listeners.onPageGone(targetId);
  });
  void process.ended.then(listeners.onEnded);
  await browser.send('Target.setAutoAttach', {
    autoAttach: true,
    waitForDebuggerOnStart: true,
    flatten: true,
    filter: [{ type: 'page' }, { exclude: true }],
  });

  return {
    devTools: browser,
    close: process.close,
    async openPage({ isShown, width, height }) {
      if (first && isFirstFree) {
        isFirstFree = false;
        return first;
      }
      const url = `about:blank#${randomUUID()}`;
      const page = new Promise<PageTarget>((resolve) => ordered.set(url, resolve));
      // Without a display no page can be seen, and debuggers would not find a hidden one.
      const isHidden = !isShown && hasDisplay();
      const { targetId } = await browser.send('Target.createTarget', {
        url,
        ...(isHidden ? { hidden: true } : { newWindow: true, width, height }),
      });
      if (isHidden) browser.tell('Target.attachToTarget', { targetId, flatten: true });
      return page.finally(() => ordered.delete(url));
    },
  };
}

let running: Promise<Browser> | undefined;

export function openBrowser(page: NewPage, listeners: BrowserListeners): Promise<Browser> {
  if (running) return running;
  // On a display, the first window comes with the browser: only so it has neither tabs nor bar.
  const firstPage = page.isShown && hasDisplay() ? page : undefined;
  const origin = toBrowserAddress(page.address).match(/^https?:\/\/[^/]+/)?.[0];
  const flags = firstPage
    ? [`--app=${origin}${BLANK_PATH}`, `--window-size=${page.width},${page.height}`]
    : ['--no-startup-window'];
  running = startBrowser(appPaths.get('userData'), flags).then((process) => {
    settlePermissions(process.browser, page.address);
    return followBrowser(process, firstPage, listeners);
  });
  return running;
}

export const runningBrowser = (): Promise<Browser> | undefined => running;
