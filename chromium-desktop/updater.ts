// Stands in for `electron-updater` in the same builds that this folder stands in for `electron`.
// An installation that can update itself is a link to the folder of its version: the new version is
// unpacked beside it, and the link then changes in one step, so that some version always starts.
import { spawn } from 'node:child_process';
import { EventEmitter, once } from 'node:events';
import { lstatSync, realpathSync, renameSync, rmSync, symlinkSync } from 'node:fs';
import { mkdir, readdir, rename, rm } from 'node:fs/promises';
import { basename, dirname, join, relative } from 'node:path';
import { appEvents } from './appEvents';
import { appFacts, appFolder, isPackaged } from './appPaths';
import { fetchAsHost } from './net';
import { downloadBuild, type FoundBuild, readChannelFile } from './updateFeed';

/** The link, as the application was started by it. */
const installation = dirname(dirname(appFolder));

const isLink = () => isPackaged && lstatSync(installation).isSymbolicLink();

/** Above 0 for newer versions than this one. */
const compareToOurs = (version: string): number =>
  version.localeCompare(appFacts.version, 'en', { numeric: true });

/** Versions that this one has come after, and what was left of their downloads. */
async function removeOlder() {
  if (!isLink()) return;
  const start = `${basename(installation)}-`;
  for (const name of await readdir(dirname(installation))) {
    const version = name.startsWith(start) ? name.slice(start.length) : '';
    if (!/^\d/.test(version) || compareToOurs(version) >= 0) continue;
    await rm(join(dirname(installation), name), { recursive: true, force: true });
  }
}

async function unpack(archive: string, folder: string) {
  const draft = `${folder}.part`;
  await rm(draft, { recursive: true, force: true });
  await mkdir(draft);
  // The version lies beside the link to it, in the folder that people unpack.
  const args = ['-xzf', archive, '-C', draft, '--strip-components=2'];
  const tar = spawn('tar', args, { stdio: 'ignore' });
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
  await removeOlder().catch((error: unknown) => autoUpdater.logger?.warn(error));
  try {
    const found = await readChannelFile(fetchAsHost, feed);
    if (compareToOurs(found.version) > 0) {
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
