/*
 * Checks the three-way merge: entries with ids are joined one by one, while other lists that both
 * sides changed go whole to the newer side.
 */
import { expect, test } from 'vitest';
import { mergeMembers } from './joinChangedFields';

const folders = (ids: string) => [...ids].map((id) => ({ id, open: true }));

// In the third row ours keeps the old order of a and b, so theirs leads with `ba` and x follows:
// `bax`.
test.each([
  { what: 'removed here, added there', before: 'ab', ours: 'b', theirs: 'abc', merged: 'bc' },
  { what: 'moved here, added there', before: 'abc', ours: 'cab', theirs: 'abcd', merged: 'cabd' },
  { what: 'added here, moved there', before: 'ab', ours: 'abx', theirs: 'ba', merged: 'bax' },
  { what: 'removed by both', before: 'abc', ours: 'bc', theirs: 'ac', merged: 'c' },
])('a list of folders keeps what both sides did: $what', ({ before, ours, theirs, merged }) => {
  const versions = { before: folders(before), ours: folders(ours), theirs: folders(theirs) };
  expect(mergeMembers(versions, true)).toEqual(folders(merged));
});

test('a value that both sides changed is the newer one, whole', () => {
  const versions = {
    before: { order: ['a', 'b', 'c'], size: 1, old: true },
    ours: { order: ['b', 'a', 'c'], size: 1 },
    theirs: { order: ['a', 'c', 'b'], size: 2, old: true },
  };
  // `size` changed only there and `old` went only here, so both changes hold whichever side is
  // newer; `order` alone follows the flag.
  expect(mergeMembers(versions, true)).toEqual({ order: ['b', 'a', 'c'], size: 2 });
  expect(mergeMembers(versions, false)).toEqual({ order: ['a', 'c', 'b'], size: 2 });
});
