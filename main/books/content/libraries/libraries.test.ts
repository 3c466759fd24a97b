/*
 * Checks how texts of the two libraries lose what is not the book's own, using small samples in
 * each library's layout. The English samples go through header, licence and note marks; the
 * Japanese ones through headings, rare characters, repeated words and readings. The page and the
 * file of one passage share a single expected text, so a change to one sample needs the same
 * change in the other.
 */
import { expect, test } from 'vitest';
import { aozoraText, readAozoraFile, withoutReadings } from './aozora';
import { gutenbergHead, stripGutenberg } from './gutenberg';
import { readLibraryText } from './readLibraryText';

test('takes the English library’s words off a text, and its title out of them', () => {
  // The start mark runs over two lines, and two end marks follow, of which the first must win. The
  // title's first line is short, so the indented line behind it counts as a subtitle.
  const text = `The Project Gutenberg eBook of The Quay\r
\r
Title: The Quay\r
       Eleven Stories\r
Author: Jane Example\r
\r
***START OF THE PROJECT GUTENBERG EBOOK THE QUAY,\r
ELEVEN STORIES***\r
\r
Produced by A. Volunteer\r
\r
It was late.\r
\r
End of the Project Gutenberg EBook of The Quay\r
\r
*** END OF THE PROJECT GUTENBERG EBOOK THE QUAY ***\r
Licence`;
  expect(stripGutenberg(text)).toBe('It was late.');
  expect(gutenbergHead(text)).toEqual({ title: 'The Quay', author: 'Jane Example' });
  expect(stripGutenberg(' A text from elsewhere. ')).toBe('A text from elsewhere.');
});

test('the numbers of notes are left out, and the chapters stay those that the text has with them', () => {
  const long = 'The sea was calm. '.repeat(30);
  // With its mark this paragraph has 400 characters, without it 396, so removing marks before
  // cutting would change the lengths that the cutter sees.
  const short = `${'a'.repeat(395)}.[12]`;
  const text = [
    'Chapter I.[1]',
    short,
    'Chapter II',
    `Late[A], ${long}`,
    'III.[2]',
    '[2] Past ten.',
  ];
  // A mark that opens a paragraph stays, as it numbers the note itself.
  expect(readLibraryText('gutenberg', text.join('\n\n'), 'The Quay')).toEqual([
    { title: 'Chapter I.', paras: [`${'a'.repeat(395)}.`] },
    { title: 'Chapter II', paras: [`Late, ${long.trim()}`, 'III.', '[2] Past ten.'] },
  ]);
});

// The same passage as the library's page and as its text file.
const PAGE = `<div class="metadata"><h1 class="title">港</h1></div><div class="main_text"><br />
<div class="jisage_3"><h4 class="naka-midashi"><a id="midashi10">一</a></h4></div><br />
　<ruby><rb>港</rb><rp>（</rp><rt>みなと</rt><rp>）</rp></ruby>を<img src="../1-88-85.png" alt="※(「目＋爭」、第3水準1-88-85)" class="gaiji" />&#12427;。<br />
「<img src="x.png" alt="※(「姉」の正字、「女＋<img src="y.png" alt="※(第3水準1-85-57)" class="gaiji" />のつくり」、256-下-2)" class="gaiji" />さん」<span class="notes">［＃改頁］</span><br />
</div><div class="bibliographical_information">底本：</div>`;

const FILE = `港
例太郎

-------------------------------------------------------
【テキスト中に現れる記号について】

《》：ルビ
-------------------------------------------------------

［＃３字下げ］一［＃「一」は中見出し］

　｜港《みなと》を※［＃「目＋爭」、第3水準1-88-85］る。
「※［＃「姉」の正字、「女＋※［＃第3水準1-85-57］のつくり」、256-下-2］《ねえ》さん」［＃改頁］


底本：「港」`;

test('reads the Japanese library’s pages and files alike', () => {
  const text = '§§一\n\n港を睜る。\n\n「姉さん」';
  // Page and file leave different numbers of empty lines, so runs of them are evened out before
  // comparing.
  expect(aozoraText(PAGE).replace(/\n{3,}/g, '\n\n')).toBe(text);
  const file = readAozoraFile(FILE);
  expect({ ...file, text: file?.text.replace(/\n{3,}/g, '\n\n') }).toEqual({
    title: '港',
    author: '例太郎',
    text,
  });
  expect(aozoraText('<p>A page from elsewhere.</p>')).toBe('');
});

test('knows a file of the Japanese library that has no readings, and writes its repeated words', () => {
  // The source line with the typist's line below it is all that identifies this file. Known words
  // are doubled, with a voiced sound where the mark has strokes; a single 我 gets 々, and unknown
  // words get the proper repeat mark.
  const file = `港
例太郎

　だん／＼さま／″＼の舟が「遠い／＼」港に来た。さうだ／＼。我／＼は見た。

底本：「港」
入力：例花子`;
  expect(readAozoraFile(file)?.text).toBe(
    'だんだんさまざまの舟が「遠い〳〵」港に来た。さうだ〳〵。我々は見た。',
  );
});

test('takes out readings, but nothing else that stands in their marks', () => {
  const said = '所々｜丹塗《にぬり》の三匹（ねことはと）。我读《红楼梦》（上）';
  expect(withoutReadings(said)).toBe('所々丹塗の三匹（ねことはと）。我读《红楼梦》（上）');
  // Ten readings among twenty parentheses just meet both limits, at least ten and at least half.
  // With nine repeats they would all stay.
  expect(withoutReadings('枕（まくら）に表紙（カバー）。'.repeat(10))).toBe(
    '枕に表紙（カバー）。'.repeat(10),
  );
});
