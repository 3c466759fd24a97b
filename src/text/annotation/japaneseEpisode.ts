/*
 * Turns the cues of a Japanese episode and their tokens into words, ruby blocks, rule hits and
 * styles. Names are gathered from the whole episode first, then lines can be annotated one at a
 * time, and joining them adds what depends on neighbours or on all lines. English that comes later
 * only rebuilds the blocks of the lines it concerns.
 */
import type { Cue } from '../../core/cue';
import type { Episode } from '../../core/episode';
import type { EpisodeAnalysis } from '../cueAnalysis';
import {
  type CompiledRules,
  collectKanaPhrases,
  findRuleHits,
  findSubtextHits,
  styleTags,
} from '../rules';
import { blockWeight, speakingRate } from '../speakingTime';
import type { Token } from '../token';
import {
  buildRubyBlocks,
  type EnglishTable,
  mergeKatakanaCompounds,
  mergeTokensIntoWords,
  type Word,
} from '../words';
import { closeLine } from '../writtenApart';
import { annotateAtOnce, type EpisodeAnnotator } from './annotator';
import { carryPolitenessStyle, hasWholeSentences } from './politenessAcrossLines';

/** English under katakana words. */
export interface KatakanaEnglish {
  readonly table?: EnglishTable;
  /** What the web translator said of words that the table lacks. */
  readonly answers?: EnglishTable;
}

/**
 * Blocks and weights are made together so that they stay equal in number, both at first and on a
 * refresh.
 */
function blocksOf(words: readonly Word[], cue: Cue, { table, answers }: KatakanaEnglish) {
  const blocks = buildRubyBlocks(words, cue.ruby, table, answers);
  return { blocks, weights: blocks.map(blockWeight) };
}

/** `tokenLists` has the tokens of each primary cue. Annotating a line fails when the rules do. */
export function createJapaneseAnnotator(
  episode: Episode,
  tokenLists: readonly (readonly Token[])[],
  rules: CompiledRules,
  english: KatakanaEnglish = {},
): EpisodeAnnotator {
  const { cues } = episode.primary;
  const tokensOf = (index: number) => tokenLists[index] ?? [];
  // Needs the tokens of all cues before the first line is annotated, so that a line can profit
  // from a name that is plain only in a later one.
  const names = collectKanaPhrases(
    cues.map(({ text }, index) => ({ tokens: tokensOf(index), text })),
  );

  return {
    annotateLine(index) {
      const cue = cues[index];
      if (!cue) throw new Error(`The episode has no line ${index}`);
      const tokens = tokensOf(index);
      const merged = mergeTokensIntoWords(tokens);
      const words = english.table ? mergeKatakanaCompounds(merged, english.table) : merged;
      // Rules run on the closed line, so their hits count positions there. `reopen` takes them
      // back to the cue's own text, while `styleTags` needs them as found, since it gets the
      // closed tokens too.
      const line = closeLine(tokens, cue.text);
      const { text, hits } = findRuleHits(line.tokens, rules, line.text, { names });
      // If closing changed the tokens, the text from the rules belongs to the closed line and
      // would not fit the reopened hits.
      return {
        text: line.tokens === tokens ? text : cue.text,
        words,
        ...blocksOf(words, cue, english),
        hits: hits.map(line.reopen),
        subtext: findSubtextHits(line.tokens, rules, line.text, { names }).map(line.reopen),
        styles: styleTags(line.tokens, rules, line.text, hits, { names }),
        tokens,
      };
    },
    // Expects the lines in cue order and complete, as they are matched to cues by index.
    join: (lines) => ({
      cues: carryPolitenessStyle(lines, episode, hasWholeSentences(episode)),
      msPerMora: speakingRate(cues, lines),
    }),
  };
}

export const annotateJapaneseEpisode = (
  episode: Episode,
  tokenLists: readonly (readonly Token[])[],
  rules: CompiledRules,
  english: KatakanaEnglish,
): EpisodeAnalysis =>
  annotateAtOnce(createJapaneseAnnotator(episode, tokenLists, rules, english), episode);

/** Puts newly answered English under the lines that hold one of the words. */
export function refreshKatakanaBlocks(
  analysis: EpisodeAnalysis,
  { primary }: Episode,
  english: KatakanaEnglish,
  answered: ReadonlySet<string>,
): EpisodeAnalysis {
  const cues = analysis.cues.map((line, index) => {
    const cue = primary.cues[index];
    const isAnswered = line.words.some(
      ({ surface, lemma }) => answered.has(surface) || answered.has(lemma),
    );
    // Words are kept as they were merged, and other lines keep their identity.
    return cue && isAnswered ? { ...line, ...blocksOf(line.words, cue, english) } : line;
  });
  return { ...analysis, cues };
}
