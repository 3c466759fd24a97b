// First step of `npm start` and `npm test`. It runs on whatever Node the machine has, before any
// package is there, so it uses nothing but old, plain Node.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
  accessSync,
  constants,
  existsSync,
  lstatSync,
  mkdirSync,
  readFileSync,
  writeFileSync,
} from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
const stampFile = join(root, 'node_modules', '.tessaline-installed');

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

function installPackages() {
  if (usesLinkedPackages()) return;
  const lock = createHash('sha256')
    .update(readFileSync(join(root, 'package-lock.json')))
    .update(`${process.platform}-${process.arch}`)
    .digest('hex');
  if (existsSync(stampFile) && readFileSync(stampFile, 'utf8') === lock) return;
  console.log('Installing packages …');
  const npm = process.platform === 'win32' ? 'npm.cmd' : 'npm';
  // Its warnings are about the machine's own Node, which only runs this script.
  const args = ['ci', '--no-fund', '--no-audit', '--loglevel=error'];
  if (!run(npm, args, { shell: process.platform === 'win32' })) {
    console.error('The packages could not be installed: see the lines above.');
    process.exit(1);
  }
  writeFileSync(stampFile, lock);
}

/** Tests always use Chromium; the application does where Electron has not come, or has no display. */
function needsChromium() {
  const { TESSALINE_CHROMIUM, DISPLAY, WAYLAND_DISPLAY, npm_lifecycle_event: script } = process.env;
  if (TESSALINE_CHROMIUM) return false;
  const hasElectron = existsSync(join(root, 'node_modules', 'electron', 'path.txt'));
  return script !== 'start' || !hasElectron || !(DISPLAY || WAYLAND_DISPLAY);
}

function missingPrograms() {
  const missing = [];
  if (
    needsChromium() &&
    !isOnPath('chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable')
  ) {
    missing.push('chromium');
  }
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
  const folder = join(root, '.cache', 'apt');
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
  if (isDebianRoot) {
    console.log(`Installing ${packages.join(', ')} …`);
    run('apt-get', ['update', '-qq'], QUIET);
    if (run('apt-get', ['install', '-y', '-qq', ...packages], QUIET)) return;
  }
  console.log(`Missing: ${missing.join(', ')}. On Debian: sudo apt install ${packages.join(' ')}`);
}

installPackages();
installPrograms();
installJapaneseVoice();
