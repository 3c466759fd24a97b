/*
 * Renders one fixed line into a linkedom document and checks what a reader would meet: the rows of
 * each word, the marks of casual expressions, the structure and the spoken word. The style sheet
 * is checked as text. The tests go through the folder's index, so rendering and highlighting work
 * on the same line and share its stored state.
 */
import { parseHTML } from 'linkedom';
import { expect, test } from 'vitest';
import { DEFAULT_SETTINGS } from '../../../../src/settings/allDefaults';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import type { RuleHit } from '../../../../src/text/rules';
import type { RubyBlock } from '../../../../src/text/words';
import { highlightReadingWord, type LineSegment, readingTextCss, renderReadingText } from '.';

const { document } = parseHTML('<!doctype html><body></body>');

/**
 * `word` is filled with the start offset, which is enough here because the words of the analysis
 * are empty.
 */
const block = (
  kind: RubyBlock['kind'],
  start: number,
  end: number,
  top: string,
  bottom: string | null = null,
): RubyBlock => ({ kind, start, end, top, bottom, word: start });

const hit = (start: number, end: number, cat: string): RuleHit =>
  ({ start, end, cat, catLabel: cat, text: cat, toLabel: '标准', to: 'x', noted: false }) as never;

/** 灯台はホテル。 */
const LINE: CueAnalysis = {
  text: '灯台はホテル。',
  words: [],
  blocks: [
    block('kanji', 0, 2, 'とうだい', '灯台'),
    block('kana', 2, 3, 'は'),
    block('katakana-en', 3, 6, 'ホテル', 'hotel'),
    block('punct', 6, 7, '。'),
  ],
  weights: [],
  hits: [hit(0, 3, 'casual'), hit(2, 3, 'kansai')],
  subtext: [],
  styles: [],
  tokens: [],
};

const ALL = { furigana: true, kanji: true, colloquial: false, sense: false };

/**
 * Options given by a test replace those of `ALL`, and each call builds a new `p`, so no lit word
 * passes from test to test.
 */
function render(options: Partial<Parameters<typeof renderReadingText>[2]> = {}) {
  const line = document.createElement('p');
  const hasStructure = renderReadingText(line, LINE, { ...ALL, ...options });
  return { line, hasStructure, words: [...line.querySelectorAll<HTMLElement>('.w')] };
}

// With both rows off the reading is still shown, so a word never vanishes: 灯台 becomes とうだい.
test.each([
  { kanji: true, furigana: true, shown: 'とうだい/灯台_ は ホテル/hotel_ 。' },
  { kanji: true, furigana: false, shown: '灯台 は ホテル/hotel_ 。' },
  { kanji: false, furigana: true, shown: 'とうだい_ は ホテル_ 。' },
  { kanji: false, furigana: false, shown: 'とうだい_ は ホテル_ 。' },
])('shows the rows of kanji $kanji, readings $furigana', ({ shown, ...rows }) => {
  const { words, line } = render(rows);
  // A slash parts the upper row from the lower, and a final underscore stands for the ruled class
  // `ul`.
  const text = words.map(
    (word) =>
      [...word.children].map((row) => row.textContent).join('/') +
      (word.classList.contains('ul') ? '_' : ''),
  );
  expect(text.join(' ')).toBe(shown);
  // The full stop stays beside its word.
  expect([...line.children].map((unit) => unit.className)).toEqual([words[0]?.className, 'w', 'u']);
});

test('marks casual expressions, the first one where two overlap', () => {
  const { words } = render({ colloquial: true });
  expect(words.map(({ dataset }) => dataset.cat)).toEqual([
    'casual',
    'casual',
    undefined,
    undefined,
  ]);
  // Both hits cover は at 2 to 3: the first gives the category, and the title tells of both, parted
  // by an empty line.
  expect(words[1]?.title.split('\n\n')).toHaveLength(2);
});

const segment = (start: number, end: number): LineSegment => ({
  start,
  end,
  kind: 'x',
  label: 'x',
});

// Only the first case passes: its blocks fall to the segments 0, 0, 1, 1.
test.each([
  { segments: [segment(0, 3), segment(3, 7)], isShown: true },
  { segments: [segment(0, 3), segment(3, 6)], isShown: false }, // one word outside
  { segments: [segment(0, 3), segment(2, 7)], isShown: false }, // one word in two
  { segments: [segment(3, 7), segment(0, 3)], isShown: false }, // back in order
  { segments: [segment(0, 7), segment(7, 8)], isShown: false }, // nothing in one
  { segments: [], isShown: false },
])('shows a structure only where it shares out the words: $isShown', ({ segments, isShown }) => {
  const { line, hasStructure, words } = render({ structure: { segments } });
  expect(hasStructure).toBe(isShown);
  expect(line.querySelectorAll('.seg')).toHaveLength(isShown ? 2 : 0);
  // The words are there either way; a refused structure falls back to the plain line.
  expect(words).toHaveLength(4);
});

test('lights one word at a time, and anew after the line was rendered again', () => {
  const { line } = render();
  const lit = () => line.querySelector<HTMLElement>('.on')?.dataset.block;
  highlightReadingWord(line, 2);
  expect(lit()).toBe('2');
  // Rendering forgets the active index. Otherwise the second call with 2 would return early and
  // leave the new elements unlit.
  renderReadingText(line, LINE, ALL);
  highlightReadingWord(line, 2);
  expect(lit()).toBe('2');
  highlightReadingWord(line, -1);
  expect(lit()).toBeUndefined();
});

test('writes the chosen look into the style sheet', () => {
  const css = readingTextCss({ ...DEFAULT_SETTINGS, cvKanjiTone: 0.1, cvKanjiScale: 2 / 3 });
  // The rule under words stops at its least tone of 25%, while the kanji take the chosen 10%.
  expect(css).toContain('currentColor 25%');
  expect(css).toContain('currentColor 10%');
  expect(css).toContain('max(0.667em, 12px)');
  expect(readingTextCss({ ...DEFAULT_SETTINGS, cvHighlight: 'off' })).not.toContain('data-saved');
});
