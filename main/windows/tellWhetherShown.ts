import { setTimeout as delay } from 'node:timers/promises';
import type { BrowserWindow, WebContents } from 'electron';
import { app as channels } from '../../src/bridge/channels/app';
import { tellPage } from '../bridge/hostChannels';

const ANSWER_LIMIT_MS = 300;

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

/** The application quits: what the page has counted while it was seen can still be stored now. */
export async function endWatch(page: WebContents | null): Promise<void> {
  if (!page || page.isDestroyed()) return;
  tellPage(page, channels.onShown, false);
  // It has heard that when it answers. One that hangs holds nothing up.
  const answer = page.executeJavaScript('0').catch(() => {});
  await Promise.race([answer, delay(ANSWER_LIMIT_MS, undefined, { ref: false })]);
}
