import { createResultCache } from '../../../src/storage/resultCache';
import type { Token } from '../../../src/text/token';
import {
  createEpisodeTokenizer,
  createTokenizerClient,
  type EpisodeTokenizer,
  type StartWorker,
  type TokenizerClient,
} from '../../../src/text/tokenizer';
import workerUrl from '../../tokenizer/worker?worker&url';
import { ANALYSED_PARTS_KEPT } from './analysesKept';

const SILENCE_LIMIT_MS = 15_000;

const startWorker: StartWorker = (onMessage, onError) => {
  const worker = new Worker(workerUrl, { type: 'module' });
  worker.onmessage = ({ data }) => onMessage(data);
  // no-i18n: only the log tells it
  worker.onmessageerror = () => onError('分词结果无法传回');
  worker.onerror = (event) => {
    event.preventDefault();
    // no-i18n: only the log tells it
    onError(event.message || '脚本加载失败');
  };
  return worker;
};

let client: TokenizerClient | undefined;

/** The page's one client. Its fallback loads a second analyser, in this page. */
export function tokenizerClient(): TokenizerClient {
  client ??= createTokenizerClient(startWorker, SILENCE_LIMIT_MS, async (lines) => {
    const { tokenizeTexts } = await import('../../../src/text/analyser');
    return tokenizeTexts(lines);
  });
  return client;
}

/**
 * Readings change with the application. The name of the worker's script changes with its content,
 * so keys that begin with it never find tokens of an older analysis.
 */
const cacheKeyOf = (key: string) => `${workerUrl}|${key}`;

export function createPageTokenizer(): EpisodeTokenizer {
  const cache = createResultCache<readonly (readonly Token[])[]>('kiv-tokens', ANALYSED_PARTS_KEPT);
  return createEpisodeTokenizer({
    cache: {
      get: (key) => cache.get(cacheKeyOf(key)),
      put: (key, tokens) => cache.put(cacheKeyOf(key), tokens),
      clear: cache.clear,
    },
    prepare: async () => {},
    send: ({ lines }) => tokenizerClient().tokenize(lines),
  });
}
