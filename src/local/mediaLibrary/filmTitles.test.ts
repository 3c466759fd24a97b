/*
 * Checks what is left of release names once tags, years and quality marks are gone, and how
 * seasons, shows and sections are read from names.
 */
import { expect, test } from 'vitest';
import { cleanSection, cleanTitle, seasonOf, showOfFiles, stripSeason } from '.';

// A year at the very start belongs to the title: in "2001 A Space Odyssey (1968) BluRay.mkv" the
// first year sits at index 0, so it neither cuts nor counts, and the cut falls at "BluRay".
// "---.mkv" cleans to nothing and falls back to its bare name.
test.each([
  ['[Group] My.Show.2019.1080p.WEB-DL.mkv', 'My Show', 2019],
  ['2001 A Space Odyssey (1968) BluRay.mkv', '2001 A Space Odyssey (1968)', null],
  ['1917.mkv', '1917', null],
  ['【字幕组】深夜食堂（中日双字）.mp4', '深夜食堂', null],
  ['[Group] Haruhi [Ma10p_1080p]', 'Haruhi', null],
  ['Netflix.Midnight_Diner.x265-ABC', 'Midnight Diner', null],
  ['东京爱情故事 中日双字 全11集', '东京爱情故事', null],
  ['HD Classics', 'HD Classics', null],
  ['となりの山田くん 第3話.mp4', 'となりの山田くん 第3話', null],
  ['---.mkv', '---', null],
])('reads the title of "%s"', (name, title, year) => {
  expect(cleanTitle(name)).toEqual({ title, year });
});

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

test.each([
  [['/tv/Show S1/01.mkv', '/tv/Show S2/E01/01.mkv'], 'Show'],
  [['D:\\Show\\Season 1\\01.mkv', 'D:\\Show\\Season 2\\01.mkv'], 'Show'],
  [['/tv/Show S1/01.mkv', '/tv/Show S1/02.mkv'], null],
  [['/tv/Show S1/01.mkv', '/tv/Other S2/01.mkv'], null],
  [['/tv/Show S1/01.mkv', '/films/Film.mkv'], null],
])('finds the show of %j', (paths, show) => {
  expect(showOfFiles(paths)).toBe(show);
});

// The brackets go first, then "_20240501" at the end, and the underscore left between the words
// becomes a space.
test('shows a section without its marks and date', () => {
  expect(cleanSection('【日剧】_深夜_20240501')).toBe('日剧 深夜');
});
