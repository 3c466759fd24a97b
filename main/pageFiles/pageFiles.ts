/*
 * Answers the `app` scheme through `handleAppRequest`, and notes the use of a media file whenever
 * its token is resolved to a path.
 */
import { protocol } from 'electron';
import { fs } from '../../src/bridge/channels/fs';
import type { HostFamily } from '../host';
import { growingFiles, noteFixedUse } from '../prep';
import { interfaceFile } from '../updates/interface';
import { handleAppRequest } from './appProtocol';

/** Our own pages, and the media files that they play. */
export const pageFiles: HostFamily = {
  name: 'page files and media',
  start({ uiDir, userData, grants, tellApp }) {
    protocol.handle('app', (request) =>
      handleAppRequest(request, {
        uiDir,
        uiFile: interfaceFile,
        mediaPath(token) {
          const file = grants.pathOf(token);
          // Not awaited, so the answer doesn't wait for the note. A player that asks for several
          // spans comes through here each time.
          if (file) void noteFixedUse(userData, file);
          return file;
        },
        growing: growingFiles,
        onMediaMissing: (token) => tellApp(fs.onMediaMissing, token),
      }),
    );
  },
};
