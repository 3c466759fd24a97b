import { existsSync } from 'node:fs';
import path from 'node:path';

/** The programs that ship with the application. */
export interface Sidecars {
  readonly dir: string;
  /** They came with an installation, in which nobody should change anything. */
  readonly isInstalled?: boolean;
  /** Where a program is, or would be. */
  bin(name: string): string;
  has(name: string): boolean;
}

/** The folder of the programs, for every kind of build. */
export function sidecarsDir(facts: {
  readonly packaged: boolean;
  readonly resourceDir: string;
  readonly env: NodeJS.ProcessEnv;
}): string {
  if (facts.packaged) return path.join(facts.resourceDir, 'sidecars');
  return facts.env.TESSALINE_SIDECARS || path.join(facts.resourceDir, 'sidecars', 'bin');
}

export function createSidecars(
  dir: string,
  platform: NodeJS.Platform,
  isInstalled = false,
): Sidecars {
  const rules = platform === 'win32' ? path.win32 : path.posix;
  const bin = (name: string) => rules.join(dir, platform === 'win32' ? `${name}.exe` : name);
  return { dir, isInstalled, bin, has: (name) => existsSync(bin(name)) };
}
