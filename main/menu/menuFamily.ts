/*
 * Connects the menu to the running application. At the start it installs the menu with actions
 * that reach the page, the browser or a dialog, and then listens for the page's wish to open the
 * menu at a point.
 */
import { app, dialog, ipcMain, shell } from 'electron';
import { app as channels } from '../../src/bridge/channels/app';
import { isNumber, isRecord } from '../../src/outsideData/checks';
import { deployment } from '../../src/settings/serversAndAddresses';
import { createHear } from '../bridge/hostChannels';
import { isTrusted } from '../guards/ipcGuard';
import type { HostFamily } from '../host';
import { mt } from '../uiLang';
import { checkForUpdatesNow } from '../updates/application';
import { installMenu, popUpMenu } from './appMenu';

/** A point of the page, in pixels. */
const isPoint = (value: unknown): value is { readonly x: number; readonly y: number } =>
  isRecord(value) && isNumber(value.x) && isNumber(value.y);

/**
 * The version is read once and serves both the system's about panel and the dialog.
 */
export const menu: HostFamily = {
  name: 'menu',
  start({ platform, window, tellApp }) {
    const version = app.getVersion();
    app.setAboutPanelOptions({ applicationName: 'Tessaline', applicationVersion: version });
    installMenu(platform, {
      send: (id) => tellApp(channels.onMenu, id),
      openSite: () => void shell.openExternal(deployment.siteUrl),
      checkForUpdates: app.isPackaged ? checkForUpdatesNow : null,
      writeFeedback: () => void shell.openExternal(`mailto:${deployment.supportAddress}`),
      showAbout: () =>
        void dialog.showMessageBox({
          type: 'info',
          title: mt('关于 Tessaline'),
          message: `Tessaline ${version}`,
        }),
    });
    // Being trusted isn't enough: the sender must be the page of the current window, which is
    // looked up for each message.
    const hear = createHear(ipcMain, {
      accepts: (sender) => isTrusted(sender) && sender.sender === window()?.webContents,
    });
    hear(channels.popupMenu, [isPoint], ({ x, y }) => {
      // The window may be gone by now; then nothing opens.
      const shown = window();
      if (shown) popUpMenu(shown, x, y);
    });
    return undefined;
  },
};
