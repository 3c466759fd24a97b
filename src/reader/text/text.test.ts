/*
 * Runs plain texts through the text module's exports and compares only what comes out, so the
 * patterns behind them may change as long as these tables hold. Sentence cutting is judged by
 * count and by lost signs, line dropping by which lines survive among ordinary neighbours, and
 * HTML reading by the exact text. The picture test sends lines through tidying and then splitting,
 * since the second reads what the first stores.
 */
import { expect, test } from 'vitest';
import {
  dropJunkLines,
  htmlToText,
  IMAGES_KEPT,
  imageLine,
  splitArticle,
  tidyWithImages,
  toSentences,
  webImage,
} from '.';

// Speech is the delicate part. Up to 80 signs inside 「」 stay with their verb, but 長い話だ。 repeated
// 20 times makes 100, so each of its sentences counts, and 来た。 makes 21. An answer directly after
// a quotation is cut off only where the speech opens the line or follows an ended sentence; after
// 彼は both quotations stay in one.
test.each([
  { text: 'Mr. Lee left at 5 p.m. and slept. "Why?" she said.', sentences: 2 },
  { text: '“Who?” said he. “Nobody!” She left. „Warum?“ Er ging.', sentences: 5 },
  { text: '「今日は。元気？」と言った。そうです！\n次の段落', sentences: 3 },
  { text: 'यह एक वाक्य है। यह दूसरा है।', sentences: 2 },
  { text: 'ما هذا؟ هذا كتاب.', sentences: 2 },
  { text: 'Это было 5 янв. в Москве. Да.', sentences: 2 },
  { text: '“Mr. Lee came.” He left. "I ran. I fell. I slept', sentences: 5 },
  { text: '他说：“你好。”然后走了。“什么？”', sentences: 3 },
  { text: '「你好嗎？」「很好。」他說。「走吧！」', sentences: 3 },
  { text: '「はい。」と答えた。彼は「はい。」「いいえ。」としか言わない。', sentences: 2 },
  { text: '来た。《本》だ。〈春〉だ。【注】だ。〔一〕だ。［二］だ。', sentences: 6 },
  { text: '他走了。"It\'s me。""谁？"她问。', sentences: 4 },
  { text: 'あの...行きます。Well... I go.', sentences: 2 },
  { text: `来た。「${'長い話だ。'.repeat(20)}」`, sentences: 21 },
  { text: '« Où vas-tu ? » Elle partit. « Là. »', sentences: 3 },
  { text: '„Was?“, fragte sie. — «Кто?» — спросил он. Да.', sentences: 2 },
  {
    text: 'Am 5. Januar, im 19. Jahrhundert, gab es z. B. Geld. Montag, 3. Mai. Ja.',
    sentences: 3,
  },
  { text: 'Hier il a vu M. Dupont. La Sra. López llegó. J. K. Rowling left.', sentences: 3 },
  { text: 'Потом пришёл А. С. Пушкин. Я жил на ул. Ленина.', sentences: 2 },
  { text: 'قال د. أحمد إن الطقس جيد. وذهب.', sentences: 2 },
  { text: 'डॉ. सिंह ने कहा। हाँ।', sentences: 2 },
  { text: 'เวลา 10.00 น. ดร. สมชาย กล่าวว่า พ.ศ. 2567 เป็นปีที่ดี', sentences: 1 },
  {
    text:
      'แม่บอกว่าปลาที่นี่ถูกกว่าที่ห้าง แต่ต้องมาแต่เช้า ไม่อย่างนั้นของดี ๆ จะหมดก่อน ' +
      'นายสมชาย ใจดี จำแม่ได้ เพราะเคยเรียนโรงเรียนเดียวกัน 10 ปี',
    sentences: 2,
  },
  {
    text: 'I am 12. My plan was B. It failed. So did I. You and I. She left the U.S. He saw the U.S. Army.',
    sentences: 7,
  },
  {
    text: 'It is by J. Smith of Apple Inc. Japan. We talk at 8 a.m. EST. He woke at 5 a.m. Mary slept. Try plan B. Mary did.',
    sentences: 6,
  },
  {
    text: 'El Sr. García y D. Juan ven la pág. 5 a las 8 a. m. con el dott. Rossi. Viven en EE. UU. El café cierra.',
    sentences: 3,
  },
  { text: '"좋다."라고 했다. “가자!”라고 했다. "안녕." 그는 갔다.', sentences: 4 },
  { text: 'आई.ए.एस. अधिकारी आए।वे घर गए।', sentences: 2 },
])('cuts "$text" into sentences', ({ text, sentences }) => {
  const found = toSentences(text);
  expect(found).toHaveLength(sentences);
  expect(found.join('').replace(/\s/g, '')).toBe(text.replace(/\s/g, ''));
});

