// Where popups stand. All in pixels of their window.

export interface Size {
  readonly width: number;
  readonly height: number;
}

export interface Box extends Size {
  readonly left: number;
  readonly top: number;
}

export interface Place {
  readonly left: number;
  readonly top: number;
  /** The room there is; longer content scrolls. */
  readonly maxHeight?: number;
}

/** Between a popup and the window's edge, and between it and what opened it. */
const GAP = 8;

const keepInside = (wanted: number, length: number, room: number) =>
  Math.max(GAP, Math.min(wanted, room - length - GAP));

/** With its corner at the point, moved as far as the window needs. */
export const placeAtPoint = (x: number, y: number, popup: Size, window: Size): Place => ({
  left: keepInside(x, popup.width, window.width),
  top: keepInside(y, popup.height, window.height),
});

export type Side = 'above' | 'below';
export type Align = 'left' | 'center' | 'right';

/** Beside what opened it; on the other side where only that one has the room. */
export function placeBeside(
  opener: Box,
  popup: Size,
  window: Size,
  { side, align }: { readonly side: Side; readonly align: Align },
): Place {
  const room = {
    above: opener.top - 2 * GAP,
    below: window.height - opener.top - opener.height - 2 * GAP,
  };
  const other = side === 'above' ? 'below' : 'above';
  const taken = popup.height > room[side] && room[other] > room[side] ? other : side;
  const height = Math.min(popup.height, room[taken]);
  const slack = opener.width - popup.width;
  const shift = align === 'left' ? 0 : align === 'right' ? slack : slack / 2;
  return {
    left: Math.round(keepInside(opener.left + shift, popup.width, window.width)),
    top: Math.round(
      taken === 'above' ? opener.top - GAP - height : opener.top + opener.height + GAP,
    ),
    maxHeight: room[taken],
  };
}

const overlaps = (place: Place, size: Size, box: Box) =>
  place.left < box.left + box.width &&
  box.left < place.left + size.width &&
  place.top < box.top + box.height &&
  box.top < place.top + size.height;

/**
 * A tooltip stands above its target unless the window ends there. It goes to the side where it
 * would be `hidden`.
 */
export function placeTooltip(target: Box, tip: Size, window: Size, hidden?: Box): Place {
  const above = target.top - GAP - tip.height;
  const place = {
    left: Math.round(
      keepInside(target.left + (target.width - tip.width) / 2, tip.width, window.width),
    ),
    top: Math.round(above >= GAP ? above : target.top + target.height + GAP),
  };
  if (!hidden || !overlaps(place, tip, hidden)) return place;
  const before = target.left - GAP - tip.width;
  return {
    left: Math.round(before >= GAP ? before : target.left + target.width + GAP),
    top: Math.round(target.top + (target.height - tip.height) / 2),
  };
}
