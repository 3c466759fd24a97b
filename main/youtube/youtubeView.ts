// The view of the video site: a stranger's page inside the application window.
import {
  type BrowserWindow,
  type Session,
  session,
  type WebContents,
  WebContentsView,
} from 'electron';
import { web as channels, WEB_QUESTIONS, webView } from '../../src/bridge/channels/web';
import { isRecord, isText } from '../../src/outsideData/checks';
import { newestOfEach } from '../../src/state/newestOfEach';
import {
  DEFAULT_WEB_PREFS,
  parseWebEvent,
  REPORT_GAP_MS,
  readStageRect,
  readWebPrefs,
  reportKind,
  type StageRect,
  type WebCommand,
  type WebEvent,
  type WebNav,
} from '../../src/youtube/viewMessages';
import { createHear, type HostIpc, hearSend, tellPage } from '../bridge/hostChannels';
import type { ChannelSender } from '../guards/ipcGuard';
import { mainUiLang, mt } from '../uiLang';
import type { Adblock } from './adblock';
import {
  browsable,
  createOutsideGate,
  externalUrl,
  plainWatchUrl,
  playerPermission,
  watchIdOf,
  webAllowed,
  youtubeUrl,
} from './allowedAddresses';
import { FIRST_PAGE } from './firstPage';
import { forwardKeys } from './forwardKeys';
import { createWatchStyle } from './hideOnWatchPages';
import { keepOnSite } from './keepOnSite';
import { createPauseWhenPutAway } from './pauseWhenPutAway';

const PARTITION = 'persist:web';
/** A load that another load replaced. */
const ERR_ABORTED = -3;
/** Moving the mouse and scrolling are no wishes. */
const GESTURES: readonly string[] = ['mouseDown', 'gestureTap', 'rawKeyDown', 'keyDown'];
const ANSWER_STATUS = `performance.getEntriesByType('navigation')[0]?.responseStatus`;

export interface YoutubeView {
  /** Where the site keeps its cookies and its storage. */
  readonly session: Session;
  /** Opens the channels and closes the session to everything the site must not do. */
  register(ipc: HostIpc): void;
  /** The next page that is opened gets a new view. */
  close(): void;
}

const isCommand = (wish: unknown): wish is WebCommand => isRecord(wish) && isText(wish.type);

export interface YoutubeViewDeps {
  /** The application window. */
  readonly window: () => BrowserWindow | null;
  /** Runs in every page of the view. */
  readonly viewScript: string;
  readonly mute: boolean;
  readonly openExternal: (address: string) => void;
  readonly adblock: Pick<Adblock, 'install' | 'cosmetics'> | null;
}

