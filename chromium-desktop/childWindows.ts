// Windows that pages open. The host decides about each before the browser makes it.
import type { BrowserWindowConstructorOptions, DidCreateWindowDetails } from 'electron';
import { fromBrowser } from './addresses';
import type { OpenedPage } from './browser';
import type { OpenWindowAnswer, WindowWish } from './pageSide';
import type { PageTarget, WebContents } from './webContents';

interface Opening {
  readonly opener: WebContents;
  readonly wish: WindowWish;
  /** Missing while the host has not been asked: a link opens a window without our script. */
  readonly options?: BrowserWindowConstructorOptions;
  /** The browser has begun to open it. */
  isSeen: boolean;
}

export interface ChildWindows {
  /** The page calls `window.open` and waits. */
  ask(opener: WebContents, wish: WindowWish): OpenWindowAnswer;
  /** Notices whatever window this page opens, by whatever means. */
  watch(opener: WebContents, page: PageTarget): void;
  /** The browser has made a page that we did not order. */
  take(page: OpenedPage): boolean;
}

const featuresFor = ({ width, height, x, y }: BrowserWindowConstructorOptions): string =>
  Object.entries({ width, height, left: x, top: y })
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}=${value}`)
    .concat('popup')
    .join(',');

export function createChildWindows(
  /** Makes the window around the page and answers its contents. */
  adopt: (opener: WebContents, details: DidCreateWindowDetails, page: PageTarget) => WebContents,
): ChildWindows {
  const openings: Opening[] = [];
  const named = new Map<string, WebContents>();

  const decide = (
    opener: WebContents,
    wish: WindowWish,
  ): BrowserWindowConstructorOptions | null => {
    const decision = opener.decideOpening(wish);
    return decision.action === 'allow' ? (decision.overrideBrowserWindowOptions ?? {}) : null;
  };

  return {
    ask(opener, wish) {
      const child = wish.frameName && named.get(`${opener.id} ${wish.frameName}`);
      // A second call under the same name only finds the window.
      if (child && !child.isDestroyed()) return { features: wish.features };
      const options = decide(opener, wish);
      if (!options) return null;
      openings.push({ opener, wish, options, isSeen: false });
      return { features: featuresFor(options) };
    },
    watch(opener, page) {
      page.session.on('Page.windowOpen', ({ url, windowName, windowFeatures }) => {
        const asked = openings.find((opening) => opening.opener === opener && !opening.isSeen);
        if (asked) {
          asked.isSeen = true;
          return;
        }
        const features = windowFeatures.join(',');
        const wish = { url: fromBrowser(url), frameName: windowName, features };
        openings.push({ opener, wish, isSeen: true });
      });
    },
    take(page) {
      const opening = openings.shift();
      if (!opening) return false;
      const { opener, wish } = opening;
      const options = opening.options ?? decide(opener, wish);
      if (!options) {
        // The opener waits until the new page may run, so it must run before it closes.
        page.session.tell('Runtime.runIfWaitingForDebugger');
        page.session.tell('Page.close');
        return true;
      }
      const { url, frameName } = wish;
      const referrer = { url: opener.getURL(), policy: 'default' } as const;
      const details = { url, frameName, options, referrer, disposition: 'new-window' } as const;
      const child = adopt(opener, details, page);
      // Chromium gives the focus to every new window, also to one that is hidden.
      if (options.show === false) opener.focus();
      if (frameName) named.set(`${opener.id} ${frameName}`, child);
      const close = () => child.close();
      opener.once('destroyed', close);
      child.once('destroyed', () => opener.off('destroyed', close));
      return true;
    },
  };
}
