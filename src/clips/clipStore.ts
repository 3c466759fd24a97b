// The clips and their folders. Every change reads the stored lists anew.

import { newestFirst } from '../saved';
import { createSerialQueue } from '../state/serialQueue';
import { storageItem } from '../storage/storageItem';
import {
  type Clip,
  type ClipFolder,
  folderNameOf,
  newClipId,
  readClip,
  readClipFolder,
  withoutFolder,
} from './clipRecords';
import { clipsToKeep } from './clipsKept';

const clipsItem = storageItem<unknown>('local:clips', { fallback: [] });
const foldersItem = storageItem<unknown>('local:clipFolders', { fallback: [] });
const inTurn = createSerialQueue('clips');

const readList = <T>(stored: unknown, read: (entry: unknown) => T | null): readonly T[] =>
  Array.isArray(stored) ? stored.map(read).filter((entry) => entry !== null) : [];
const clipsOf = (stored: unknown) => readList(stored, readClip);
const foldersOf = (stored: unknown) => readList(stored, readClipFolder);
const readClips = async () => clipsOf(await clipsItem.getValue());

/** The newest first. */
export const listClips = async (): Promise<readonly Clip[]> => newestFirst(await readClips());

/** Hears the clips after every page's changes, the newest first. Returns its undo. */
export const watchClips = (listener: (clips: readonly Clip[]) => void): (() => void) =>
  clipsItem.watch((stored) => listener(newestFirst(clipsOf(stored))));

/** In the order in which they were made. */
export const listClipFolders = async (): Promise<readonly ClipFolder[]> =>
  foldersOf(await foldersItem.getValue());

export const watchClipFolders = (
  listener: (folders: readonly ClipFolder[]) => void,
): (() => void) => foldersItem.watch((stored) => listener(foldersOf(stored)));

const placeOf = ({ url, exact, prefix, suffix }: Omit<Clip, 'savedAt'>) =>
  JSON.stringify([url, exact, prefix, suffix]);

/**
 * Keeps new clips; what is there already, from the same place, isn't kept twice. Answers those that
 * were added.
 */
export const saveClips = (
  wanted: readonly Omit<Clip, 'savedAt'>[],
  now = new Date(),
): Promise<readonly Clip[]> =>
  inTurn(async () => {
    const before = await readClips();
    const places = new Set(before.map(placeOf));
    const added = new Set<Clip>();
    for (const clip of wanted) {
      if (clip.exact === '' || places.has(placeOf(clip))) continue;
      places.add(placeOf(clip));
      added.add({ ...clip, savedAt: now.toISOString() });
    }
    if (added.size === 0) return [];
    await clipsItem.setValue(clipsToKeep(before, added));
    return [...added];
  });

/** Answers the removed clips, for `restoreClips`. */
export const removeClips = (ids: readonly string[]): Promise<readonly Clip[]> =>
  inTurn(async () => {
    const clips = await readClips();
    await clipsItem.setValue(clips.filter(({ id }) => !ids.includes(id)));
    return clips.filter(({ id }) => ids.includes(id));
  });

/** Brings removed clips back as they were. */
export const restoreClips = (removed: readonly Clip[]): Promise<void> =>
  inTurn(async () => {
    const clips = await readClips();
    const present = new Set(clips.map(({ id }) => id));
    await clipsItem.setValue([...clips, ...removed.filter(({ id }) => !present.has(id))]);
  });

const inFolder = (clip: Clip, folderId: string | null): Clip =>
  folderId === null ? withoutFolder(clip) : { ...clip, folderId };

/** Null takes the clips out of their folders. */
export const moveClipsToFolder = (ids: readonly string[], folderId: string | null): Promise<void> =>
  inTurn(async () => {
    const clips = await readClips();
    await clipsItem.setValue(
      clips.map((clip) => (ids.includes(clip.id) ? inFolder(clip, folderId) : clip)),
    );
  });

/** A folder that has the name already is that folder. Null where nothing is left of the name. */
export const createClipFolder = async (
  typedName: string,
  now = new Date(),
): Promise<ClipFolder | null> => {
  const name = folderNameOf(typedName);
  if (!name) return null;
  return inTurn(async () => {
    const folders = await listClipFolders();
    const existing = folders.find((folder) => folder.name === name);
    if (existing) return existing;
    const folder = { id: newClipId(now.getTime()), name, createdAt: now.toISOString() };
    await foldersItem.setValue([...folders, folder]);
    return folder;
  });
};

/** An empty name changes nothing. */
export const renameClipFolder = async (id: string, typedName: string): Promise<void> => {
  const name = folderNameOf(typedName);
  if (!name) return;
  await inTurn(async () => {
    const folders = await listClipFolders();
    await foldersItem.setValue(
      folders.map((folder) => (folder.id === id ? { ...folder, name } : folder)),
    );
  });
};

/** Its clips stay, in no folder. */
export const deleteClipFolder = (id: string): Promise<void> =>
  inTurn(async () => {
    const clips = await readClips();
    if (clips.some(({ folderId }) => folderId === id)) {
      await clipsItem.setValue(
        clips.map((clip) => (clip.folderId === id ? withoutFolder(clip) : clip)),
      );
    }
    const folders = await listClipFolders();
    await foldersItem.setValue(folders.filter((folder) => folder.id !== id));
  });
