/*
 * Checks how recommendations are mixed into items, first by plain interleaving and then with the
 * memory of an earlier mix. Cells are written as one string, so that each case shows its whole
 * order at a glance.
 */
import { expect, test } from 'vitest';
import type { CardItem } from '../../cards';
import type { Recommendation } from '../../shows';
import { interleaveRecommendations, mixRecommendations, recKey } from './mixRecommendations';

// With 2, the five items have room for 1 after b and 2 after d, and 3 is left for the end. With 9
// no item is the ninth, so all three follow e.
test.each([
  [2, 'a b 1 c d 2 e 3'],
  [1, 'a 1 b 2 c 3 d e'],
  [9, 'a b c d e 1 2 3'],
])('puts a recommendation after every %i items', (every, cells) => {
  const mixed = interleaveRecommendations([...'abcde'], [1, 2, 3], every);
  expect(mixed.map((cell) => ('item' in cell ? cell.item : cell.rec)).join(' ')).toBe(cells);
});

/** Items are letters, recommendations numbers. */
function mix(items: string, recommended: string, before = '', lastSeen?: string) {
  // Digits get the prefix that `recKey` gives, so that `before` and `lastSeen` can name
  // recommendations as well as items.
  const keyOf = (name: string) => (/\d/.test(name) ? `rec:${name}` : name);
  const cells = mixRecommendations(
    [...items].map((key) => ({ key }) as CardItem),
    [...recommended].map((feedUrl) => ({ feedUrl }) as Recommendation),
    { before: [...before].map(keyOf), lastSeen: lastSeen && keyOf(lastSeen) },
  );
  return cells.map((cell) => ('item' in cell ? cell.item.key : recKey(cell.rec).slice(4))).join('');
}

// In the second case a, b and c were seen, so counting starts anew at d: 1 comes after e, and 2 is
// left over after f.
test.each([
  ['after every second item', mix('abcde', '1234'), 'ab1cd2e34'],
  ['only where nobody looked yet', mix('abcdef', '12', 'abcdef', 'c'), 'abcde1f2'],
  ['behind the same items as before', mix('nabcde', '1234', 'ab1cd2e34', '2'), 'nab1cd2e34'],
  ['without moving others when one goes', mix('abcde', '234', 'ab1cd2e34', '4'), 'abcd2e34'],
  ['in place when their item goes', mix('acde', '1234', 'ab1cd2e34', '4'), 'a1cd2e34'],
  ['between the first items ever', mix('abcde', '1234', '1234', '2'), 'ab1cd2e34'],
  ['between older items that come later', mix('abcdef', '1234', 'ab1234', '1'), 'ab1cd2ef34'],
  ['alone', mix('', '12'), '12'],
])('puts recommendations %s', (_, cells, expected) => {
  expect(cells).toBe(expected);
});
