/*
 * Checks which blocks of a line stay together when it wraps, and what kind of gap its script gets.
 * Lines are written as text with "|" between blocks, and the groups are turned back into such text
 * for comparison. Punctuation is grouped first, and particles then join the units before them.
 */
import { expect, test } from 'vitest';
import { textGapStyle } from './gapsBetweenWords';
import { groupBlockUnits, groupPunctuation, unitGroups } from './lineBreaks';

/** Blocks divided by "|"; those without a letter or digit are punctuation. */
const blocksOf = (text: string) =>
  text.split('|').map((top) => ({
    kind: /[\p{L}\p{N}]/u.test(top) ? ('kana' as const) : ('punct' as const),
    top,
    bottom: null,
  }));

/**
 * Turns groups of block indices back into text, so a "|" in the result is a place where the line
 * may wrap.
 */
const joined = (text: string, units: readonly (readonly number[])[]) =>
  units.map((unit) => unit.map((index) => text.split('|')[index]).join('')).join('|');

test.each([
  {
    text: '「|いい|よ|」|と|ゆう|。',
    units: '「いい|よ」|と|ゆう。',
    grouped: '「いいよ」と|ゆう。',
  },
  { text: 'Well|,| |yes|.', units: 'Well, |yes.', grouped: 'Well, |yes.' },
  { text: 'は|い', units: 'は|い', grouped: 'は|い' }, // nothing before it to join
])('"$text" wraps between its units', ({ text, units, grouped }) => {
  // In the first line "よ" takes its closing bracket along when it joins "いい", since whole units
  // are merged, judged by their first block.
  const line = { blocks: blocksOf(text) };
  expect(joined(text, unitGroups(line))).toBe(units);
  expect(joined(text, groupBlockUnits(line))).toBe(grouped);
});

test('a particle with a mark of its own is kept apart', () => {
  const text = 'そう|やん|で';
  // Only block 1 is kept apart; "で" may still join it.
  const units = groupBlockUnits({ blocks: blocksOf(text) }, (index) => index === 1);
  expect(joined(text, units)).toBe('そう|やんで');
});

test('a word that only sounds like a particle is kept apart', () => {
  // "よ" is in the list of particles, but its written form 四 stops it from joining "客が".
  const blocks = blocksOf('客|が|よ|にん').map((block, index) =>
    index === 2 ? { ...block, bottom: '四' } : block,
  );
  expect(groupBlockUnits({ blocks })).toEqual([[0, 1], [2], [3]]);
});

// A closing mark with nothing before it stands alone. A straight quote opens at the start or after
// a blank and closes elsewhere, as around "Ah!".
test.each([
  { text: '。|「|あ|」|！|い|（|う', units: ['。', '「あ」！', 'い', '（う'] },
  { text: '“|No|,|”| |he|.| |"|Ah|!|"', units: ['“No,”', ' ', 'he.', ' ', '"Ah!"'] },
])('the marks of "$text" stay with what they close or open', ({ text, units }) => {
  const groups = groupPunctuation(blocksOf(text), text.split('|'));
  expect(groups.map((group) => group.join(''))).toEqual(units);
});

// Kana outweighs a blank: the second line has both and counts as Japanese.
test.each([
  { text: 'well| |yes', style: { gap: 'space', rtl: false } },
  { text: '海| |うみ', style: { gap: 'ja', rtl: false } },
  { text: '我们|走', style: { gap: 'tight', rtl: false } },
  { text: 'على| |مهلك', style: { gap: 'space', rtl: true } },
])('the words of "$text" stand $style.gap', ({ text, style }) => {
  expect(textGapStyle(blocksOf(text))).toEqual(style);
});
