import type { BrowserWindow } from 'electron';
import { app as channels } from '../../src/bridge/channels/app';
import { tellPage } from '../bridge/hostChannels';

/** Tells the page when nobody can see it: as it isn't throttled, the browser never does. */
export function tellWhetherShown(window: BrowserWindow): void {
  const page = window.webContents;
  let isShown = true;
  const tell = () => tellPage(page, channels.onShown, isShown);
  function note(isShownNow: boolean) {
    if (isShownNow === isShown) return;
    isShown = isShownNow;
    tell();
  }
  for (const event of ['hide', 'minimize'] as const) {
    window.on(event as 'hide', () => note(false));
  }
  for (const event of ['show', 'restore'] as const) {
    window.on(event as 'show', () => note(!window.isMinimized()));
  }
  // It may load anew meanwhile.
  page.on('did-finish-load', () => isShown || tell());
}
