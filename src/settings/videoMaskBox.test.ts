/*
 * Checks the two steps that place a mask over a video: bringing a box given in percent inside the
 * picture, and finding the rectangle that the picture takes up within its element.
 */
import { expect, test } from 'vitest';
import { normalizeVideoMaskBox, videoContentRect } from './videoMaskBox';

// A width of 20 leaves x at most 80, so 95 becomes 80. A width of 120 is cut to 100 first, which
// leaves only 0 for x.
test.each([
  { box: { x: 95, y: 0, width: 20, height: 2 }, inside: { x: 80, y: 0, width: 20, height: 3 } },
  {
    box: { x: 10.26, y: 50, width: 120, height: 10.04 },
    inside: { x: 0, y: 50, width: 100, height: 10 },
  },
])('the mask stays inside the picture: $box', ({ box, inside }) => {
  expect(normalizeVideoMaskBox(box)).toEqual(inside);
});

const element = { left: 10, top: 20, width: 1000, height: 500 };

test.each([
  { fit: undefined, picture: [1920, 1080], shown: [10, 20, 1000, 500] },
  { fit: 'contain', picture: [1920, 1080], shown: [65.56, 20, 888.89, 500] },
  { fit: 'scale-down', picture: [400, 300], shown: [310, 120, 400, 300] },
  { fit: 'contain', picture: [0, 0], shown: [10, 20, 1000, 500] },
])('finds the picture of $picture in its element with "$fit"', ({ fit, picture, shown }) => {
  const [width = 0, height = 0] = picture;
  const rect = videoContentRect(element, { width, height }, fit);
  // The scaled sizes are endless fractions such as 888.888…, so they are compared at two decimals.
  const rounded = [rect.left, rect.top, rect.width, rect.height].map((n) => Number(n.toFixed(2)));
  expect(rounded).toEqual(shown);
});
