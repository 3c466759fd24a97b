import { expect, test, vi } from 'vitest';
import type { ArticleReply } from '../../src/reader/records';
import { createAfterRefresh } from './afterRefresh';

test('articles that a site keeps for its members are asked for once, and hold up no others', async () => {
  const waiting = ['a', 'b', 'c', 'd', 'e', 'down', 'free'];
  const asked: string[] = [];
  const replies: Record<string, Partial<ArticleReply>> = {
    down: { why: 'unreachable' },
    free: { full: true },
  };
  const afterRefresh = createAfterRefresh({
    store: { expiredBrowsed: () => [], prefetchKeys: (_, limit) => waiting.slice(0, limit) },
    articles: {
      async article(key) {
        asked.push(key);
        if (key === 'free') waiting.pop();
        return { text: '', images: [], full: false, ...(replies[key] ?? { why: 'members' }) };
      },
    },
    preparation: { autoTick: async () => undefined },
    switches: { all: () => ({}), of: () => ({}), save() {}, remove() {}, keysWith: () => ['site'] },
    removeSource: async () => undefined,
    tellOfNew: async () => undefined,
  });
  for (const expected of [['a', 'b', 'c', 'd', 'e'], ['down', 'free'], ['down']]) {
    asked.length = 0;
    afterRefresh();
    await vi.waitFor(() => expect(asked).toEqual(expected));
  }
});
