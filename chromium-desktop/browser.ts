// The browsers that run, one for each session, and the pages in them.
import { randomUUID } from 'node:crypto';
import { toBrowserAddress } from './addresses';
import { type BrowserProcess, startBrowser } from './browserProcess';
import { hasDisplay } from './options';
import { BLANK_PATH } from './schemeServer';
import type { Session } from './session';
import type { PageTarget } from './webContents';

export interface NewPage {
  readonly width: number;
  readonly height: number;
  readonly isShown: boolean;
  /** The address it will load: a window without tabs belongs to one origin. */
  readonly address: string;
}

interface Browser {
  openPage(page: NewPage): Promise<PageTarget>;
}

/** A page that another page has opened. */
export interface OpenedPage extends PageTarget {
  readonly openerId: string | undefined;
}

export interface BrowserListeners {
  /** False when nobody knows this page; it is then left to itself. */
  readonly onOpened: (page: OpenedPage) => boolean;
  readonly onPageGone: (targetId: string) => void;
}

async function followBrowser(
  process: BrowserProcess,
  firstPage: NewPage | undefined,
  listeners: BrowserListeners,
): Promise<Browser> {
  const { browser, session } = process;
  const open = new Set<string>();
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
    open.add(targetId);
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
    if (targetId && open.delete(targetId)) listeners.onPageGone(targetId);
  });
  void process.ended.then(() => {
    for (const targetId of open) listeners.onPageGone(targetId);
  });
  await browser.send('Target.setAutoAttach', {
    autoAttach: true,
    waitForDebuggerOnStart: true,
    flatten: true,
    filter: [{ type: 'page' }, { exclude: true }],
  });

  return {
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

const FOREIGN_BLANK = 'data:text/html,';

/** Whether a window still waits for what the host wants to show in it. */
export const isBlankPage = (url: string): boolean =>
  url === '' || url === FOREIGN_BLANK || URL.parse(url)?.pathname === BLANK_PATH;

function blankPage(session: Session, { address }: NewPage): string {
  if (session.isForeign) return FOREIGN_BLANK;
  // The window shows an address bar as soon as it leaves the origin that it began with.
  return new URL(BLANK_PATH, toBrowserAddress(address)).href;
}

/** Those that take new pages; one that ends with its last window is alive a little longer. */
const running = new Map<Session, Promise<Browser>>();
const alive = new Set<BrowserProcess>();

/** The browser of a session, started for its first page. */
function openBrowser(
  session: Session,
  page: NewPage,
  listeners: BrowserListeners,
): Promise<Browser> {
  const known = running.get(session);
  if (known) return known;
  // On a display, the first window comes with the browser: only so it has neither tabs nor bar.
  const firstPage = page.isShown && hasDisplay() ? page : undefined;
  const browser = startBrowser({
    userDataFolder: session.folder,
    servesScheme: !session.isForeign,
    windowFlags: firstPage
      ? [`--app=${blankPage(session, page)}`, `--window-size=${page.width},${page.height}`]
      : ['--no-startup-window'],
  }).then((process) => {
    alive.add(process);
    void process.ended.then(() => {
      alive.delete(process);
      if (running.get(session) === browser) running.delete(session);
    });
    session.settlePermissions(process.browser, page.address);
    return followBrowser(process, firstPage, listeners);
  });
  running.set(session, browser);
  return browser;
}

export async function openPage(
  session: Session,
  page: NewPage,
  listeners: BrowserListeners,
): Promise<PageTarget> {
  return (await openBrowser(session, page, listeners)).openPage(page);
}

/** On a display a browser ends with its last window: whoever comes next needs a new one. */
export function endsWithLastPage(session: Session): void {
  if (hasDisplay()) running.delete(session);
}

export async function closeBrowsers(): Promise<void> {
  // One may still be starting.
  await Promise.allSettled(running.values());
  await Promise.all([...alive].map((process) => process.close()));
}
