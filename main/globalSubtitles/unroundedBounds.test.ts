import type { Rectangle } from 'electron';
import { expect, test } from 'vitest';
import { createWantedBounds } from './unroundedBounds';

const SCALE = 1.25;

/** In whole pixels of the display, and never smaller than it was wanted. */
function enclose({ x, y, width, height }: Rectangle, scale: number): Rectangle {
  const [left, top] = [Math.floor(x * scale), Math.floor(y * scale)];
  return {
    x: left,
    y: top,
    width: Math.ceil((x + width) * scale) - left,
    height: Math.ceil((y + height) * scale) - top,
  };
}

test('a window that is dragged on an enlarged display keeps its size', () => {
  let pixels = enclose({ x: 101, y: 301, width: 801, height: 161 }, SCALE);
  const bounds = createWantedBounds({
    getBounds: () => enclose(pixels, 1 / SCALE),
    setBounds: (wish) => {
      pixels = enclose({ ...bounds.get(), ...wish }, SCALE);
    },
  });
  const { width, height, y } = bounds.get();
  for (let step = 0; step < 40; step++) {
    bounds.set({ ...bounds.get(), y: bounds.get().y + 1 });
    bounds.follow();
  }
  expect(bounds.get()).toMatchObject({ width, height, y: y + 40 });
  // A display has gone.
  pixels = { x: 0, y: 0, width: 1000, height: 200 };
  bounds.follow();
  expect(bounds.get()).toEqual({ x: 0, y: 0, width: 800, height: 160 });
});
