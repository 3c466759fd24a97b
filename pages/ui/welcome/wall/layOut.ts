import { CARD_PADDING } from '../../cards';
import { type Recommendation, type RecommendedSource, recCardHeight } from '../../shows';

export type WallCell =
  | { readonly rec: Recommendation }
  | { readonly show: RecommendedSource }
  | { readonly demo: 'ja' | 'en' };

export const cellKey = (cell: WallCell): string =>
  'rec' in cell ? cell.rec.feedUrl : 'show' in cell ? cell.show.url : 'demo';

/** What the shows brought last; until that is known, the shows themselves. */
export function wallCells(
  lang: string,
  recommendations: readonly Recommendation[],
  shows: readonly RecommendedSource[],
): readonly WallCell[] {
  const cells: WallCell[] =
    recommendations.length > 0
      ? recommendations.map((rec) => ({ rec }))
      : shows.map((show) => ({ show }));
  if (lang === 'ja' || lang === 'en') cells.splice(1, 0, { demo: lang });
  return cells;
}

export interface Lane {
  readonly left: number;
  readonly top: number;
  readonly cells: readonly WallCell[];
}

const GAP = 16;
/** With its gap. */
const USUAL_LANE = 205;
/** They begin at different heights, so that no row is seen. */
const TOPS = [-70, -190, -20, -250, -120] as const;
const DEMO_HEIGHT = 330;

/** About as high as a cell will be. */
function heightOf(cell: WallCell, laneWidth: number): number {
  if ('demo' in cell) return DEMO_HEIGHT;
  if ('show' in cell) return 64 + laneWidth - CARD_PADDING;
  return recCardHeight(cell.rec, laneWidth);
}

/** Each cell goes to the lane that is shortest so far. */
export function layOut(
  cells: readonly WallCell[],
  width: number,
): { readonly laneWidth: number; readonly lanes: readonly Lane[] } {
  const count = width > 0 ? Math.max(1, Math.round((width + GAP) / USUAL_LANE)) : 0;
  const laneWidth = (width - GAP * (count - 1)) / count;
  const lanes = Array.from({ length: count }, (_, at) => {
    const top = TOPS[at % TOPS.length] ?? 0;
    return { left: at * (laneWidth + GAP), top, end: top, cells: [] as WallCell[] };
  });
  for (const cell of cells) {
    const [first, ...others] = lanes;
    if (!first) break;
    const lane = others.reduce((best, each) => (each.end < best.end ? each : best), first);
    lane.cells.push(cell);
    lane.end += heightOf(cell, laneWidth) + GAP;
  }
  return { laneWidth, lanes };
}
