/*
 * Tests what the names of local files tell, through the folder's common entry. Tables of names
 * check cleaning, episode numbers, extras and titles; further tests cover kinds, covers, language
 * tags, sorting, and the pairing of subtitles with films. The names are plain strings, so no file
 * is read.
 */
import { expect, test } from 'vitest';
import {
  cleanName,
  episodeDisplayTitle,
  episodeFullTitle,
  episodeOfName,
  isCoverName,
  isExtraName,
  kindOf,
  pairSubtitles,
  sortMediaFiles,
  stripLangTags,
} from '.';

// In "[Group][Show][03v2]" cleaning removes every bracket and leaves nothing, yet the episode is
// found, since brackets are read before that. The digits of "20240312" stay in the title, because
// a checksum needs a letter among its eight signs.
test.each([
  // name, cleaned, season, episode
  ['[Group] Show - 03 [1080p][A1B2C3D4].mkv', 'Show - 03', null, 3],
  ['[Group][Show][03v2].mkv', '', null, 3],
  ['Show.S02E05.1080p.WEB-DL.x264.mkv', 'Show S02E05', 2, 5],
  ['進撃S1 E12.mkv', '進撃S1 E12', 1, 12],
  ['ドラマ 第十二話「雨」.mp4', 'ドラマ 第十二話「雨」', null, 12],
  ['ドラマ 第二十集.mp4', 'ドラマ 第二十集', null, 20],
  ['Show EP07 (雨) ( ).mp4', 'Show EP07 (雨)', null, 7],
  ['Show 12.5.mkv', 'Show 12.5', null, 12],
  ['Show ０３.mkv', 'Show ０３', null, 3],
  ['Show #4 title.mkv', 'Show #4 title', null, 4],
  ['News 2024-03-12.mp4', 'News 2024-03-12', null, null],
  ['News 2024 12.mp4', 'News 2024 12', null, 12],
  ['News 2024.mp4', 'News 2024', null, null],
  ['Film_of_h.264_20240312.mkv', 'Film of 20240312', null, null],
])('reads %s', (name, cleaned, season, episode) => {
  // cleanName takes a stem, so the ending is cut here; episodeOfName takes the whole name.
  expect(cleanName(name.slice(0, name.lastIndexOf('.')))).toBe(cleaned);
  expect(episodeOfName(name)).toEqual(episode === null ? null : { season, episode });
});

// "Opéra" shows that é counts as a letter: with a check for a to z alone, its first two letters
// would pass for OP.
test.each([
  ['Show NCOP1.mkv', true],
  ['Show OP.mkv', true],
  ['映像特典 01.mkv', true],
  ['Operation 01.mkv', false],
  ['Opéra 01.mkv', false],
])('%s is an extra: %s', (name, isExtra) => expect(isExtraName(name)).toBe(isExtra));

test('tells kinds, covers and language tags', () => {
  expect(['movie.MKV', '.mkv', 'a', 'a.srt', 'a.xyz'].map(kindOf)).toEqual([
    'video',
    null,
    null,
    'subtitle',
    null,
  ]);
  // "discover.jpg" contains "cover" but is no cover.
  const images = ['cover.jpg', 'Folder.png', '表紙.webp', 'discover.jpg'];
  expect(images.filter(isCoverName)).toEqual(['cover.jpg', 'Folder.png', '表紙.webp']);
  // Several tags go at once, as in "Show 03.sc.ja". A name that is nothing but a tag stays, and so
  // does the last word of "Find It".
  const tagged = ['Show 03.sc.ja', 'Show.zh_Hans', 'Show.简日双语', 'ja', 'Find It'];
  expect(tagged.map(stripLangTags)).toEqual(['Show 03', 'Show', 'Show', 'ja', 'Find It']);
});

test('sorts seasons, episodes, parts and extras', () => {
  // Written in the expected order. "Show 2 part 1" ends in 1 and so ranks as episode 1, level with
  // "Show 1"; the comparison of stems then puts it second. 第二期 and 第十期 have no episode and are
  // ordered by their folded numerals, 2 before 10.
  const sorted = [
    'S1/Show 1.mkv',
    'S1/Show 2.mkv',
    'S1/Show 10.mkv',
    'S1/Show about rain.mkv',
    'S1/Show SP2.mkv',
    'S1/Show SP10.mkv',
    'S2/Show 1.mkv',
    'S2/Show 2 part 1.mkv',
    'S2/Show 2 part 2.mkv',
    'S10/Show 1.mkv',
    'S10/第二期.mkv',
    'S10/第十期.mkv',
    '第一季/1.mkv',
    '第二季/1.mkv',
    '第三季/1.mkv',
    '第十季/1.mkv',
  ];
  // Starts from the reverse order, so a sort that leaves files where they are can't pass.
  const files = sorted.toReversed().map((path) => ({ path, name: path.split('/').at(-1) ?? '' }));
  expect(sortMediaFiles(files).map((file) => file.path)).toEqual(sorted);
});

