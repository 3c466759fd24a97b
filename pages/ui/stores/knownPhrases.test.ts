/*
 * Checks how marks made on the page combine with what the host has stored: during a read, after a
 * failed write, and once a write has succeeded. The host is replaced by small stubs.
 */
import { expect, test, vi } from 'vitest';
import { createMasteredExpressions } from './masteredExpressions';

test('a phrase that is marked while the list is read stays marked', async () => {
  const phrases = createMasteredExpressions({
    known: async () => ['じゃん', 'っす'],
    setKnown: async () => {},
  });
  // Not awaited yet, so both marks fall between the request and its answer, which still contains
  // っす.
  const loading = phrases.load();
  phrases.set('ちゃう', true);
  phrases.set('っす', false);
  await loading;
  expect([...phrases.get()]).toEqual(['じゃん', 'ちゃう']);
});

test('a phrase that could not be stored goes back, and says so', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const tell = vi.fn();
  const phrases = createMasteredExpressions(
    { known: async () => ['じゃん'], setKnown: () => Promise.reject(new Error('full')) },
    tell,
  );
  await phrases.load();
  phrases.set('じゃん', false);
  phrases.set('ちゃう', true);
  expect([...phrases.get()]).toEqual(['ちゃう']);
  await vi.waitFor(() => expect(tell).toHaveBeenCalledTimes(2));
  expect([...phrases.get()]).toEqual(['じゃん']);
});

test('what another machine marks later is followed', async () => {
  let stored = ['じゃん'];
  const phrases = createMasteredExpressions({
    known: async () => stored,
    setKnown: async () => {},
  });
  await phrases.load();
  phrases.set('ちゃう', true);
  // Lets the finished write drop its mark; a mark still held would keep ちゃう in the next list.
  await Promise.resolve();
  stored = ['っす'];
  await phrases.load();
  expect([...phrases.get()]).toEqual(['っす']);
});
