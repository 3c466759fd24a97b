// First step of `npm start` and `npm test`. It runs on whatever Node the machine has, before any
// package is there, so it uses nothing but old, plain Node.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
  accessSync,
  constants,
  existsSync,
  lstatSync,
  mkdirSync,
  readFileSync,
  rmSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { delimiter, join } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
const cache = join(root, '.cache');
const stampFile = join(root, 'node_modules', '.tessaline-installed');
const isStart = process.env.npm_lifecycle_event === 'start';

const DEBIAN_PACKAGES = {
  chromium: 'chromium',
  ffmpeg: 'ffmpeg',
  'Noto CJK fonts': 'fonts-noto-cjk',
  'Noto fonts': 'fonts-noto-core',
  // These speak and listen for the podcasts of `npm run services`, and for tests.
  open_jtalk: 'open-jtalk open-jtalk-mecab-naist-jdic',
  flite: 'flite',
  'espeak-ng': 'espeak-ng',
  pocketsphinx_continuous: 'pocketsphinx pocketsphinx-en-us',
};
const CHROMIUM = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
/** Elsewhere only ffmpeg is asked for: nothing of the others is there, and a hum takes their place. */
const FFMPEG_ELSEWHERE = { darwin: 'brew install ffmpeg', win32: 'winget install ffmpeg' };
const JAPANESE_VOICE = 'hts-voice-nitech-jp-atr503-m001';

function run(command, args, options = {}) {
  return spawnSync(command, args, { cwd: root, stdio: 'inherit', ...options }).status === 0;
}

function isOnPath(...names) {
  const ending = process.platform === 'win32' ? '.exe' : '';
  return names.some((name) =>
    (process.env.PATH ?? '').split(delimiter).some((folder) => {
      try {
        accessSync(join(folder, name + ending), constants.X_OK);
        return true;
      } catch {
        return false;
      }
    }),
  );
}

/** A linked folder belongs to another checkout, and installing would empty it there. */
function usesLinkedPackages() {
  return (
    lstatSync(join(root, 'node_modules'), { throwIfNoEntry: false })?.isSymbolicLink() ?? false
  );
}

/** Started from this folder, whose files it needs as they are. */
async function isApplicationOpen() {
  // Without the packages, and the Node that comes with them, nothing can have been started.
  if (!process.features.typescript) return false;
  const { isInstanceRunning } = await import('../chromium-desktop/singleInstance.ts');
  return isInstanceRunning(cache);
}

/** npm takes no notice of Control+C while it installs, and would go on beside the next start. */
function runNpm(args) {
  const isWindows = process.platform === 'win32';
  const npm = spawn(isWindows ? 'npm.cmd' : 'npm', args, {
    cwd: root,
    stdio: 'inherit',
    shell: isWindows,
  });
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
    process.once(signal, () => {
      npm.kill('SIGKILL');
      process.exit(1);
    });
  }
  return new Promise((resolve) => {
    npm.once('error', () => resolve(false));
    npm.once('exit', (code) => resolve(code === 0));
  });
}

const SIGN_OF_LIFE_MS = 1000;

/** Two at once would delete each other's files. The one at work keeps touching a file. */
async function oneAtATime(install) {
  const sign = join(cache, 'installing');
  const isAlive = () => {
    const { mtimeMs = 0 } = statSync(sign, { throwIfNoEntry: false }) ?? {};
    return Date.now() - mtimeMs < 5 * SIGN_OF_LIFE_MS;
  };
  if (isAlive()) console.log('Another start is installing packages …');
  while (isAlive()) await delay(SIGN_OF_LIFE_MS);
  mkdirSync(cache, { recursive: true });
  writeFileSync(sign, '');
  process.once('exit', () => rmSync(sign, { force: true }));
  const timer = setInterval(() => utimesSync(sign, new Date(), new Date()), SIGN_OF_LIFE_MS);
  await install();
  clearInterval(timer);
  rmSync(sign, { force: true });
}

const lock = () =>
  createHash('sha256')
    .update(readFileSync(join(root, 'package-lock.json')))
    .update(`${process.platform}-${process.arch}`)
    .digest('hex');

const hasPackages = () => existsSync(stampFile) && readFileSync(stampFile, 'utf8') === lock();

async function installPackages() {
  if (hasPackages()) return;
  console.log('Installing packages …');
  // Its warnings are about the machine's own Node, which only runs this script.
  if (!(await runNpm(['ci', '--no-fund', '--no-audit', '--loglevel=error']))) {
    console.error('The packages could not be installed: see the lines above.');
    process.exit(1);
  }
  writeFileSync(stampFile, lock());
}

