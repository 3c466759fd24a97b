import { expect, test } from 'vitest';
import { createJobQueue } from './downloadsAndTranscriptionsInTurn';

test('what the learner waits for comes before what the machine does unasked', async () => {
  const queue = createJobQueue();
  const done: string[] = [];
  const unasked = new Set(['a', 'b', 'c', 'opened']);
  const stopped = new AbortController();
  const add = (name: string, { signal } = new AbortController()) =>
    queue(
      signal,
      async () => void done.push(name),
      () => unasked.has(name),
    );
  const jobs = ['a', 'b', 'c', 'opened'].map((name) => add(name));
  const left = add('left', stopped);
  jobs.push(add('film'));
  unasked.delete('opened');
  stopped.abort();
  await expect(left).rejects.toThrow('stopped');
  await Promise.all(jobs);
  expect(done).toEqual(['opened', 'film', 'a', 'b', 'c']);
});
