// The host can lay a view of its own over a part of the page, and then nothing of the page is seen
// there. What opens over such a part says so by a mark, and the view gives way.

/** Marks the part of the page that a view lies over. */
export const VIEW_PLACE = { 'data-view-place': '' } as const;

export const findViewPlace = (page: Document): Element | null =>
  page.querySelector('[data-view-place]');

/** The view goes while this is over it. */
export const HIDES_VIEWS = { 'data-over-views': 'hide' } as const;
/** It stands at the side: the view ends before it. */
export const NARROWS_VIEWS = { 'data-over-views': 'narrow' } as const;
/** The view makes room for it at the top or at the foot. */
export const MOVES_VIEWS = { 'data-over-views': 'move' } as const;
