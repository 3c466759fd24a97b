import type { Cue } from './cue';
import { type Episode, isTextEpisode } from './episode';
import { refTimeOf } from './referenceTime';
import type { ReferenceTime } from './times';

/** Times that differ by less are the same line's. */
const SAME_MS = 50;
/** How far a line can have moved that still has its number. */
const MOVED_MS = 2000;

/** Where a line was when it was saved. */
export interface SavedSpot {
  /** Index of its cue; -1 when it isn't known. */
  readonly index: number;
  readonly begin: ReferenceTime;
  /** What it said, where that is known. */
  readonly text?: string;
}

/** Sentences may be cut anew at a quotation mark, or lose a sign that nobody sees. */
const lettersOf = (text: string) => text.replace(/[^\p{L}\p{M}\p{N}]+/gu, '');

/** Finds a saved line again in subtitles that may have changed since; -1 when it is gone. */
export function findSavedCue(cues: readonly Cue[], { index, begin, text }: SavedSpot): number {
  const distanceOf = (cue: Cue | undefined) =>
    cue ? Math.abs(refTimeOf(cue) - begin) : Number.POSITIVE_INFINITY;
  const inTime = [...cues.keys()].filter((at) => distanceOf(cues[at]) <= SAME_MS);
  // Two people may begin together.
  const letters = inTime.length > 1 ? lettersOf(text ?? '') : '';
  const said = inTime.filter((at) => letters && lettersOf(cues[at]?.text ?? '') === letters);
  const nearest = (said.length > 0 ? said : inTime).toSorted(
    (a, b) =>
      distanceOf(cues[a]) - distanceOf(cues[b]) || Number(b === index) - Number(a === index),
  )[0];
  if (nearest !== undefined) return nearest;
  return distanceOf(cues[index]) <= MOVED_MS ? index : -1;
}

/**
 * Finds a saved sentence again in an article or a chapter. Its time is counted from the text before
 * it, and moves with every change there.
 */
export function findSavedSentence(cues: readonly Cue[], spot: SavedSpot): number {
  const wanted = lettersOf(spot.text ?? '');
  const inTime = findSavedCue(cues, spot);
  if (wanted === '' || lettersOf(cues[inTime]?.text ?? '') === wanted) return inTime;
  const nearestOf = (isFound: (letters: string) => boolean) =>
    cues
      .filter(({ text }) => isFound(lettersOf(text)))
      .sort((a, b) => Math.abs(a.begin - spot.begin) - Math.abs(b.begin - spot.begin))[0];
  const found =
    nearestOf((letters) => letters === wanted) ??
    nearestOf((letters) => letters.includes(wanted)) ??
    nearestOf((letters) => letters !== '' && wanted.startsWith(letters));
  return found ? cues.indexOf(found) : inTime;
}

/** Finds a saved line again in its episode; -1 when it is gone. */
export const findSavedLine = (
  { id, primary: { cues } }: Pick<Episode, 'id' | 'primary'>,
  spot: SavedSpot,
): number => (isTextEpisode(id) ? findSavedSentence : findSavedCue)(cues, spot);
