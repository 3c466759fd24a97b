import { expect, test } from 'vitest';
import { firstHeardLine, fitGrid } from './gridFit';

test.each([
  { count: 1, grid: { cell: 16, columns: 1, rows: 1, width: 16 } },
  { count: 60, grid: { cell: 16, columns: 20, rows: 3, width: 415 } },
  { count: 3000, grid: { cell: 4, columns: 100, rows: 30, width: 499 } },
  { count: 90_000, grid: { cell: 3 } }, // never smaller
])('$count lines', ({ count, grid }) => {
  expect(fitGrid(count, 500, 160)).toMatchObject(grid);
});

test('what was heard before the grid came ends at the current line', () => {
  const cues = [0, 2000, 4000].map((begin, index) => ({
    ...{ index, begin, end: begin + 1000, text: '', ruby: [] },
  }));
  expect([0, 2500, 3500, 9000].map((ms) => firstHeardLine(cues, ms, -1))).toEqual([0, 1, 2, 3]);
  expect(firstHeardLine(cues, 0, 2)).toBe(2);
});
