import type { Cue } from '../../../../src/core/cue';

const clampShare = (share: number) => Math.min(1, Math.max(0, share));

/** The time under the pointer of a bar that begins at `left`; `total` in any unit. */
export const timeAtPointer = (x: number, left: number, width: number, total: number): number =>
  width > 0 && total > 0 ? Math.round(clampShare((x - left) / width) * total) : 0;

export const fractionOf = (value: number, total: number): number =>
  total > 0 ? clampShare(value / total) : 0;

/** Index of the last cue that begins at `ms` or before; -1 before the first. */
export function lastCueStartedBy(cues: readonly Pick<Cue, 'begin'>[], ms: number): number {
  let [low, high] = [0, cues.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((cues[middle]?.begin ?? 0) <= ms) low = middle + 1;
    else high = middle;
  }
  return low - 1;
}

/** One line of at most `limit` characters. */
export function shortLine(text: string, limit = 24): string {
  const characters = [...text.replace(/\s+/g, ' ').trim()];
  return characters.length > limit
    ? `${characters.slice(0, limit).join('')}…`
    : characters.join('');
}
