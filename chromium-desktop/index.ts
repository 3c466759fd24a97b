// Stands in for the `electron` module where its binary is missing: the same names and shapes on an
// installed Chromium, as far as the host uses them.
export { app } from './app';
export { BrowserWindow } from './browserWindow';
export { crashReporter } from './crashReporter';
export { dialog } from './dialog';
export { ipcMain } from './ipcMain';
export { nativeTheme } from './nativeTheme';
export { powerMonitor, powerSaveBlocker } from './power';
export { safeStorage } from './safeStorage';
export { protocol } from './schemeServer';
export { screen } from './screen';
export { session } from './session';
export { shell } from './shell';
export { WebContents as webContents } from './webContents';
