import {
  BrowserWindow,
  type BrowserWindowConstructorOptions,
  ipcMain,
  type WebContents,
} from 'electron';
import { runtime as channels } from '../../src/bridge/channels/runtime';
import { DESKTOP_MAIN_URL } from '../../src/bridge/relayedRequests';
import { isNumber, isText, optional } from '../../src/outsideData/checks';
import { answerCall, type HostIpc, hearSend, readEach, tellPage } from '../bridge/hostChannels';
import { createRelay, NO_REPLY } from '../bridge/relay';
import { addTrusted, type ChannelSender, isTrusted } from '../guards/ipcGuard';
import { type OwnPageScripts, ownPage } from './rightsOfOwnPages';

const BACKGROUND_URL = 'app://ui/background/index.html';
const ALIVE_TIMEOUT_MS = 5_000;
const LOAD_TIMEOUT_MS = 30_000;
/** A page that lived this long was sound: the next failure counts as the first again. */
const STABLE_MS = 60_000;
const MAX_RESTART_DELAY_MS = 60_000;
/** How long a page may take over its last moment. */
const CLOSE_LIMIT_MS = 1_000;
/** A load that another load replaced. */
const ABORTED = -3;

/** How long to wait after the n-th failure in a row. */
const restartDelay = (failures: number) =>
  Math.min(1_000 * 2 ** Math.max(0, failures - 1), MAX_RESTART_DELAY_MS);

/** Keeps the hidden background page alive and carries the requests between the pages. */
export interface BackgroundPageHost {
  start(): void;
  /** The host's own question to the background page. Fails with a text for the user. */
  ask(message: object): Promise<unknown>;
  /** Whether a message comes from the background page itself. */
  isSender(sender: ChannelSender): boolean;
  /** Replaces the page at once; no failure. */
  restart(): void;
  window(): BrowserWindow | null;
  /** For good, when the application quits. */
  stop(): void;
}

interface BackgroundPageDeps extends OwnPageScripts {
  readonly appPage: () => WebContents | null;
  readonly ipc?: HostIpc;
  readonly openWindow?: (options: BrowserWindowConstructorOptions) => BrowserWindow;
}

interface BackgroundPage {
  readonly window: BrowserWindow;
  readonly page: WebContents;
  /** Set once the page has loaded and can receive. */
  liveSince?: number;
}

export function createBackgroundPage(deps: BackgroundPageDeps): BackgroundPageHost {
  const { ipc = ipcMain, openWindow = (options) => new BrowserWindow(options) } = deps;
  const relay = createRelay({ onLatePage: (page) => void crashIfHung(page) });
  let current: BackgroundPage | null = null;
  let stopped = false;
  let failures = 0;
  let loadTimer: NodeJS.Timeout | undefined;
  let restartTimer: NodeJS.Timeout | undefined;

  function start() {
    if (stopped || current) return;
    clearTimeout(restartTimer);
    const window = openWindow({ show: false, webPreferences: ownPage(deps) });
    const page = window.webContents;
    const started: BackgroundPage = { window, page };
    current = started;
    addTrusted(page);
    page.setWindowOpenHandler(() => ({ action: 'deny' }));
    page.on('will-navigate', (event) => event.preventDefault());
    loadTimer = setTimeout(() => {
      console.warn('[Tessaline] 后台页加载卡住了，重建');
      rebuild(started);
    }, LOAD_TIMEOUT_MS);
    page.on('did-finish-load', () => {
      if (started !== current) return;
      clearTimeout(loadTimer);
      started.liveSince = Date.now();
      tellPage(page, channels.onStarted);
      relay.setBackgroundPage(page);
    });
    page.on('did-fail-load', (_event, code, description, _address, isMainFrame) => {
      if (!isMainFrame || code === ABORTED) return;
      console.warn('[Tessaline] 后台页没加载上：', code, description);
      rebuild(started);
    });
    page.on('render-process-gone', (_event, { reason }) => {
      console.warn('[Tessaline] 后台页没了：', reason);
      rebuild(started);
    });
    // A failed load is handled by the events above.
    window.loadURL(BACKGROUND_URL).catch(() => {});
  }

  function rebuild(failed: BackgroundPage) {
    if (failed !== current) return;
    const { liveSince } = failed;
    const wasStable = liveSince !== undefined && Date.now() - liveSince >= STABLE_MS;
    failures = wasStable ? 1 : failures + 1;
    discard();
    failed.window.destroy();
    relay.failPage(failed.page);
    restartTimer = setTimeout(start, restartDelay(failures));
  }

  /** Requests that still wait in the queue are for the next page. */
  function discard() {
    clearTimeout(loadTimer);
    current = null;
    relay.setBackgroundPage(null);
  }

  async function crashIfHung(page: WebContents) {
    const isLive = () => page === current?.page && current.liveSince !== undefined;
    if (isLive() && !(await isAlive(page)) && isLive()) page.forcefullyCrashRenderer();
  }

  answerCall(
    ipc,
    channels.send,
    { read: readEach([isBody]), malformed: 'runtime: 消息格式不对' },
    ([body], { sender, senderFrame }) => {
      const request = { body, senderUrl: senderFrame?.url ?? '' };
      if (sender !== current?.page) return relay.toBackgroundPage(request);
      const appPage = deps.appPage();
      return appPage ? relay.toPage(appPage, request) : { ok: false, error: NO_REPLY };
    },
  );
  hearSend(ipc, channels.reply, { read: readEach([isNumber, isBody]) }, ([id, body], { sender }) =>
    relay.answer(sender, id, body),
  );

  return {
    start,
    async ask(message) {
      const body = JSON.stringify(message);
      const result = await relay.toBackgroundPage({ body, senderUrl: DESKTOP_MAIN_URL });
      if (!result.ok) throw new Error(result.error);
      return result.body === undefined ? undefined : JSON.parse(result.body);
    },
    isSender: (sender) => isTrusted(sender) && sender.sender === current?.page,
    restart() {
      const replaced = current;
      if (stopped || !replaced) return;
      discard();
      close(replaced);
      relay.failPage(replaced.page);
      start();
    },
    window: () => current?.window ?? null,
    stop() {
      stopped = true;
      clearTimeout(restartTimer);
      const last = current;
      if (!last) return;
      discard();
      close(last);
    },
  };
}

/** Lets the page save what it only remembers yet, which a destroyed one couldn't. */
function close({ window }: BackgroundPage) {
  window.close();
  const destroy = () => window.isDestroyed() || window.destroy();
  setTimeout(destroy, CLOSE_LIMIT_MS).unref();
}

const isBody = optional(isText);

/** A page that runs a trivial script is slow at most. */
async function isAlive(page: WebContents): Promise<boolean> {
  const { promise: tooLate, resolve } = Promise.withResolvers<boolean>();
  const timer = setTimeout(resolve, ALIVE_TIMEOUT_MS, false);
  const answered = page.executeJavaScript('true').then(
    () => true,
    () => false,
  );
  const alive = await Promise.race([answered, tooLate]);
  clearTimeout(timer);
  return alive;
}
