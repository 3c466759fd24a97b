/*
 * Checks the two decisions of the window's bar without a page: when Alt counts as a tap, and when
 * a box lies under the window's buttons. Key presses are written as words, `+` for down, `-` for
 * up, and `…` for a repeat.
 */
import { expect, test } from 'vitest';
import { createAltTap } from './altTap';
import { isUnderWindowControls } from './titlebarOverlap';

test.each([
  ['+Alt -Alt', 1],
  ['+Alt -Alt +Alt -Alt', 2],
  ['+Alt +Alt… -Alt', 1],
  ['+Alt +Tab -Tab -Alt', 0],
  // The repeat of a held key arms nothing again.
  ['+Alt click +Alt… -Alt', 0],
  ['+Control +Alt -Alt -Control', 0],
  ['+Alt +Control -Alt', 0],
])('%s is a tap of Alt %i times', (presses, taps) => {
  let count = 0;
  const tap = createAltTap(() => {
    count += 1;
  });
  let ctrlKey = false;
  for (const press of presses.split(' ')) {
    // A word such as `click` doesn't match, so it has no sign and cancels the tap.
    const [, sign, key = '', more = ''] = press.match(/^([+-])(\w+)(…?)$/) ?? [];
    if (key === 'Control') ctrlKey = sign === '+';
    const event = { key, ctrlKey, repeat: more !== '', shiftKey: false, metaKey: false };
    if (sign === '+') tap.keydown(event);
    else if (sign === '-') tap.keyup(event);
    else tap.cancel();
  }
  expect(count).toBe(taps);
});

// In a window 1000 wide, one pixel of slack is allowed at the top and the right: 999 passes, 998
// doesn't. A height of 64 is the last that counts.
test.each([
  [{ top: 0, height: 64, right: 1000 }, true],
  [{ top: 1, height: 52, right: 999 }, true],
  [{ top: 0, height: 65, right: 1000 }, false],
  [{ top: 0, height: 52, right: 998 }, false],
  [{ top: 2, height: 52, right: 1000 }, false],
  [{ top: 0, height: 0, right: 1000 }, false],
])('a bar at %o lies under the window buttons: %s', (box, isUnder) => {
  expect(isUnderWindowControls(box, 1000)).toBe(isUnder);
});
