// Which downloads are deleted, and which of them first.
import { readdir, stat } from 'node:fs/promises';
import { join } from 'node:path';
import type { StorageUse } from '../../../src/reader/records';
import { remove } from '../../data/remove';
import type { AlignedFiles, Aligner } from '../alignment';
import type { Downloader } from '../downloads';
import { episodeFolder, type PrepStore } from '../episodes';
import type { PrepSettings } from '../prepSettings';
import { replacedEpisodes } from './keepOnlyLatest';
import { sizeOf, usageOf } from './roomUsed';

/** Deletes everything but the transcripts. */
async function dropAudio(folder: string): Promise<void> {
  const { files } = await sizeOf(folder);
  await Promise.all(files.map(remove));
}

interface UsedFolder {
  readonly folder: string;
  readonly usedAt: number;
  readonly bytes: number;
}

/** The folders below `root` that hold more than transcripts. */
async function usedFolders(root: string): Promise<readonly UsedFolder[]> {
  const entries = await readdir(root, { withFileTypes: true }).catch(() => []);
  const folders = await Promise.all(
    entries
      .filter((entry) => entry.isDirectory())
      .map(async ({ name }) => {
        const folder = join(root, name);
        const usedAt = await stat(folder).then(
          ({ mtimeMs }) => mtimeMs,
          () => 0,
        );
        return { folder, usedAt, ...(await sizeOf(folder)) };
      }),
  );
  return folders.filter(({ bytes }) => bytes > 0);
}

interface TrimmingDeps {
  readonly store: PrepStore;
  readonly downloader: Pick<Downloader, 'abandon'>;
  readonly mediaDir: string;
  /** Playable copies of the learner's own films. */
  readonly fixedDir: string;
  readonly settings: () => PrepSettings;
  /** What is played or worked on. */
  readonly busyFolders: () => ReadonlySet<string>;
  readonly modelBytes: () => Promise<number>;
  readonly changed: () => void;
  /** For trying out: no sound is kept after its use. The lines are fitted to it before. */
  readonly dropAfterUse?: {
    readonly aligner: Aligner | undefined;
    readonly filesOf: (itemKey: string) => Promise<AlignedFiles | undefined>;
  };
}

export interface Trimming {
  /** Deletes the sound that isn't needed any more, never a transcript. */
  trim(): Promise<void>;
  usage(): Promise<StorageUse>;
  itemBytes(itemKey: string): Promise<number>;
}

export function createTrimming(deps: TrimmingDeps): Trimming {
  const { store, mediaDir, fixedDir, settings, busyFolders, dropAfterUse } = deps;
  const roots = [mediaDir, fixedDir];
  const folderOf = (key: string) => episodeFolder(mediaDir, store.filesKey(key));

  /** Opening the episode again loads its sound anew; the transcript is still there. */
  const noteEvicted = (key: string) =>
    store.saveTask(key, {
      step: 'download',
      state: 'failed',
      errorCode: 'evicted',
      progress: 0,
      resume: null,
    });

  /** Asks anew for each folder: the learner may open an episode meanwhile. */
  const isBusy = (folder: string) => busyFolders().has(folder);

  async function drop(folder: string): Promise<boolean> {
    try {
      await deps.downloader.abandon(folder);
      await dropAudio(folder);
      return true;
    } catch (error) {
      console.warn('[Tessaline] 删音频失败：', folder, error);
      return false;
    }
  }

  async function evict(keys: readonly string[]) {
    for (const key of keys) {
      const folder = folderOf(key);
      if (isBusy(folder)) continue;
      await drop(folder);
      noteEvicted(key);
    }
  }

  async function usedUp(done: ReadonlySet<string>): Promise<string[]> {
    const used: string[] = [];
    for (const key of dropAfterUse ? done : []) {
      const files = await dropAfterUse?.filesOf(key);
      if (!files) continue;
      await dropAfterUse?.aligner?.subtitle(files, { wait: true });
      used.push(key);
    }
    return used;
  }

  /**
   * Where there is too little room, what was used longest ago goes first; never what was used last,
   * which may be a film larger than the limit.
   */
  async function makeRoom(limitBytes: number) {
    const folders = (await Promise.all(roots.map(usedFolders))).flat();
    const oldestFirst = folders.sort((a, b) => a.usedAt - b.usedAt);
    const owners = new Map(store.doneTasks().map((key) => [folderOf(key), key]));
    let left = folders.reduce((sum, { bytes }) => sum + bytes, 0);
    for (const { folder, bytes } of oldestFirst.slice(0, -1)) {
      if (left <= limitBytes) break;
      if (isBusy(folder) || !(await drop(folder))) continue;
      const key = owners.get(folder);
      if (key !== undefined) noteEvicted(key);
      left -= bytes;
    }
  }

  return {
    async trim() {
      const { deleteFinished, keep1, limitBytes } = settings();
      if (deleteFinished) await evict(store.finishedTasks());
      const done = store.doneTasks();
      for (const sourceKey of keep1) {
        await evict(replacedEpisodes(await store.sourceItems(sourceKey), done));
      }
      await evict(await usedUp(new Set(store.doneTasks())));
      await makeRoom(limitBytes).catch((error) =>
        console.warn('[Tessaline] 回收缓存失败：', error),
      );
      deps.changed();
    },
    async usage() {
      const [use, model] = await Promise.all([usageOf(roots), deps.modelBytes()]);
      return { ...use, model, limit: settings().limitBytes };
    },
    async itemBytes(key) {
      const { audio, text } = await usageOf([folderOf(key)]);
      return audio + text;
    },
  };
}
