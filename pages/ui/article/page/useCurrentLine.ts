/*
 * Two effects follow the active line: the first lays the light before the paint, the second
 * scrolls the line to the middle. A line that isn't on the page turns the light off and leaves the
 * scroll position alone.
 */
import { type RefObject, useEffect, useLayoutEffect, useRef } from 'react';
import { prefersReducedMotion, watchSizes } from '../../kit';

/** Keeps the current line in the middle of the article, and lays the light on it. */
export function useCurrentLine(
  area: RefObject<HTMLElement | null>,
  light: RefObject<HTMLElement | null>,
  active: number,
): void {
  // The first scroll jumps, later ones glide, unless the system asks for less motion.
  const hasScrolled = useRef(false);

  useLayoutEffect(() => {
    const [box, text] = [light.current, area.current];
    const line = text?.querySelector<HTMLElement>(`[data-line="${active}"]`);
    if (!box || !text) return;
    box.toggleAttribute('data-on', Boolean(line));
    if (!line) return;
    function lay() {
      if (!box || !line) return;
      box.style.translate = `0 ${line.offsetTop}px`;
      box.style.height = `${line.offsetHeight}px`;
    }
    lay();
    // Lines above it grow when their readings come.
    return watchSizes([line, line.parentElement], lay);
  }, [area, light, active]);

  useEffect(() => {
    const text = area.current;
    const line = text?.querySelector(`[data-line="${active}"]`);
    if (!text || !line) return;
    // The distance between both middles is scrolled. An area from 100 to 700 has its middle at
    // 400, a line from 700 to 740 at 720, so the text moves by 320.
    const [outer, inner] = [text.getBoundingClientRect(), line.getBoundingClientRect()];
    const isGliding = hasScrolled.current && !prefersReducedMotion();
    hasScrolled.current = true;
    text.scrollBy({
      top: inner.top + inner.height / 2 - (outer.top + outer.height / 2),
      behavior: isGliding ? 'smooth' : 'instant',
    });
  }, [area, active]);
}
