/*
 * Tests a patched value against a store whose writes finish only when the test says so.
 */
import { expect, test } from 'vitest';
import { createObservable } from '../../../src/state/observable';
import { createPatchedValue } from './patchedValue';

test('a slider that comes back to an earlier value while slow writes are on their way stays there', async () => {
  const stored = createObservable<{ size: number } | null>({ size: 0 });
  const writes: (() => void)[] = [];
  const value = createPatchedValue({
    stored,
    store: (change) =>
      new Promise<void>((done) => {
        writes.push(() => {
          stored.patch(change);
          done();
        });
      }),
    onFailed: () => expect.unreachable(),
  });

  // The first write carries 1 and the second 2. When the first ends, the waiting size is 1 again;
  // dropping it as already stored would let the later 2 win.
  const first = value.saveNow({ size: 1 });
  const second = value.saveNow({ size: 2 });
  value.save({ size: 3 }); // opens the interval at whose end the next one is written
  value.save({ size: 1 });
  writes[0]?.();
  await first;
  value.flush();
  for (const write of writes.slice(1)) write();
  await second;
  expect(stored.get()).toEqual({ size: 1 });
  expect(value.get()).toEqual({ size: 1 });
});
