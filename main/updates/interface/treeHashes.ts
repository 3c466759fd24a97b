import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { basename, join, relative, sep } from 'node:path';

export const sha256 = (bytes: Uint8Array | string): string =>
  createHash('sha256').update(bytes).digest('hex');

/** SHA-256 of every file below a folder, by relative path and in its order. */
export function treeHashes(root: string): ReadonlyMap<string, string> {
  const files = readdirSync(root, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath, entry.name));
  const hashes = files.map((file): [string, string] => [
    relative(root, file).split(sep).join('/'),
    sha256(readFileSync(file)),
  ]);
  return new Map(hashes.sort(([a], [b]) => (a < b ? -1 : 1)));
}

/**
 * Names a host build by its code, which holds the bridge scripts too: an interface only fits the one
 * that it was made for. Windows builds carry fonts of their own.
 */
export function shellIdOf(hostDir: string, platform: NodeJS.Platform): string {
  const lines = [...treeHashes(hostDir)].map(
    ([path, hash]) => `${basename(hostDir)}/${path}\0${hash}`,
  );
  if (platform === 'win32') lines.unshift('platform\0win32');
  return sha256(lines.join('\n')).slice(0, 32);
}
