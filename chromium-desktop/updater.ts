// Stands in for `electron-updater` in the same builds that this folder stands in for `electron`.
// An installation that can update itself is a link to the folder of its version: the new version is
// unpacked beside it, and the link then changes in one step, so that some version always starts.
import { spawn } from 'node:child_process';
import { EventEmitter, once } from 'node:events';
import { lstatSync, realpathSync, renameSync, rmSync, symlinkSync } from 'node:fs';
import { mkdir, rename, rm } from 'node:fs/promises';
import { basename, dirname, join, relative } from 'node:path';
import { appEvents } from './appEvents';
import { appFacts, appFolder, isPackaged } from './appPaths';
import { fetchAsHost } from './net';
import { downloadBuild, type FoundBuild, readChannelFile } from './updateFeed';

/** The link, as the application was started by it. */
const installation = dirname(dirname(appFolder));

const isLink = () => isPackaged && lstatSync(installation).isSymbolicLink();

function isNewer(version: string): boolean {
  return version.localeCompare(appFacts.version, 'en', { numeric: true }) > 0;
}

async function unpack(archive: string, folder: string) {
  const draft = `${folder}.part`;
  await rm(draft, { recursive: true, force: true });
  await mkdir(draft);
  const tar = spawn('tar', ['-xzf', archive, '-C', draft], { stdio: 'ignore' });
  const [code] = await once(tar, 'close');
  if (code !== 0) throw new Error(`tar ended with ${code}`);
  await rm(folder, { recursive: true, force: true });
  await rename(draft, folder);
}

/** The same program, file and arguments, now of the version that the link leads to. */
function startAgain(replaced: string) {
  const program = relative(replaced, process.execPath);
  const isOurs = !program.startsWith('..');
  const args = [...process.execArgv, ...process.argv.slice(1)];
  spawn(isOurs ? join(installation, program) : process.execPath, args, {
    detached: true,
    stdio: 'ignore',
  }).unref();
}

let feed = '';
let checking: Promise<null> | undefined;
/** The new version, unpacked. */
let next: { readonly folder: string; readonly version: string } | undefined;
let restarts = false;

const autoUpdater = Object.assign(new EventEmitter(), {
  autoDownload: true,
  autoInstallOnAppQuit: true,
  disableWebInstaller: true,
  logger: null as { warn(line: unknown): void } | null,
  /** Answers null when the downloaded file may be installed. */
  verifyUpdateCodeSignature: async (_publishers: string[], _file: string): Promise<string | null> =>
    null,
  setFeedURL({ url }: { url: string }) {
    feed = url;
  },
  checkForUpdates() {
    checking ??= look().finally(() => {
      checking = undefined;
    });
    return checking;
  },
  quitAndInstall() {
    if (!next) throw new Error('No version is ready to be installed');
    restarts = true;
    appEvents.emit('quit-wished');
  },
});

/** Node reports every broken connection as a TypeError, which says nothing to anybody. */
const asNetError = (error: unknown) =>
  error instanceof TypeError ? new Error('net::ERR_CONNECTION_CLOSED', { cause: error }) : error;

async function look(): Promise<null> {
  autoUpdater.emit('checking-for-update');
  try {
    const found = await readChannelFile(fetchAsHost, feed);
    if (isNewer(found.version)) {
      autoUpdater.emit('update-available', found);
      if (autoUpdater.autoDownload) await download(found);
    } else {
      autoUpdater.emit('update-not-available', found);
    }
  } catch (error) {
    autoUpdater.logger?.warn(error);
    autoUpdater.emit('error', asNetError(error));
  }
  return null;
}

async function download(found: FoundBuild) {
  const { version } = found;
  if (next?.version !== version) {
    if (!isLink()) throw new Error('Without app-update.yml there is nothing to replace');
    const folder = join(dirname(installation), `${basename(installation)}-${version}`);
    const archive = `${folder}.download`;
    try {
      await downloadBuild(fetchAsHost, found, archive, (percent) =>
        autoUpdater.emit('download-progress', { percent }),
      );
      const refusal = await autoUpdater.verifyUpdateCodeSignature([], archive);
      if (refusal !== null) {
        throw Object.assign(new Error(refusal), { code: 'ERR_UPDATER_INVALID_SIGNATURE' });
      }
      await unpack(archive, folder);
    } finally {
      await rm(archive, { force: true });
    }
    next = { folder, version };
  }
  autoUpdater.emit('update-downloaded', found);
}

appEvents.once('quit', () => {
  if (!next || !(restarts || autoUpdater.autoInstallOnAppQuit)) return;
  const replaced = realpathSync(installation);
  const link = `${installation}.next`;
  rmSync(link, { force: true });
  symlinkSync(basename(next.folder), link);
  renameSync(link, installation);
  if (restarts) startAgain(replaced);
});

export default { autoUpdater };
