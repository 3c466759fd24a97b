import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { join } from 'node:path';

/** Our files, new ones included, as paths from the project's folder. */
export function projectFiles(root: string): string[] {
  const listed = spawnSync('git', ['ls-files', '-coz', '--exclude-standard'], {
    cwd: root,
    encoding: 'utf8',
  });
  return listed.stdout.split('\0').filter((file) => file && existsSync(join(root, file)));
}
