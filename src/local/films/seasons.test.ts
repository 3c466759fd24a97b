/*
 * Checks that season marks are read from names and cut out of them, and which sets of paths count
 * as one show.
 */
import { expect, test } from 'vitest';
import { seasonOf, showOfFiles, stripSeason } from '.';

test.each([
  ['Show S02', 2, 'Show'],
  ['Show.S1E05', 1, 'Show E05'],
  ['Season 3', 3, ''],
  ['某剧 第十二季', 12, '某剧'],
  ['ドラマ シーズン2', 2, 'ドラマ'],
  ['Paris 2', null, 'Paris 2'],
  ['Sense8', null, 'Sense8'],
])('reads the season of "%s"', (name, season, show) => {
  expect([seasonOf(name), stripSeason(name)]).toEqual([season, show]);
});

// It takes two different season folders with one title; a single path outside any season makes the
// result null.
test.each([
  [['/tv/Show S1/01.mkv', '/tv/Show S2/E01/01.mkv'], 'Show'],
  [['D:\\Show\\Season 1\\01.mkv', 'D:\\Show\\Season 2\\01.mkv'], 'Show'],
  [['/tv/Show S1/01.mkv', '/tv/Show S1/02.mkv'], null],
  [['/tv/Show S1/01.mkv', '/tv/Other S2/01.mkv'], null],
  [['/tv/Show S1/01.mkv', '/films/Film.mkv'], null],
])('finds the show of %j', (paths, show) => {
  expect(showOfFiles(paths)).toBe(show);
});
