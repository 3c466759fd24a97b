// Where the subtitles over other applications stand. They are held by their bottom edge.
import type { Point, Rectangle } from 'electron';
import type { SavedPlaces } from '../../src/bridge/channels/global';
import { clamp } from '../../src/core/clamp';
import { isRecord } from '../../src/outsideData/checks';

export interface ScreenPart {
  readonly id: string;
  /** Without the system's own bars. */
  readonly workArea: Readonly<Rectangle>;
}

/** Above the end of the work area, for a window that was never moved. */
const BOTTOM_GAP = 48;

export const isPos = (value: unknown): value is Point =>
  isRecord(value) && Number.isFinite(value.x) && Number.isFinite(value.y);

const isLength = (value: unknown) => Number.isFinite(value) && Number(value) > 0;

export const isRect = (value: unknown): value is Rectangle =>
  isPos(value) &&
  'width' in value &&
  isLength(value.width) &&
  'height' in value &&
  isLength(value.height);

/** The display that the window stood on last, as long as it is there. */
export function savedDisplay(
  displays: readonly ScreenPart[],
  primaryId: string,
  saved: SavedPlaces,
  lastId?: string,
): ScreenPart | undefined {
  const find = (id: string | undefined) => displays.find((display) => display.id === id);
  // Names that are numbers come in the order of the numbers, not of the moves.
  const ids = [...(lastId !== undefined && lastId in saved ? [lastId] : []), ...Object.keys(saved)];
  return find(ids.find(find)) ?? find(primaryId) ?? displays[0];
}

/** Within the work area, with its bottom edge where it was left. */
export function placeGlobal(
  { id, workArea }: ScreenPart,
  saved: SavedPlaces,
  { width, height }: Readonly<Pick<Rectangle, 'width' | 'height'>>,
): Rectangle {
  const { x: left, y: top } = workArea;
  const right = left + workArea.width;
  const end = top + workArea.height;
  const place = saved[id];
  const x = place?.x ?? left + (workArea.width - width) / 2;
  const y = place
    ? clamp(place.y, top + height, end) - height
    : Math.max(top, end - height - BOTTOM_GAP);
  return { x: Math.round(clamp(x, left, right - width)), y: Math.round(y), width, height };
}

/** Across all displays, but not off them. */
export function moveBy(
  bounds: Readonly<Rectangle>,
  dx: number,
  dy: number,
  displays: readonly ScreenPart[],
): Rectangle {
  if (displays.length === 0) return { ...bounds };
  const areas = displays.map(({ workArea }) => workArea);
  const left = Math.min(...areas.map(({ x }) => x));
  const top = Math.min(...areas.map(({ y }) => y));
  const right = Math.max(...areas.map(({ x, width }) => x + width));
  const bottom = Math.max(...areas.map(({ y, height }) => y + height));
  return {
    ...bounds,
    x: clamp(bounds.x + Math.round(dx), left, right - bounds.width),
    y: clamp(bounds.y + Math.round(dy), top, bottom - bounds.height),
  };
}

/** Keeps the bottom edge; at the upper end of the work area the window grows no further. */
export function growUpward(
  { x, y, width, height }: Readonly<Rectangle>,
  wanted: number,
  workArea: Readonly<Rectangle>,
): Rectangle {
  const bottom = y + height;
  const grown = Math.max(1, Math.round(wanted));
  const top = bottom - grown;
  return top >= workArea.y
    ? { x, y: top, width, height: grown }
    : { x, y: workArea.y, width, height: Math.max(1, bottom - workArea.y) };
}

/** Where a pane goes: `card` is a rectangle inside the subtitle window. */
export const backdropBounds = (window: Readonly<Point>, card: Readonly<Rectangle>): Rectangle => ({
  x: Math.round(window.x + card.x),
  y: Math.round(window.y + card.y),
  width: Math.max(1, Math.round(card.width)),
  height: Math.max(1, Math.round(card.height)),
});
