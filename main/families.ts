/*
 * Puts the main process together as one list of units, each with a name and a `start` that
 * receives the host. Some units come whole from their own modules. The inline ones take a few
 * parts from the host, such as `kv`, `grants` or `window`, and hand them to a register function,
 * so units share state through the host and not through each other. Units that only serve
 * development look at `mode` first and do nothing otherwise.
 */
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { app, ipcMain, nativeTheme, session } from 'electron';
import { vault } from '../src/bridge/channels/vault';
import { trackCipher } from './account/cryptKey';
import { withDevLogin } from './account/devLogin';
import { createSecureStore, registerVaultIpc, systemCipher } from './account/secureStore';
import { application } from './application/application';
import { registerKvIpc } from './data/kvChannels';
import { grantReal } from './files/fileAccess';
import { registerFileIpc } from './files/fileChannels';
import { mediaLibrary } from './filmLibrary/mediaLibrary';
import { globalSubtitles } from './globalSubtitles/globalSubtitles';
import { limitPermissions } from './guards/permissions';
import { checkSiteAnswers } from './guards/siteAnswers';
import type { HostFamily } from './host';
import { lensFamily } from './lens/lensFamily';
import { reloadWhenBuilt } from './lifecycle/watchPages';
import { menu } from './menu';
import { allowedOrigin, guard } from './network';
import { pageFiles } from './pageFiles/pageFiles';
import { growingFiles } from './prep';
import { reader } from './reader/reader';
import { recordings } from './recordings/recordings';
import { trayAndGlobalKeys } from './tray/trayAndGlobalKeys';
import { updates } from './updates/application';
import { interfaceUpdates } from './updates/interface';
import { stageWindow } from './youtube/stageWindow';
import { videoSite } from './youtube/youtube';

/** They start in this order, and each may rely on those before it. */
export const families: readonly HostFamily[] = [
  {
    name: 'permissions',
    start() {
      limitPermissions(session.defaultSession);
    },
  },
  {
    name: 'answers of other servers',
    start(host) {
      // The window is looked up on each call, because it may not exist yet when this starts.
      // Without the check for undefined, a request with no id would equal the id of a missing
      // window.
      const isReader = (id?: number) =>
        id !== undefined && id === host.backgroundPage.window()?.webContents.id;
      const ses = session.defaultSession;
      // The covers and the sound that our pages load.
      const { isFromInside } = guard(ses, allowedOrigin(host), ['media', 'image']);
      checkSiteAnswers(ses, isReader, isFromInside);
    },
  },
  interfaceUpdates,
  pageFiles,
  {
    name: 'key-value store',
    start({ kv }) {
      registerKvIpc(kv);
    },
  },
  {
    name: 'files',
    start({ grants, window }) {
      registerFileIpc(grants, window, {
        // Undefined for a path that is not in the map, which makes the file channels use the size
        // on disk.
        finalSizeOf: (path) => growingFiles.get(path)?.total,
      });
    },
  },
  mediaLibrary,
  stageWindow,
  globalSubtitles,
  recordings,
  reader,
  videoSite,
  application,
  menu,
  lensFamily,
  trayAndGlobalKeys,
  updates,
  {
    name: 'theme',
    start({ chrome }) {
      nativeTheme.on('updated', chrome.paintOverlays);
    },
  },
  // The secrets of the signed-in account, and the change from one account to another.
  {
    name: 'accounts',
    start({ mode, kv, scopes, backgroundPage, tellApp }) {
      const cipher = trackCipher(systemCipher).cipher;
      // The page is told through `vault.onFailed` when the store reports a failure, so `tellApp`
      // has to work by the time that happens.
      const store = createSecureStore(kv, cipher, () => tellApp(vault.onFailed));
      registerVaultIpc(
        ipcMain,
        mode.skipLogin ? withDevLogin(store) : store,
        backgroundPage.isSender,
      );
      scopes.register(ipcMain, backgroundPage.isSender);
      // Set on each start in this mode, whatever status an earlier run had left.
      if (mode.skipLogin) kv.set('local', { accountStatus: { state: 'signed-in' } });
    },
  },
  {
    name: 'film to try',
    start({ mode, env, grants }) {
      // Not awaited: the path as given is granted before `start` returns, and the real path behind
      // links follows a little later.
      if (mode.dev && env.TESSALINE_SAMPLE) void grantReal(grants, env.TESSALINE_SAMPLE);
    },
  },
  {
    name: 'dock icon',
    start({ mode, uiDir }) {
      const icon = join(uiDir, 'icon', '128.png');
      // `app.dock` exists on macOS only, hence the optional call.
      if (mode.dev && !mode.inactive && existsSync(icon)) app.dock?.setIcon(icon);
    },
  },
  {
    name: 'page watch',
    start({ mode, env, uiDir }) {
      if (mode.dev && env.TESSALINE_WATCH === '1') reloadWhenBuilt(uiDir);
    },
  },
];
