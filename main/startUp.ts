// The host's state, what runs at load, the start-up chain and the way out.
import { explain, findFolderProblem } from './account/openDataErrors';
import './lifecycle/deploymentOfRun';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { app, type BrowserWindow, nativeTheme, session } from 'electron';
import { canExitFast, encryptedThisRun } from './account/cryptKey';
import { claimNewMachine } from './account/dataOpenedAtStart';
import { DEV_USER } from './account/devLogin';
import { type OpenData, openData } from './account/openData';
import { tellPage } from './bridge/hostChannels';
import { families } from './families';
import { grantReal } from './files/fileAccess';
import { withNearbySubs } from './files/subtitlesBesideFilms';
import type { Host, StartedFamily } from './host';
import { prepareFramework } from './lifecycle/beforeReady';
import { fileLog, logUnhandled } from './lifecycle/fileLog';
import { registerSystemHandOvers } from './lifecycle/linksThatOpenTheApplication';
import { createHandOver, nextCommandLine } from './lifecycle/openedFromOutside';
import { createQuitSequence, ENDS_WITH_ITS_WINDOW, flushStorage } from './lifecycle/quit';
import { readRunMode } from './lifecycle/runMode';
import { runPlatform } from './lifecycle/runPlatform';
import { menuColor } from './menu';
import { createAppWindow } from './windows/appWindow';
import { createBackgroundPage } from './windows/backgroundPage';
import { createPanelAndSettingsWindows } from './windows/panelAndSettingsWindows';
import { endWatch } from './windows/tellWhetherShown';
import { createWindowChrome } from './windows/titleBars';

const { env } = process;
const platform = runPlatform({ packaged: app.isPackaged, env });
const mode = readRunMode({ packaged: app.isPackaged, platform, env });
// Stands ahead of the first `getPath` and of `whenReady`, so what it prepares is in place for
// both.
prepareFramework(mode);

const userData = app.getPath('userData');
const log = fileLog(join(userData, 'logs', 'main.log'));
logUnhandled(process, log);

/**
 * The paths to page scripts, threads and the renderer are built from the folder of the running
 * module.
 */
const HOST_DIR = import.meta.dirname;
const scripts = {
  bridgeScript: join(HOST_DIR, 'page-scripts', 'app.js'),
  pageArgs: [`--tessaline-version=${app.getVersion()}`, ...mode.pageArgs],
};

/**
 * Null before the first window and again after it closes. Others get a function that reads it,
 * since a window they had kept could be gone.
 */
let win: BrowserWindow | null = null;
/** The application page has finished its first load. */
let uiLoaded = false;
/**
 * Null until `openData` has answered. Quitting or a handed-over file can come earlier, so both
 * check for it.
 */
let data: OpenData | null = null;
/** In the order in which they started. */
const started: (StartedFamily & { readonly name: string })[] = [];
let relaunching = false;

const appPage = () => win?.webContents ?? null;
const darkNow = () => menuColor() === 'dark' || nativeTheme.shouldUseDarkColors;
const chrome = createWindowChrome({ platform, darkNow });
const childWindows = createPanelAndSettingsWindows({ mode, platform, chrome, darkNow });
const backgroundPage = createBackgroundPage({ ...scripts, appPage });

/**
 * The page counts as absent until its first load is done and again while quitting. What is still
 * waiting then goes into the next run's command line, in `relaunchOnce`. The callbacks use `quit`,
 * which is declared below, so none of them may run before that declaration has.
 */
const handOver = createHandOver({
  page: () => (uiLoaded && !quit.isQuitting() ? appPage() : null),
  withNearbySubs,
  async grant(path) {
    if (data) await grantReal(data.grants, path);
  },
  showWindow() {
    if (!mode.inactive) win?.show();
  },
});

const quit = createQuitSequence({
  app,
  // Families hear of the end in the order in which they started, while their stores are still
  // open; `closeStores` goes the other way round.
  async stopWork() {
    for (const family of started) safely(family.name, () => family.onQuit?.());
    await endWatch(appPage());
    backgroundPage.stop();
  },
  flushStorage: () =>
    flushStorage([session.defaultSession, ...started.flatMap(({ sessions = [] }) => sessions)]),
  closeStores() {
    // The last to start closes first, as it may build on earlier ones. The key-value store closes
    // after them all, because families hold it and may still use it in `close`.
    for (const family of started.toReversed()) safely(family.name, () => family.close?.());
    data?.kv.close();
  },
  canExitFast: () =>
    canExitFast({ platform, cipherUsed: encryptedThisRun(), readLocalState: readEngineState }),
});

/** One family that fails leaves the others their work. */
function safely<T>(name: string, run: () => T): T | undefined {
  // Undefined stands for a failure, and `startFamilies` relies on that. Only what is thrown during
  // the call itself is caught, not a later rejection.
  try {
    return run();
  } catch (error) {
    void log(`「${name}」出错：${error instanceof Error ? error.stack : error}`);
  }
}

/**
 * Null stands for a file that is missing or cannot be read, and `canExitFast` is given that
 * answer.
 */
