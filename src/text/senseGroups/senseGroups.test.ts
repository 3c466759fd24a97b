import { expect, test } from 'vitest';
import { tokenizePlainLine } from '../plainWords';
import { assignSenseGroups, type GroupingOptions } from '.';
import { englishBreaksOfLines } from './englishLines';

/** The line with a bar before every group but the first. */
function grouped(text: string, { lang, ...options }: GroupingOptions): string {
  const { blocks } = tokenizePlainLine(lang, text);
  const groups = assignSenseGroups(blocks, { lang, ...options });
  return blocks
    .map(({ start, end }, at) => {
      const begins = at > 0 && groups?.[at] !== groups?.[at - 1];
      return (begins ? '|' : '') + text.slice(start, end);
    })
    .join('');
}

test.each([
  ['en', '(Hello), |world.'],
  ['en', 'one two three |four five six |seven eight nine'],
  ['en', 'He said "no" and |left for good today'], // the closing quote stays with its word
  ['fr', 'mais il est parti |pour la gare'],
  ['ko', '저는 집에서 |밥을 먹었어요'],
])('groups %s: %s', (lang, line) => {
  expect(grouped(line.replaceAll('|', ''), { lang })).toBe(line);
});

test('a pause of the speaker begins a group', () => {
  const onsets = [0, 200, 410, 600, 805, 1705];
  const times = onsets.flatMap((onset) => [onset, onset + 50]);
  expect(grouped('a b c d e f ', { lang: 'en', max: 9, times })).toBe('a b c d e |f ');
});

test.each([
  "I want to go to the store |because it's late",
  'The man |who lived next door |left without a word',
])('English breaks come from the parts of speech: %s', (line) => {
  const text = line.replaceAll('|', '');
  const breaks = new Set(englishBreaksOfLines([text])[0]);
  expect(grouped(text, { lang: 'en', max: 8, breaks })).toBe(line);
});

test('knows no English breaks for two sentences or an empty line', () => {
  expect(englishBreaksOfLines(['Hi. How are you?', ' '])).toEqual([null, null]);
});
