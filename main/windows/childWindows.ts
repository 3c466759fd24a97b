/*
 * Describes the settings and panel windows and limits what pages may open, load and take from the
 * keyboard. Opening runs in two steps: the open handler looks up the frame name and gives Electron
 * that entry's options, then `did-create-window` guards the finished window and calls the entry's
 * `adopt`. Both steps read the same map, so an entry has to stay in it between them.
 */
import type { BrowserWindow, BrowserWindowConstructorOptions, Input, WebContents } from 'electron';
import { PANEL_WINDOW_SIZE, SETTINGS_WINDOW_SIZE } from '../../src/platform/windowSizes';
import type { RunMode } from '../lifecycle/runMode';
import { mt } from '../uiLang';
import { fitScreen } from './fitScreen';
import { bgFor, chromeFor, type WindowChrome } from './windowChrome';

export interface ChildWindow {
  /**
   * Called anew at each opening, before the window exists, so the screen's room and the run mode
   * read inside are those of that moment.
   */
  readonly options: () => BrowserWindowConstructorOptions;
  readonly adopt: (window: BrowserWindow) => void;
}

/** By the frame name under which the application page opens them. */
export type ChildWindows = ReadonlyMap<string, ChildWindow>;

/** Child windows have no bridge: the application page renders into them. */
const CHILD_PAGE = { sandbox: true, contextIsolation: true, nodeIntegration: false };

export function createChildWindows(deps: {
  readonly mode: RunMode;
  readonly platform: NodeJS.Platform;
  readonly chrome: WindowChrome;
  readonly darkNow: () => boolean;
}): Map<string, ChildWindow> {
  const { mode, platform, chrome, darkNow } = deps;
  const settingsBackground = bgFor('settings', darkNow());

  return new Map([
    [
      'tessaline-settings',
      {
        options: () => ({
          ...SETTINGS_WINDOW_SIZE,
          resizable: false,
          minimizable: false,
          maximizable: false,
          fullscreenable: false,
          autoHideMenuBar: true,
          backgroundColor: settingsBackground,
          show: !mode.inactive,
          ...chromeFor('settings', platform, darkNow()),
          title: mt('设置'),
        }),
        adopt(window) {
          chrome.adoptWinChrome(window, 'settings');
        },
      },
    ],
    [
      'tessaline-panel',
      {
        options: () => ({
          title: mt('学习面板'),
          ...fitScreen(PANEL_WINDOW_SIZE),
          minWidth: 320,
          minHeight: 480,
          autoHideMenuBar: true,
          ...chromeFor('panel', platform, darkNow()),
          backgroundColor: bgFor('panel', darkNow()),
          show: !mode.inactive,
        }),
        adopt(window) {
          chrome.adoptWinChrome(window, 'panel');
          // `show` is false in an inactive mode, so the window is created hidden; this call brings
          // it up without taking the focus.
          if (mode.inactiveShown) window.showInactive();
        },
      },
    ],
  ]);
}

/** The page may open its own child windows, and nothing else. */
export function allowChildWindows(page: WebContents, children: ChildWindows): void {
  page.setWindowOpenHandler(({ url, frameName }) => {
    // Both must fit: a known name with a web address gives undefined and is denied, and so is a
    // blank page under an unknown name.
    const child = url === 'about:blank' ? children.get(frameName) : undefined;
    if (!child) return { action: 'deny' };
    return {
      action: 'allow',
      overrideBrowserWindowOptions: { ...child.options(), webPreferences: CHILD_PAGE },
    };
  });
  // The guards go on before `adopt`, which may already show the window.
  page.on('did-create-window', (window, { frameName }) => {
    stayOnOwnPages(window.webContents);
    filterMenuShortcuts(window.webContents);
    window.webContents.setWindowOpenHandler(() => ({ action: 'deny' }));
    // It is drawn by the page, which opens it anew when it is back.
    const close = () => window.destroy();
    // `destroy` skips the window's `close` event but still emits `closed`, so the line below runs
    // in this case too.
    page.on('render-process-gone', close);
    // The page outlives its children; without this, each opening would leave one more listener on
    // it, holding a destroyed window.
    window.once('closed', () => page.off('render-process-gone', close));
    children.get(frameName)?.adopt(window);
  });
}

export function stayOnOwnPages(page: WebContents): void {
  page.on('will-navigate', (event) => {
    // The slash after the host matters: without it, a longer host name that merely begins with
    // `ui` would pass as well.
    if (!event.url.startsWith('app://ui/')) event.preventDefault();
  });
}

/** Single keys belong to the page even where the menu shows them. */
export function filterMenuShortcuts(
  page: WebContents,
  isForMenu = ({ meta, control, alt }: Input) => meta || control || alt,
): void {
  // This event comes before the menu acts on a key, so the switch is set afresh for each one: a
  // plain K makes the menu ignore it, Ctrl+K lets the menu have it.
  page.on('before-input-event', (_event, input) => {
    page.setIgnoreMenuShortcuts(!isForMenu(input));
  });
}
