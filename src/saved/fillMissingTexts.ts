// Saved things that came from another device have no text. Their episode still has it.

import { cueSentence } from '../core/cue';
import type { Episode } from '../core/episode';
import { findSavedCue, type SavedSpot } from '../core/findSavedLine';
import type { SavedLine } from './savedLines';
import type { SavedWord } from './savedWords';

export interface FoundTexts {
  /** By the id of what was saved. */
  readonly texts: ReadonlyMap<string, string>;
  /** Ids of what the episode's subtitles no longer have. */
  readonly missing: readonly string[];
}

type SpotOf<T> = (saved: T) => SavedSpot | null;

function findTexts<T extends { readonly id: string }>(
  saved: readonly T[],
  { primary: { cues } }: Episode,
  /** Null for what needs no text, or can't be placed. */
  spotOf: SpotOf<T>,
): FoundTexts {
  const texts = new Map<string, string>();
  const missing: string[] = [];
  for (const each of saved) {
    const spot = spotOf(each);
    if (!spot) continue;
    const cue = cues[findSavedCue(cues, spot)];
    if (cue) texts.set(each.id, cueSentence(cue));
    else missing.push(each.id);
  }
  return { texts, missing };
}

const isOf = (episode: Episode, saved: { platform?: string; episodeId?: string }) =>
  saved.platform === episode.platform && saved.episodeId === episode.id;

export const backfillSavedLineTexts = (lines: readonly SavedLine[], episode: Episode): FoundTexts =>
  findTexts(lines, episode, (line) =>
    isOf(episode, line) && line.text === undefined ? line : null,
  );

export const backfillSavedWordSentences = (
  words: readonly SavedWord[],
  episode: Episode,
): FoundTexts =>
  findTexts(words, episode, (word) => {
    const { ms, cueIndex: index = -1, sentence } = word;
    const isWanted = isOf(episode, word) && sentence === undefined;
    return isWanted && ms !== undefined && Number.isFinite(ms) ? { index, begin: ms } : null;
  });
