import { strToU8, zipSync } from 'fflate';
import { expect, test } from 'vitest';
import { bookFiles, type SampleBook, textBooks } from '../../../../fixtures/bookFiles';
import { encodeText } from '../../../../fixtures/encodeText';
import { parseBookFile } from './parseBookFile';

/** Chapters long enough to be taken for some. */
function bookOf(...sentences: readonly string[]): SampleBook {
  const paras = sentences.map((sentence) => Array(50).fill(sentence).join(' '));
  return {
    title: 'The Quay',
    chapters: ['Chapter 1', 'Chapter 2. The Storm'].map((title) => ({ title, paras })),
  };
}

test.each(Object.entries(bookFiles))('reads a book as %s', (extension, write) => {
  const book = bookOf('“Wait & see,” she said.', 'Été, 港は静かだ。');
  const { title, chapters } = parseBookFile(`The Quay.${extension}`, write(book));
  expect({ title, chapters }).toEqual(book);
});

test.each([
  { text: 'Le café était fermé; où aller ?', encoding: 'windows-1252' },
  { text: 'Корабль стоял у причала.', encoding: 'windows-1251' },
  { text: 'Корабль стоял у причала.', encoding: 'koi8-r' },
  { text: '港は静かだった。誰もいない。', encoding: 'shift_jis' },
  { text: '港は静かだった。誰もいない。', encoding: 'euc-jp' },
  { text: '港は静かだった。誰もいない。', encoding: 'iso-2022-jp' },
  { text: '我们一起走到车站吧。', encoding: 'gb18030' },
  { text: '我們一起走到車站吧。', encoding: 'big5' },
  { text: '오늘은 정말 즐거웠어요.', encoding: 'euc-kr' },
  { text: 'Été, 港は静かだ。', encoding: 'utf-16le' },
])('reads text files in $encoding', ({ text, encoding }) => {
  const book = bookOf(text);
  for (const [extension, write] of Object.entries(textBooks)) {
    const bytes = encodeText(write(book), encoding);
    const { title, chapters } = parseBookFile(`The Quay.${extension}`, bytes);
    expect({ title, chapters }, extension).toEqual(book);
  }
});

const epubWith = (entries: Readonly<Record<string, string>>) =>
  zipSync(Object.fromEntries(Object.entries(entries).map(([name, text]) => [name, strToU8(text)])));
const encryptionOf = (uri: string) =>
  epubWith({ 'META-INF/encryption.xml': `<e:CipherReference URI="${uri}"/>` });

/** A small container whose list of entries promises far more than it holds. */
function epubOfBytes(declared: number): Uint8Array {
  const file = epubWith({ 'one.xhtml': 'text' });
  const view = new DataView(file.buffer);
  const entry = file.findLastIndex(
    (_, at) => view.getUint32(Math.min(at, file.length - 4)) === 0x504b0102,
  );
  view.setUint32(entry + 24, declared, true);
  return file;
}

test.each([
  { name: 'book.zip', file: epubWith({ 'book.fb2': '' }), reason: 'format' },
  { name: 'Book.PDF', file: strToU8('%PDF'), reason: 'pdf' },
  { name: 'book.epub', file: encryptionOf('OPS/one.xhtml'), reason: 'drm' },
  { name: 'book.epub', file: encryptionOf('OPS/font.woff2'), reason: 'broken' },
  { name: 'book.epub', file: strToU8('PK but no container'), reason: 'broken' },
  { name: 'book.txtz', file: epubWith({ 'a.html': 'text' }), reason: 'broken' },
  { name: 'book.html', file: strToU8('<img src="scan.png">  ***'), reason: 'empty' },
  { name: 'book.html', file: strToU8(`${'<div>'.repeat(100_000)}text`), reason: 'broken' },
  { name: 'book.html', file: strToU8('<html '.repeat(200_000)), reason: 'empty' }, // took minutes
  { name: 'book.txt', file: strToU8('a. '.repeat(400_000)), reason: 'broken' },
  { name: 'book.epub', file: epubOfBytes(300 << 20), reason: 'broken' },
])('refuses $name with "$reason"', ({ name, file, reason }) => {
  expect(() => parseBookFile(name, file)).toThrow(expect.objectContaining({ reason }));
});

