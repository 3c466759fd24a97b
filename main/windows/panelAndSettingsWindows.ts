/*
 * Builds the entries for the settings and the panel, keyed by frame name. Whoever opens a window
 * takes `options` first and calls `adopt` with the result, as `allowChildWindows` does with such a
 * map.
 */
import { PANEL_WINDOW_SIZE, SETTINGS_WINDOW_SIZE } from '../../src/platform/windowSizes';
import type { RunMode } from '../lifecycle/runMode';
import { mt } from '../uiLang';
import { fitScreen } from './fitScreen';
import { bgFor, chromeFor, type WindowChrome } from './titleBars';
import type { ChildWindow } from './whatPagesMayOpen';

/** How the learning panel and the settings look in windows of their own. */
export function createPanelAndSettingsWindows(deps: {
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
          // Does nothing outside win32. There it records the window, so that `paintOverlays` can
          // recolour its buttons later, and undoes the `autoHideMenuBar` of the options.
          chrome.adoptWinChrome(window, 'settings');
        },
      },
    ],
    [
      'tessaline-panel',
      {
        // The size is worked out at each opening, so it follows the primary display of that
        // moment.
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
          // The options leave the window hidden in an inactive mode; this shows it without moving
          // the focus.
          if (mode.inactiveShown) window.showInactive();
        },
      },
    ],
  ]);
}
