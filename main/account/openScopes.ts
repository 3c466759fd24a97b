import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import type { HostIpc } from '../bridge/hostChannels';
import { type KvStore, openKvStore } from '../data/kv';
import type { ChannelSender } from '../guards/ipcGuard';
import { type AccountSwitch, createAccountSwitch } from './accountSwitch';
import { addPersonalData } from './addPersonalData';
import { cleanRoot, migrateLegacy } from './dataOfOldVersions';
import { hasPointer, type Pointer, readPointer, writePointer } from './dataOpenedAtStart';
import { holdsPersonalData } from './personalData';
import { registerScopeIpc } from './scopeChannels';
import { createScopedKv } from './scopedKv';
import { createScopeFolders, isScopeId, LEGACY, type ScopeFolders } from './scopeFolders';
import { classOf } from './whatStaysAtSignOut';

export interface Scopes {
  /** Null while nobody has claimed this machine's data. */
  readonly liveId: string | null;
  /** The folder of the account that this run has open. */
  readonly dir: string;
  /** The machine's and this account's records as one store. */
  readonly kv: KvStore;
  readonly backend: AccountSwitch;
  register(ipc: HostIpc, isBackground: (sender: ChannelSender) => boolean): void;
  /** Closes this account's store. The root store stays its owner's. */
  close(): void;
}

export interface ScopesDeps {
  readonly root: KvStore;
  /** Ends the application and starts it again. */
  readonly relaunch: () => void;
  readonly now?: () => number;
}

/**
 * Answers whether it is done. While another program holds the folder, only the account that is to get it
 * can do without: anybody else would find that account gone, or even its data under their own name.
 */
function finishRename(
  folders: ScopeFolders,
  { from, to }: { from: string; to: string },
  live: string | null,
  now: number,
): boolean {
  if (!folders.has(from)) return true;
  if (folders.has(to)) {
    console.warn(`[Tessaline] ${from} 和 ${to} 都在，两份都留着`);
    if (folders.meta(from).signedOutAt === null) folders.patchMeta(from, { signedOutAt: now });
    return true;
  }
  try {
    folders.rename(from, to);
    return true;
  } catch (error) {
    if (to !== live) throw error;
    console.warn(`[Tessaline] ${from} 没改成 ${to}，下次启动再试：`, error);
    return false;
  }
}

/** Answers whether the folder is gone. One that another program holds waits for the next start. */
function finishDrop(folders: ScopeFolders, id: string): boolean {
  try {
    folders.remove(id);
    return true;
  } catch (error) {
    console.warn(`[Tessaline] ${id} 没删掉，下次启动再试：`, error);
    return false;
  }
}

/** Where the live account's data lies: still under an earlier name while its new one is waiting. */
const folderOfLive = ({ live, pendingRename }: Pointer): string =>
  (live === pendingRename?.to ? pendingRename?.from : live) ?? LEGACY;

/**
 * What is to be deleted needs no new name first: whoever signs in during the first run could not start
 * while another program holds the guest's folder.
 */
function withoutNeedlessRename(pointer: Pointer, folders: ScopeFolders): Pointer {
  const { live, pendingDrop, pendingRename: rename } = pointer;
  if (!rename || !pendingDrop.includes(rename.to) || folders.has(rename.to)) return pointer;
  // Nor may it be the folder that this run opens.
  if ([rename.from, rename.to].includes(live ?? LEGACY)) return pointer;
  return { ...pointer, pendingDrop: [...pendingDrop, rename.from], pendingRename: undefined };
}

/** Carries out what the last run asked for. Every step can be repeated after a crash. */
function settlePointer(
  userData: string,
  folders: ScopeFolders,
  root: KvStore,
  now: number,
): Pointer {
  folders.tidy();
  if (!hasPointer(userData)) {
    // The machine's store remembers whose data the last run had open.
    const { scopeOwner } = root.get('local', ['scopeOwner']);
    if (isScopeId(scopeOwner) && folders.has(scopeOwner)) {
      writePointer(userData, { live: scopeOwner, pendingDrop: [], migratedAt: now });
    } else migrateLegacy(userData, folders, root, now);
  }
  const { isDated, ...stored } = readPointer(userData, now);
  cleanRoot(userData, root, stored.migratedAt, now);

  const { live, pendingDrop, pendingRename, migratedAt } = withoutNeedlessRename(stored, folders);
  const isRenamed = !pendingRename || finishRename(folders, pendingRename, live, now);
  const openId = live ?? LEGACY;
  const stuck = pendingDrop.filter((id) => id !== openId && !finishDrop(folders, id));
  const waiting = isRenamed ? undefined : pendingRename;
  const settled = { live, pendingDrop: stuck, pendingRename: waiting, migratedAt };
  if (pendingRename || pendingDrop.length > 0 || !isDated) writePointer(userData, settled);
  return settled;
}

/**
 * Whether the folder to claim held anything before the very first start, which may have ended before
 * anybody claimed it: the application writes keys of its own as soon as it runs.
 */
function heldDataBefore(root: KvStore, holdsData: () => boolean): boolean {
  if (root.get('main', ['wasEmpty']).wasEmpty === true) return false;
  if (holdsData()) return true;
  root.set('main', { wasEmpty: true });
  return false;
}

/** Chooses and opens the one account of this run, before anything else opens personal data. */
export function openScopes(
  userData: string,
  { root, relaunch, now = Date.now }: ScopesDeps,
): Scopes {
  const folders = createScopeFolders(userData);
  let pointer = settlePointer(userData, folders, root, now());
  const liveId = pointer.live;
  const openId = folderOfLive(pointer);
  const dir = folders.pathOf(openId);
  mkdirSync(dir, { recursive: true });
  const personal = openKvStore(join(dir, 'kv.sqlite'));

  const holdsData = () => holdsPersonalData(personal, dir);
  const hadPersonalData = liveId === null && heldDataBefore(root, holdsData);
  if (liveId !== null) root.remove('main', ['wasEmpty']);
  let isRelaunching = false;

  const backend = createAccountSwitch({
    folders,
    openId,
    pointer: () => pointer,
    point(next) {
      writePointer(userData, next);
      pointer = next;
    },
    relaunch() {
      isRelaunching = true;
      relaunch();
    },
    isRelaunching: () => isRelaunching,
    hasPersonalData: () => (pointer.live === null ? hadPersonalData : holdsData()),
    addTo: (folder) => addPersonalData({ store: personal, folder: dir }, folder),
  });

  return {
    liveId,
    dir,
    backend,
    kv: createScopedKv(root, personal, classOf, () => isRelaunching),
    register: (ipc, isBackground) => registerScopeIpc(ipc, backend, isBackground),
    close: personal.close,
  };
}
