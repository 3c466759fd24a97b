/*
 * Checks the mask's geometry as pure functions first, then the drawn bar in a real browser page.
 * The page script records callbacks and clicks that reach the document in one list, which the last
 * test reads after each gesture.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../fixtures/browser';
import { videoMaskBoxAfterDrag, videoMaskZoneAt } from '.';

/**
 * The bands are 10 px wide and, as 40 / 4 is capped, 8 px high. Points 4 px inside an edge
 * therefore hit it.
 */
const rect = { left: 100, top: 50, width: 200, height: 40 };
const [left, middle, right] = [104, 200, 296];
const [top, center, bottom] = [54, 70, 86];
test.each([
  { at: [left, top], zone: 'nw' },
  { at: [right, bottom], zone: 'se' },
  { at: [left, center], zone: 'w' },
  { at: [middle, bottom], zone: 's' },
  { at: [middle, center], zone: 'move' },
  { at: [99, center], zone: null },
])('the bar is held at $at by "$zone"', ({ at: [x = 0, y = 0], zone }) => {
  expect(videoMaskZoneAt(x, y, rect)).toBe(zone);
});

/**
 * Right edge at 89, bottom at 88. Pulling `w` by 80 stops x at 89 - 8 = 81, the least width.
 */
const box = { x: 11, y: 78, width: 78, height: 10 };
test.each([
  { zone: 'move', by: [50, 50], becomes: { ...box, x: 22, y: 90 } },
  { zone: 'w', by: [-20, 0], becomes: { ...box, x: 0, width: 89 } },
  { zone: 'w', by: [80, 0], becomes: { ...box, x: 81, width: 8 } },
  { zone: 'n', by: [0, 50], becomes: { ...box, y: 85, height: 3 } },
  { zone: 'se', by: [50, 50], becomes: { ...box, width: 89, height: 22 } },
] as const)('a drag of "$zone" by $by keeps the other side', ({ zone, by: [dx, dy], becomes }) => {
  expect(videoMaskBoxAfterDrag(box, dx, dy, zone)).toEqual(becomes);
});

let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage(
    '<!doctype html><style>body { margin: 0 }</style><video style="width: 800px; height: 400px"></video>',
    `import { createVideoMask } from './src/videoMask';
    const heard = [];
    const mask = createVideoMask(document, {
      onChange: (box, isFinal) => heard.push([box, isFinal]),
      onClose: () => heard.push('close'),
    });
    Object.assign(globalThis, { heard, mask });
    document.addEventListener('click', () => heard.push('click below'));`,
  );
});
afterAll(() => browser?.close());

test('the bar is drawn over the picture, follows the pointer and closes', async () => {
  const { page } = browser;
  // Reading also empties the list, so each check sees only what came since the last.
  const heard = () => page.evaluate('heard.splice(0)') as Promise<unknown[]>;
  const bar = page.locator('kiv-video-mask');
  await page.evaluate('mask.update({ on: true, x: 10, y: 70, width: 50, height: 20 })');
  expect(await bar.boundingBox()).toEqual({ x: 80, y: 280, width: 400, height: 80 });

  // A click without movement reports no change, nor does it reach the page below.
  await page.mouse.click(300, 320);
  expect(await heard()).toEqual([]);

  // 40 px is 5% of 800 across and 10% of 400 upwards: x 10 to 15, y 70 to 60.
  await page.mouse.move(300, 320);
  await page.mouse.down();
  await page.mouse.move(340, 280);
  await page.mouse.up();
  const moved = { x: 15, y: 60, width: 50, height: 20 };
  expect(await heard()).toEqual([
    [moved, false],
    [moved, true],
  ]);
  expect(await bar.boundingBox()).toMatchObject({ x: 120, y: 240 });

  // Scripts of the site can't reach the cross.
  expect(await bar.evaluate((host) => host.shadowRoot)).toBeNull();
  // The bar now ends at x 520 and starts at y 240, so this is the middle of the 16 px cross.
  await page.mouse.click(510, 250);
  expect(await heard()).toEqual(['close']);
  await page.evaluate('mask.update({ on: false, x: 0, y: 0, width: 0, height: 0 })');
  expect(await bar.count()).toBe(0);
});
