/*
 * Starts a slow, a failing and a quick task without awaiting between them; the 5 ms delay would
 * let the quick one finish first if tasks overlapped.
 */
import { expect, test } from 'vitest';
import { createSerialQueue } from './serialQueue';

test('tasks run in call order, and a failed one fails only its own caller', async () => {
  const queue = createSerialQueue('list');
  const done: string[] = [];
  const slow = queue(async () => {
    await new Promise((resolve) => setTimeout(resolve, 5));
    done.push('slow');
  });
  const failing = queue(() => Promise.reject(new Error('full')));
  const last = queue(() => done.push('last'));

  await expect(failing).rejects.toThrow('full');
  await Promise.all([slow, last]);
  expect(done).toEqual(['slow', 'last']);
});