const japanese = '今日は朝からとてもいい天気でした。';
const english = 'The weather was fine from the morning on.';

test.each([
  { line: '2025年1月5日 9時30分 ニュース', around: japanese, stays: false },
  { line: '1月5日（月）', around: japanese, stays: false },
  { line: '2024-05-01 The company opened its doors.', around: english, stays: true },
  { line: 'Read more »', around: english, stays: false },
  { line: 'タグ：天気, 旅行', around: japanese, stays: false },
  { line: 'シェアハウスの暮らし', around: japanese, stays: true },
  { line: 'Previously he lived in Kyoto', around: english, stays: true },
  { line: 'Share prices fell on Monday, and nobody knew why.', around: english, stays: true },
  { line: 'ホーム > ニュース > 天気', around: japanese, stays: false },
  { line: '« Je viens demain », dit Pierre', around: english, stays: true },
  { line: '出典：https://a.example/1', around: japanese, stays: false },
  { line: '© 2025 Example. All rights reserved.', around: english, stays: false },
  { line: 'Copyright 2025 Example.', around: english, stays: false },
  { line: 'Image copyright Example', around: english, stays: false },
  { line: 'The new copyright law is strict.', around: english, stays: true },
  { line: 'A caption in English', around: japanese, stays: false },
  { line: 'まとめ', around: japanese, stays: true },
  { line: '題名', around: japanese, stays: false },
])('the line "$line" stays: $stays', ({ line, around, stays }) => {
  // Three neighbours on either side put the line at index 3 of 7, the one place that is not an
  // edge. So まとめ stays although it is short. The neighbours also set the script: six Japanese
  // lines of seven make a line without Han or kana drop out.
  const lines = [around, around, around, line, around, around, around];
  expect(dropJunkLines(lines, '題名').includes(line)).toBe(stays);
});

test('drops short labels at the edges, but no short sentence', () => {
  const sentences = ['« Là ? »', 'He left.', english, english, english, '„Ja.“', '「はい」'];
  // Nine lines make 0 to 2 and 6 to 8 the edges. "News" and "The end" have fewer than 12 signs and
  // no closing mark, while 「はい」 is saved by its bracket alone.
  expect(dropJunkLines(['News', ...sentences, 'The end'])).toEqual(sentences);
});

test('keeps each picture once, in its place', () => {
  const picture = imageLine('https://a.example/a b.png', ' A  lake ');
  const stored = tidyWithImages(
    [IMAGES_KEPT, 'Title', picture, english, '\uE000p', english, picture, '\uE000x', imageLine('')],
    'Title',
  );
  // The title, the repeated picture and the one without an address leave nothing behind. The
  // picture stood before the first kept line, hence 0.
  expect(splitArticle(stored.join('\n'))).toEqual({
    lines: [english, english],
    images: [{ at: 0, src: 'https://a.example/a%20b.png', alt: 'A lake' }],
  });
  expect(
    [' b.png ', 'data:image/png,', '//b.example/c', null].map((src) =>
      webImage(src, 'https://a.example/x/'),
    ),
  ).toEqual(['https://a.example/x/b.png', null, 'https://b.example/c', null]);
});

// A raised number goes only when a link leads on from it: [1] and the linked 2 vanish, but
// 10<sup>2</sup> becomes 102. In the row with the anchor left open, the 10 already ends the link's
// blank state, so the 6 stays.
test.each([
  {
    html: '<p>One <b>two</b>\n three<br>four</p><ul><li>five<li>six</ul>',
    text: 'One two three\nfour\nfive\nsix',
  },
  { html: 'A &amp; B\nC &lt;d&gt;', text: 'A & B\nC <d>' },
  { html: '  a  <  b \n\n c', text: 'a < b\nc' },
  {
    html: '<p>It was late.<sup>[<a href="#1">1</a>]</sup> 10<sup>2</sup> m, the<a href="#2"><sup>2</sup></a> end</p><h2>Next <a href="#n">#</a></h2>',
    text: 'It was late. 102 m, the end\nNext',
  },
  {
    html: '<a name="top"><p>10<sup>6</sup> people on 9 <a href="/km2">km<sup>2</sup></a></p>',
    text: '106 people on 9 km2',
  },
  { html: '<a href="/tags/sea">#<span>sea</span></a>', text: '#sea' },
  { html: '<style>p{}</style><p>x<script>y</script></p>', text: 'x' },
])('reads "$html" as text', ({ html, text }) => {
  expect(htmlToText(html)).toBe(text);
});
