import { randomUUID } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import type { ScopeInfo } from '../../src/bridge/channels/scope';
import { isRecord } from '../../src/outsideData/checks';
import { parseJson } from '../../src/outsideData/parseJson';
import { replaceFileSync, syncFolder } from '../data/durableFiles';
import { moveSync } from '../data/move';

/** The signed-out user's data. Leaving it discards it. */
export const GUEST = '_guest';
/** Data from before there were accounts; on a new machine, the first run's until it is claimed. */
export const LEGACY = '_legacy';

/** Such an id can never name a path outside the folder of accounts. */
export const isScopeId = (id: unknown): id is string =>
  typeof id === 'string' && /^[A-Za-z0-9_-]{1,128}$/.test(id);

export type ScopeMeta = Omit<ScopeInfo, 'id'>;

export const writeJsonAtomic = (file: string, value: unknown): void =>
  replaceFileSync(file, JSON.stringify(value));

const timeOrNull = (value: unknown) => (typeof value === 'number' ? value : null);

/** One folder for each person, in `accounts/`. */
export interface ScopeFolders {
  readonly accounts: string;
  pathOf(id: string): string;
  has(id: string): boolean;
  ids(): string[];
  rename(from: string, to: string): void;
  remove(id: string): void;
  /** Deletes what an interrupted migration or removal left behind. */
  tidy(): void;
  meta(id: string): ScopeMeta;
  patchMeta(id: string, part: Partial<ScopeMeta>): void;
}

const MIGRATING = '.migrating-';
const REMOVED = '.removed-';

export const migrationFolder = (accounts: string, now: number) =>
  join(accounts, `${MIGRATING}${now}`);

export function createScopeFolders(userData: string): ScopeFolders {
  const accounts = join(userData, 'accounts');
  const pathOf = (id: string) => join(accounts, id);
  const metaFile = (id: string) => join(pathOf(id), 'meta.json');

  function moveForGood(from: string, to: string) {
    moveSync(from, to);
    syncFolder(accounts);
  }

  function deleteForGood(folder: string) {
    try {
      rmSync(folder, { recursive: true, force: true, maxRetries: 3 });
    } catch (error) {
      // Another program holds one of its files: the next start tries again.
      console.warn('[Tessaline] 旧数据没删干净：', error);
    }
  }

  /** What a damaged file said is lost: nobody must be kept in, or out, because of it. */
  function rawMeta(id: string): Record<string, unknown> {
    if (!existsSync(metaFile(id))) return {};
    const meta = parseJson(readFileSync(metaFile(id), 'utf8'));
    return isRecord(meta) ? meta : {};
  }

  return {
    accounts,
    pathOf,
    has: (id) => existsSync(pathOf(id)),
    ids: () =>
      readdirSync(accounts, { withFileTypes: true })
        .filter((entry) => entry.isDirectory() && isScopeId(entry.name))
        .map((entry) => entry.name),
    rename: (from, to) => moveForGood(pathOf(from), pathOf(to)),
    remove(id) {
      if (!existsSync(pathOf(id))) return;
      // Deleting takes many steps. After this one the folder is gone as a whole.
      const hidden = join(accounts, `${REMOVED}${randomUUID()}`);
      moveForGood(pathOf(id), hidden);
      deleteForGood(hidden);
    },
    tidy() {
      mkdirSync(accounts, { recursive: true });
      for (const name of readdirSync(accounts)) {
        if (name.startsWith(MIGRATING) || name.startsWith(REMOVED)) deleteForGood(pathOf(name));
      }
    },
    meta(id) {
      const { signedOutAt, expiredAt, hasUnsent } = rawMeta(id);
      return {
        signedOutAt: timeOrNull(signedOutAt),
        expiredAt: timeOrNull(expiredAt),
        ...(hasUnsent === true && { hasUnsent }),
      };
    },
    patchMeta: (id, part) => writeJsonAtomic(metaFile(id), { ...rawMeta(id), ...part }),
  };
}
