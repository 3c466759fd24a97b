// Stands in for the `electron` module where its binary is missing: the same names and shapes on an
// installed Chromium, as far as the host uses them.
export { app } from './app';
export { BrowserWindow } from './browserWindow';
export { ClipboardItem, clipboard } from './clipboard';
export { crashReporter } from './crashReporter';
export { desktopCapturer } from './desktopCapturer';
export { dialog } from './dialog';
export { globalShortcut } from './globalShortcut';
export { ipcMain } from './ipcMain';
export { Menu, MenuItem } from './menu';
export { nativeImage } from './nativeImage';
export { nativeTheme } from './nativeTheme';
export { net } from './net';
export { Notification } from './notification';
export { powerMonitor, powerSaveBlocker } from './power';
export { safeStorage } from './safeStorage';
export { protocol } from './schemeServer';
export { screen } from './screen';
export { session } from './session';
export { ShareMenu } from './shareMenu';
export { shell } from './shell';
export { systemPreferences } from './systemPreferences';
export { Tray } from './tray';
export { WebContents as webContents } from './webContents';
export { WebContentsView } from './webContentsView';
