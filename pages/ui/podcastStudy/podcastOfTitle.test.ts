/*
 * Checks that a title cut short or stripped of signs still leads to its one episode, while a mere
 * beginning, a name that two episodes share and an article's title all give null.
 */
import { expect, test } from 'vitest';
import type { ReaderItem } from '../../../src/reader/records';
import { podcastOfTitle } from './podcastOfTitle';

const long =
  'On the way to the harbour, and why nobody there had ever seen the sea before that day';
const items = [
  ['a', 'episode', '第3便：雪の話？'],
  ['b', 'episode', long],
  ['c', 'episode', 'Trailer'],
  ['d', 'episode', 'Trailer'],
  ['e', 'article', 'Ferry'],
].map(([key, kind, title]) => ({ key, kind, title }) as ReaderItem);

test.each([
  ['第3便 雪の話', 'a'],
  [`${long.slice(0, 79)}…`, 'b'],
  ['第3便', null],
  ['Trailer', null],
  ['Ferry', null],
])('finds the episode that is studied as %s', async (title, key) => {
  expect(await podcastOfTitle({ allItems: async () => items }, title)).toBe(key);
});
