/*
 * Checks the history as plain values: each step takes one history and gives the next, with no page
 * or window involved.
 */
import { expect, test } from 'vitest';
import { forget, NO_HISTORY, type PageHistory, stepBack, stepForward, visit } from './pageHistory';

interface Page {
  readonly key: string;
}
const visitAll = (history: PageHistory<Page>, ...keys: readonly string[]) =>
  keys.reduce((before, key) => visit(before, { key }), history);

test('back and forward lead through the pages that were visited', () => {
  const visited = visitAll(NO_HISTORY, 'a', 'b', 'b', 'c');
  const back = stepBack(stepBack(visited));
  expect([back.now?.key, stepBack(back)]).toEqual(['a', back]);
  expect(stepForward(stepForward(back))).toEqual(visited);
  expect(visitAll(back, 'd')).toEqual({ back: [{ key: 'a' }], now: { key: 'd' }, forward: [] });
  expect(forget(stepBack(visited), ({ key }) => key === 'a').back).toEqual([]);
});

test('a page that is gone leaves no step from one page to the same', () => {
  // After the step back, `back` holds a, b, gone, b, gone and `now` is b. Without the gone ones a,
  // b, b remain, and both b's fall away beside their equal neighbour.
  const history = stepBack(visitAll(NO_HISTORY, 'a', 'b', 'gone', 'b', 'gone', 'b', 'c'));
  expect(forget(history, ({ key }) => key === 'gone')).toEqual({
    back: [{ key: 'a' }],
    now: { key: 'b' },
    forward: [{ key: 'c' }],
  });
});

test('the last 50 pages are remembered', () => {
  const keys = Array.from({ length: 60 }, (_, index) => `${index}`);
  const { back } = visitAll(NO_HISTORY, ...keys);
  // Page 59 is the current one, so the 50 before it are 9 to 58.
  expect([back.length, back[0]?.key]).toEqual([50, '9']);
});