test('reads what pages say, and nothing that only leads through them', () => {
  // The tags around head and body may be missing.
  const html = `<head><title>Caf&eacute;</title><p>One<br>line. See <a href="#n1" epub:type="noteref">1</a></p>
    <ul><li>Outer<ul><li>Inner</li></ul></li></ul><p><a href="two.html">Chapter 2</a></p>
    <div>Bare <ruby>te&shy;xt<rt>reading</rt></ruby></div><pre>First\n\nSecond</pre>
    <table><tr><td>港</td>\n<td>海</td></tr></table>
    <p><img alt="T">HE ki<span class="pagenum">[Pg 2]</span>ng<a href="#n2"><sup>2</sup></a> slept.<a href="kindle:pos:fid:0003:off:0">[3]</a> (See <a href="#p4">4</a>.)</p>`;
  const { title, chapters } = parseBookFile('a.html', strToU8(html));
  expect(title).toBe('Café');
  expect(chapters[0]?.paras).toEqual([
    'One line. See',
    'Outer',
    'Inner',
    'Bare text',
    'First',
    'Second',
    '港 海',
    'THE king slept. (See 4.)',
  ]);
});

test('finds documents whose names are UTF-8, though the container does not say so', () => {
  const book = epubWith({
    'META-INF/container.xml': '<rootfile full-path="a.opf"/>',
    'a.opf': '<item id="a" href="第一章.xhtml" media-type="text/html"/><itemref idref="a"/>',
    '第一章.xhtml': '<p>Text</p>',
  });
  const entry = Buffer.from(book).lastIndexOf('PK\x01\x02');
  book[entry + 9] = 0;
  expect(parseBookFile('a.epub', book).chapters[0]?.paras).toEqual(['Text']);
});

test('keeps headings that lead back to the table of contents', () => {
  const names = ['Chapter One', 'Chapter Two'];
  const contents = names.map((name) => `<p><a href="#a">${name}</a></p>`);
  const text = `<p>${'Nobody was at the quay. '.repeat(20)}</p>`;
  const html = `${contents.join('')}${contents.map((heading) => heading + text).join('')}`;
  const { chapters } = parseBookFile('a.html', strToU8(html));
  expect(chapters.map(({ title, paras }) => [title, paras.length])).toEqual(
    names.map((name) => [name, 1]),
  );
});

test('keeps a book whose sentences all lead to their translations', () => {
  const html = '<p><a href="#t1">Il était tard.</a></p><p><a href="#t2">Où aller ?</a></p>';
  expect(parseBookFile('a.html', strToU8(html)).chapters[0]?.paras).toHaveLength(2);
});

test('tells paragraphs by their first lines where no empty ones stand between them', () => {
  const paragraph = `   It was late, and nobody was at the quay
when the ship came in from the sea and the
old man looked at the water.\n`;
  const { chapters } = parseBookFile('a.txt', strToU8(paragraph.repeat(9)));
  expect(chapters[0]?.paras).toHaveLength(9);
});

test('takes lines for paragraphs where nobody wrapped them', () => {
  const long = '　彼は港へ歩いて行った。'.repeat(36);
  const text = ['第一章 港', long, '「誰だ」', long, '第二章 嵐', long, long, long].join('\r\n');
  const { chapters } = parseBookFile('港.txt', strToU8(text));
  expect(chapters.map(({ title, paras }) => [title, paras.length])).toEqual([
    ['第一章 港', 3],
    ['第二章 嵐', 3],
  ]);
});

const LONG = 'Nobody was at the quay. '.repeat(20);

test.each([
  {
    // No other headings; a first letter can be large, too.
    name: 'a.html',
    text: `<p><font size="5"><b>A</b></font><font size="2"><b>RRIVAL</b></font></p><p>${LONG}</p>
      <p><font size="+1"><b><a href="#a">The</a> Storm</b></font></p><p><font size="6"><b>N</b></font>obody. ${LONG}</p>`,
    expected: ['a', '', 'ARRIVAL', 'The Storm'],
  },
  {
    name: 'a.rtf',
    text: String.raw`{\rtf1{\info{\title Th?r?se}{\upr{\author Zo?}{\*\ud{\author Zo\u235?}}}}Th\u233?r\u232?se\par x}`,
    expected: ['Thérèse', 'Zoë', 'Thérèse'],
  },
  {
    name: 'a.md',
    text: `---\ntitle: "港: 夜"\nauthor: 森\n---\n# <ruby>嵐<rp>(</rp><rt>あらし</rt></ruby>\n\n${LONG}\n\n# 朝\n\n${LONG}`,
    expected: ['港: 夜', '森', '嵐', '朝'],
  },
])('finds what $name says of itself', ({ name, text, expected }) => {
  const { title, author, chapters } = parseBookFile(name, strToU8(text));
  expect([title, author, ...chapters.map((chapter) => chapter.title)]).toEqual(expected);
});
