/*
 * Pins the grid chosen for a field of 500 by 160 pixels.
 */
import { expect, test } from 'vitest';
import { fitGrid } from './gridFit';

// For 60 lines, 24 cells would fit across; three rows are needed, evened out to 20 columns.
test.each([
  { count: 1, grid: { cell: 16, columns: 1, rows: 1, width: 16 } },
  { count: 60, grid: { cell: 16, columns: 20, rows: 3, width: 415 } },
  { count: 3000, grid: { cell: 4, columns: 100, rows: 30, width: 499 } },
  { count: 90_000, grid: { cell: 3 } }, // never smaller
])('$count lines', ({ count, grid }) => {
  expect(fitGrid(count, 500, 160)).toMatchObject(grid);
});
