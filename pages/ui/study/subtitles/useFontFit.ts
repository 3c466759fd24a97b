import { type RefObject, useLayoutEffect } from 'react';
import { fittingSize, isTightSize } from './fontSize';

/**
 * Sets the size of a line so that everything in its box fits. `changes` are what the content
 * depends on; while the page itself moves, the size waits.
 */
export function useFontFit(
  box: RefObject<HTMLElement | null>,
  size: number,
  isWaiting: boolean,
  changes: readonly unknown[],
): void {
  useLayoutEffect(() => {
    const element = box.current;
    if (!element || isWaiting) return;
    const isFit = (tried: number) => {
      element.style.setProperty('--cb-size', `${tried}px`);
      element.style.setProperty('--cp-size', `${tried}px`);
      element.toggleAttribute('data-tight', isTightSize(tried));
      const { scrollHeight, clientHeight, scrollWidth, clientWidth } = element;
      return scrollHeight <= clientHeight && scrollWidth <= clientWidth;
    };
    isFit(fittingSize(size, isFit));
  }, [box, size, isWaiting, ...changes]);
}
