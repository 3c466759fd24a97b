/*
 * Checks the shelf modules without a network: addresses going out, answers coming in, and the
 * merging of both sides. Small hand-made answers go through the real parsers, together with one
 * index of three recordings that the tests share. `RECORDED` and `TEXT` are the expected results
 * for the same work as a recording and as a text, and the merging test uses them again as its
 * input.
 */
import { expect, test } from 'vitest';
import type { ShelfBook } from '../../../../src/reader/records';
import { aozoraShelf } from './aozoraShelf';
import { cleanTitle, parseArchiveShelf } from './archiveShelf';
import { readBookRef } from './bookRef';
import { parseGutendex } from './gutendexShelf';
import { aozoraFileUrl, archiveShelfUrl, gutendexUrl } from './libraryAddresses';
import { parseLibrivoxBook } from './librivoxBook';
import { createLibrivoxIndex } from './librivoxIndex';
import { withoutArchive } from './shelf';
import { mergeShelf } from './shelfOrder';

/**
 * Two recordings share text 12, so the tests can tell which one a text gets. The third has 0 for a
 * text number and is tied to a card by its file's address: 77 in `77_1.html`.
 */
const index = createLibrivoxIndex([
  [5, 'quay_0501_librivox', 12, 3600],
  [9, 'quay_0901_librivox', 12, 4000],
  [20, 'minato_librivox', 0, 900, 'https://www.aozora.gr.jp/cards/000001/files/77_1.html'],
]);

test('asks for shelves in a language, without signs that mean something to the search', () => {
  const query = new URL(archiveShelfUrl('ja', 2, ' "quay": (sea) ')).searchParams;
  expect(query.get('q')).toBe(
    'collection:librivoxaudio AND language:(jpn OR Japanese OR ja) AND (title:(quay sea) OR creator:(quay sea))',
  );
  expect(query.getAll('fl[]')).toEqual(['identifier', 'title', 'creator']);
  // Nothing is left of "?*" once the signs are gone, so the query must have no title clause.
  expect(new URL(archiveShelfUrl('en', 1, '?*')).searchParams.get('q')).not.toContain('title');
  expect(gutendexUrl('zh-Hant', 1, ' sea ')).toBe(
    'https://gutendex.com/books/?languages=zh&page=1&search=sea',
  );
});

/**
 * `numFound` can be set higher than the number of docs, to stand for a search with further pages.
 */
const archiveAnswer = (docs: readonly object[], numFound = docs.length) =>
  JSON.stringify({ response: { start: 0, numFound, docs } });

/**
 * Built from row 9 although row 5 has the same text: a recording is looked up by its archive name,
 * not by its text.
 */
const RECORDED: ShelfBook = {
  id: 'lv:9',
  title: 'The Quay',
  author: 'Jane Example',
  cover: 'https://archive.org/services/img/quay_0901_librivox',
  audio: { librivoxId: 9, secs: 4000 },
  text: { gutenberg: 12 },
};

test('reads recordings that the index knows', () => {
  const docs = [
    {
      identifier: 'quay_0901_librivox',
      title: 'The Quay by Jane Example',
      creator: ['Jane Example'],
    },
    { identifier: 'unheard_of_librivox', title: 'Lost' },
  ];
  // The unlisted recording yields no book but still counts as shown: 0 + 2 is less than 40, so
  // there is more.
  expect(parseArchiveShelf(archiveAnswer(docs, 40), index)).toEqual({
    books: [RECORDED],
    more: true,
  });
  expect(() => parseArchiveShelf('{"error":"[BACKEND_ERROR]"}', index)).toThrow();
});

test.each([
  ['The Quay, by J. Example', 'Jane Example', 'The Quay'],
  ['Death by Drowning', 'Jane Example', 'Death by Drowning'],
  ['Death by Drowning by Jane Example', 'Jane Example', 'Death by Drowning'],
  ['By Example', 'Jane Example', 'By Example'],
])('calls "%s" of %s "%s"', (title, creator, clean) => {
  // One shared word of two letters or more is enough, so "J. Example" matches by "example". The
  // last " by " is the one that splits, which keeps "Death by Drowning" whole in the third case.
  // "By Example" has nothing before its "by" and stays.
  expect(cleanTitle(title, creator)).toBe(clean);
});

const entry = (fields: object) => ({
  id: 12,
  title: 'The  Quay',
  authors: [{ name: 'Example, Jane' }, { name: 'Writer, B., Dr.' }],
  summaries: ['Eleven stories. (This is an automatically generated summary.)'],
  media_type: 'Text',
  copyright: false,
  formats: { 'image/jpeg': 'https://www.gutenberg.org/12.jpg' },
  ...fields,
});
/**
 * The double space in the title is gone, the name in three parts isn't turned round, and the audio
 * is row 5, the first of the two in the index.
 */
