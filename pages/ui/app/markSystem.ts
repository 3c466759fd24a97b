import type { Bridge } from '../../../src/bridge/channels';
import { desktopPlatform } from '../../../src/platform/desktopPlatform';
import { markTitlebarOverlap } from './windowsBar';

/** Tells the styles which system this is, and what of the window lies over the page's corner. */
export function markSystem(platform: Bridge['platform'], page: Document): void {
  const { dataset } = page.documentElement;
  dataset.os = desktopPlatform();
  if (platform === 'win32') {
    dataset.corner = 'menu';
    markTitlebarOverlap(page);
  } else if (platform === 'darwin') dataset.corner = 'lights';
}
