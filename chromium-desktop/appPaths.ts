// The application's folders and its own facts, read from its package file.
import { existsSync, readFileSync } from 'node:fs';
import { homedir, tmpdir } from 'node:os';
import { basename, dirname, join, resolve } from 'node:path';

const { env, platform } = process;

interface Manifest {
  readonly name: string;
  readonly productName?: string;
  readonly version?: string;
}

/**
 * Climbs from the folder of the started script to the nearest one with a `package.json`. For
 * `/a/b/main.js` it looks in `/a/b`, `/a` and `/`.
 */
function findAppFolder(): string {
  for (let folder = dirname(resolve(process.argv[1] ?? '.')); ; folder = dirname(folder)) {
    if (existsSync(join(folder, 'package.json'))) return folder;
    // The root is its own parent, which ends the climb.
    if (folder === dirname(folder)) return process.cwd();
  }
}

export const appFolder = findAppFolder();

/** A packed application lies where the framework's own packages keep it. */
export const isPackaged = basename(dirname(appFolder)) === 'resources';
// An application in `/opt/x/resources/app` gets `/opt/x/resources`.
if (isPackaged) Object.assign(process, { resourcesPath: dirname(appFolder) });

function readManifest(): Manifest {
  try {
    return JSON.parse(readFileSync(join(appFolder, 'package.json'), 'utf8')) as Manifest;
  } catch {
    // A missing or broken package file does not stop the start; the version then falls back to
    // `0.0.0`.
    return { name: 'app' };
  }
}

const manifest = readManifest();

export const appFacts = {
  name: manifest.productName ?? manifest.name,
  version: manifest.version ?? '0.0.0',
};

/**
 * On Windows and Linux the environment goes before the usual place under the home folder.
 */
function settingsFolder(): string {
  switch (platform) {
    case 'darwin':
      return join(homedir(), 'Library', 'Application Support');
    case 'win32':
      return env.APPDATA ?? join(homedir(), 'AppData', 'Roaming');
    default:
      return env.XDG_CONFIG_HOME ?? join(homedir(), '.config');
  }
}

/** Linux desktops let people name these folders as they like. */
function personalFolder(key: string, usual: string): string {
  if (platform !== 'linux') return join(homedir(), usual);
  try {
    const names = readFileSync(join(settingsFolder(), 'user-dirs.dirs'), 'utf8');
    // With the `m` flag the pattern must fit one whole line, so lines commented out with `#` do
    // not count. `XDG_MUSIC_DIR="$HOME/Songs"` gives `Songs` in the home folder.
    const named = names.match(new RegExp(`^XDG_${key}_DIR="(.+)"$`, 'm'))?.[1];
    if (named) return named.replace('$HOME', homedir());
  } catch {
    // No such file: the usual names hold.
  }
  return join(homedir(), usual);
}

/**
 * Paths the host has set. They go before the usual ones.
 */
const chosen = new Map<string, string>();

function usualPath(name: string): string {
  switch (name) {
    case 'home':
      return homedir();
    case 'appData':
      return settingsFolder();
    case 'userData':
      return join(settingsFolder(), appFacts.name);
    case 'sessionData':
      // This and the next two ask `appPaths.get` instead of working the folder out, so they follow
      // a `userData` that the host has set, even one set later.
      return appPaths.get('userData');
    case 'logs':
      return join(appPaths.get('userData'), 'logs');
    case 'crashDumps':
      return join(appPaths.get('userData'), 'Crashpad');
    case 'temp':
      return tmpdir();
    case 'exe':
    case 'module':
      return process.execPath;
    case 'desktop':
      return personalFolder('DESKTOP', 'Desktop');
    case 'documents':
      return personalFolder('DOCUMENTS', 'Documents');
    case 'downloads':
      return personalFolder('DOWNLOAD', 'Downloads');
    case 'music':
      return personalFolder('MUSIC', 'Music');
    case 'pictures':
      return personalFolder('PICTURES', 'Pictures');
    case 'videos':
      return personalFolder('VIDEOS', platform === 'darwin' ? 'Movies' : 'Videos');
    default:
      // Reached only by a name that is neither known here nor set before, because `get` looks into
      // `chosen` first.
      throw new Error(`Failed to get '${name}' path`);
  }
}

export const appPaths = {
  // Worked out anew at each call; nothing but set paths is remembered.
  get: (name: string): string => chosen.get(name) ?? usualPath(name),
  set: (name: string, path: string): void => void chosen.set(name, path),
};
