// For movements that styles alone cannot make. The tokens say how long and how.

export const prefersReducedMotion = (): boolean =>
  matchMedia('(prefers-reduced-motion: reduce)').matches;

const token = (element: Element, name: string) =>
  getComputedStyle(element).getPropertyValue(name).trim();

/** `--dur-base` in milliseconds. A build writes it in seconds. */
export function baseDuration(element: Element): number {
  const duration = token(element, '--dur-base');
  return (Number.parseFloat(duration) || 0) * (duration.endsWith('ms') ? 1 : 1000);
}

export const easeOut = (element: Element): string => token(element, '--ease-out') || 'ease-out';
export const easeIn = (element: Element): string => token(element, '--ease-in') || 'ease-in';
