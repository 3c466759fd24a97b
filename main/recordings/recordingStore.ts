/*
 * Keeps recordings as one file each, named in an index that is read once and then held in memory
 * as `known`. Every public operation goes through one serial queue, so no read, change and write
 * of the index can mix with another. A save writes the sound first and then hands the new list to
 * `change`, which writes the index and deletes the files it dropped. Cleaning takes the same path
 * for expired takes, then sweeps files that no entry names.
 */
import { createHash } from 'node:crypto';
import { mkdir, readdir, readFile, stat } from 'node:fs/promises';
import { join } from 'node:path';
import type { ShadowTake } from '../../src/bridge/channels/shadow';
import { isRecord } from '../../src/outsideData/checks';
import { createSerialQueue } from '../../src/state/serialQueue';
import { replaceFile } from '../data/durableFiles';
import { remove } from '../data/remove';
import { readStoredJson } from '../data/storedJson';
import { isExpired, readLevels, readTake, takesOf, takesToKeep } from './expiredRecordings';

/** The learner's recordings: a file for each, and an index. */
export interface ShadowStore {
  save(
    key: string,
    bytes: Uint8Array,
    durationMs: number,
    sentence?: string,
    levels?: unknown,
  ): Promise<ShadowTake>;
  /** The oldest comes first. */
  takesOf(sentence: string): Promise<readonly ShadowTake[]>;
  load(key: string): Promise<Uint8Array | null>;
  /** Answers how many were removed. */
  clean(): Promise<number>;
  list(): Promise<readonly ShadowTake[]>;
}

const isIndex = (value: unknown): value is { readonly takes: readonly unknown[] } =>
  isRecord(value) && Array.isArray(value.takes);

async function readIndex(file: string): Promise<readonly ShadowTake[]> {
  const index = await readStoredJson(file, isIndex);
  return index?.takes.flatMap((take) => readTake(take) ?? []) ?? [];
}

export function createShadowStore(
  folder: string,
  keepDays: () => number,
  now: () => number = Date.now,
): ShadowStore {
  const inTurn = createSerialQueue();
  const indexFile = join(folder, 'index.json');
  let known: readonly ShadowTake[] | undefined;

  // Hashing gives any key a short name without path characters. The same key leads to the same
  // file, so saving it again overwrites the sound.
  const fileOf = (key: string) =>
    join(folder, `${createHash('sha1').update(key).digest('hex')}.webm`);

  async function takes() {
    // Assigned only after a read that succeeded: one that fails leaves `known` unset, and the next
    // call reads again.
    known ??= await readIndex(indexFile);
    return known;
  }

  /** Recordings go only when the index no longer names them: a full disk costs none. */
  async function change(next: readonly ShadowTake[]): Promise<number> {
    const staying = new Set(next.map(({ key }) => key));
    // A rejected read ends the change here, before an index that could not be read is overwritten.
    const gone = (await takes()).filter(({ key }) => !staying.has(key));
    await mkdir(folder, { recursive: true });
    await replaceFile(indexFile, JSON.stringify({ takes: next }));
    // Set after the write, so memory does not name takes that the disk refused.
    known = next;
    for (const { key } of gone) await remove(fileOf(key));
    return gone.length;
  }

  /** What a crash or a broken index left behind is kept as long as any recording. */
  async function removeLeftovers() {
    // The index file itself is on the list, or the sweep would treat it as a leftover.
    const listed = new Set([indexFile, ...(await takes()).map(({ key }) => fileOf(key))]);
    for (const name of await readdir(folder).catch(() => [])) {
      const file = join(folder, name);
      if (listed.has(file)) continue;
      const { mtimeMs } = await stat(file);
      // A leftover has no entry with a recording time, so the file's own time decides.
      if (isExpired(mtimeMs, keepDays(), now())) await remove(file);
    }
  }

  async function clean(): Promise<number> {
    const all = await takes();
    const kept = takesToKeep(all, keepDays(), now());
    const removed = kept.length === all.length ? 0 : await change(kept);
    await removeLeftovers();
    return removed;
  }

  return {
    save: (key, bytes, durationMs, sentence, levels) =>
      inTurn(async () => {
        const all = await takes();
        const cleaned = readLevels(levels);
        // Recordings from the time when the clock ran ahead would pass for newer ones.
        const last = takesOf(all, sentence ?? key).at(-1);
        // If the last take says 5000 and the clock 3000, this one gets 5001 and still sorts as the
        // newest.
        const take: ShadowTake = {
          key,
          recordedAt: last && last.recordedAt > now() ? last.recordedAt + 1 : now(),
          durationMs: Math.round(durationMs),
          ...(sentence !== undefined && sentence !== key && { sentence }),
          ...(cleaned && { levels: cleaned }),
        };
        await mkdir(folder, { recursive: true });
        const file = fileOf(key);
        // Written before the index names it: a crash in between leaves an unnamed file for the
        // sweep.
        await replaceFile(file, bytes);
        const others = all.filter((other) => other.key !== key);
        try {
          await change(takesToKeep([...others, take], keepDays(), now()));
        } catch (error) {
          // Equal counts mean that the key was new, so no earlier entry needs this file. For a
          // known key the file stays.
          if (others.length === all.length) await remove(file);
          throw error;
        }
        return take;
      }),
    takesOf: (sentence) => inTurn(async () => takesOf(await takes(), sentence)),
    load: (key) =>
      inTurn(async () => {
        // The index decides what exists: a leftover file is not served, even if its name fits the
        // key.
        if (!(await takes()).some((take) => take.key === key)) return null;
        return readFile(fileOf(key)).catch(() => null);
      }),
    clean: () => inTurn(clean),
    list: () => inTurn(takes),
  };
}
