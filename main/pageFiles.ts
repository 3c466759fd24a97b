/*
 * Answers the `app` scheme by handing each request to `handleAppRequest`: page files are looked up
 * through `interfaceFile`, media tokens through the grants, and a granted file that is gone is
 * reported with `tellApp`.
 */
import { protocol } from 'electron';
import { fs } from '../src/bridge/channels/fs';
import { handleAppRequest } from './appProtocol';
import type { HostFamily } from './host';
import { interfaceFile } from './hotUi';
import { growingFiles } from './prep';

/** Our own pages, and the media files that they play. */
export const pageFiles: HostFamily = {
  name: 'page files and media',
  start({ uiDir, grants, tellApp }) {
    protocol.handle('app', (request) =>
      handleAppRequest(request, {
        uiDir,
        uiFile: interfaceFile,
        mediaPath: grants.pathOf,
        growing: growingFiles,
        onMediaMissing: (token) => tellApp(fs.onMediaMissing, token),
      }),
    );
  },
};
