import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { app, nativeTheme, session } from 'electron';
import { accounts } from './accounts';
import { application } from './application';
import { extras } from './extras/extras';
import { grantReal } from './fileAccess';
import { registerFileIpc } from './fileIpc';
import { globalSubtitles } from './globalSubtitles/globalSubtitles';
import type { HostFamily } from './host';
import { interfaceUpdates } from './hotUi';
import { registerKvIpc } from './kvIpc';
import { lensFamily } from './lens/lensFamily';
import { mediaLibrary } from './library/mediaLibrary';
import { menu } from './menu';
import { openAnswersTo } from './openAnswers';
import { pageFiles } from './pageFiles';
import { limitPermissions } from './permissions';
import { growingFiles } from './prep';
import { reader } from './reader/reader';
import { shadow } from './shadow/shadow';
import { stageWindow } from './stageWindow';
import { updates } from './updater';
import { videoSite } from './videoSite';
import { reloadWhenBuilt } from './watchPages';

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
    start({ servicePage }) {
      const isReader = (id?: number) =>
        id !== undefined && id === servicePage.window()?.webContents.id;
      openAnswersTo(session.defaultSession, isReader);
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
        finalSizeOf: (path) => growingFiles.get(path)?.total,
      });
    },
  },
  mediaLibrary,
  stageWindow,
  globalSubtitles,
  shadow,
  reader,
  videoSite,
  application,
  menu,
  lensFamily,
  extras,
  updates,
  {
    name: 'theme',
    start({ chrome }) {
      nativeTheme.on('updated', chrome.paintOverlays);
    },
  },
  accounts,
  {
    name: 'film to try',
    start({ mode, env, grants }) {
      if (mode.dev && env.TESSALINE_SAMPLE) void grantReal(grants, env.TESSALINE_SAMPLE);
    },
  },
  {
    name: 'dock icon',
    start({ mode, uiDir }) {
      const icon = join(uiDir, 'icon', '128.png');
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
