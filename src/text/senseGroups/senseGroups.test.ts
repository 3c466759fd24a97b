/*
 * Checks where sense groups begin, on real sentences and with the real tokenizers, phrase models
 * and English tagger. Most cases are written as the expected result, with a bar before each new
 * group: the test removes the bars, groups the bare text, puts bars back where the group index
 * changes and compares the two lines. Words alone decide for some languages, while others are also
 * given breaks from phrases or parts of speech. The last test compares the English breaks
 * themselves.
 */
import { expect, test } from 'vitest';
import { nodeAnalyser } from '../../../tools/nodeAnalyser';
import { tokenizeLine } from '../analyser';
import { tokenizePlainLine } from '../plainWords';
import { blockWeight, wordWeight } from '../speakingTime';
import { blockText, buildRubyBlocks, mergeTokensIntoWords } from '../words';
import { assignSenseGroups, breaksFromSegments, type GroupingOptions, loadPhraseBreaker } from '.';
import { englishBreaksOfLines } from './englishLines';

/** The line with a bar before every group but the first. */
function grouped(text: string, options: GroupingOptions, id = options.lang): string {
  const { blocks } = tokenizePlainLine(id, text);
  const groups = assignSenseGroups(blocks, options);
  return blocks
    .map(({ start, end }, at) => {
      const begins = at > 0 && groups?.[at] !== groups?.[at - 1];
      return (begins ? '|' : '') + text.slice(start, end);
    })
    .join('');
}

// English has no breaks here and is cut by number, at most four words to a group. Nine words make
// three pieces, cut at 3 and 6. In the line with "no", eight words would be cut at 4, but "and"
// holds on to "left", so the cut moves to 5, before "for".
test.each([
  ['en', '(Hello), |world.'],
  ['en', '- Good morning, |Mr. Smith! |- Hello.'],
  ['en', 'one two three |four five six |seven eight nine'],
  ['en', 'He said "no" and left |for good today'], // the closing quote stays with its word
  ['fr', 'mais il est parti |pour la gare'],
  ['fr', "Il m'a dit |qu'il habitait |près de la gare"], // "près" belongs to "de"
  ['fr', 'Quand est-ce que vous partez |en vacances ?'],
  ['de', 'Wir treffen die Schüler:innen |am 5. Januar |um 8 Uhr |im Büro.'],
  ['vi', 'Tôi gặp anh ấy |hôm qua |ở nhà của bạn tôi.'],
  ['ko', '저는 집에서 |밥을 먹었어요'],
  ['ko', '영화를 보고 싶었는데 |시간이 없었어요.'],
  ['ko', '내일 비가 안 오면 |우리 공원에 |산책하러 가자'],
  ['ar', 'أخي لم يكن يحب الشتاء، |لكنني كنت أحب صوت الماء |في الليل.'],
  ['hi', 'मुझे लगता है |कि वह आज नहीं आएगा। |माँ ने |मेरे लिए |खाना बनाया है।'],
])('groups %s: %s', (lang, line) => {
  expect(grouped(line.replaceAll('|', ''), { lang })).toBe(line);
});

test.each([
  ['th', 'th', 'ถ้าพรุ่งนี้ฝนไม่ตก |เราจะไปเที่ยวทะเล|กับเพื่อนๆ'],
  ['zh-Hans', 'zh', '我不知道|他为什么突然决定|离开这座城市。'],
  ['zh-Hant', 'zh', '坐在窗戶旁邊的那個女孩|是我妹妹。'],
] as const)('groups %s by its phrases', async (id, lang, line) => {
  const text = line.replaceAll('|', '');
  const { blocks } = tokenizePlainLine(id, text);
  const breaks = breaksFromSegments(blocks, (await loadPhraseBreaker(id))(text));
  const weights = blocks.map((block) => wordWeight(block, id));
  // The id picks the tokenizer and the phrase model, `lang` the grouping rules: both Chinese
  // scripts share those of `zh`.
  expect(grouped(text, { lang, weights, breaks }, id)).toBe(line);
});

test.each([
  '昨日見た映画は|本当に面白かった。', // what describes a word stays with it
  '俺はあいつのことを|ずっと信じてたんだ。',
])('groups Japanese by its phrases: %s', async (line) => {
  const text = line.replaceAll('|', '');
  const words = mergeTokensIntoWords(tokenizeLine(await nodeAnalyser(), text));
  const blocks = buildRubyBlocks(words, []);
  const breaks = breaksFromSegments(blocks, (await loadPhraseBreaker('ja'))(text));
  const groups = assignSenseGroups(blocks, {
    lang: 'ja',
    weights: blocks.map(blockWeight),
    breaks,
  });
  const texts = blocks.map((block, at) =>
    at > 0 && groups?.[at] !== groups?.[at - 1] ? `|${blockText(block)}` : blockText(block),
  );
  expect(texts.join('')).toBe(line);
});

test('a pause of the speaker begins a group', () => {
  const onsets = [0, 200, 410, 600, 805, 1705];
  // Each word is a letter and a blank, so each onset gives two character times. The words start
  // about 200 ms apart except the last, which comes 900 ms after "e". With `max` at 9 the six
  // words are not cut by number, so the bar can only come from the pause.
  const times = onsets.flatMap((onset) => [onset, onset + 50]);
  expect(grouped('a b c d e f ', { lang: 'en', max: 9, times })).toBe('a b c d e |f ');
});

test.each([
  "I want to go to the store |because it's late",
  'The man |who lived next door |left without a word',
  "I stayed at home |'cause it was raining",
  'You might as well tell him |because he knows',
])('English breaks come from the parts of speech: %s', (line) => {
  const text = line.replaceAll('|', '');
  const breaks = new Set(englishBreaksOfLines([text])[0]);
  expect(grouped(text, { lang: 'en', max: 8, breaks })).toBe(line);
});

// The unclosed quote may join several lines into one sentence for the tagger; such lines must get
// the same answer as when tagged alone. Blanks count as blocks, which makes "without" block 8.
test('finds the English breaks of a line whatever stands around it', () => {
  const line = 'He left the house without a word';
  const lines = [
    line,
    'Hi. How are you?',
    ' ',
    '"I want to go',
    line,
    'and stay there" he said',
    line,
  ];
  const alone = lines.flatMap((each) => englishBreaksOfLines([each]));
  expect(alone.slice(0, 3)).toEqual([[8], null, null]);
  expect(englishBreaksOfLines(lines)).toEqual(alone);
});
