// Runs in the application page and the service page before their own scripts.
import { contextBridge, ipcRenderer, webUtils } from 'electron';
import { createBridge } from './bridge';

contextBridge.exposeInMainWorld(
  'tessaline',
  createBridge(ipcRenderer, process, (file) => webUtils.getPathForFile(file)),
);
