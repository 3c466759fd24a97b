/*
 * Tells a component whether its element is near the visible part of a scroll area. Elements in the
 * same area share one IntersectionObserver, which passes each change on to the state setter
 * registered for that element.
 */
import { type RefObject, useEffect, useState } from 'react';

type Listener = (isNear: boolean) => void;

interface Watch {
  readonly observer: IntersectionObserver;
  readonly listeners: Map<Element, Listener>;
}

/** One observer for each area that scrolls. */
const watches = new WeakMap<Element, Watch>();

/**
 * Makes the observer on first use and returns the same one afterwards. The weak map does not keep
 * an area alive once it is dropped.
 */
function watchOf(area: Element): Watch {
  const known = watches.get(area);
  if (known) return known;
  const listeners = new Map<Element, Listener>();
  const observer = new IntersectionObserver(
    (entries) => {
      // An entry may still be delivered for an element that has just been removed, hence the
      // optional call.
      for (const { target, isIntersecting } of entries) listeners.get(target)?.(isIntersecting);
    },
    { root: area, rootMargin: '100% 0px' },
  );
  const watch = { observer, listeners };
  watches.set(area, watch);
  return watch;
}

/** Whether an element is in sight of its scroll area, or a page away from it. */
export function useNearView(element: RefObject<Element | null>, areaSelector: string): boolean {
  const [isNear, setIsNear] = useState(false);
  useEffect(() => {
    const target = element.current;
    const area = target?.closest(areaSelector);
    // Without a matching area around it, the element keeps the value false.
    if (!target || !area) return;
    const { observer, listeners } = watchOf(area);
    // Registered before observing, so the first report finds its listener.
    listeners.set(target, setIsNear);
    observer.observe(target);
    return () => {
      observer.unobserve(target);
      listeners.delete(target);
    };
  }, [element, areaSelector]);
  return isNear;
}
