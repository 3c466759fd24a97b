/*
 * Checks how a recogniser's pieces are joined into words and how long each piece sounds.
 */
import { expect, test } from 'vitest';
import { piecesToWords, segmentPieces } from './pieces';

// In the row of bytes, E7 8C AB together make 猫 in UTF-8, while FF can't occur there and leaves
// nothing.
test.each([
  { language: 'ja', pieces: '▁今日¦は¦▁AB¦C¦、', words: ['今', '日', 'は', ' ABC、'] },
  { language: 'zh', pieces: '<|zh|>¦你¦好¦▁¦ok', words: ['你', '好', ' ok'] },
  { language: 'en', pieces: '▁Hel¦lo¦,¦▁wor¦ld¦.¦next', words: ['Hello,', ' world.', ' next'] },
  { language: 'ko', pieces: '안녕¦ ¦하세¦요', words: ['안녕', ' 하세요'] },
  { language: 'ja', pieces: '<0xE7>¦<0x8C>¦<0xAB>¦<0xFF>¦だ', words: ['猫', 'だ'] },
  { language: 'en', pieces: ".¦▁It¦'¦s", words: ["It's"] },
  { language: 'en', pieces: '▁2¦,¦000¦▁U¦.¦S¦.¦▁at¦▁3', words: ['2,000', ' U.S.', ' at', ' 3'] },
  { language: 'es', pieces: '▁Sí¦.¦▁¿¦Qué¦?¦▁$¦5', words: ['Sí.', ' ¿Qué?', ' $5'] },
])('joins $pieces into words', ({ language, pieces, words }) => {
  const timed = pieces.split('¦').map((text, at) => ({ text, start: at * 10, end: at * 10 + 9 }));
  const joined = piecesToWords(timed, language).map(({ text, space }) => (space ? ' ' : '') + text);
  expect(joined).toEqual(words);
});

test('a character sounds until the next one, but not for long', () => {
  // Times are seconds within a segment that begins at 10,000 ms. The gap from "b" to "c" is 440
  // ms, but "b" is cut to 120; "c" ends with the segment, at 10,600.
  const result = { tokens: ['a', 'b', 'c'], timestamps: [0, 0.06, 0.5] };
  const times = segmentPieces(result, [10_000, 10_600]).map(({ start, end }) => [start, end]);
  expect(times).toEqual([
    [10_000, 10_060],
    [10_060, 10_180],
    [10_500, 10_600],
  ]);
  // A duration of 0 counts as none, so "b" again ends at 60 + 120 = 180; "c" would reach 800 but
  // stops at 600.
  const told = segmentPieces({ ...result, durations: [0.04, 0, 0.3] }, [0, 600]);
  expect(told.map(({ end }) => end)).toEqual([40, 180, 600]);
});
