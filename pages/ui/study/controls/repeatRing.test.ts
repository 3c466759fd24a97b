/*
 * Checks how many arcs land in each of the two ring paths.
 */
import { expect, test } from 'vitest';
import { repeatRingPaths } from './repeatRing';

test.each([
  { count: 3, pass: 1, isOn: true, arcs: [1, 2] },
  { count: 10, pass: 10, isOn: true, arcs: [10, 0] },
  { count: 'loop', pass: 2, isOn: true, arcs: [1, 0] },
  { count: 3, pass: 1, isOn: false, arcs: [0, 0] },
] as const)('play $pass of $count has $arcs arcs', ({ count, pass, isOn, arcs }) => {
  const { done, rest } = repeatRingPaths(count, pass, isOn);
  // Each arc begins with one M, so two arcs split into three pieces, and an empty path into one,
  // which gives 0.
  expect([done, rest].map((path) => path.split('M').length - 1)).toEqual(arcs);
});
