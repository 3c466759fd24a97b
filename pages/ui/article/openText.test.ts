/*
 * Checks at which line loadArticle opens a summary, or that it opens nothing, for spots with and
 * without a saved sentence.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import type { ArticleReply, StoredItem } from '../../../src/reader/records';
import { loadArticle } from './openText';

afterEach(() => vi.unstubAllGlobals());

test.each([
  { spot: {}, line: 0 },
  { spot: { ms: 9000, line: 4, text: '二つ目。' }, line: 1 },
  { spot: { ms: 90_000, line: 40, text: '全文だけにある文。' }, line: undefined },
  { spot: { line: 1 }, line: undefined },
])('of a summary, $spot opens line $line', async ({ spot, line }) => {
  installMemoryStorage();
  const item = async () => ({ title: 'A', language: 'ja' }) as StoredItem;
  const article = async () => ({ full: false, text: '一つ目。二つ目。' }) as ArticleReply;
  const opened = await loadArticle({ item, article }, 'a', spot);
  expect(opened?.doc.startLine).toBe(line);
});
