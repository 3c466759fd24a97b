import { expect, test } from 'vitest';
import { columnsFor } from './howManyColumns';
import { type Fall, layOut, layOutAnew } from './whereCardsStand';

test.each([
  [493, { count: 1, width: 453 }],
  [494, { count: 2, width: 220 }],
  [1208, { count: 5, width: 222.4 }],
])('divides a page of %i pixels into columns', (width, columns) => {
  expect(columnsFor(width)).toEqual(columns);
});

const HEIGHTS: Readonly<Record<string, number>> = { a: 86, b: 186, c: 86, d: 86, e: 186, f: 186 };

const lay = (keys: string, before?: Fall, seen = before, heights = HEIGHTS) =>
  layOut(
    {
      keys: [...keys],
      heightOf: (index) => heights[keys[index] ?? ''] ?? 86,
      columns: 2,
      columnOf: new Map(seen?.cells.map(({ key, column }) => [key, column])),
    },
    before,
  );

/** Where each cell stands in the window: column and pixels from its upper edge. */
const places = ({ cells, scrollTop }: Fall) =>
  cells.map(({ key, column, top }) => `${key}${column}:${top - scrollTop}`).join(' ');

const scrolled = (fall: Fall, scrollTop: number): Fall => ({ ...fall, scrollTop });

test('puts each cell where there is most room, and keeps those in sight in place', () => {
  const first = lay('abcdef');
  expect(places(first)).toBe('a0:0 b1:0 c0:100 d0:200 e1:200 f0:300');

  // At the top, what is new takes its place there.
  expect(places(lay('nabcdef', first))).toBe('n1:0 a0:0 b1:100 c0:100 d0:200 e1:300 f0:300');

  // Further down nothing in sight moves: not for what is new, nor for what grew above.
  const down = scrolled(first, 210);
  expect(places(down)).toBe('a0:-210 b1:-210 c0:-110 d0:-10 e1:-10 f0:90');
  expect(places(lay('nabcdef', down))).toMatch(/ d0:-10 e1:-10 f0:90$/);
  expect(places(lay('abcdef', down, down, { ...HEIGHTS, a: 250 }))).toMatch(
    / d0:-10 e1:-10 f0:90$/,
  );

  // What stood below a cell that was hidden closes the gap.
  expect(places(lay('abcef', down))).toMatch(/c0:-110 e1:-10 f0:-10$/);

  // No column stays empty beside one with several.
  expect(places(lay('ac', first))).toBe('a0:0 c1:0');
});

test('keeps a cell as far down in the window when the columns change', () => {
  const down = scrolled(lay('abcdef'), 210);
  const layout = { keys: [...'abcdef'], heightOf: () => 86, columns: 1 };
  expect(places(layOutAnew(layout, down, 'f'))).toMatch(/e0:-10 f0:90$/);
  expect(places(layOutAnew(layout, down))).toMatch(/d0:-10 /);
});
