import { expect, test } from 'vitest';
import { findRenewed, type ItemTraits } from './oldEpisodesListedAgain';

/** "key time sound title"; "-" stands for none. */
const items = (...written: readonly string[]): readonly ItemTraits[] =>
  written.map((text) => {
    const [key = '', time, sound, title = ''] = text.split(' ');
    const audioUrl = sound === '-' ? null : `https://a.example/${sound}`;
    return { key, publishedAt: time === '-' ? null : Number(time), audioUrl, title };
  });

test.each([
  { what: 'new ids', was: ['a 1 x 一', 'b 2 y 二'], is: ['c 1 x 一', 'd 2 y 二'], same: 'a>c b>d' },
  { what: 'another title', was: ['a 1 x 一'], is: ['b 1 x いち'], same: 'a>b' },
  { what: 'an article', was: ['a 1 - 一'], is: ['b 1 - 一'], same: 'a>b' },
  { what: 'another host', was: ['a 1 x 一'], is: ['b 1 y 一'], same: 'a>b' },
  {
    what: 'a corrected date',
    was: ['a 1 x 一', 'k 9 z 九'],
    is: ['b 2 x 一', 'k 9 z 九'],
    same: 'a>b',
  },
  { what: 'the latest news only', was: ['a 1 x 一'], is: ['b 2 x 一'], same: '' },
  {
    what: 'another day',
    was: ['a 1 x 今日', 'k 9 z 九'],
    is: ['b 2 y 今日', 'k 9 z 九'],
    same: '',
  },
  { what: 'no dates', was: ['a - - 一', 'k 9 z 九'], is: ['b - - 一', 'k 9 z 九'], same: '' },
  { what: 'no titles', was: ['a 1 - （无标题）'], is: ['b 1 - （无标题）'], same: '' },
  { what: 'two that fit', was: ['a 1 x 一', 'b 1 y 一'], is: ['c 1 z 一'], same: '' },
  { what: 'one that stays', was: ['a 1 x 一', 'k 2 x 一'], is: ['c 3 x 一', 'k 2 x 一'], same: '' },
  { what: 'an item more', was: ['a 1 x 一'], is: ['b 1 x 一', 'a 1 x 一'], same: '' },
])('recognises items of a feed: $what', ({ was, is, same }) => {
  const found = findRenewed(items(...was), items(...is));
  expect(found.map(({ from, to }) => `${from}>${to}`).join(' ')).toBe(same);
});