// The columns are the file name, the short label under the show's name, and the title that stands
// alone. "[03] Rain" loses its number in cleaning, so both put it back. "Showtime" keeps its
// beginning, as cutting "Show" off would split a word.
test.each([
  ['Show - 03.mkv', '第 3 集', 'Show - 03'],
  ['[Group][Show][03].mkv', '第 3 集', 'Show 第 3 集'],
  ['03.mkv', '第 3 集', 'Show 第 3 集'],
  ['S01E03.mkv', 'S01E03', 'Show S01E03'],
  ['[03] Rain.mkv', '第 3 集 Rain', 'Rain 第 3 集'],
  ['Showtime.mkv', 'Showtime', 'Showtime'],
  ['[x].mkv', '[x]', '[x]'],
])('calls %s in the folder "Show" %s, or %s', (name, short, full) => {
  expect([episodeDisplayTitle(name, 'Show'), episodeFullTitle(name, 'Show')]).toEqual([
    short,
    full,
  ]);
  // Only the last folder of the path is named, and it is cleaned too.
  expect(episodeFullTitle(name, 'Show', 'all/[Group] Season 2')).toBe(`Season 2 · ${full}`);
});

// "Show - 03 (BD).ja.srt" begins with the names of two films and goes to the longer one. "SHOW -
// 04.en.srt" goes to both files of that name. "Show 01.de.srt" doesn't begin with "Show 01 1080p",
// so its number pairs it. A film on its own takes all subtitles, whatever they are called.
test.each<{ media: string[]; subtitles: string[]; pairs: Record<string, string[]> }>([
  {
    media: ['film.mkv'],
    subtitles: ['x.srt', 'y.ass', 'z.vtt'],
    pairs: { 'film.mkv': ['x.srt', 'y.ass', 'z.vtt'] },
  },
  {
    media: ['Show - 03.mkv', 'Show - 03 (BD).mkv', 'Show - 04.mkv', 'Show - 04.mp4'],
    subtitles: ['Show - 03 (BD).ja.srt', 'show - 03 [CHS].srt', 'SHOW - 04.en.srt', 'other 05.srt'],
    pairs: {
      'Show - 03.mkv': ['show - 03 [CHS].srt'],
      'Show - 03 (BD).mkv': ['Show - 03 (BD).ja.srt'],
      'Show - 04.mkv': ['SHOW - 04.en.srt'],
      'Show - 04.mp4': ['SHOW - 04.en.srt'],
    },
  },
  {
    // Two versions of one episode get nothing by number.
    media: ['Ep01.mkv', 'Ep01 (second cut).mkv', 'Show 02.mkv', 'Show NCOP 2.mkv'],
    subtitles: ['Ep01.srt', '第1話.srt', 'S01E02.ja.srt'],
    pairs: {
      'Ep01.mkv': ['Ep01.srt'],
      'Ep01 (second cut).mkv': [],
      'Show 02.mkv': ['S01E02.ja.srt'],
      'Show NCOP 2.mkv': [],
    },
  },
  {
    media: ['Show 01 1080p.mkv', 'Show 02 1080p.mkv', 'Find It 1080p.mkv', 'Find.mkv'],
    subtitles: [
      'Show 01.de.srt',
      'Show 01.fre.srt',
      'Show 01.Japanese.srt',
      'Show 01.pt-BR.forced.srt',
      'Show 02.ja[cc].srt',
      'Show 02.pl.srt', // nobody studies that here
      'Find It.srt',
    ],
    pairs: {
      'Show 01 1080p.mkv': [
        'Show 01.de.srt',
        'Show 01.fre.srt',
        'Show 01.Japanese.srt',
        'Show 01.pt-BR.forced.srt',
      ],
      'Show 02 1080p.mkv': ['Show 02.ja[cc].srt'],
      'Find It 1080p.mkv': [],
      'Find.mkv': ['Find It.srt'],
    },
  },
  {
    media: ['S1/第01集.mp4', 'S2/第01集.mp4'],
    subtitles: ['S1/第01集.srt', 'S2/第01集.srt', '第01集.en.srt'],
    pairs: {
      'S1/第01集.mp4': ['S1/第01集.srt', '第01集.en.srt'],
      'S2/第01集.mp4': ['S2/第01集.srt', '第01集.en.srt'],
    },
  },
])('pairs $media with their subtitles', ({ media, subtitles, pairs }) => {
  // Only files in folders get a path, as pairSubtitles allows.
  const asFile = (path: string) => ({
    name: path.split('/').at(-1) ?? '',
    ...(path.includes('/') ? { path } : {}),
  });
  const paired = pairSubtitles(media.map(asFile), subtitles.map(asFile));
  // Keyed by path where there is one: the films in S1 and S2 share a name, and one would overwrite
  // the other.
  expect(
    Object.fromEntries(
      [...paired].map(([film, found]) => [
        film.path ?? film.name,
        found.map((subtitle) => subtitle.path ?? subtitle.name),
      ]),
    ),
  ).toEqual(pairs);
});
