/*
 * Tests how a kept text is cut into sentences to type, and what keys do to the drill. Both tests
 * share targets made once from hand-written blocks; a key answers a new drill instead of changing
 * the old one, so the cases don't disturb each other.
 */
import { expect, test } from 'vitest';
import type { RubyBlock } from '../../../src/text/words';
import { type ClipDrill, clipDrillAt, clipDrillTargets, pressClipDrillKey } from './clipDrill';

/** Kana and punctuation in turns, as they are given. */
const blocksOf = (...tops: readonly string[]): readonly RubyBlock[] =>
  tops.map((top, word) => ({
    kind: /\p{P}/u.test(top) ? 'punct' : 'kana',
    top,
    bottom: null,
    start: 0,
    end: 0,
    word,
  }));

/**
 * ねこ ends at its 。; in the next sentence 」 and 。 still close what ！ ended; …… ends nothing, so it
 * opens the third.
 */
const targets = clipDrillTargets({
  blocks: blocksOf('ねこ', '。', '「', 'はい', '！', '？', '」', '。', '……', 'いぬ'),
});

test('a text is typed by its sentences, each with the marks that close it', () => {
  const shown = targets.map(({ groups }) =>
    groups.flatMap(({ chars }) => chars.map(({ ch }) => ch)).join(''),
  );
  expect(shown).toEqual(['ねこ。', '「はい！？」。', '……いぬ']);
  expect(clipDrillTargets({ blocks: blocksOf('！') })).toEqual([]);
});

test('keys type a sentence, go to others, and leave', () => {
  const press = (keys: readonly string[], from = clipDrillAt(targets, 0)) =>
    keys.reduce<ClipDrill>((drill, key) => {
      // Keys that are refused leave the drill as it was.
      const next = pressClipDrillKey(drill, { key });
      return next === null || next === 'exit' ? drill : next;
    }, from);
  const typedOf = ({ index, line }: ClipDrill) => [index, line?.session.input.join('')];

  // The final k still waits for its vowel, so it isn't in the input.
  expect(typedOf(press(['n', 'e', 'Backspace', 'N', 'a', 'k']))).toEqual([0, 'な']);
  expect(typedOf(press(['n', 'e', 'k', 'o', 'x']))).toEqual([0, 'ねこ']);
  expect(typedOf(press(['ArrowLeft', 'n', 'e', 'ArrowRight']))).toEqual([1, '']);
  // Nine presses stop at 3, the number of sentences, where there is no line.
  expect(typedOf(press(Array(9).fill('ArrowRight')))).toEqual([3, undefined]);
  expect(
    [
      { key: 'Escape' },
      { key: 'Tab' },
      { key: 'a', metaKey: true },
      { key: 'a', isComposing: true },
    ].map((event) => pressClipDrillKey(clipDrillAt(targets, 3), event)),
  ).toEqual(['exit', null, null, null]);
});
