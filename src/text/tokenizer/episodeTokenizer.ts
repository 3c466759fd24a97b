import { isTextList } from '../../outsideData/checks';
import { createLineCache, type LineCacheStore } from '../lineCache';
import type { Token } from '../token';
import type { TokenizerAnswer } from './tokenizerClient';

const BATCH_LINES = 200;
const MOST_LINES = 20_000;

type TokenLists = readonly (readonly Token[])[];

interface BatchRequest {
  readonly type: 'OFFSCREEN_TOKENIZE';
  readonly lines: readonly string[];
}

export interface EpisodeTokenizer {
  /**
   * The tokens of each line, from the cache where it holds them. The key must change whenever the
   * lines change. Fails with a text for the user.
   */
  tokenizeEpisode(key: unknown, lines: unknown): Promise<TokenLists>;
  /** The same for loose lines, which are not worth keeping. */
  tokenizeLines(lines: unknown): Promise<TokenLists>;
  clearCache(): Promise<void>;
}

function checkLines(lines: unknown): readonly string[] {
  if (!isTextList(lines)) throw new Error('分词请求格式不对');
  if (lines.length > MOST_LINES) throw new Error(`句子太多（${lines.length} 句），不分词`);
  return lines;
}

export function createEpisodeTokenizer(deps: {
  readonly cache: LineCacheStore<readonly Token[]>;
  /** Runs before the first batch of a call. */
  readonly prepare: () => Promise<void>;
  readonly send: (request: BatchRequest) => Promise<TokenizerAnswer>;
}): EpisodeTokenizer {
  const cache = createLineCache(deps.cache, '分词缓存');

  async function tokenizeInBatches(lines: readonly string[]): Promise<TokenLists> {
    await deps.prepare();
    const lists: (readonly Token[])[] = [];
    for (let at = 0; at < lines.length; at += BATCH_LINES) {
      const batch = lines.slice(at, at + BATCH_LINES);
      const answer = await deps.send({ type: 'OFFSCREEN_TOKENIZE', lines: batch });
      if (!('tokens' in answer) || answer.tokens.length !== batch.length) {
        throw new Error(('error' in answer && answer.error) || '分词失败');
      }
      lists.push(...answer.tokens);
    }
    return lists;
  }

  return {
    async tokenizeEpisode(key, lines) {
      if (typeof key !== 'string' || key === '') throw new Error('分词请求格式不对');
      const checked = checkLines(lines);
      return cache.getOrMake(key, checked.length, () => tokenizeInBatches(checked));
    },
    async tokenizeLines(lines) {
      const checked = checkLines(lines);
      return checked.length === 0 ? [] : tokenizeInBatches(checked);
    },
    clearCache: cache.clear,
  };
}
