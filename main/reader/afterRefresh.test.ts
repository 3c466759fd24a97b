/*
 * Checks which articles are fetched ahead after a refresh, and in what order. A map of texts plays
 * the store, and the list of asked keys records each request. The other steps of a refresh get
 * empty answers, so only the fetching of articles shows.
 */
import { expect, test, vi } from 'vitest';
import type { ArticleReply, StoredItem } from '../../src/reader/records';
import { createAfterRefresh } from './afterRefresh';

/** New articles that a site keeps for its members, unless told otherwise. */
function newArticles(keys: readonly string[], replies: Record<string, Partial<ArticleReply>>) {
  // Null means not tried yet. An empty text means tried without success, and such a key is no
  // longer offered for loading.
  const texts = new Map<string, string | null>(keys.map((key) => [key, null]));
  const asked: string[] = [];
  const saveArticle = (key: string, text: string) => void texts.set(key, text);
  const start = () =>
    createAfterRefresh({
      store: {
        joinedSources: () => [],
        expiredBrowsed: () => [],
        prefetchKeys: (_, limit) =>
          [...texts].flatMap(([key, text]) => (text === null ? key : [])).slice(0, limit),
        item: (key) => ({ articleText: texts.get(key) }) as StoredItem,
        saveArticle,
      },
      articles: {
        async article(key) {
          asked.push(key);
          // Meanwhile the learner has got it.
          if (key === 'free' || key === 'opened') saveArticle(key, 'Text');
          return { text: '', images: [], full: false, ...(replies[key] ?? { why: 'members' }) };
        },
      },
      preparation: { removeLeft: async () => undefined, autoTick: async () => undefined },
      switches: {
        all: () => ({}),
        of: () => ({}),
        save() {},
        remove() {},
        follow() {},
        keysWith: () => ['site'],
      },
      removeSource: async () => undefined,
      tellOfNew: async () => undefined,
    });
  return { texts, asked, start };
}

test('articles that a site keeps for its members are asked for once, also by the next runs', async () => {
  const { texts, asked, start } = newArticles(
    ['a', 'b', 'c', 'd', 'opened', 'busy', 'down', 'free'],
    {
      busy: { why: 'blocked', isForNow: true },
      down: { why: 'unreachable' },
      free: { full: true },
    },
  );
  // Each round builds a new instance, so only the texts carry over. The first five are settled in
  // round one; busy and down stay null, so round three asks for them again.
  for (const expected of [
    ['a', 'b', 'c', 'd', 'opened'],
    ['busy', 'down', 'free'],
    ['busy', 'down'],
  ]) {
    asked.length = 0;
    start()();
    await vi.waitFor(() => expect(asked).toEqual(expected));
  }
  // The reply was not full, yet the text saved meanwhile must not be overwritten with an empty
  // one.
  expect(texts.get('opened')).toBe('Text');
});

test('a site that is down holds up no articles of others', async () => {
  const down = ['1', '2', '3', '4', '5'];
  const { asked, start } = newArticles(
    [...down, 'free'],
    Object.fromEntries(down.map((key) => [key, { why: 'unreachable' }])),
  );
  const refreshed = start();
  refreshed();
  await vi.waitFor(() => expect(asked).toEqual(down));
  refreshed();
  // The same instance remembers the five late keys and asks the store for 5 + 5. The sort puts
  // free first, and the cut at five drops 5.
  await vi.waitFor(() => expect(asked.slice(5)).toEqual(['free', '1', '2', '3', '4']));
});
