import type { KeyboardEvent } from 'react';

const STEPS: Readonly<Record<string, number>> = {
  ArrowDown: 1,
  ArrowRight: 1,
  ArrowUp: -1,
  ArrowLeft: -1,
};

function stepOf(event: KeyboardEvent<HTMLElement>): number {
  const step = STEPS[event.key] ?? 0;
  const isSideways = event.key === 'ArrowLeft' || event.key === 'ArrowRight';
  return isSideways && getComputedStyle(event.currentTarget).direction === 'rtl' ? -step : step;
}

/**
 * Arrow keys, Home and End move the focus among the matching elements of the one that listens.
 * Answers the element that got it.
 */
export function moveFocus(event: KeyboardEvent<HTMLElement>, selector: string): HTMLElement | null {
  const items = [...event.currentTarget.querySelectorAll<HTMLElement>(selector)];
  const at = items.indexOf(event.currentTarget.ownerDocument.activeElement as HTMLElement);
  const step = stepOf(event);
  const next =
    event.key === 'Home'
      ? items[0]
      : event.key === 'End'
        ? items.at(-1)
        : step === 0
          ? undefined
          : at < 0 && step < 0
            ? items.at(-1)
            : items[(at + step + items.length) % items.length];
  if (!next) return null;
  event.preventDefault();
  next.focus();
  return next;
}
