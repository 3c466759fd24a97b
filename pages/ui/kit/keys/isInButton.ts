/** Whether Space presses what is there. */
export const isInButton = (target: EventTarget | null): boolean =>
  (target as Partial<Element> | null)?.closest?.('button, summary, [role="button"]') != null;
