// The application's life: ready, one instance, quitting.
import { spawn } from 'node:child_process';
import { setTimeout as delay } from 'node:timers/promises';
import type { RelaunchOptions } from 'electron';
import { appEvents } from './appEvents';
import { appFacts, appFolder, appPaths, isPackaged } from './appPaths';
import { closeBrowsers } from './browser';
import { BrowserWindow } from './browserWindow';
import { commandLine } from './commandLine';
import { hasStarter, obeyStarter } from './control';
import { registerWithDesktop } from './desktopEntries';
import { dialog } from './dialog';
import { createEvent } from './events';
import { playedPlatform } from './options';
import { record } from './records';
import { type InstanceLock, takeInstanceLock } from './singleInstance';
import { WebContents } from './webContents';

/** How long a page may take over its last words. */
const PAGE_LIMIT_MS = 2000;

/**
 * Kept so that `whenReady` and a listener for `ready` share one start: however often either asks,
 * signals are bound and `ready` is emitted once.
 */
let ready: Promise<void> | undefined;
let isReady = false;
/**
 * True while pages close on the way out. It keeps the end of the last window from beginning a
 * second quit, and goes back to false when a listener keeps the application alive.
 */
let isQuitting = false;
let lock: InstanceLock | null = null;
let relaunch: RelaunchOptions | undefined;

function getReady(): Promise<void> {
  // The rest of the entry module may still set paths and switches.
  ready ??= new Promise<void>((resolve) => setImmediate(resolve)).then(() => {
    isReady = true;
    obeyStarter(app.quit);
    // As with Electron, the second one ends it at once.
    for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.once(signal, app.quit);
    appEvents.emit('ready', createEvent({}), {});
  });
  return ready;
}

// Node emits `newListener` just before it adds the listener. The start waits for `setImmediate`,
// so the new listener is in place when `ready` comes.
appEvents.on('newListener', (name) => {
  if (name === 'ready') void getReady();
});

/** Closes every page and lets it finish. False when a window wants to stay. */
async function closePages(): Promise<boolean> {
  // The listeners are bound before anything closes, so a page that goes at once is still counted.
  const gone = WebContents.getAllWebContents().map(
    (page) => new Promise<void>((resolve) => page.once('destroyed', () => resolve())),
  );
  // The first window that refuses stops the round. Windows already asked before it are not brought
  // back.
  for (const window of BrowserWindow.getAllWindows()) {
    if (!window.isDestroyed() && !window.close()) return false;
  }
  // Pages that belong to no window were not reached by the loop above.
  for (const page of WebContents.getAllWebContents()) {
    if (!BrowserWindow.fromWebContents(page)) page.close();
  }
  // The timer holds no reference, so it cannot keep the process running by itself. After the limit
  // the windows still left are destroyed without being asked.
  await Promise.race([Promise.all(gone), delay(PAGE_LIMIT_MS, undefined, { ref: false })]);
  for (const window of BrowserWindow.getAllWindows()) window.destroy();
  return true;
}

/**
 * The order matters: browsers end first, then the lock is freed, and only then is a successor
 * spawned, so that it can take the lock itself. Listeners of `quit` must be synchronous, since the
 * process exits right after them.
 */
async function end(code: number): Promise<never> {
  await closeBrowsers();
  lock?.release();
  if (relaunch) {
    // Given `args` replace the whole list, the script path included. With none, the successor gets
    // the same arguments as this process.
    const { execPath = process.execPath, args = process.argv.slice(1) } = relaunch;
    // Nobody else can end what a starter no longer knows.
    if (!hasStarter()) spawn(execPath, args, { detached: true, stdio: 'inherit' }).unref();
  }
  appEvents.emit('quit', createEvent({}), code);
  process.exit(code);
}

/**
 * Three places can stop it: `before-quit`, the `close` of a window, and `will-quit`. `end` never
 * returns, so the reset in the last line is reached only after a refusal.
 */
async function quit(): Promise<void> {
  if (isQuitting) return;
  const wish = createEvent({});
  appEvents.emit('before-quit', wish);
  if (wish.defaultPrevented) return;
  isQuitting = true;
  const last = createEvent({});
  if (await closePages()) {
    appEvents.emit('will-quit', last);
    if (!last.defaultPrevented) await end(0);
  }
  isQuitting = false;
}

appEvents.on('last-window-closed', () => {
  // The windows are being closed by `closePages` or `exit`, which carry on by themselves.
  if (isQuitting) return;
  // Without a listener the application ends with its last window.
  if (!appEvents.emit('window-all-closed')) void quit();
});
appEvents.on('quit-wished', () => void quit());
appEvents.on('browser-failed', (error: unknown) => {
  const message = error instanceof Error ? error.message : String(error);
  // Whoever started it from the desktop sees nothing of what is printed.
  if (isPackaged) dialog.showErrorBox(appFacts.name, message);
  else console.error(message);
  app.exit(1);
});

/**
 * `Object.assign` returns its first argument, so `app` and `appEvents` are one object: what
 * windows emit there reaches listeners on `app`.
 */
export const app = Object.assign(appEvents, {
  isPackaged,
  name: appFacts.name,
  commandLine,
  getName: () => appFacts.name,
  getVersion: () => appFacts.version,
  getAppPath: () => appFolder,
  getPath: appPaths.get,
  setPath: appPaths.set,
  getLocale: () => Intl.DateTimeFormat().resolvedOptions().locale,
  isReady: () => isReady,
  whenReady: getReady,
  quit: () => void quit(),
  // Asks nobody: neither `before-quit` nor `close` is emitted. The flag comes first, because
  // destroying the last window would otherwise start `quit`. The call returns before the process
  // has ended, since `end` waits for the browsers.
  exit(code = 0) {
    isQuitting = true;
    for (const window of BrowserWindow.getAllWindows()) window.destroy();
    void end(code);
  },
  // Starts nothing yet; `end` reads the options, and a later call replaces them.
  relaunch(options: RelaunchOptions = {}) {
    relaunch = options;
  },
  requestSingleInstanceLock(additionalData: unknown = null): boolean {
    const start = { argv: process.argv, workingDirectory: process.cwd(), additionalData };
    // A lock already held is kept, and a failed attempt leaves null, so a later call tries again.
    // The folder is looked up now: a `userData` path must be set before.
    lock ??= takeInstanceLock(appPaths.get('userData'), start, (second) =>
      appEvents.emit(
        'second-instance',
        createEvent({}),
        second.argv,
        second.workingDirectory,
        second.additionalData,
      ),
    );
    return lock !== null;
  },
  hasSingleInstanceLock: () => lock !== null,
  releaseSingleInstanceLock() {
    lock?.release();
    lock = null;
  },
  setAsDefaultProtocolClient(scheme: string): boolean {
    record('app.setAsDefaultProtocolClient', scheme);
    return registerWithDesktop();
  },
  setAppUserModelId: (id: string) => record('app.setAppUserModelId', id),
  setAboutPanelOptions: (options: unknown) => record('app.setAboutPanelOptions', options),
  /** Only macOS has one. */
  dock:
    playedPlatform === 'darwin'
      ? {
          hide: () => record('app.dock.hide'),
          show: async () => record('app.dock.show'),
          setIcon: (image: unknown) => record('app.dock.setIcon', image),
        }
      : undefined,
  focus: () => BrowserWindow.getAllWindows()[0]?.focus(),
});
