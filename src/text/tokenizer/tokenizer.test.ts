/*
 * Drives the tokenizer client through a worker whose replies and failures are sent by hand, and
 * the episode tokenizer through a sender that answers at once. Both setups record what they were
 * asked, which shows when a worker is spared or an episode comes from the cache. Client tests run
 * on fake timers; episode tests use real ones except where the cache hangs.
 */
import 'fake-indexeddb/auto';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { createResultCache } from '../../storage/resultCache';
import type { Token } from '../token';
import {
  createEpisodeTokenizer,
  createTokenizerClient,
  type TokenizerReply,
  type TokenizerRequest,
} from '.';

/**
 * One token per line with the whole line as its surface, so a lost or misplaced line shows in the
 * comparison.
 */
const tokensOf = (lines: readonly string[]) =>
  lines.map((surface): Token[] => [
    { surface, reading: '', lemma: surface, pos: '', posDetail: '' },
  ]);

beforeEach(() => {
  // Keeps expected warnings out of the output and lets a test count them.
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
});
afterEach(() => {
  // Fake timers left on would stand still in the next test until someone advanced them.
  vi.useRealTimers();
  vi.restoreAllMocks();
});

describe('the client', () => {
  /** A worker that answers by hand. */
  function setUp(
    fallback = async (lines: readonly string[]) => ({ tokens: tokensOf(lines), ms: 7 }),
  ) {
    vi.useFakeTimers();
    const posted: TokenizerRequest[] = [];
    // One entry per worker started, so the length counts the starts.
    const workers: { reply: (reply: TokenizerReply) => void; fail: (text: string) => void }[] = [];
    const client = createTokenizerClient(
      (reply, fail) => {
        workers.push({ reply, fail });
        // Posting only records the request; it stays open until the test calls `reply` or `fail`,
        // or time runs out.
        return { postMessage: (request) => void posted.push(request), terminate: () => undefined };
      },
      15_000,
      fallback,
    );
    return { client, posted, workers };
  }

  test('a silent worker is given up, but one that says it is alive may take its time', async () => {
    const { client, posted, workers } = setUp();
    const answers = [client.tokenize(['一']), client.tokenize(['二'])];
    for (let waited = 0; waited < 60; waited += 10) {
      await vi.advanceTimersByTimeAsync(10_000);
      // Id 0 belongs to no request, as they count from 1. It only shows life, every 10 s against a
      // limit of 15 s.
      workers[0]?.reply({ id: 0 });
    }
    workers[0]?.reply({ id: 2, tokens: tokensOf(['二']), ms: 1 });
    // Request 1 is still open, and now the worker is silent for the full limit.
    await vi.advanceTimersByTimeAsync(15_000);
    // The 7 ms mark the fallback's answer, the 1 ms the worker's.
    expect(await Promise.all(answers)).toEqual([
      { id: 1, tokens: tokensOf(['一']), ms: 7 },
      { id: 2, tokens: tokensOf(['二']), ms: 1 },
    ]);
    // For a minute nobody waits for a worker; then a new one is tried.
    await client.tokenize(['三']);
    expect([posted.length, workers.length]).toEqual([2, 1]);
    await vi.advanceTimersByTimeAsync(60_000);
    // Not awaited: the new worker never replies, and the faked clock no longer moves.
    void client.tokenize(['四']);
    expect([posted.length, workers.length]).toEqual([3, 2]);
  });

  test('a worker that dies or answers with a failure leaves its requests to the fallback', async () => {
    const { client, workers } = setUp();
    const first = client.tokenize(['一']);
    workers[0]?.reply({ id: 1, error: 'Error: 分词词典加载失败：base.dat.gz' });
    expect(await first).toEqual({ id: 1, tokens: tokensOf(['一']), ms: 7 });
    await vi.advanceTimersByTimeAsync(60_000);
    const second = client.tokenize(['二']);
    workers[0]?.fail('脚本加载失败');
    expect(await second).toEqual({ id: 2, tokens: tokensOf(['二']), ms: 7 });
  });

  // A dictionary failure reaches the user in its own words; other failures get a general text.
  test.each([
    [new Error('分词词典加载失败：cc.dat.gz'), '分词词典加载失败：cc.dat.gz'],
    [new Error('Failed to fetch'), '分词失败：Worker 和备用分词都没能完成'],
  ])('when the fallback fails too, the answer says so: %s', async (failure, error) => {
    const { client, workers } = setUp(() => Promise.reject(failure));
    const answer = client.tokenize(['一']);
    workers[0]?.fail('脚本加载失败');
    // The promise resolves with the error instead of rejecting.
    expect(await answer).toEqual({ id: 1, error });
  });
});

describe('an episode', () => {
  // A random database name keeps episodes of one test out of the next; the cache holds two.
  function setUp(
    cache = createResultCache<readonly (readonly Token[])[]>(`db-${Math.random()}`, 2),
  ) {
    const batches: number[] = [];
    const tokenizer = createEpisodeTokenizer({
      cache,
      prepare: async () => {},
      send: async ({ lines }) => {
        batches.push(lines.length);
        return { id: 1, tokens: tokensOf(lines), ms: 0 };
      },
    });
    return { tokenizer, batches };
  }
  const linesOf = (count: number) => Array.from({ length: count }, (_, at) => `行${at}`);

  test('is tokenized in batches once, and again when its number of lines changes', async () => {
    const { tokenizer, batches } = setUp();
    const lines = linesOf(450);
    const ask = () => tokenizer.tokenizeEpisode('a', lines);
    // Two calls at the same time share one run, so the 450 lines are sent once, as 200, 200 and
    // 50.
    expect(await Promise.all([ask(), ask()])).toEqual([tokensOf(lines), tokensOf(lines)]);
    expect(await ask()).toEqual(tokensOf(lines));
    expect(batches).toEqual([200, 200, 50]);
    // The key is the same, but 1 line does not match the 450 stored, so the entry is not used.
    await tokenizer.tokenizeEpisode('a', linesOf(1));
    expect(batches).toEqual([200, 200, 50, 1]);
  });

  test('is forgotten when others were used later', async () => {
    const { tokenizer, batches } = setUp();
    // The third call finds a and makes it the latest used, so c pushes out b. The fifth finds a
    // again, and only the last b is made anew: four batches for six calls.
    for (const key of ['a', 'b', 'a', 'c', 'a', 'b']) {
      await tokenizer.tokenizeEpisode(key, linesOf(1));
    }
    expect(batches).toEqual([1, 1, 1, 1]);
  });

  test.each([
    ['', [], '分词请求格式不对'],
    ['a', ['一', 2], '分词请求格式不对'],
    ['a', linesOf(20_001), '句子太多（20001 句），不分词'],
  ])('is refused: key "%s"', async (key, lines, message) => {
    await expect(setUp().tokenizer.tokenizeEpisode(key, lines)).rejects.toThrow(message);
  });

  test('is tokenized all the same when the cache hangs or fails', async () => {
    vi.useFakeTimers();
    const { tokenizer } = setUp({
      // A lookup that never settles must not hold up the episode; it is given up within the 3000
      // ms advanced below.
      get: () => new Promise(() => undefined),
      put: () => Promise.reject(new Error('QuotaExceededError')),
      clear: async () => {},
    });
    const tokens = tokenizer.tokenizeEpisode('a', ['一']);
    await vi.advanceTimersByTimeAsync(3000);
    expect(await tokens).toEqual(tokensOf(['一']));
    // The hanging lookup and the failed write give one warning between them.
    expect(console.warn).toHaveBeenCalledTimes(1);
  });
});
