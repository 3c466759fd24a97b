import { expect, test, vi } from 'vitest';
import type { ArticleReply, StoredItem } from '../../src/reader/records';
import { createAfterRefresh } from './afterRefresh';

test('articles that a site keeps for its members are asked for once, also by the next runs', async () => {
  const texts = new Map<string, string | null>(
    ['a', 'b', 'c', 'd', 'opened', 'down', 'free'].map((key) => [key, null]),
  );
  const asked: string[] = [];
  const replies: Record<string, Partial<ArticleReply>> = {
    down: { why: 'unreachable' },
    free: { full: true },
  };
  const saveArticle = (key: string, text: string) => void texts.set(key, text);
  const run = () =>
    createAfterRefresh({
      store: {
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
      preparation: { autoTick: async () => undefined },
      switches: {
        all: () => ({}),
        of: () => ({}),
        save() {},
        remove() {},
        keysWith: () => ['site'],
      },
      removeSource: async () => undefined,
      tellOfNew: async () => undefined,
    })();
  for (const expected of [['a', 'b', 'c', 'd', 'opened'], ['down', 'free'], ['down']]) {
    asked.length = 0;
    run();
    await vi.waitFor(() => expect(asked).toEqual(expected));
  }
  expect(texts.get('opened')).toBe('Text');
});
