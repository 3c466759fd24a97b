// Popups are drawn in the browser's top layer, in place: nothing cuts them off, and they work in
// child windows and shadow roots as they do in the page.
import { type RefObject, useLayoutEffect } from 'react';
import { baseDuration, easeIn, prefersReducedMotion } from '../motion';
import { watchSizes } from '../page/watchSizes';
import type { Place, Size } from './placePopup';

export const windowOf = (element: Element): Window => element.ownerDocument.defaultView ?? window;

export const sizeOfWindow = ({ innerWidth, innerHeight }: Window): Size => ({
  width: innerWidth,
  height: innerHeight,
});

/** The element that has the focus, inside shadow roots too. */
function focusedIn(root: DocumentOrShadowRoot): HTMLElement | null {
  const focused = root.activeElement as HTMLElement | null;
  return focused?.shadowRoot ? focusedIn(focused.shadowRoot) : focused;
}

/**
 * Lets a popup leave softly though its owner has dropped it already: what fades is a copy, which
 * nobody can reach.
 */
export function fadeAway(popup: HTMLElement): void {
  if (prefersReducedMotion()) return;
  const copy = popup.cloneNode(true) as HTMLElement;
  for (const name of ['id', 'open', 'role', 'aria-modal', 'aria-label', 'aria-labelledby']) {
    copy.removeAttribute(name);
  }
  const partsOf = (whole: Element) => [whole, ...whole.querySelectorAll('*')];
  const parts = partsOf(copy);
  // The copy hides no film: one that made room for the popup comes back at once.
  for (const part of parts) part.removeAttribute('data-over-views');
  copy.inert = true;
  copy.ariaHidden = 'true';
  copy.popover = 'manual';
  popup.after(copy);
  copy.showPopover();
  // It stands as the popup did, and does not appear once more.
  for (const appearing of copy.getAnimations({ subtree: true })) appearing.cancel();
  for (const [index, { scrollTop }] of partsOf(popup).entries()) {
    if (scrollTop > 0) parts[index]?.scrollTo(0, scrollTop);
  }
  const timing = { duration: baseDuration(copy), easing: easeIn(copy), fill: 'forwards' } as const;
  copy.animate({ opacity: 0 }, { ...timing, pseudoElement: '::backdrop' });
  copy.animate({ opacity: 0 }, timing).onfinish = () => copy.remove();
}

/** Shows a `popover="manual"` element while it is mounted. The focus returns where it came from. */
export function useTopLayer(ref: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    const popup = ref.current;
    if (!popup) return;
    const before = focusedIn(popup.ownerDocument);
    popup.showPopover();
    return () => {
      fadeAway(popup);
      const now = focusedIn(popup.ownerDocument);
      if (popup.contains(now) || now === popup.ownerDocument.body) {
        before?.focus({ preventScroll: true });
      }
    };
  }, [ref]);
}

/** Keeps a popup where `place` wants it, whatever changes its size or the window's. */
export function usePlace(
  ref: RefObject<HTMLElement | null>,
  place: (size: Size, window: Size) => Place,
): void {
  useLayoutEffect(() => {
    const popup = ref.current;
    if (!popup) return;
    const view = windowOf(popup);
    const apply = () => {
      popup.style.maxHeight = '';
      const { offsetWidth: width, offsetHeight: height } = popup;
      const { left, top, maxHeight } = place({ width, height }, sizeOfWindow(view));
      popup.style.left = `${left}px`;
      popup.style.top = `${top}px`;
      if (maxHeight !== undefined) popup.style.maxHeight = `${maxHeight}px`;
    };
    apply();
    const unwatch = watchSizes([popup], apply);
    view.addEventListener('resize', apply);
    return () => {
      unwatch();
      view.removeEventListener('resize', apply);
    };
  });
}
