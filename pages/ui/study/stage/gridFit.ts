// The lines of an episode as a field of small squares. Sizes in pixels.

export interface GridFit {
  readonly cell: number;
  readonly gap: number;
  readonly columns: number;
  readonly rows: number;
  readonly width: number;
  readonly height: number;
}

const LARGEST_CELL = 16;
const SMALLEST_CELL = 3;

function gridOf(count: number, cell: number, width: number): GridFit {
  const gap = Math.max(1, Math.round(0.3 * cell));
  const widest = Math.min(count, Math.max(1, Math.floor((width + gap) / (cell + gap))));
  const rows = Math.ceil(count / widest);
  const columns = Math.ceil(count / rows); // evened out, so that the last row is nearly full
  const length = (cells: number) => cells * (cell + gap) - gap;
  return { cell, gap, columns, rows, width: length(columns), height: length(rows) };
}

/** The largest squares that all fit; the smallest ones where none do. */
export function fitGrid(count: number, width: number, height: number): GridFit | null {
  if (count === 0) return null;
  for (let cell = LARGEST_CELL; cell > SMALLEST_CELL; cell--) {
    const grid = gridOf(count, cell, width);
    if (grid.width <= width && grid.height <= height) return grid;
  }
  return gridOf(count, SMALLEST_CELL, width);
}
