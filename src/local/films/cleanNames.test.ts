/*
 * Checks how file and folder names become titles for the library, with the year where one follows
 * the title.
 */
import { expect, test } from 'vitest';
import { cleanSection, cleanTitle } from '.';

// A year in first place belongs to the title, so "1917" stays whole and its year is null. "---"
// leaves nothing, so the name itself is shown.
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

test('shows a section without its marks and date', () => {
  expect(cleanSection('【日剧】_深夜_20240501')).toBe('日剧 深夜');
});
