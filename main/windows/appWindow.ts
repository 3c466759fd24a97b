/*
 * Builds the main window from the run mode, the platform and the current dark setting, then
 * prepares its page and loads the application into it. Whatever guards or watches the page is
 * attached before loadURL, so the first load already runs under it. The window is returned at
 * once, while the page is still loading; onLoaded tells when it is there.
 */
import { BrowserWindow } from 'electron';
import { FIRST_SIZE, SMALLEST_SIZE } from '../../src/platform/windowSizes';
import { addTrusted } from '../guards/ipcGuard';
import type { Log } from '../lifecycle/fileLog';
import type { RunMode } from '../lifecycle/runMode';
import { fitScreen } from './fitScreen';
import { reloadWhenGone } from './reloadWhenGone';
import { type OwnPageScripts, ownPage } from './rightsOfOwnPages';
import { tellWhetherShown } from './tellWhetherShown';
import { bgFor, chromeFor, type WindowChrome } from './titleBars';
import {
  allowChildWindows,
  type ChildWindows,
  filterMenuShortcuts,
  stayOnOwnPages,
} from './whatPagesMayOpen';

const UI_URL = 'app://ui/ui/index.html';

/** Opens the application window and keeps its page in place. */
export function createAppWindow(deps: {
  readonly mode: RunMode;
  readonly platform: NodeJS.Platform;
  readonly scripts: OwnPageScripts;
  readonly chrome: WindowChrome;
  readonly darkNow: () => boolean;
  readonly children: ChildWindows;
  readonly log: Log;
  readonly onClosed: () => void;
  /** The page has loaded for the first time. */
  readonly onLoaded: () => void;
}): BrowserWindow {
  const { mode, platform, chrome } = deps;
  // Read once, so that the background and the title bar agree.
  const dark = deps.darkNow();
  const window = new BrowserWindow({
    ...fitScreen(FIRST_SIZE),
    ...SMALLEST_SIZE,
    backgroundColor: bgFor('main', dark),
    ...chromeFor('main', platform, dark),
    title: 'Tessaline',
    show: !mode.inactive,
    webPreferences: {
      ...ownPage(deps.scripts),
      autoplayPolicy: 'no-user-gesture-required',
      // Films with several sound tracks play the one that is studied.
      enableBlinkFeatures: 'AudioVideoTracks',
    },
  });
  // Unlike `show: true`, this doesn't take the focus from the window that somebody works in.
  if (mode.inactiveShown) window.showInactive();

  const page = window.webContents;
  addTrusted(page);
  chrome.adoptWinChrome(window, 'main');
  if (mode.mute) page.setAudioMuted(true);
  filterMenuShortcuts(page);
  allowChildWindows(page, deps.children);
  stayOnOwnPages(page);
  reloadWhenGone(page, deps);
  tellWhetherShown(window);
  window.on('closed', deps.onClosed);
  // A reload, as after an interface swap, emits the event again; `once` keeps onLoaded from
  // running a second time.
  page.once('did-finish-load', deps.onLoaded);
  // A failed load leaves the window empty; the log has the reason.
  window.loadURL(UI_URL).catch((error) => void deps.log(`应用页没加载上：${error}`));
  return window;
}
