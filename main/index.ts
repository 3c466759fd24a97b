// The host's entry. What has to stand before anything else is read, then all the rest, which this
// machine has compiled at an earlier start.
import { enableCompileCache } from 'node:module';
import { join, resolve } from 'node:path';
import { app } from 'electron';
import { makePrivate } from './data/makePrivate';

const { env } = process;

// The threads that read files. Each may wait long for a disk in the network, and with the usual four
// of them the whole application would.
env.UV_THREADPOOL_SIZE ??= '32';
// The single-instance lock belongs to this folder.
if (!app.isPackaged && env.TESSALINE_USER_DATA) {
  app.setPath('userData', resolve(env.TESSALINE_USER_DATA));
}

const userData = app.getPath('userData');
makePrivate(userData);
enableCompileCache(join(userData, 'compiled'));
await import('./startUp');
