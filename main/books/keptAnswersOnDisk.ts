/*
 * Keeps answers as JSON files, one for each key, in a folder that is held near a limit. `write`
 * stores the key and the time beside the value, and `read` hands that time back, leaving it to the
 * caller to judge the age. Failures on either side end as null or a warning, so callers can go on
 * without the disk.
 */
import { createHash } from 'node:crypto';
import { mkdir, readdir, readFile, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { isRecord } from '../../src/outsideData/checks';
import { parseJson } from '../../src/outsideData/parseJson';
import { replaceFile } from '../data/durableFiles';
import { remove } from '../data/remove';

/** What the libraries answered, kept between runs. */
export interface BookCache {
  read(key: string): Promise<{ readonly at: number; readonly value: unknown } | null>;
  /** Never fails: what is not kept is asked for again. */
  write(key: string, value: unknown): Promise<void>;
}

const MOST_FILES = 400;
const PRUNE_EVERY = 20;

export function createBookCache(
  dir: string,
  { now = Date.now, mostFiles = MOST_FILES } = {},
): BookCache {
  const fileOf = (key: string) => join(dir, `${createHash('sha1').update(key).digest('hex')}.json`);
  let writes = 0;

  /** Deletes what was written the longest ago. */
  async function prune() {
    const names = (await readdir(dir)).filter((name) => name.endsWith('.json'));
    if (names.length <= mostFiles) return;
    const files = await Promise.all(
      names.map(async (name) => {
        const file = join(dir, name);
        // A file that cannot be examined counts as time 0, so it sorts as the oldest and goes
        // first.
        return { file, at: (await stat(file).catch(() => null))?.mtimeMs ?? 0 };
      }),
    );
    files.sort((a, b) => a.at - b.at);
    for (const { file } of files.slice(0, files.length - mostFiles)) await remove(file);
  }

  return {
    async read(key) {
      const stored = parseJson(await readFile(fileOf(key), 'utf8').catch(() => ''));
      if (!isRecord(stored) || stored.key !== key || stored.value == null) return null;
      return typeof stored.at === 'number' ? { at: stored.at, value: stored.value } : null;
    },
    async write(key, value) {
      try {
        await mkdir(dir, { recursive: true });
        await replaceFile(fileOf(key), JSON.stringify({ key, at: now(), value }));
        // The count starts at 0: the first successful write of a run prunes, then the 21st and the
        // 41st. In between, the folder may exceed `mostFiles`.
        if (writes++ % PRUNE_EVERY === 0) await prune();
      } catch (error) {
        console.warn('[Tessaline] 书架缓存没写进去：', error);
      }
    },
  };
}
