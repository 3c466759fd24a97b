/*
 * Checks which pasted texts lead to an address on the site and which give null.
 */
import { expect, test } from 'vitest';
import { parseYoutubeLink } from './pastedLink';

const SITE = 'https://www.youtube.com';

// The id "abcde" fails for having five characters where six are needed, and "notyoutube.com" for
// lacking the dot before the name.
test.each([
  ['youtu.be/abcdef?t=90', `${SITE}/watch?v=abcdef&t=90`],
  ['https://youtu.be/abcde', null],
  [' https://m.youtube.com/watch?v=abcdefghijk&list=PL1&t=1m ', `${SITE}/watch?v=abcdefghijk&t=1m`],
  ['https://www.youtube.com/shorts/abcdefghijk', `${SITE}/watch?v=abcdefghijk`],
  ['youtube.com/@name/videos?view=0', `${SITE}/@name/videos?view=0`],
  ['https://example.com/watch?v=abcdefghijk', null],
  ['https://notyoutube.com/watch?v=abcdefghijk', null],
  ['not a link', null],
])('%s leads to %s', (text, address) => {
  expect(parseYoutubeLink(text)).toBe(address);
});
