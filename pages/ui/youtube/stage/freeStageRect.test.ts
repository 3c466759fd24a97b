/*
 * Checks freeStageRect with a fixed stage and a fake page that holds a single box under one mark.
 * Each row gives the mark, the box and the expected [x, y, width, height], or null where no view
 * may show.
 */
import { expect, test } from 'vitest';
import { freeStageRect } from './freeStageRect';

const rect = (left: number, top: number, width: number, height: number) =>
  ({
    left,
    top,
    width,
    height,
    x: left,
    y: top,
    right: left + width,
    bottom: top + height,
  }) as DOMRect;
/**
 * Its right edge is 900, its foot 450 and its middle 250, which decides whether a hint pushes the
 * top or the foot.
 */
const STAGE = rect(100, 50, 800, 400);

/** A page with nothing but these boxes over it. */
function pageWith(mark: string, box: DOMRect) {
  const elements = [{ getBoundingClientRect: () => box }];
  return {
    querySelector: () => (mark === 'modal' ? elements[0] : null),
    querySelectorAll: (selector: string) => (selector.includes(`"${mark}"`) ? elements : []),
  } as unknown as ParentNode;
}

// The hint over most of it runs from 40 to 390, so its centre is 215 and the top moves to 398; the
// 52 pixels left are under the least of 80.
test.each([
  { name: 'a menu beside it', mark: 'hide', box: rect(0, 0, 90, 900), free: [100, 50, 800, 400] },
  { name: 'a menu over its edge', mark: 'hide', box: rect(0, 0, 101, 60), free: null },
  { name: 'a dialog', mark: 'modal', box: rect(0, 0, 1, 1), free: null },
  {
    name: 'a hint at its top',
    mark: 'move',
    box: rect(300, 60, 200, 30),
    free: [100, 98, 800, 352],
  },
  {
    name: 'a hint at its foot',
    mark: 'move',
    box: rect(300, 400, 200, 40),
    free: [100, 50, 800, 342],
  },
  { name: 'a hint over most of it', mark: 'move', box: rect(300, 40, 200, 350), free: null },
  {
    name: 'a panel at its side',
    mark: 'narrow',
    box: rect(600, 0, 400, 900),
    free: [100, 50, 500, 400],
  },
])('the view gives way to $name', ({ mark, box, free }) => {
  const room = freeStageRect(STAGE, pageWith(mark, box));
  expect(room && [room.x, room.y, room.width, room.height]).toEqual(free);
});
