/*
 * Decides from the windows, the sound and the system's idle time whether the pages can be reloaded
 * unnoticed. The refusals come first, so sound or another visible window outweighs a minimised
 * main window.
 */
import { type BrowserWindow, powerMonitor, webContents } from 'electron';

const IDLE_S = 600;

/** Whether nobody would notice that the pages are loaded anew. */
export function hotUiIdle(
  main: BrowserWindow | null,
  /** All of them. */
  windows: readonly BrowserWindow[],
): boolean {
  if (!main || main.isDestroyed()) return false;
  const pages = webContents.getAllWebContents();
  if (pages.some((page) => !page.isDestroyed() && page.isCurrentlyAudible())) return false;
  if (windows.some((window) => window !== main && !window.isDestroyed() && window.isVisible())) {
    return false;
  }
  if (main.isMinimized() || !main.isVisible()) return true;
  return !main.isFocused() && powerMonitor.getSystemIdleTime() >= IDLE_S;
}
