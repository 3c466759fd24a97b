/*
 * Hands made-up request and reply pairs to the watcher through a captured observer, then reads the
 * failures from a real store.
 */
import { expect, test } from 'vitest';
import { createStudyStore } from './studyState';
import { watchMtFailures } from './watchMtFailures';

test('forgets a failure once the line is translated', () => {
  const store = createStudyStore();
  let tell = (_request: unknown, _reply: unknown): void => undefined;
  watchMtFailures(store, (observer) => {
    tell = observer;
  });
  const ask = (text: string, task = 'translate') => ({ type: 'TRANSLATE', req: { task, text } });
  tell(ask('Hello \n world'), { error: '额度用完了' });
  tell(ask('word', 'gloss'), { error: '额度用完了' });
  // The gloss failed too but is not noted, and the line break with its spaces has become one space
  // in the key.
  expect([...store.get().mtFailed]).toEqual([['Hello world', '额度用完了']]);
  const before = store.get();
  tell(ask('Hello world'), { error: '额度用完了' });
  expect(store.get()).toBe(before);
  tell(ask('Hello world'), { text: '你好' });
  expect(store.get().mtFailed.size).toBe(0);
});
