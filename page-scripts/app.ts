// Runs in the application page and the background page before their own scripts.
import { contextBridge, ipcRenderer, webUtils } from 'electron';
import { createBridge, readDeployment } from './bridge';

contextBridge.exposeInMainWorld(
  'tessaline',
  createBridge(ipcRenderer, process, (file) => webUtils.getPathForFile(file)),
);

// Before the page's own scripts look for it.
const deployment = readDeployment(process.argv);
if (deployment) contextBridge.exposeInMainWorld('tessalineDeployment', deployment);
