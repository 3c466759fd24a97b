/*
 * Starts the lens and the system translation with one shared helper process. The shortcut actions
 * and the lens window's entry are put into the host's maps, through which the host can run `pick`
 * and `snip` and hand over the opened window; on quitting, the helper is closed.
 */
import { desktopCapturer, ipcMain, screen, shell, systemPreferences } from 'electron';
import type { HostFamily } from '../host';
import { filterMenuShortcuts } from '../windows/whatPagesMayOpen';
import { registerSystemMt } from './appleTranslation';
import { askUser } from './askUser';
import { captureBy } from './captureRegion';
import { createHelperProgram, findHelper } from './helperProgram';
import { createLens, LENS_WINDOW } from './lens';

/** What macOS reads and translates for the learner, through one helper program. */
export const lensFamily: HostFamily = {
  name: 'lens and system translation',
  start({ mode, platform, env, resourceDir, childWindows, globalKeyActions, window, tellApp }) {
    const helper = createHelperProgram(findHelper({ packaged: !mode.dev, resourceDir, env }));
    // Passed to both features, so they use the same helper and are enabled together, on macOS
    // alone.
    const shared = {
      helper,
      isEnabled: platform === 'darwin',
      openExternal: (address: string) => shell.openExternal(address),
      ask: askUser,
      ipc: ipcMain,
    };
    const lens = createLens({
      ...shared,
      window,
      tellApp,
      screen,
      systemPreferences,
      // Just the request matters, not the pictures, so the thumbnails are kept at 1 by 1.
      askScreen: () =>
        desktopCapturer.getSources({ types: ['screen'], thumbnailSize: { width: 1, height: 1 } }),
      isQuiet: mode.inactive,
      capture: captureBy(mode.dev ? env.TESSALINE_SCREENCAPTURE : undefined),
    });
    globalKeyActions.set('lens', lens.pick);
    globalKeyActions.set('ocr', lens.snip);
    childWindows.set('tessaline-lens', {
      options: () => LENS_WINDOW,
      adopt(opened) {
        lens.adopt(opened);
        // The menu bar on the screen is another program's: of ours, only copying is meant.
        filterMenuShortcuts(opened.webContents, ({ meta, key }) => meta && key === 'c');
      },
    });
    registerSystemMt(shared);
    return { onQuit: helper.close };
  },
};
