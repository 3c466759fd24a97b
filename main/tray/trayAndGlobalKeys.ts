/*
 * Ties the tray icon, the mini player and the system-wide shortcuts to messages from the app's
 * pages. The `setExtras` call decides whether the icon shows and which shortcuts are bound, and
 * `trayState` replaces the studied sentence that the menu draws on. A menu command and a shortcut
 * both end in `fire`, except that the `mini` shortcut toggles the small window beside the icon.
 */
import { globalShortcut, ipcMain } from 'electron';
import { app as channels, type TrayState } from '../../src/bridge/channels/app';
import {
  type ExtrasConfig,
  type GlobalKeyId,
  globalKeysFor,
} from '../../src/keys/whatGlobalKeysDo';
import { isRecord } from '../../src/outsideData/checks';
import { answerCall, createHear, hearSend } from '../bridge/hostChannels';
import type { HostFamily } from '../host';
import { createMiniPlayer, MINI_WINDOW } from '../windows/miniPlayerWindow';
import { bindGlobalKeys } from './bindGlobalKeys';
import { createTrayIcon } from './trayIcon';
import { trayMenu } from './trayMenu';

/**
 * Rebuilds the settings from untyped input: only a literal `true` switches something on, and key
 * entries whose value isn't a string are dropped. So `{ tray: 1, keys: { play: 5 } }` gives no
 * tray, no global and no keys.
 */
function readConfig([config]: readonly unknown[]): [ExtrasConfig] | null {
  if (!isRecord(config)) return null;
  const keys = Object.entries(isRecord(config.keys) ? config.keys : {}).filter(
    (entry): entry is [string, string] => typeof entry[1] === 'string',
  );
  return [
    {
      global: config.global === true,
      keys: Object.fromEntries(keys),
      tray: config.tray === true,
    },
  ];
}

/**
 * Anything but a record becomes `[null]`, which clears the studied sentence and leaves the short
 * menu.
 */
function readState([state]: readonly unknown[]): [TrayState | null] {
  if (!isRecord(state)) return [null];
  const text = (value: unknown) => (typeof value === 'string' ? value : '');
  return [
    {
      title: text(state.title),
      line: text(state.line),
      zh: text(state.zh),
      playing: state.playing === true,
      saved: state.saved === true,
    },
  ];
}

/** What the learner reaches while another program is in front: the tray and global shortcuts. */
export const trayAndGlobalKeys: HostFamily = {
  name: 'tray and global shortcuts',
  start({ mode, platform, env, uiDir, childWindows, globalKeyActions, tellApp, toFront }) {
    const isWindows = platform === 'win32';
    const isEnabled = !mode.inactive || env.TESSALINE_EXTRAS === '1';
    const keys = globalKeysFor(platform === 'darwin');
    // An action registered in the host wins; the app's page is told only where there is none.
    const fire = (id: GlobalKeyId) => {
      const run = globalKeyActions.get(id);
      if (run) run();
      else tellApp(channels.onGlobalKey, id);
    };
    let studied: TrayState | null = null;
    const mini = createMiniPlayer({ isQuiet: mode.inactive });
    childWindows.set('tessaline-mini', { options: () => MINI_WINDOW, adopt: mini.adopt });
    const icon = createTrayIcon({
      uiDir,
      isWindows,
      onClick: mini.clickIcon,
      // Built anew at every opening, so it shows the state that arrived last.
      menu: () => trayMenu(studied, { fire, open: toFront }, isWindows),
    });

    answerCall(ipcMain, channels.setExtras, { read: readConfig }, ([config]) => {
      if (!isEnabled) return [];
      if (config.tray) icon.show();
      else icon.hide();
      return bindGlobalKeys(globalShortcut, config, keys, (id) => {
        if (id === 'mini') mini.toggle(icon.bounds());
        else fire(id);
      });
    });
    createHear(ipcMain)(channels.hideMini, [], mini.hide);
    hearSend(ipcMain, channels.trayState, { read: readState }, ([state]) => {
      studied = state;
    });

    return {
      close() {
        // `unregisterAll` drops every shortcut of the application, so it runs only where this
        // family could have bound some.
        if (isEnabled) globalShortcut.unregisterAll();
        icon.hide();
      },
    };
  },
};