const TEXT: ShelfBook = {
  id: 'gut:12',
  title: 'The Quay',
  author: 'Jane Example、Writer, B., Dr.',
  cover: 'https://www.gutenberg.org/12.jpg',
  audio: { librivoxId: 5, secs: 3600 },
  text: { gutenberg: 12 },
  about: 'Eleven stories.',
};

test('reads free texts, with the earliest recording of each', () => {
  // The second and third entries each fail one condition, so only the first may come through.
  const results = [entry({}), entry({ copyright: null }), entry({ media_type: 'Sound' })];
  const shelf = parseGutendex(JSON.stringify({ next: null, results }), index);
  expect(shelf).toEqual({ books: [TEXT], more: false });
  expect(() => parseGutendex('<html>', index)).toThrow();
});

test('lays both sides on one shelf, each book once', () => {
  const other: ShelfBook = { ...TEXT, id: 'gut:13', text: { gutenberg: 13 }, audio: null };
  // Page 0 is read as page 1, and the spaces around the search word don't count. Only row 77
  // matches.
  const card = aozoraShelf(0, ' 港 ', [
    [77, '港', '例太郎', 'https://www.aozora.gr.jp/cards/000001/card77.html'],
    [78, '雨', '例太郎', 'https://www.aozora.gr.jp/cards/000001/card78.html'],
  ]);
  // The doc has no title or author; the index alone supplies the number, the audio and the text
  // address.
  const [read] = parseArchiveShelf(archiveAnswer([{ identifier: 'minato_librivox' }]), index).books;
  const shelf = mergeShelf(
    { books: [RECORDED, read as ShelfBook], more: false },
    { books: [...card.books, TEXT, other], more: true },
  );
  // The card and the recording point to different pages of work 77 and still count as one, as do
  // `TEXT` and `RECORDED`. That leaves `other` as the only unrecorded text, which takes the second
  // place, between the two recordings. The summary of `TEXT` moves over to `RECORDED`.
  expect(shelf).toEqual({
    books: [{ ...RECORDED, about: 'Eleven stories.' }, other, read],
    more: true,
  });
  // All three have a text and so remain, but without audio, and without covers that the archive
  // serves.
  expect(withoutArchive(shelf).books).toEqual([
    { ...RECORDED, about: 'Eleven stories.', audio: null, cover: null },
    other,
    { ...read, audio: null, cover: null },
  ]);
});

test('reads the chapters of a recorded book in their order', () => {
  // Out of order on purpose, with an empty title, a playtime of "0" and a section that has no
  // address.
  const sections = [
    { section_number: '2', title: '', listen_url: 'http://archive.org/2.mp3', playtime: '0' },
    {
      section_number: '1',
      title: ' One ',
      listen_url: 'https://archive.org/1.mp3',
      playtime: '60',
      readers: [{ display_name: 'Ada' }],
    },
    { section_number: '3', title: 'Three', listen_url: null },
  ];
  const json = JSON.stringify({
    books: [{ description: '<p>Stories</p>', sections, url_librivox: '' }],
  });
  expect(parseLibrivoxBook(json)).toEqual({
    about: '<p>Stories</p>',
    chapters: [
      { title: 'One', audioUrl: 'https://archive.org/1.mp3', secs: 60, reader: 'Ada' },
      { title: '2', audioUrl: 'https://archive.org/2.mp3', secs: null, reader: '' },
    ],
    page: null,
  });
  expect(parseLibrivoxBook('{"error":"Audiobooks could not be found"}')).toBeNull();
});

test.each([
  { value: { gutenberg: 12 }, isBook: true },
  { value: { gutenberg: 0 }, isBook: false },
  { value: { local: '0123456789abcdef' }, isBook: true },
  { value: { local: '../0123456789abc' }, isBook: false },
  { value: { aozora: 'https://www.aozora.gr.jp/cards/000001/card77.html' }, isBook: true },
  { value: { aozora: 'https://www.aozora.gr.jp/cards/000001/files/77_1.html' }, isBook: true },
  { value: { aozora: 'https://www.aozora.gr.jp.example.com/cards/1/card1.html' }, isBook: false },
])('$value is a book: $isBook', ({ value, isBook }) => {
  // The input comes back unchanged when it passes, so one table serves both outcomes.
  expect(readBookRef(value)).toEqual(isBook ? value : null);
});

test('finds the text behind a card page', () => {
  const card = 'https://www.aozora.gr.jp/cards/000148/card773.html';
  expect(aozoraFileUrl('<a href="./files/773_14560.html">', card)).toBe(
    'https://www.aozora.gr.jp/cards/000148/files/773_14560.html',
  );
  expect(aozoraFileUrl('<a href="https://example.com/files/1.html">', card)).toBeNull();
});
