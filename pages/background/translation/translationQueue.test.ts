/*
 * Checks in which order the queue starts tasks when more are asked for than may run at once.
 */
import { expect, test } from 'vitest';
import { createTranslationQueue } from './translationQueue';

test('of the tasks that wait the newest goes first, and those that are ahead of the user last', async () => {
  const inTurn = createTranslationQueue();
  const order: string[] = [];
  const run = (name: string, isAhead?: boolean) =>
    inTurn(async () => void order.push(name), isAhead);
  // Two places are free, so 'first' and 'second' start at once and the other four wait.
  await Promise.all([
    run('first'),
    run('second'),
    run('ahead', true),
    run('further ahead', true),
    run('left'),
    run('current'),
  ]);
  expect(order).toEqual(['first', 'second', 'current', 'left', 'ahead', 'further ahead']);
});
