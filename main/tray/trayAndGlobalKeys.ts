import { join } from 'node:path';
import { globalShortcut, ipcMain, Menu, nativeImage, Tray } from 'electron';
import { app as channels, type TrayState } from '../../src/bridge/channels/app';
import { type ExtrasConfig, type GlobalKeyId, globalKeysFor } from '../../src/keys/globalKeys';
import { isRecord } from '../../src/outsideData/checks';
import { answerCall, createHear, hearSend } from '../bridge/hostChannels';
import type { HostFamily } from '../host';
import { createMiniPlayer, MINI_WINDOW } from '../windows/miniPlayerWindow';
import { bindGlobalKeys } from './bindGlobalKeys';
import { trayMenu } from './trayMenu';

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
    const fire = (id: GlobalKeyId) => {
      const run = globalKeyActions.get(id);
      if (run) run();
      else tellApp(channels.onGlobalKey, id);
    };
    let studied: TrayState | null = null;
    const mini = createMiniPlayer({ isQuiet: mode.inactive });
    childWindows.set('tessaline-mini', { options: () => MINI_WINDOW, adopt: mini.adopt });
    // Held here, since an icon that nobody holds disappears.
    let tray: Tray | null = null;

    function showTray(): Tray {
      const size = isWindows ? 16 : 18;
      const image = nativeImage
        .createFromPath(join(uiDir, 'icon', '32.png'))
        .resize({ width: size, height: size });
      image.setTemplateImage(false);
      const shown = new Tray(image);
      shown.setToolTip('Tessaline');
      shown.on('click', () => mini.clickIcon(shown.getBounds()));
      shown.on('right-click', () => {
        const items = trayMenu(studied, { fire, open: toFront }, isWindows);
        shown.popUpContextMenu(Menu.buildFromTemplate(items));
      });
      return shown;
    }
    function hideTray() {
      tray?.destroy();
      tray = null;
    }

    answerCall(ipcMain, channels.setExtras, { read: readConfig }, ([config]) => {
      if (!isEnabled) return [];
      if (config.tray) tray ??= showTray();
      else hideTray();
      return bindGlobalKeys(globalShortcut, config, keys, (id) => {
        if (id === 'mini') mini.toggle(tray?.getBounds() ?? null);
        else fire(id);
      });
    });
    createHear(ipcMain)(channels.hideMini, [], mini.hide);
    hearSend(ipcMain, channels.trayState, { read: readState }, ([state]) => {
      studied = state;
    });

    return {
      close() {
        if (isEnabled) globalShortcut.unregisterAll();
        hideTray();
      },
    };
  },
};
