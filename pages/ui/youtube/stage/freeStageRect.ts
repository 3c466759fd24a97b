/** In pixels of the window. */
export interface StageBox {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Between the view and what it makes room for. */
const GAP = 8;
const LEAST = 80;

type Edges = Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom'>;

const overlaps = (a: Edges, b: Edges) =>
  a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;

const boxesOf = (page: ParentNode, mark: string) =>
  [...page.querySelectorAll(`[data-over-views="${mark}"]`)]
    .map((element) => element.getBoundingClientRect())
    .filter(({ height }) => height > 0);

/** The part of the box where a view covers nothing that must be seen; null where there is none. */
export function freeStageRect(box: DOMRect, page: ParentNode = document): StageBox | null {
  if (box.width === 0 || box.height === 0) return null;
  if (page.querySelector('[aria-modal="true"]')) return null;
  if (boxesOf(page, 'hide').some((popup) => overlaps(popup, box))) return null;

  let { top, bottom } = box;
  const middle = (top + bottom) / 2;
  for (const hint of boxesOf(page, 'move')) {
    if (!overlaps(hint, box)) continue;
    if ((hint.top + hint.bottom) / 2 < middle) top = Math.max(top, hint.bottom + GAP);
    else bottom = Math.min(bottom, hint.top - GAP);
  }
  const sides = boxesOf(page, 'narrow').filter((side) => overlaps(side, box));
  const right = Math.min(box.right, ...sides.map(({ left }) => left));
  if (bottom - top < LEAST || right - box.left < LEAST) return null;
  return { x: box.left, y: top, width: right - box.left, height: bottom - top };
}
