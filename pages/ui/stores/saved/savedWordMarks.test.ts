/*
 * Analyses one fixed sentence, lays its blocks out as elements and checks which of them get marked
 * for a single saved word.
 */
import { parseHTML } from 'linkedom';
import { expect, test } from 'vitest';
import { tokenizeLine } from '../../../../src/text/analyser';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { buildRubyBlocks, mergeTokensIntoWords } from '../../../../src/text/words';
import { nodeAnalyser } from '../../../../tools/nodeAnalyser';
import { markSavedWords } from './savedWordMarks';

test.each([
  { saved: '学校', marked: 'がっこう 学校' },
  // As older versions saved them, which knew these words by their kana only.
  { saved: 'がっこう', marked: 'がっこう' },
  { saved: 'そうじ', marked: 'そうじした' },
])('marks what is saved as $saved in a text: $marked', async ({ saved, marked }) => {
  const text = 'がっこうをそうじした。学校で';
  const words = mergeTokensIntoWords(tokenizeLine(await nodeAnalyser(), text));
  const blocks = buildRubyBlocks(words, []);
  // `data-block` has to be the block's index in the line, since marking looks blocks up by it.
  const shown = blocks.map(({ word }, at) => `<i data-block="${at}">${words[word]?.surface}</i>`);
  const { document } = parseHTML(`<p>${shown.join('')}</p>`);
  const line = { words, blocks } as unknown as CueAnalysis;
  markSavedWords([document.querySelector('p')], [line], new Set([saved]));
  const found = Array.from(document.querySelectorAll('[data-saved]'), (each) => each.textContent);
  // Each element shows its word's whole surface, so a word of several blocks is found several
  // times; the set keeps it once.
  expect([...new Set(found)].join(' ')).toBe(marked);
});
