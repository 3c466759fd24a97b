// no-i18n: only the log tells these

import { isTextList } from '../../outsideData/checks';
import { withTimeout } from '../../state/withTimeout';
import { createLineCache, type LineCacheStore } from '../lineCache';
import { cacheKey } from '../linesKey';
import type { EnglishBreaks } from './englishLines';

const MOST_LINES = 20_000;
const BATCH_LINES = 400;
const BATCH_TIMEOUT_MS = 30_000;
const FAILED = '英语意群没算出来';
/** The 2 is the version of the results: raise it when they change. */
const KEY_PREFIX = 'enb2';

type BreaksAnswer = { readonly breaks: readonly EnglishBreaks[] } | { readonly error: string };

/** Loads the tagger at the first call. */
export async function computeEnglishBreaks(lines: readonly string[]): Promise<BreaksAnswer> {
  try {
    const { englishBreaksOfLines } = await import('./englishLines');
    // Between two batches the page answers its other requests.
    await new Promise((resolve) => setTimeout(resolve));
    return { breaks: englishBreaksOfLines(lines) };
  } catch (error) {
    return { error: (error instanceof Error && error.message) || FAILED };
  }
}

export interface EnglishBreaksService {
  /**
   * For each line the blocks before which a sense group may begin. An episode that was seen before
   * is not tagged again. Fails with a text for the log.
   */
  englishBreaks(lines: unknown): Promise<readonly EnglishBreaks[]>;
  clearCache(): Promise<void>;
}

export function createEnglishBreaks(
  store: LineCacheStore<EnglishBreaks>,
  compute: (lines: readonly string[]) => Promise<BreaksAnswer>,
): EnglishBreaksService {
  const cache = createLineCache(store, '英语意群缓存');

  async function computeInBatches(lines: readonly string[]) {
    const breaks: EnglishBreaks[] = [];
    for (let at = 0; at < lines.length; at += BATCH_LINES) {
      const batch = lines.slice(at, at + BATCH_LINES);
      const answer = await withTimeout(compute(batch), BATCH_TIMEOUT_MS, '英语意群');
      if (!('breaks' in answer) || answer.breaks.length !== batch.length) {
        throw new Error(('error' in answer && answer.error) || FAILED);
      }
      breaks.push(...answer.breaks);
    }
    return breaks;
  }

  return {
    async englishBreaks(lines) {
      if (!isTextList(lines) || lines.length > MOST_LINES) throw new Error('英语意群请求格式不对');
      if (lines.length === 0) return [];
      const key = cacheKey(KEY_PREFIX, lines);
      return cache.getOrMake(key, lines.length, () => computeInBatches(lines));
    },
    clearCache: cache.clear,
  };
}
