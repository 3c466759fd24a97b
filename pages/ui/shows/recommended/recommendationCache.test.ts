/*
 * Runs the recommendation cache on an observable with just the state fields it reads, and on load
 * functions the tests control. One test covers partial results during a slow load, the other when
 * a load is shared, filtered or repeated.
 */
import { expect, test, vi } from 'vitest';
import { createObservable } from '../../../../src/state/observable';
import type { ReaderState } from '../../stores/reader';
import { createRecommendationCache } from './recommendationCache';

test('tells who waits for long what there is so far', async () => {
  vi.useFakeTimers();
  const state = createObservable({ refreshing: false, view: { kind: 'today' }, sources: [] });
  // Resolved by hand, so the load is still open when the timer fires.
  const { promise, resolve } = Promise.withResolvers<readonly { readonly feedUrl: string }[]>();
  const recommended = createRecommendationCache({
    subscriptions: state as unknown as { get(): ReaderState; subscribe: typeof state.subscribe },
    load(_lang, hear) {
      hear([{ feedUrl: 'a' }]);
      return promise;
    },
  });
  const heard: unknown[] = [];
  const all = recommended('ja', (soFar) => heard.push(soFar));
  // Exactly one interval of the cache passes, so the listener hears the one partial list once.
  vi.advanceTimersByTime(3000);
  resolve([{ feedUrl: 'a' }, { feedUrl: 'b' }]);
  expect([await all, heard]).toMatchObject([[{}, {}], [[{ feedUrl: 'a' }]]]);
  vi.useRealTimers();
});

test('recommends anew after a refresh of home, and never what is subscribed to', async () => {
  const state = createObservable({ refreshing: false, view: { kind: 'today' }, sources: [] });
  let loads = 0;
  const recommended = createRecommendationCache({
    subscriptions: state as unknown as { get(): ReaderState; subscribe: typeof state.subscribe },
    load: async () => {
      loads += 1;
      return [{ feedUrl: 'https://a.example/feed/' }, { feedUrl: 'http://b.example/feed' }];
    },
  });
  // The second call finds the first one's promise still pending and shares it, hence a single
  // load.
  expect(await Promise.all([recommended('ja'), recommended('ja')])).toMatchObject([
    [{}, {}],
    [{}, {}],
  ]);
  // Scheme, case and trailing slash differ from the loaded address, yet both normalize to
  // a.example/feed. The kept list is filtered on each answer, without loading again.
  state.patch({ sources: [{ url: 'HTTP://a.example/feed' }] as never });
  expect(await recommended('ja')).toEqual([{ feedUrl: 'http://b.example/feed' }]);
  expect(loads).toBe(1);
  // Going from not refreshing to refreshing on the today view empties the cache, so the next call
  // loads a second time.
  state.patch({ refreshing: true });
  await recommended('ja');
  expect(loads).toBe(2);
});
