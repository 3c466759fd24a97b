// no-i18n: refusals that only a faulty caller sees
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import type { ScopeInfo, ScopeSwitch } from '../../src/bridge/channels/scope';
import { type KvStore, openKvStore } from '../data/kv';
import { expireReader } from '../readerStore';
import type { Pointer } from './dataOpenedAtStart';
import { PERSONAL_AREAS } from './personalData';
import { GUEST, LEGACY, type ScopeFolders } from './scopeFolders';
import { classOf } from './whatStaysAtSignOut';

/** Decides whose data is open. A change of the open account is carried out by the next start. */
export interface AccountSwitch {
  live(): string | null;
  /** The first claim of this machine's data. */
  adopt(id: string): void;
  activate(id: string, now: number, options: ScopeSwitch): void;
  rename(from: string, to: string): void;
  /** Adds the open data to that of an account which isn't open. */
  addTo(id: string): void;
  drop(id: string): void;
  list(): ScopeInfo[];
  /** Deletes what a signed-out person can get back by signing in. */
  expire(id: string, now: number): void;
  hasPersonalData(): boolean;
}

interface BackendDeps {
  readonly folders: ScopeFolders;
  /** The folder that this run has open. It may still carry an older name than the live account. */
  readonly openId: string;
  readonly pointer: () => Pointer;
  /** Raises, and leaves the pointer as it was, when it cannot be stored. */
  readonly point: (next: Pointer) => void;
  readonly relaunch: () => void;
  readonly isRelaunching: () => boolean;
  readonly hasPersonalData: () => boolean;
  readonly addTo: (folder: string) => void;
}

function expireKeys(store: KvStore) {
  // The host's area holds what the sync remembers. It goes first: with it, items that are gone
  // would look deleted, and go from the account too.
  for (const area of PERSONAL_AREAS.toReversed()) {
    const keys = Object.keys(store.get(area, null));
    store.remove(
      area,
      keys.filter((key) => classOf(area, key) === 'expire'),
    );
  }
}

export function createAccountSwitch(deps: BackendDeps): AccountSwitch {
  const { folders, openId, pointer, point } = deps;
  const isInUse = (id: string) => id === pointer().live || id === openId;

  /** An earlier rename may still be waiting: then the folder has its first name on the disk. */
  function nameOnDisk(id: string) {
    const waiting = pointer().pendingRename;
    return waiting?.to === id ? waiting.from : id;
  }

  function moveLive(from: string, to: string) {
    point({ ...pointer(), live: to, pendingRename: { from: nameOnDisk(from), to } });
    deps.relaunch();
  }

  /** Once a restart is on its way, everything here describes a state that is already over. */
  const unlessRelaunching =
    <Args extends readonly unknown[], Result>(run: (...args: Args) => Result) =>
    (...args: Args): Result => {
      if (deps.isRelaunching()) throw new Error('scope: 正在切换，稍后重试');
      return run(...args);
    };

  return {
    live: unlessRelaunching(() => pointer().live),

    adopt: unlessRelaunching((id: string) => {
      const { live } = pointer();
      if (live === id) return;
      if (live !== null) throw new Error('scope: 已经认领过，不能再 adopt');
      if (id === LEGACY) return point({ ...pointer(), live: id });
      // The pointer was lost, and this person's data was not. The unclaimed folder stays as it is.
      const wasHere = folders.has(id);
      const pendingRename = wasHere ? undefined : { from: LEGACY, to: id };
      point({ ...pointer(), live: id, pendingRename });
      // A guest's first run goes on as it is: its folder gets the new name at the next start.
      if (wasHere || id !== GUEST) deps.relaunch();
    }),

    activate: unlessRelaunching(
      (id: string, now: number, { discardCurrent, hasUnsent }: ScopeSwitch) => {
        const { live, pendingDrop } = pointer();
        if (live === null) throw new Error('scope 还没 adopt，不能切换');
        if (live === id) return;
        // Its folder could not be deleted at the start: old data must not come back under its name.
        if (pendingDrop.includes(id)) folders.remove(id);
        const isDiscarded = live === GUEST || discardCurrent;
        if (!isDiscarded) {
          const left = { signedOutAt: now, expiredAt: null, hasUnsent: hasUnsent || undefined };
          folders.patchMeta(nameOnDisk(live), left);
        }
        point({
          ...pointer(),
          live: id,
          pendingDrop: [
            ...pendingDrop.filter((drop) => drop !== id),
            ...(isDiscarded ? [live] : []),
          ],
        });
        deps.relaunch();
      },
    ),

    rename: unlessRelaunching((from: string, to: string) => {
      const { live, pendingDrop } = pointer();
      if (to === live || folders.has(to) || pendingDrop.includes(to)) {
        throw new Error('scope: 目标格子已存在');
      }
      if (from === live) return moveLive(from, to);
      if (from === openId) throw new Error('scope: 这个格子正开着，不能改名');
      if (folders.has(from)) folders.rename(from, to);
    }),

    addTo: unlessRelaunching((id: string) => {
      if (isInUse(id) || !folders.has(id)) throw new Error('scope: 没有这个格子');
      deps.addTo(folders.pathOf(id));
    }),

    drop: unlessRelaunching((id: string) => {
      if (isInUse(id)) throw new Error('不能删除正在使用的格子');
      folders.remove(id);
    }),

    list: unlessRelaunching(() => {
      const { pendingDrop, pendingRename } = pointer();
      const isLeaving = (id: string) => pendingDrop.includes(id) || id === pendingRename?.from;
      return folders
        .ids()
        .filter((id) => !isInUse(id) && !isLeaving(id))
        .map((id) => ({ id, ...folders.meta(id) }));
    }),

    expire: unlessRelaunching((id: string, now: number) => {
      if (isInUse(id)) throw new Error('不能让正在使用的格子到期');
      if (!folders.has(id)) return;
      const store = openKvStore(join(folders.pathOf(id), 'kv.sqlite'));
      try {
        expireKeys(store);
      } finally {
        store.close();
      }
      const reader = join(folders.pathOf(id), 'reader.sqlite');
      if (existsSync(reader)) expireReader(reader);
      folders.patchMeta(id, { expiredAt: now });
    }),

    hasPersonalData: unlessRelaunching(deps.hasPersonalData),
  };
}
