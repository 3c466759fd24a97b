/*
 * Assembles what the application channels need from Electron and the host, and registers them.
 * Page requests flow in through registerAppChannels; routes and sleep events flow back through
 * tellApp. The returned handle lets go of what start took: the display blocker at quit, the
 * suspend listener at close.
 */
import { join } from 'node:path';
import { app, ipcMain, powerMonitor, powerSaveBlocker, shell } from 'electron';
import { app as events } from '../../src/bridge/channels/app';
import { FEED_URL } from '../../src/reader/feedSchemes';
import type { KvStore } from '../data/kv';
import type { HostFamily } from '../host';
import { setMenuEnabled } from '../menu';
import { mainUiLang } from '../uiLang';
import { interfaceLabel } from '../updates/interface';
import { registerAppChannels } from './appChannels';
import { createKeepAwake } from './keepAwake';
import { createOpenPage } from './openPage';
import { noteRunVersion } from './runVersion';
import { loadNativeAuth } from './signInSheet';

/** What stands on the bridge object itself. */
export const application: HostFamily = {
  name: 'application',
  start({ platform, env, resourceDir, kv, chrome, handOver, window, tellApp, toFront, grants }) {
    const keepAwake = createKeepAwake(powerSaveBlocker);
    registerAppChannels(ipcMain, {
      app,
      shell,
      interfaceLabel,
      noticesFile: join(resourceDir, 'THIRD_PARTY_NOTICES.md'),
      window,
      nativeAuth: loadNativeAuth({
        platform,
        env,
        addOnFile: app.isPackaged
          ? join(resourceDir, 'native', 'sign_in.node')
          : join(resourceDir, 'native', 'sign-in', 'build', 'Release', 'sign_in.node'),
      }),
      openPage: createOpenPage({
        // Wrapped in a function so that openExternal is called as a method of shell and gets the
        // address alone.
        openExternal: (address) => shell.openExternal(address),
        route: (path) => tellApp(events.onRoute, path),
        openFeed: handOver.feedFromSystem,
      }),
      toFront,
      keepAwake,
      // The next start may read whatever is handed to it.
      keepWaiting: (things) =>
        handOver.keep(things.filter((thing) => FEED_URL.test(thing) || grants.allowed(thing))),
      // The menu state also serves as the moment to repaint the overlays and to store the
      // interface language.
      onMenuState(state) {
        setMenuEnabled(state);
        chrome.paintOverlays();
        rememberUiLang(kv);
      },
      updatedNotice: noteRunVersion(kv, { version: app.getVersion(), packaged: app.isPackaged }),
    });
    // One constant for both on and off: the listener is removed only when off gets the same
    // function.
    const tellSleep = () => tellApp(events.onSleep);
    powerMonitor.on('suspend', tellSleep);
    return {
      // Does nothing when no blocker is held, so it needs no check here.
      onQuit: () => keepAwake(false),
      close: () => powerMonitor.off('suspend', tellSleep),
    };
  },
};

/**
 * Runs on every menu state, so it writes only when the stored language differs from the current
 * one. On a first run the stored value is undefined and the language is written.
 */
function rememberUiLang(kv: KvStore) {
  const { desktopUiLang } = kv.get('local', ['desktopUiLang']);
  if (desktopUiLang !== mainUiLang()) kv.set('local', { desktopUiLang: mainUiLang() });
}
