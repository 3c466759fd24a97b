import type { BrowserWindow, Rectangle } from 'electron';

/** What a window has in place of a wish, where the display enlarges by 125 or 150 %. */
const ROUNDED = 2;

const isRounded = (real: Readonly<Rectangle>, wanted: Readonly<Rectangle>) =>
  (['x', 'y', 'width', 'height'] as const).every(
    (side) => Math.abs(real[side] - wanted[side]) <= ROUNDED,
  );

export interface WantedBounds {
  get(): Rectangle;
  set(bounds: Rectangle): void;
  /** The window has moved, maybe by itself. */
  follow(): void;
}

/**
 * Remembers where a window shall be. Windows answers rounded bounds: whoever reckons with those lets
 * the window grow and sink a little with every step.
 */
export function createWantedBounds(
  window: Pick<BrowserWindow, 'getBounds' | 'setBounds'>,
): WantedBounds {
  let wanted = window.getBounds();
  return {
    get: () => wanted,
    set(bounds) {
      wanted = bounds;
      window.setBounds(bounds);
    },
    follow() {
      const real = window.getBounds();
      if (!isRounded(real, wanted)) wanted = real;
    },
  };
}
