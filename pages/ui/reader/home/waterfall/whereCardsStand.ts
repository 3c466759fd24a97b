// Where the cells of a waterfall stand. All sizes are in pixels.

import { GAP } from './howManyColumns';

export interface PlacedCell {
  readonly key: string;
  readonly column: number;
  readonly top: number;
  readonly height: number;
}

export interface Fall {
  /** In the order of the list. */
  readonly cells: readonly PlacedCell[];
  readonly height: number;
  /** What each column leaves free above its first cell, so that cells in sight stay in place. */
  readonly leads: readonly number[];
  readonly scrollTop: number;
}

interface Layout {
  readonly keys: readonly string[];
  readonly heightOf: (index: number) => number;
  readonly columns: number;
  /** The columns of cells that were in sight: they stay there. */
  readonly columnOf: ReadonlyMap<string, number>;
  /** A cell that stays rather than the first one of its column. */
  readonly anchor?: string;
}

/** Each cell goes where there is most room. Cells that keep their column count as room taken. */
function fill({ keys, heightOf, columns, columnOf }: Layout): PlacedCell[] {
  const bottoms = new Array<number>(columns).fill(0);
  const taken = [...bottoms];
  const take = (column: number, height: number) => {
    taken[column] = (taken[column] ?? 0) + height + GAP;
  };
  keys.forEach((key, index) => {
    const column = columnOf.get(key);
    if (column !== undefined) take(column, heightOf(index));
  });
  return keys.map((key, index) => {
    const height = heightOf(index);
    let column = columnOf.get(key);
    if (column === undefined) {
      column = taken.indexOf(Math.min(...taken));
      take(column, height);
    }
    const top = bottoms[column] ?? 0;
    bottoms[column] = top + height + GAP;
    return { key, column, top, height };
  });
}

/** Where most cells have gone, the rest would leave whole columns empty: it is placed anew. */
function place(layout: Layout): PlacedCell[] {
  const cells = fill(layout);
  const used = new Set(cells.map(({ column }) => column)).size;
  const isFull = used >= Math.min(layout.columns, cells.length);
  return isFull ? cells : fill({ ...layout, columnOf: new Map() });
}

const bottomOf = ({ top, height }: PlacedCell) => top + height;

export const isInSight = (cell: PlacedCell, scrollTop: number, windowHeight: number) =>
  bottomOf(cell) > scrollTop && cell.top < scrollTop + windowHeight;

function finish(cells: readonly PlacedCell[], leads: readonly number[], scrollTop: number): Fall {
  const moved = leads.some((lead) => lead !== 0)
    ? cells.map((cell) => ({ ...cell, top: cell.top + (leads[cell.column] ?? 0) }))
    : cells;
  const height = moved.reduce((most, cell) => Math.max(most, bottomOf(cell)), 0);
  return { cells: moved, leads, scrollTop, height };
}

/**
 * How far a column must move for its first cell in sight to stay. Where that cell is gone, the one
 * above it stays, and what stood below closes the gap.
 */
function findLead(
  before: Fall,
  column: number,
  now: ReadonlyMap<string, PlacedCell>,
  anchor: string | undefined,
): number | undefined {
  const own = before.cells.filter((cell) => cell.column === column);
  const held = own.find(({ key }) => key === anchor);
  const there = held && now.get(held.key);
  if (held && there) return held.top - there.top;
  const inSight = own.findIndex((cell) => bottomOf(cell) > before.scrollTop);
  for (let at = inSight < 0 ? own.length - 1 : inSight; at >= 0; at--) {
    const cell = own[at] as PlacedCell;
    const same = now.get(cell.key);
    if (same?.column === column) return cell.top - same.top;
  }
  return undefined;
}

/**
 * Lays out the cells. Those in sight stay where they were in the window, whatever came, went or
 * grew above them.
 */
export function layOut(layout: Layout, before?: Fall): Fall {
  const cells = place(layout);
  const none = new Array<number>(layout.columns).fill(0);
  if (!before || before.scrollTop <= 0) return finish(cells, none, before?.scrollTop ?? 0);
  const now = new Map(cells.map((cell) => [cell.key, cell]));
  const wanted = none.map((_, column) => findLead(before, column, now, layout.anchor));
  const known = wanted.filter((lead) => lead !== undefined);
  if (known.length === 0) return finish(cells, none, 0);
  const least = Math.min(...known);
  const scrollTop = before.scrollTop - least;
  if (scrollTop <= 0) return finish(cells, none, 0);
  const leads = wanted.map((lead) => (lead ?? least) - least);
  return finish(cells, leads, scrollTop);
}

/**
 * Lays out the cells in other columns. `anchor`, or else the first cell in sight, stays as far down
 * in the window as it was.
 */
export function layOutAnew(
  layout: Omit<Layout, 'columnOf'>,
  before?: Fall,
  anchor?: string,
  windowHeight = Number.POSITIVE_INFINITY,
): Fall {
  const cells = place({ ...layout, columnOf: new Map() });
  const none = new Array<number>(layout.columns).fill(0);
  if (!before || (before.scrollTop <= 0 && !anchor)) return finish(cells, none, 0);
  const seen = before.cells.filter((cell) => isInSight(cell, before.scrollTop, windowHeight));
  const kept = seen.find(({ key }) => key === anchor) ?? seen[0];
  const same = kept && cells.find(({ key }) => key === kept.key);
  const scrollTop = same ? before.scrollTop + same.top - kept.top : before.scrollTop;
  return finish(cells, none, Math.max(0, scrollTop));
}

const OVERSCAN = 6;

/** The first and the last cell to build: those in sight, and a few around them. */
export function cellsInSight(
  { cells, scrollTop }: Fall,
  windowHeight: number,
  overscan = OVERSCAN,
): readonly [first: number, last: number] {
  const isSeen = (cell: PlacedCell) => isInSight(cell, scrollTop, windowHeight);
  const first = cells.findIndex(isSeen);
  const last = cells.findLastIndex(isSeen);
  if (first < 0) return [0, Math.min(cells.length, overscan) - 1];
  return [Math.max(0, first - overscan), Math.min(cells.length - 1, last + overscan)];
}
