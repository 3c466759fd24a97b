// What people unpack on Linux: one folder, in which updates put each version beside the one before.
import { execFileSync } from 'node:child_process';
import {
  chmodSync,
  cpSync,
  mkdirSync,
  mkdtempSync,
  renameSync,
  rmSync,
  symlinkSync,
} from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const START_SCRIPT = fileURLToPath(new URL('../../packaging/start.sh', import.meta.url));

/** Packs the folder of one version, which is gone afterwards. */
export function writeLinuxArchive(version: string, folder: string, archive: string): void {
  const stage = mkdtempSync(join(dirname(folder), 'archive-'));
  const top = join(stage, 'Tessaline');
  mkdirSync(top);
  renameSync(folder, join(top, `app-${version}`));
  symlinkSync(`app-${version}`, join(top, 'app'));
  cpSync(START_SCRIPT, join(top, 'tessaline'));
  chmodSync(join(top, 'tessaline'), 0o755);
  mkdirSync(dirname(archive), { recursive: true });
  // Whoever unpacks it as root would get files of a stranger's.
  const owner = ['--owner=0', '--group=0', '--numeric-owner'];
  execFileSync('tar', ['-czf', archive, ...owner, '-C', stage, 'Tessaline']);
  rmSync(stage, { recursive: true });
}
