/*
 * Wires the view of the video site to the application: it supplies the window, the paths, the
 * system's browser and the ad blocker, and hands back the session and the closing step.
 */
import { dirname, join } from 'node:path';
import { ipcMain, shell } from 'electron';
import type { HostFamily } from '../host';
import { fetchKnown } from '../network';
import { buildInThread, createAdblock } from './adblock';
import { createYoutubeView } from './youtubeView';

/** The view of the video site. */
export const videoSite: HostFamily = {
  name: 'video site',
  start({ mode, userData, scripts, window, threadDir }) {
    const pane = createYoutubeView({
      window,
      viewScript: join(dirname(scripts.bridgeScript), 'videoSite.js'),
      mute: mode.mute,
      openExternal(address) {
        shell.openExternal(address).catch((error) => {
          console.warn('[Tessaline] 系统浏览器没打开：', error);
        });
      },
      adblock: createAdblock({
        cacheFile: join(userData, 'adblock-engine.bin'),
        enabled: () => true,
        fetch: fetchKnown,
        build: (sources) => buildInThread(threadDir, sources),
      }),
    });
    // No page can be opened before this call, which sets the session's permission handlers first
    // and then listens for `open`.
    pane.register(ipcMain);
    return { sessions: [pane.session], onQuit: pane.close };
  },
};
