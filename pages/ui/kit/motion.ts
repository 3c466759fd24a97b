// For movements that styles alone cannot make. The tokens say how long and how.

export const prefersReducedMotion = (): boolean =>
  matchMedia('(prefers-reduced-motion: reduce)').matches;

const token = (element: Element, name: string) =>
  getComputedStyle(element).getPropertyValue(name).trim();

/** `--dur-base` in milliseconds. */
export const baseDuration = (element: Element): number =>
  Number.parseFloat(token(element, '--dur-base')) || 0;

export const easeOut = (element: Element): string => token(element, '--ease-out') || 'ease-out';
export const easeIn = (element: Element): string => token(element, '--ease-in') || 'ease-in';
