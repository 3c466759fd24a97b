/*
 * Checks how a saved spot is found again, first among timed subtitles and then among the sentences
 * of an article. Subtitles go by time, with text and number to settle what is close; in an article
 * the text outweighs the time. Both tables expect an index into the cues, or -1.
 */
import { expect, test } from 'vitest';
import { findSavedCue, findSavedLine } from './findSavedLine';

const cues = [
  { begin: 1000 },
  { begin: 4000 },
  { begin: 4040 },
  { begin: 9000, ref: 12_000 }, // re-timed
].map((cue, index) => ({ index, end: cue.begin + 1000, text: `${index}`, ruby: [], ...cue }));

// Without a cue within 50 ms the number alone counts, up to 2000 ms away: 2500 is 1500 from cue 0
// and finds it, 3100 is 2100 away and doesn't.
test.each([
  { spot: { index: 0, begin: 1050 }, cue: 0 },
  { spot: { index: 2, begin: 4020 }, cue: 2 }, // two lie as near: the number decides
  { spot: { index: 7, begin: 4035 }, cue: 2 },
  { spot: { index: 0, begin: 2500 }, cue: 0 },
  { spot: { index: 0, begin: 3100 }, cue: -1 },
  { spot: { index: -1, begin: 2500 }, cue: -1 },
  { spot: { index: 9, begin: 11_990 }, cue: 3 },
  { spot: { index: 1, begin: 4001, text: '2.' }, cue: 2 }, // who begins together is told by the text
  { spot: { index: 2, begin: 4020, text: '?' }, cue: 2 },
])('finds the line saved as $spot at $cue', ({ spot, cue }) => {
  expect(findSavedCue(cues, spot)).toBe(cue);
});

// Equal letters win over a sentence that contains them, and that over one they begin with: 終わり
// finds 終わりだ。 at 6, though 終 at 5 is nearer.
test.each([
  { what: 'behind sentences that are cut anew', text: '来た？', begin: 2500, line: 2 },
  { what: 'the nearest of equal ones', text: '来た？', begin: 9000, line: 4 },
  { what: 'with marks that stood elsewhere', text: '「来ない。', begin: 5000, line: 3 },
  { what: 'that was two', text: '「はい。」「いいえ。」', begin: 0, line: 0 },
  { what: 'that goes on now, not the word it begins with', text: '終わり', begin: 2500, line: 6 },
  { what: 'of which nobody knows the text', text: undefined, begin: 2500, line: 1 },
])('finds a sentence of an article again: $what', ({ text, begin, line }) => {
  const sentences = [
    '「はい。」',
    '「いいえ。」',
    '来た？',
    '来ない。」',
    '来た？',
    '終',
    '終わりだ。',
  ];
  const cues = sentences.map((sentence, index) => ({
    index,
    begin: index * 2500,
    end: index * 2500 + 2500,
    text: sentence,
    ruby: [],
  }));
  const article = { id: 'article:x', primary: { lang: 'ja', label: '', cues } };
  expect(findSavedLine(article, { index: 1, begin, text })).toBe(line);
});
