import type { SpeakReply, SpokenWord } from '../../../../src/speech/speakRequest';

/** Index of the last word that begins at or before a position in the text; -1 for none. */
export const wordAt = (words: readonly SpokenWord[], position: number): number =>
  words.findLastIndex(({ start }) => start <= position);

/** Index of the last word that begins at or before a time; -1 for none. */
export const wordAtTime = (starts: readonly number[], ms: number): number =>
  starts.findLastIndex((start) => start <= ms);

const positive = (value: number) => (Number.isFinite(value) && value > 0 ? value : 0);

function spreadByWeight(weights: readonly number[], durationMs: number): readonly number[] {
  const counted = weights.map(positive);
  const total = counted.reduce((sum, weight) => sum + weight, 0);
  let before = 0;
  return counted.map((weight, index) => {
    const share = total > 0 ? before / total : index / weights.length;
    before += weight;
    return share * positive(durationMs);
  });
}

/** When each word begins: as the voice tells, else by how long each word takes to say. */
export function wordStartTimes(
  { marks = [] }: Pick<SpeakReply, 'marks'>,
  weights: readonly number[],
  durationMs: number,
): readonly number[] {
  const known = marks.filter(({ word, ms }) => word in weights && Number.isFinite(ms));
  if (known.length === 0) return spreadByWeight(weights, durationMs);
  let latest = 0;
  return weights.map((_, index) => {
    latest = Math.max(latest, known.find(({ word }) => word === index)?.ms ?? 0);
    return latest;
  });
}
