import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { watchSizes } from '../../kit';
import { isTightSize, type LaidOutLine, predictFittingSize, SMALLEST_SIZE } from './fontSize';

function show(box: HTMLElement, size: number) {
  box.style.setProperty('--cb-size', `${size}px`);
  box.style.setProperty('--cp-size', `${size}px`);
  box.toggleAttribute('data-tight', isTightSize(size));
}

const isFit = ({ scrollHeight, clientHeight, scrollWidth, clientWidth }: HTMLElement) =>
  scrollHeight <= clientHeight && scrollWidth <= clientWidth;

/** Reads the layout that there is; nothing is laid out for it. */
function laidOutLine(box: HTMLElement, size: number): LaidOutLine | null {
  const units = [...box.querySelectorAll('[data-unit]')];
  const line = units[0]?.parentElement;
  if (!line) return null;
  const places = units.map((unit) => unit.getBoundingClientRect());
  const rows = new Set(places.map(({ top }) => Math.round(top))).size;
  return {
    size,
    advances: places.map(({ left, top, width }, index) => {
      const next = places[index + 1];
      return next?.top === top ? Math.abs(next.left - left) : width;
    }),
    width: line.clientWidth,
    rowHeight: line.offsetHeight / rows,
    otherHeight: box.scrollHeight - line.offsetHeight,
    boxHeight: box.clientHeight,
  };
}

/** Whatever only lies behind the line, and follows it, is left out of the layout meanwhile. */
function fitLine(box: HTMLElement, size: number) {
  box.dataset.fitting = '';
  findSize(box, size);
  delete box.dataset.fitting;
}

function findSize(box: HTMLElement, size: number) {
  show(box, size);
  if (isFit(box)) return;
  const line = laidOutLine(box, size);
  let smaller = line ? predictFittingSize(line) : size - 1;
  show(box, smaller);
  if (isFit(box)) return;
  // A row of thousands of brackets fits at no size, and each try takes its time.
  show(box, SMALLEST_SIZE);
  if (!isFit(box)) return;
  do {
    smaller--;
    show(box, smaller);
  } while (smaller > SMALLEST_SIZE && !isFit(box));
}

/**
 * Sets the size of a line so that everything in its box fits, whenever the box or one of `changes`
 * is another one. While the page itself moves, a size that was found before stays.
 */
export function useFontFit(
  box: RefObject<HTMLElement | null>,
  size: number,
  isWaiting: boolean,
  changes: readonly unknown[],
): void {
  const isFitted = useRef(false);
  const fitNow = useEffectEvent(() => {
    if (!box.current || (isWaiting && isFitted.current)) return;
    fitLine(box.current, size);
    isFitted.current = true;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what the fit depends on
  useLayoutEffect(() => fitNow(), [size, isWaiting, ...changes]);
  useEffect(() => watchSizes([box.current], () => fitNow()), [box]);
}