/** Packages, what is built and what a start notes lie in the project's folder. */
function requireWritableFolder() {
  const names = ['.cache', 'dist', ...(hasPackages() ? [] : ['node_modules'])];
  for (const path of names.map((name) => join(root, name))) {
    const folder = existsSync(path) ? path : root;
    try {
      accessSync(folder, constants.W_OK);
    } catch {
      console.error(`You can't write to ${folder}, where Tessaline keeps what it builds.
Copy the project to a folder of your own, or make this one yours: sudo chown -R "$USER" "${root}"`);
      process.exit(1);
    }
  }
}

function missingPrograms() {
  const missing = [];
  // Whether a start needs it is known when Electron has been tried.
  const needsChromium = !isStart && !process.env.TESSALINE_CHROMIUM;
  if (needsChromium && !isOnPath(...CHROMIUM)) missing.push('chromium');
  for (const name of ['ffmpeg', 'open_jtalk', 'flite', 'espeak-ng', 'pocketsphinx_continuous']) {
    if (!isOnPath(name)) missing.push(name);
  }
  if (!existsSync('/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc'))
    missing.push('Noto CJK fonts');
  if (!existsSync('/usr/share/fonts/truetype/noto/NotoSerif-Regular.ttf'))
    missing.push('Noto fonts');
  return missing;
}

/**
 * The voice stands in a part of the archive that machines rarely list. It is read from the same
 * place as the main part, without a change to the machine's own list.
 */
function installJapaneseVoice() {
  if (!isDebianRoot || existsSync('/usr/share/hts-voice/nitech-jp-atr503-m001')) return;
  const format = ['--format', '$(SITE) $(RELEASE) contrib'];
  const filter = ['Created-By: Packages', 'Component: main'];
  const { stdout } = spawnSync('apt-get', ['indextargets', ...format, ...filter]);
  const [place] = String(stdout).split('\n');
  if (!place) return;
  const folder = join(cache, 'apt');
  mkdirSync(join(folder, 'lists', 'partial'), { recursive: true });
  const keys = '/usr/share/keyrings/debian-archive-keyring.gpg';
  const signed = existsSync(keys) ? `[signed-by=${keys}] ` : '';
  writeFileSync(join(folder, 'sources.list'), `deb ${signed}${place}\n`);
  const options = [
    `Dir::Etc::SourceList=${join(folder, 'sources.list')}`,
    'Dir::Etc::SourceParts=/dev/null',
    `Dir::State::Lists=${join(folder, 'lists')}`,
    'Dir::Cache::pkgcache=',
    'Dir::Cache::srcpkgcache=',
  ].flatMap((option) => ['-o', option]);
  run('apt-get', [...options, 'update', '-qq'], QUIET);
  run('apt-get', [...options, 'install', '--reinstall', '-y', '-qq', JAPANESE_VOICE], QUIET);
}

const isDebianRoot =
  process.platform === 'linux' && process.getuid?.() === 0 && isOnPath('apt-get');
const QUIET = {
  env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  stdio: ['ignore', 'ignore', 'inherit'],
};

function installFromDebian(packages) {
  console.log(`Installing ${packages.join(', ')} …`);
  run('apt-get', ['update', '-qq'], QUIET);
  return run('apt-get', ['install', '-y', '-qq', ...packages], QUIET);
}

function installPrograms() {
  if (process.platform !== 'linux') {
    const command = FFMPEG_ELSEWHERE[process.platform];
    if (isOnPath('ffmpeg')) return;
    console.log(`Missing: ffmpeg (${command}). Until it is there, the shows to try are silent.`);
    return;
  }
  const missing = missingPrograms();
  if (missing.length === 0) return;
  const packages = missing.flatMap((name) => DEBIAN_PACKAGES[name].split(' '));
  if (isDebianRoot && installFromDebian(packages)) return;
  console.log(`Missing: ${missing.join(', ')}. On Debian: sudo apt install ${packages.join(' ')}`);
}

requireWritableFolder();
if (process.argv.includes('--chromium')) {
  // A start has found that it cannot do without.
  if (isDebianRoot) installFromDebian(['chromium']);
} else if (!(await isApplicationOpen())) {
  if (!usesLinkedPackages() && !hasPackages()) await oneAtATime(installPackages);
  installPrograms();
  installJapaneseVoice();
} else if (!isStart) {
  console.error('Tessaline is open, and this would change files that it needs: close it first.');
  process.exit(1);
}
