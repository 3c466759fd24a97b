// Every study language but Japanese.
import type { Cue } from '../../core/cue';
import type { Episode } from '../../core/episode';
import type { CueAnalysis, EpisodeAnalysis } from '../cueAnalysis';
import { tokenizePlainLine } from '../plainWords';
import { assignSenseGroups, senseLangOf } from '../senseGroups';
import { speakingRate, wordWeight } from '../speakingTime';
import type { RubyBlock } from '../words';
import { annotateAtOnce, type EpisodeAnnotator } from './annotator';

/**
 * Goes to `speakingRate` as the fallback for languages other than Korean: milliseconds for one
 * unit of the weights that `wordWeight` gives.
 */
const MS_PER_SYLLABLE = 160;
const KOREAN_MS_PER_SYLLABLE = 150;
const MOST_ENGLISH_WORDS = 8;

/** Blocks of an English line before which a sense group may begin, where they are known. */
export type FindEnglishBreaks = (
  blocks: readonly RubyBlock[],
  cueIndex: number,
) => ReadonlySet<number> | undefined;

interface StudyLanguage {
  readonly id: string;
}

/**
 * Words, blocks, weights and groups all come from one tokenizing, so weights and groups refer to
 * the same blocks. A language for which `senseLangOf` gives nothing gets no `groups` at all.
 */
export function annotatePlainCue(
  { id }: StudyLanguage,
  { text, times }: Cue,
  findEnglishBreaks: FindEnglishBreaks | undefined,
  cueIndex: number,
): CueAnalysis {
  const { words, blocks } = tokenizePlainLine(id, text);
  const weights = blocks.map((block) => wordWeight(block, id));
  const lang = senseLangOf(id);
  const breaks = lang === 'en' ? findEnglishBreaks?.(blocks, cueIndex) : undefined;
  // Times go along only if there is one for each UTF-16 unit: a text of 5 units with 4 times is
  // grouped without them. Spreading `false` or `undefined` adds no key.
  const groups =
    lang &&
    assignSenseGroups(blocks, {
      lang,
      weights,
      ...(times?.length === text.length && { times }),
      ...(lang === 'en' && { max: MOST_ENGLISH_WORDS }),
      ...(breaks && { breaks }),
    });
  // Empty lists, not absent ones, because `applyNotesToCue` and `ruleIdsOf` go through `hits` and
  // `subtext` unasked.
  const nothing = { hits: [], subtext: [], styles: [], tokens: [] };
  return { text, words, blocks, weights, ...(groups && { groups }), ...nothing };
}

export function createPlainAnnotator(
  { primary: { cues } }: Episode,
  language: StudyLanguage,
  findEnglishBreaks?: FindEnglishBreaks,
): EpisodeAnnotator {
  const fallback = language.id === 'ko' ? KOREAN_MS_PER_SYLLABLE : MS_PER_SYLLABLE;
  return {
    annotateLine(index) {
      const cue = cues[index];
      if (!cue) throw new Error(`The episode has no line ${index}`);
      return annotatePlainCue(language, cue, findEnglishBreaks, index);
    },
    // The rate needs the finished lines of the whole episode, so it is worked out here and not in
    // `annotateLine`.
    join: (lines) => ({ cues: lines, msPerMora: speakingRate(cues, lines, fallback) }),
  };
}

export const annotatePlainEpisode = (
  episode: Episode,
  language: StudyLanguage,
  findEnglishBreaks?: FindEnglishBreaks,
): EpisodeAnalysis =>
  annotateAtOnce(createPlainAnnotator(episode, language, findEnglishBreaks), episode);