export function createYoutubeView(deps: YoutubeViewDeps): YoutubeView {
  const { window } = deps;
  const ownSession = session.fromPartition(PARTITION);
  const gate = createOutsideGate();
  let view: WebContentsView | null = null;
  let rect: StageRect | null = null;
  let prefs = DEFAULT_WEB_PREFS;
  let isFull = false;
  /** `url` is what did not load, while the view has the page before it; null when that one is gone. */
  let failure: { readonly url: string | null } | null = null;
  const command = (wish: WebCommand) => view?.webContents.send(channels.command.name, wish);
  const sound = createPauseWhenPutAway({
    setMuted: (isMuted) => view?.webContents.setAudioMuted(deps.mute || isMuted),
    pause: () => command({ type: 'hush' }),
  });
  const watchStyle = createWatchStyle(
    () => view?.webContents,
    // The player measures itself anew.
    () => command({ type: 'resize' }),
  );

  function openOutside(address: string): void {
    const outside = externalUrl(address);
    if (outside && gate.pass()) deps.openExternal(outside);
    else console.warn('[Tessaline] 内置页面要打开的地址拦下了');
  }

  /** The last page before this one that is no video; -1 when there is none. */
  function placeToGoBack(): number {
    const history = view?.webContents.navigationHistory;
    if (!history) return -1;
    const before = history.getAllEntries().slice(0, Math.max(0, history.getActiveIndex()));
    return before.findLastIndex(({ url }) => browsable(url));
  }

  function tellNav(): void {
    const page = view?.webContents;
    if (!page && !failure) return;
    const url = failure?.url || page?.getURL() || '';
    const nav: WebNav = {
      url,
      watchId: watchIdOf(url),
      title: page?.getTitle() ?? '',
      failed: failure !== null,
      canBack: placeToGoBack() >= 0,
    };
    tellPage(window()?.webContents, channels.onNav, nav);
  }

  function fail(url: string | null): void {
    failure = { url };
    tellNav();
  }

  /** Of a video's page only the player is seen: what the site says in its place would stay black. */
  async function heedRefusal(page: WebContents): Promise<void> {
    const url = page.getURL();
    if (!watchIdOf(url)) return;
    const status = await page.executeJavaScript(ANSWER_STATUS).catch(() => undefined);
    if (status >= 400 && page.getURL() === url) fail(url);
  }

  function open(address: string): void {
    if (!webAllowed(address)) {
      console.warn('[Tessaline] 内置页面不打开这个地址');
      return;
    }
    failure = null;
    view ??= createView();
    // A failed load has an event of its own.
    view?.webContents.loadURL(address).catch(() => {});
  }

  function goBackOr(otherwise: () => void): void {
    const place = placeToGoBack();
    if (place >= 0) view?.webContents.navigationHistory.goToIndex(place);
    else otherwise();
  }

  function openPlainWatch(): void {
    const plain = plainWatchUrl(view?.webContents.getURL() ?? '');
    if (plain) open(plain);
  }

  function placeView(): void {
    const main = window();
    if (!view || !main) return;
    const [width = 0, height = 0] = main.getContentSize();
    const box = isFull ? { x: 0, y: 0, width, height } : rect;
    view.setVisible(box !== null && (isFull || rect?.covered === false));
    sound.tell(box === null);
    if (!box) return;
    view.setBounds({
      x: Math.round(box.x),
      y: Math.round(box.y),
      width: Math.round(box.width),
      height: Math.round(box.height),
    });
  }

  /** The window may still be growing when the page already fills it. */
  function fillScreen(): void {
    if (isFull) placeView();
  }

  /** The window can be left by a key or a button of the system, which tells the page nothing. */
  function leaveFullScreen(): void {
    if (!isFull) return;
    isFull = false;
    placeView();
    view?.webContents.executeJavaScript('document.exitFullscreen()').catch(() => {});
  }

  function createView(): WebContentsView | null {
    const main = window();
    if (!main) return null;
    const made = new WebContentsView({
      webPreferences: {
        partition: PARTITION,
        preload: deps.viewScript,
        sandbox: true,
        contextIsolation: true,
        nodeIntegration: false,
        autoplayPolicy: 'no-user-gesture-required',
        // The keyboard stays where it is when a page loads.
        focusOnNavigation: false,
        backgroundThrottling: false,
        // A page that asks again and again would hold up the whole application.
        disableDialogs: true,
      },
    });
    made.setBackgroundColor('#000000');
    made.setVisible(false);
    main.contentView.addChildView(made);
    view = made;
    const page = made.webContents;
    page.on('input-event', (_event, { type }) => {
      if (GESTURES.includes(type)) gate.input();
      if (type !== 'mouseDown') return;
      tellPage(window()?.webContents, channels.onEvent, { type: 'press' });
    });
    page.once('destroyed', () => {
      if (view !== made) return;
      // It has closed itself, and the next one needs a new view.
      close();
      fail(null);
    });
    keepOnSite(page, openOutside);
    followPage(page);
    // On the study page every plain key acts on the study, not on the site's player.
    forwardKeys(page, () => (rect?.study && !isFull && window()?.webContents) || null);
    // Not as soon as it starts: a link that is refused starts, too.
    main.webContents.on('did-navigate', closeOnReload);
    main.on('resize', fillScreen);
    main.on('leave-full-screen', leaveFullScreen);
    placeView();
    return made;
  }

  function followPage(page: WebContents): void {
    page.on('did-navigate', () => {
      watchStyle.documentGone();
      failure = null;
      tellNav();
      openPlainWatch();
    });
    page.on('did-navigate-in-page', (_event, _url, isMainFrame) => {
      if (!isMainFrame) return;
      tellNav();
      void watchStyle.update();
      openPlainWatch();
    });
    page.on('page-title-updated', tellNav);
    page.on('did-fail-load', (_event, code, _description, url, isMainFrame) => {
      if (isMainFrame && code !== ERR_ABORTED) fail(url);
    });
    page.on('dom-ready', () => {
      void watchStyle.update();
      void heedRefusal(page);
    });
    page.on('render-process-gone', (_event, { reason }) => {
      console.warn('[Tessaline] 内置页面没了：', reason);
      fail(null);
    });
    const setFull = (isOn: boolean) => () => {
      isFull = isOn;
      placeView();
    };
    page.on('enter-html-full-screen', setFull(true));
    page.on('leave-html-full-screen', setFull(false));
  }

  /** A reloaded interface knows nothing of the view: it would neither place nor close it. */
  function closeOnReload(): void {
    rect = null;
    close();
  }

  function close(): void {
    sound.stop();
    window()?.webContents.off('did-navigate', closeOnReload);
    window()?.off('resize', fillScreen);
    window()?.off('leave-full-screen', leaveFullScreen);
    const closed = view;
    view = null;
    watchStyle.documentGone();
    isFull = false;
    failure = null;
    if (!closed) return;
    window()?.contentView.removeChildView(closed);
    // A view whose page is gone has none.
    (closed.webContents as WebContents | undefined)?.close();
  }

  /** Only the page itself: frames inside of it may belong to other sites. */
  const isView = ({ sender, senderFrame }: ChannelSender) =>
    view !== null && sender === view.webContents && senderFrame?.parent === null;

  function closeSession(): void {
    const isGranted = (permission: string, address: string) =>
      playerPermission(permission, address) && !(permission === 'fullscreen' && rect?.study);
    ownSession.setPermissionRequestHandler((_page, permission, answer, { requestingUrl }) =>
      answer(isGranted(permission, requestingUrl)),
    );
    ownSession.setPermissionCheckHandler((_page, permission, origin) =>
      isGranted(permission, origin),
    );
    ownSession.on('will-download', (event) => event.preventDefault());
    deps.adblock?.install(ownSession);
  }

  return {
    session: ownSession,
    register(ipc) {
      closeSession();
      const hear = createHear(ipc);
      const readRect = ([value]: readonly unknown[]): [StageRect | null] => [readStageRect(value)];
      const readEvent = ([raw]: readonly unknown[]): [WebEvent] | null => {
        const event = parseWebEvent(raw);
        return event && [event];
      };

      hear(channels.open, [isText], open);
      hear(channels.home, [], () => {
        const page = view?.webContents;
        if (!page?.getURL() || failure) open(FIRST_PAGE);
        else if (youtubeUrl(page.getURL())) tellNav();
        else goBackOr(() => open(FIRST_PAGE));
      });
      hear(channels.leave, [], () => {
        command({ type: 'pause' });
        goBackOr(() => open(FIRST_PAGE));
      });
      hear(channels.back, [], () => goBackOr(() => {}));
      hearSend(ipc, channels.stage, { read: readRect }, ([place]) => {
        rect = place;
        placeView();
        void watchStyle.update();
      });
      hear(channels.command, [isCommand], (wish) => {
        if (wish.type === 'prefs' || wish.type === 'reload') {
          prefs = readWebPrefs(wish.prefs) ?? prefs;
        }
        command(wish);
      });
      // The script in the view may have become the site's.
      const report = newestOfEach<WebEvent>(REPORT_GAP_MS, reportKind, (event) =>
        tellPage(window()?.webContents, channels.onEvent, event),
      );
      hearSend(ipc, webView.report, { accepts: isView, read: readEvent }, ([event]) =>
        report(event),
      );
      // The view waits for these.
      ipc.on(WEB_QUESTIONS.prefs, (event) => {
        event.returnValue = isView(event) ? prefs : null;
      });
      ipc.on(WEB_QUESTIONS.adblock, (event, address: unknown) => {
        const isKnown = isView(event) && typeof address === 'string';
        event.returnValue = isKnown ? (deps.adblock?.cosmetics(address) ?? null) : null;
      });
      ipc.on(WEB_QUESTIONS.uiText, (event, text: unknown) => {
        const isKnown = isView(event) && typeof text === 'string';
        event.returnValue = isKnown ? { lang: mainUiLang(), text: mt(text) } : null;
      });
    },
    close,
  };
}
