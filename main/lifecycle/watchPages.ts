import { watch } from 'node:fs';
import { BrowserWindow } from 'electron';

const SETTLE_MS = 200;

/** For development: shows a new build of the pages as soon as it is written. */
export function reloadWhenBuilt(uiDir: string): void {
  let timer: NodeJS.Timeout | undefined;
  watch(uiDir, { recursive: true }, () => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      for (const window of BrowserWindow.getAllWindows()) {
        window.webContents.reloadIgnoringCache();
      }
    }, SETTLE_MS);
  });
}
