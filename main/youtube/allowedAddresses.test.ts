/*
 * Checks the address rules as plain functions, with no window or network: each table row is an
 * address and the answer expected for it. The gate for outside addresses keeps state between
 * calls, so its test runs one gate through an ordered series of moments on a clock it sets itself.
 */
import { expect, test } from 'vitest';
import {
  browsable,
  createOutsideGate,
  plainWatchUrl,
  playerPermission,
  webAllowed,
} from './allowedAddresses';

// Look-alike hosts fail because a domain must match whole or after a dot. For
// `accounts.google.shop.example` the country part reads `shop.example`, which is not in the set.
// The last row has no scheme, so it does not parse.
test.each([
  { address: 'https://www.youtube.com/results', isAllowed: true },
  { address: 'https://youtu.be/abcdefghijk', isAllowed: true },
  { address: 'https://accounts.google.co.jp/accounts/SetSID', isAllowed: true },
  { address: 'http://www.youtube.com/', isAllowed: false },
  { address: 'https://www.youtube.com:8443/', isAllowed: false },
  { address: 'https://anna:x@www.youtube.com/', isAllowed: false },
  { address: 'https://notyoutube.com/', isAllowed: false },
  { address: 'https://youtube.com.shop.example/', isAllowed: false },
  { address: 'https://accounts.google.shop.example/', isAllowed: false },
  { address: 'https://www.google.com/', isAllowed: false },
  { address: 'app://ui/ui/index.html', isAllowed: false },
  { address: 'youtube.com', isAllowed: false },
])('the view shows $address: $isAllowed', ({ address, isAllowed }) => {
  expect(webAllowed(address)).toBe(isAllowed);
});

const site = 'https://www.youtube.com';

test('goes back to pages that are no videos', () => {
  // The first four are kept: `v` on `/results` names no video, and `/watch` without `v` has none.
  const pages = ['/', '/@name', '/results?v=1', '/watch', '/watch?v=a', '/shorts', '/shorts/a'];
  expect(pages.filter((page) => browsable(site + page))).toEqual(pages.slice(0, 4));
  expect(browsable('https://accounts.google.com/')).toBe(false);
});

test.each([
  { address: `${site}/shorts/a_b-c?feature=share`, plain: `${site}/watch?v=a_b-c` },
  { address: `${site}/watch?v=a&list=b&index=2&start_radio=1&t=5`, plain: `${site}/watch?v=a&t=5` },
  { address: `${site}/watch?v=a&t=5`, plain: null },
  { address: `${site}/playlist?list=b`, plain: null },
])('$address becomes the plain video $plain', ({ address, plain }) => {
  expect(plainWatchUrl(address)).toBe(plain);
});

test('the site gets what a player needs, and nobody else does', () => {
  expect(playerPermission('mediaKeySystem', `${site}/watch`)).toBe(true);
  expect(playerPermission('media', `${site}/watch`)).toBe(false);
  expect(playerPermission('fullscreen', 'https://accounts.google.com/')).toBe(false);
});

test('one gesture opens one address outside', () => {
  let now = 0;
  const gate = createOutsideGate(() => now);
  const at = (time: number, hasGesture: boolean) => {
    now = time;
    if (hasGesture) gate.input();
    return gate.pass();
  };
  // The opening at 10 uses up its gesture, so 20 fails. The gesture at 500 comes only 490 ms after
  // that opening, but it is kept and serves at 1010, exactly 1000 ms after it.
  expect([at(0, false), at(10, true), at(20, false), at(500, true), at(1010, false)]).toEqual([
    false,
    true,
    false,
    false,
    true,
  ]);
  gate.input();
  expect(at(now + 5001, false)).toBe(false);
});
