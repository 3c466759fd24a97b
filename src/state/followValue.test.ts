/*
 * Checks that a value loaded late doesn't overwrite a change that was heard before it.
 */
import { expect, test } from 'vitest';
import { followValue } from './followValue';

test('a change stays, though the value before it is read later', async () => {
  const heard: string[] = [];
  let change = (_: string) => {};
  const watch = (listener: typeof change) => {
    change = listener;
    return () => {};
  };
  const source = { load: async () => 'old', watch };

  followValue(source, (value) => heard.push(value));
  change('new');
  // One microtask is enough for the loaded "old" to arrive, and it must be dropped.
  await Promise.resolve();
  expect(heard).toEqual(['new']);

  // Without a change in between, the loaded value is heard.
  followValue(source, (value) => heard.push(value));
  await Promise.resolve();
  expect(heard).toEqual(['new', 'old']);
});