function readEngineState(): string | null {
  try {
    return readFileSync(join(userData, 'Local State'), 'utf8');
  } catch {
    return null;
  }
}

function toFront() {
  // An inactive run must not take the focus, so it is left alone even when it has a window.
  if (!win || mode.inactive) return;
  if (win.isMinimized()) win.restore();
  win.focus();
}

/** Whatever arrived too late for this run is for the next one. */
function relaunchOnce() {
  // Each call of `app.relaunch` would start one more instance, and both an account change and a
  // reopen during quitting lead here.
  if (relaunching) return;
  relaunching = true;
  const args = nextCommandLine(process.argv, process.cwd(), handOver.waiting());
  // `npm start` has the servers that this run talks to, so the next one is started there, too.
  if (mode.dev && env.TESSALINE_NEXT_START) {
    // The arguments are left in the file that the variable names, in place of a relaunch.
    writeFileSync(env.TESSALINE_NEXT_START, JSON.stringify(args));
  } else app.relaunch({ args });
}

/** The next start opens another account. */
function relaunchForScope() {
  if (!(mode.dev && env.TESSALINE_NO_RELAUNCH === '1')) relaunchOnce();
  // `app.relaunch` only arranges the next start; this run has to end by itself. It ends even where
  // the relaunch is switched off.
  app.quit();
}

/** The user asked for the application while it runs. */
function reopen() {
  // While quitting, the wish goes to the next run. With a window, that comes to the front; with
  // data but no window, a new one opens. Before the data is open nothing is done, since
  // `onAppReady` opens the window itself.
  if (quit.isQuitting()) relaunchOnce();
  else if (win) toFront();
  else if (data) openWindow();
}

function openWindow() {
  win = createAppWindow({
    mode,
    platform,
    scripts,
    chrome,
    darkNow,
    children: childWindows,
    log,
    onClosed() {
      win = null;
      // Reset with the window, or a new one would be taken for loaded before its page is.
      uiLoaded = false;
      if (ENDS_WITH_ITS_WINDOW) app.quit();
    },
    onLoaded() {
      // Has to come before `flush`: until it is set, `page` answers null and there is nowhere to
      // deliver to.
      uiLoaded = true;
      handOver.flush();
      backgroundPage.start();
    },
  });
  // `onClosed` can set `win` to null, so the families get the window from a constant.
  const opened = win;
  for (const family of started) safely(family.name, () => family.onWindow?.(opened));
}

async function onAppReady() {
  // The user may have quit before the framework was ready; opening the data would then start work
  // that is about to end.
  if (quit.isQuitting()) return;
  // Else the first start would end at once, to open the account's data.
  if (mode.skipLogin) claimNewMachine(userData, DEV_USER.id, Date.now());
  data = await openData(userData, relaunchForScope);
  // Without data there is nothing to run. `app.exit` leaves at once, without the quit events.
  if (!data) {
    app.exit(1);
    return;
  }
  // Comes before the window, so that the calls that families register in `start` have handlers
  // when the page loads. `openWindow` also needs the filled list to tell each family of the
  // window.
  startFamilies({
    ...data,
    mode,
    platform,
    env,
    userData,
    uiDir: join(HOST_DIR, '..', 'renderer'),
    threadDir: join(HOST_DIR, 'threads'),
    resourceDir: app.isPackaged ? process.resourcesPath : join(HOST_DIR, '..', '..'),
    scripts,
    log,
    chrome,
    backgroundPage,
    handOver,
    childWindows,
    globalKeyActions: new Map(),
    // Functions, because no window exists yet and a later one may replace it.
    window: () => win,
    tellApp: (channel, ...args) => tellPage(appPage(), channel, ...args),
    toFront,
    isQuitting: quit.isQuitting,
  });
  openWindow();
  // Comes last, when data and families are there. What the command line brings can reach the page
  // after `onLoaded`.
  handOver.takeCommandLine(process.argv, process.cwd());
}

function startFamilies(host: Host) {
  for (const { name, start } of families) {
    const family = safely(name, () => start(host));
    // A family whose start failed is not listed, so it gets no `onWindow`, `onQuit` or `close`
    // either.
    if (family) started.push({ name, ...family });
  }
}

const folderProblem = findFolderProblem(userData);
if (folderProblem) {
  // The framework would take this for a second start, and end without a word.
  void app
    .whenReady()
    .then(() => explain(userData, folderProblem))
    .finally(() => app.exit(1));
} else if (app.requestSingleInstanceLock()) {
  // Registered only by the run that holds the lock, as the others end without opening anything.
  registerSystemHandOvers(app, { handOver, toFront, reopen });
  // `npm start` is gone, and with it the servers that this run talks to.
  process.once('disconnect', () => app.quit());
  app
    .whenReady()
    .then(onAppReady)
    .catch((error) => {
      void log(`没能启动：${error instanceof Error ? error.stack : error}`);
      app.exit(1);
    });
} else {
  // Another run holds the lock, and Electron tells it of this start through `second-instance`.
  app.quit();
}
