import type { UIEvent } from 'react';

/** Set on whatever scrolls, for as long as its scroll bar shows. */
const SCROLLING = 'wq-scrolling';
const SHOWN_MS = 800;

const timers = new WeakMap<EventTarget, ReturnType<typeof setTimeout>>();

/** Hears the scrolling of everything in the panel. */
export function showScrollbar({ target }: UIEvent): void {
  const { classList } = target as Element;
  classList.add(SCROLLING);
  clearTimeout(timers.get(target));
  timers.set(
    target,
    setTimeout(() => classList.remove(SCROLLING), SHOWN_MS),
  );
}
