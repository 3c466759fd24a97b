/*
 * Pins down which lines count as chapter headings and how a whole text is cut by them, with small
 * checks for joining lines and dropping pictures. A heading wrongly taken or refused can shift the
 * number of the chapters after it. The book cases go through titlesOf, which compares titles and
 * paragraph counts, not the text itself.
 */
import { describe, expect, test } from 'vitest';
import { cutIntoChapters } from './cutIntoChapters';
import { dropFigures } from './dropFigures';
import { headingOf } from './headings';
import { joinDangling } from './joinWrappedLines';

test.each([
  'CHAPTER I.',
  'Chapter the First',
  'Chapter Twenty-One: The Quay',
  'Capítulo 3',
  'BOOK ONE',
  'Глава 1',
  'XII.',
  '第三章 雨',
  '三',
])('takes "%s" for a heading', (text) => {
  expect(headingOf(text)).toBe(text);
});

// The line of x has 10 + 91 = 101 characters, one more than HEADING_MAX. "Mix." has capitals and
// small letters together, so it is no Roman numeral.
test.each([
  'Part of me wanted to stay.',
  'Part one was easy.',
  'Did.',
  'Introduction to the sea',
  // Other clients take these for text, too.
  'EPILOGUE.',
  'Глава первая',
  'I. The Quay',
  'CHAPTER I.\nThe Quay',
  'Mix.',
  'Chapter after chapter he read on.',
  `Chapter 1 ${'x'.repeat(91)}`,
  '第三回会議が開かれた。',
])('takes "%s" for text', (text) => {
  expect(headingOf(text)).toBeNull();
});

/**
 * 20 × 26 characters less the last blank are 519, above the 400 that a chapter needs to stand for
 * itself.
 */
const LONG = 'The ship lay at the quay. '.repeat(20).trim();
const titlesOf = (...paragraphs: readonly string[]) =>
  cutIntoChapters(paragraphs.join('\n\n'), 'Title').map(({ title, paras }) => [
    title,
    paras.length,
  ]);

describe('a book', () => {
  // Short chapters: Chapter 2 gets 5 paragraphs, namely heading and text of Chapter 1, its own
  // text, then heading and text of Chapter 3. Parts: 91 paragraphs exceed 60 × 1.5 = 90 and are
  // cut, 90 are not.
  test.each([
    {
      what: 'loses its title page and its table of contents',
      text: [
        'TITLE',
        'by A. Author',
        'Chapter 1',
        'Chapter 2',
        'Chapter 1',
        LONG,
        'Chapter 2',
        LONG,
      ],
      chapters: [
        ['Chapter 1', 1],
        ['Chapter 2', 1],
      ],
    },
    {
      what: 'has the names of its parts before bare numbers',
      text: ['BOOK I', '§§1', LONG, '§§2', LONG, '§§BOOK II', 'A motto.', '§§1', LONG],
      chapters: [
        ['BOOK I · 1', 1],
        ['BOOK I · 2', 1],
        ['BOOK II · 1', 2],
      ],
    },
    {
      what: 'keeps the text of short chapters, also of the first',
      text: [
        'Chapter 1',
        'The ship lay at the quay, and nobody was there.',
        'Chapter 2',
        LONG,
        'Chapter 3',
        'Short.',
        'Chapter 4',
        LONG,
      ],
      chapters: [
        ['Chapter 2', 5],
        ['Chapter 4', 1],
      ],
    },
    {
      what: 'counts chapters below the names of parts, but not below its contents or a preface',
      text: ['§§目次', '§§一', LONG, '§§序', LONG, '§§二', LONG, '§§港', '§§一', LONG],
      chapters: [
        ['一', 1],
        ['序', 1],
        ['二', 1],
        ['港 · 一', 1],
      ],
    },
    {
      what: 'keeps a short chapter whose columns stand far apart',
      text: ['Chapter 1', LONG, 'Chapter 2', `gentille,${' '.repeat(400)}lief.`, 'Chapter 3', LONG],
      chapters: [
        ['Chapter 1', 1],
        ['Chapter 2', 1],
        ['Chapter 3', 1],
      ],
    },
    {
      what: 'of 91 paragraphs without headings comes in parts',
      text: Array(91).fill('C'),
      chapters: [
        ['', 60],
        ['', 31],
      ],
    },
    { what: 'of 90 stays whole', text: Array(90).fill('Text'), chapters: [['Title', 90]] },
    { what: 'of nothing but signs has no chapters', text: ['* * *', '§§'], chapters: [] },
  ])('$what', ({ text, chapters }) => {
    expect(titlesOf(...text)).toEqual(chapters);
  });
});

test('joins the lines of a paragraph as its script does', () => {
  // Without a heading, both paragraphs land in one chapter. The line break becomes a blank between
  // English words and vanishes between Japanese signs.
  const [chapter] = cutIntoChapters('It was\n  _very_ late.\n\n港は静かだ。\n誰もいない。', '');
  expect(chapter?.paras).toEqual(['It was very late.', '港は静かだ。誰もいない。']);
});

test('takes pictures out, but not the headings inside them', () => {
  // The nested [y] must not close the first picture. The second is never closed, so it ends at the
  // next blank line and "c" survives.
  const text = 'a[Illustration: x [y]\n\nCHAPTER I\n\nz]b [Illustration: open\n\nc';
  expect(dropFigures(text)).toBe('a\n\nCHAPTER I\n\nb \n\nc');
});

test('joins closing marks that stand alone to the sentence before', () => {
  // The first mark has no sentence before it, so it stays a line.
  expect(joinDangling(['」', '“Who?', '”', 'Nobody.'])).toEqual(['」', '“Who?”', 'Nobody.']);
});
