// no-i18n: put together from pieces; the one that a user may see has a row as a whole
import { shareRun } from '../state/sharedRun';
import { withTimeout } from '../state/withTimeout';

const TIMEOUT_MS = 3000;

/** Where results of whole texts are kept, one entry for each line of them. */
export interface LineCacheStore<T> {
  get(key: string): Promise<readonly T[] | undefined>;
  put(key: string, results: readonly T[]): Promise<void>;
  clear(): Promise<void>;
}

export interface LineCache<T> {
  /**
   * The kept results, or new ones. A store that fails is left out. Whoever asks again while they
   * are being made, because waiting took too long, gets the same.
   */
  getOrMake(
    key: string,
    lineCount: number,
    make: () => Promise<readonly T[]>,
  ): Promise<readonly T[]>;
  clear(): Promise<void>;
}

/** `label` is the store's name in messages. */
export function createLineCache<T>(store: LineCacheStore<T>, label: string): LineCache<T> {
  const running = new Map<string, Promise<readonly T[]>>();
  let hasWarned = false;

  async function attempt<R>(operation: '读取' | '写入', result: Promise<R>) {
    try {
      return await withTimeout(result, TIMEOUT_MS, label + operation);
    } catch (cause) {
      if (!hasWarned) console.warn(`[Tessaline] ${label}${operation}失败，本次不使用缓存：`, cause);
      hasWarned = true;
      return undefined;
    }
  }

  async function getOrMake(key: string, lineCount: number, make: () => Promise<readonly T[]>) {
    const kept = await attempt('读取', store.get(key));
    if (kept?.length === lineCount) return kept;
    const results = await make();
    await attempt('写入', store.put(key, results));
    return results;
  }

  return {
    getOrMake: (key, lineCount, make) =>
      shareRun(running, `${lineCount} ${key}`, () => getOrMake(key, lineCount, make)),
    clear: () => withTimeout(store.clear(), TIMEOUT_MS, `${label}清除`),
  };
}
