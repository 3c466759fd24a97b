// First step of `npm start` and `npm test`. It runs on whatever Node the machine has, before any
// package is there, so it uses nothing but old, plain Node.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { accessSync, constants, existsSync, lstatSync, readFileSync, writeFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
const stampFile = join(root, 'node_modules', '.tessaline-installed');

const DEBIAN_PACKAGES = {
  chromium: 'chromium',
  ffmpeg: 'ffmpeg',
  'Noto CJK fonts': 'fonts-noto-cjk',
  'Noto fonts': 'fonts-noto-core',
};

function run(command, args, options = {}) {
  return spawnSync(command, args, { cwd: root, stdio: 'inherit', ...options }).status === 0;
}

function isOnPath(...names) {
  return names.some((name) =>
    (process.env.PATH ?? '').split(delimiter).some((folder) => {
      try {
        accessSync(join(folder, name), constants.X_OK);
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

function missingPrograms() {
  const missing = [];
  if (
    !process.env.TESSALINE_CHROMIUM &&
    !isOnPath('chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable')
  ) {
    missing.push('chromium');
  }
  if (!isOnPath('ffmpeg')) missing.push('ffmpeg');
  if (process.platform === 'linux') {
    if (!existsSync('/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc'))
      missing.push('Noto CJK fonts');
    if (!existsSync('/usr/share/fonts/truetype/noto/NotoSerif-Regular.ttf'))
      missing.push('Noto fonts');
  }
  return missing;
}

function installPrograms() {
  if (process.platform !== 'linux') return;
  const missing = missingPrograms();
  if (missing.length === 0) return;
  const packages = missing.map((name) => DEBIAN_PACKAGES[name]);
  const isDebianRoot = process.getuid?.() === 0 && isOnPath('apt-get');
  if (isDebianRoot) {
    console.log(`Installing ${packages.join(', ')} …`);
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
    const quiet = { env, stdio: ['ignore', 'ignore', 'inherit'] };
    run('apt-get', ['update', '-qq'], quiet);
    if (run('apt-get', ['install', '-y', '-qq', ...packages], quiet)) return;
  }
  console.log(`Missing: ${missing.join(', ')}. On Debian: sudo apt install ${packages.join(' ')}`);
}

installPackages();
installPrograms();
