/*
 * Checks the tokenizer from both ends: the cuts it makes in whole lines, and the lemma it gives a
 * single word. The cutting cases compare bracketed text rebuilt from block offsets, so a gap or
 * overlap between blocks fails too. One case pins the full objects.
 */
import { expect, test } from 'vitest';
import { lemmaOf, tokenizePlainLine } from '.';

/** Words between bars, the rest as it stands. */
const cut = (lang: string, text: string) =>
  tokenizePlainLine(lang, text)
    .blocks.map(({ kind, start, end }) => {
      // Sliced by offsets because a block's top shrinks a run of blanks to one, which would lose
      // the double blank before [left].
      const part = text.slice(start, end);
      return kind === 'word' ? `[${part}]` : part;
    })
    .join('');

// The Thai and Chinese rows depend on the word data behind the runtime's Intl.Segmenter.
test.each([
  ['en', "[Don't] [stop]—[now]!"],
  ['en', '[At] [10:30], [1,000.5] [people]  [left].'],
  ['en', '[Wake] [me] [at] [5] [a.m.], [i.e.] [early].[Or] [in] [the] [U.S.A.] [now]!'],
  ['fr', "[L'état-major] [n’a] [pas] «[dit]»…"],
  ['de', '[Die] [Geschwindigkeitsbegrenzung] [gilt].'],
  ['hi', '[क्‍या] [हिन्दी] [में]?'], // with an invisible joiner
  ['ar', '[مَرحبًا]، [كيف] [حالك]؟'],
  ['th', '[พรุ่งนี้][คุณ][รู้สึก][ถึง][ความรัก][ไหม] [OK] [ครับ]'],
  ['zh-Hant', '[那個][人][很][喜歡][我們]。'],
  ['zh-Hans', '[请问][地铁站][在][哪里]？'],
  ['zh-Hans', '[他][在][图书馆][等][我们]，[OK]？'],
])('cuts %s: %s', (lang, cuts) => {
  // The expected text without its brackets is the input, so no sample line can contain square
  // brackets itself.
  expect(cut(lang, cuts.replace(/[[\]]/g, ''))).toBe(cuts);
});

test('words and blocks point into the line', () => {
  // Two blanks span 1 to 3 but show as one; tokenStart counts words, not characters.
  expect(tokenizePlainLine('en', 'A  dog’s')).toEqual({
    words: [
      { surface: 'A', lemma: 'a', start: 0, end: 1, tokenStart: 0, tokenEnd: 1 },
      { surface: 'dog’s', lemma: 'dog', start: 3, end: 8, tokenStart: 1, tokenEnd: 2 },
    ].map((word) => ({ ...word, reading: '', pos: '', posDetail: '' })),
    blocks: [
      { kind: 'word', top: 'A', bottom: null, start: 0, end: 1, word: 0 },
      { kind: 'punct', top: ' ', bottom: null, start: 1, end: 3, word: -1 },
      { kind: 'word', top: 'dog’s', bottom: null, start: 3, end: 8, word: 1 },
    ],
  });
});

// Elision is stripped only at the start of French words, so aujourd'hui and Italian l'acqua stay
// whole.
test.each([
  ['en', "John's", 'john'],
  ['en', "It's", "it's"],
  ['fr', 'Qu’il', 'il'],
  ['fr', "Aujourd'hui", "aujourd'hui"],
  ['it', "L'acqua", "l'acqua"],
])('looks up %s %s as %s', (lang, word, lemma) => {
  expect(lemmaOf(lang, word)).toBe(lemma);
});
