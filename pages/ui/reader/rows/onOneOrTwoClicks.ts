import type { MouseEvent } from 'react';

/**
 * `one` acts at the first click, `two` at the second one of a double click. That one counts
 * wherever it lands: the first may have moved the page under the pointer.
 */
export const onOneOrTwoClicks =
  (one: () => void, two: () => void) =>
  ({ currentTarget, detail }: MouseEvent): void => {
    if (detail > 1) return;
    const view = currentTarget.ownerDocument.defaultView;
    const hear = (next: globalThis.MouseEvent) => {
      if (next.detail !== 2) return;
      next.preventDefault();
      next.stopPropagation();
      two();
    };
    view?.addEventListener('click', hear, { capture: true, once: true });
    one();
  };
