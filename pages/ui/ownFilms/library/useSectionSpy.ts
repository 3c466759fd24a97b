/*
 * Follows which section of a scroll area is being read and can jump to one. Scroll events pick the
 * section from its position in a band near the top; a jump sets the section directly and holds it
 * until the reader scrolls by hand.
 */
import { type RefObject, useCallback, useEffect, useRef, useState } from 'react';

/** Below the top of the area, in pixels: what stands there is being read. */
const BAND_TOP = 56;
/**
 * In an area 1000 pixels high, a section counts if it starts at most 200 pixels below the top and
 * ends more than 56 below it.
 */
const BAND_SHARE = 0.2;
/** Any of these is the learner's own scrolling. */
const OWN_MOVES = ['wheel', 'pointerdown', 'keydown', 'touchstart'] as const;

/** Which of the sections is in sight, and a way to one of them. */
export function useSectionSpy(
  area: RefObject<HTMLElement | null>,
  ids: readonly string[],
): { readonly current: string; readonly show: (id: string) => void } {
  const [current, setCurrent] = useState(ids[0] ?? '');
  const isHeld = useRef(false);
  // A string compares by content, so a new array with the same ids does not set up the listeners
  // again. The ids must hold no line break.
  const list = ids.join('\n');

  useEffect(() => {
    const root = area.current;
    if (!root) return;
    const order = list.split('\n');
    const release = () => {
      isHeld.current = false;
    };
    function follow() {
      if (!root || isHeld.current) return;
      const { top, height } = root.getBoundingClientRect();
      const inBand = [...root.querySelectorAll<HTMLElement>('[data-section]')].filter((section) => {
        const box = section.getBoundingClientRect();
        return box.top <= top + height * BAND_SHARE && box.bottom > top + BAND_TOP;
      });
      // Of several sections in the band, the last in document order wins: the one that has just
      // come up.
      const last = inBand.at(-1)?.dataset.section;
      if (last !== undefined && order.includes(last)) setCurrent(last);
    }
    root.addEventListener('scroll', follow, { passive: true });
    for (const move of OWN_MOVES) root.addEventListener(move, release, { passive: true });
    follow();
    return () => {
      root.removeEventListener('scroll', follow);
      for (const move of OWN_MOVES) root.removeEventListener(move, release);
    };
  }, [area, list]);

  const show = useCallback(
    (id: string) => {
      // Held before scrolling, or the scroll events of the jump could mark a section passed on the
      // way.
      isHeld.current = true;
      setCurrent(id);
      const sections = area.current?.querySelectorAll<HTMLElement>('[data-section]') ?? [];
      [...sections].find((section) => section.dataset.section === id)?.scrollIntoView();
    },
    [area],
  );
  // If the current section has gone from the list, the first one stands in.
  return { current: ids.includes(current) ? current : (ids[0] ?? ''), show };
}
