import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { isRecord } from '../../src/outsideData/checks';
import { isScopeId, writeJsonAtomic } from './scopeFolders';

export const BAD_ID = 'scope: 格子 ID 不对';

/** `scope.json`: whose data this machine opens, and what the next start does before that. */
export interface Pointer {
  /** Null while no account has been chosen yet. */
  readonly live: string | null;
  readonly pendingDrop: readonly string[];
  readonly pendingRename?: { readonly from: string; readonly to: string } | undefined;
  readonly migratedAt: number;
}

const fileIn = (userData: string) => join(userData, 'scope.json');

export const hasPointer = (userData: string) => existsSync(fileIn(userData));

export const writePointer = (userData: string, pointer: Pointer) =>
  writeJsonAtomic(fileIn(userData), pointer);

/** Gives a machine that has never run the application to an account, before its first start. */
export function claimNewMachine(userData: string, id: string, now: number): void {
  if (hasPointer(userData) || existsSync(join(userData, 'kv.sqlite'))) return;
  writePointer(userData, { live: id, pendingDrop: [], migratedAt: now });
}

/** Refuses a damaged file: opening the wrong account's data would be worse than not starting. */
export function readPointer(
  userData: string,
  now: number,
): Pointer & { readonly isDated: boolean } {
  const stored: unknown = JSON.parse(readFileSync(fileIn(userData), 'utf8'));
  if (!isRecord(stored)) throw new Error('scope.json is damaged');
  const { live = null, pendingDrop, pendingRename, migratedAt } = stored;
  if (live !== null && !isScopeId(live)) throw new Error(BAD_ID);

  const { from, to } = isRecord(pendingRename) ? pendingRename : {};
  const isDated = typeof migratedAt === 'number';
  return {
    live,
    pendingDrop: Array.isArray(pendingDrop) ? pendingDrop.filter(isScopeId) : [],
    pendingRename: isScopeId(from) && isScopeId(to) ? { from, to } : undefined,
    migratedAt: isDated ? migratedAt : now,
    isDated,
  };
}
