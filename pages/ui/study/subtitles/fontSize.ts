/** The height that the learner's text size is meant for, in pixels. */
const USUAL_HEIGHT = 192;

/** A higher subtitle area has larger text, a lower one never smaller than the learner chose. */
export const lineSizeFor = (readingPx: number, areaHeight: number): number =>
  Math.round(readingPx * Math.min(1.6, Math.max(1, areaHeight / USUAL_HEIGHT)));

/** Long lines shrink to this, and those that still do not fit to the second size. */
const SMALL = 15;
const SMALLEST = 11;

/**
 * The largest whole size from `size` down at which the content fits. `isFit` sees every size that
 * is tried, and a smaller one must not take more room.
 */
export function fittingSize(size: number, isFit: (size: number) => boolean): number {
  if (isFit(size)) return size;
  let [low, high] = [SMALLEST, size - 1];
  while (low < high) {
    const middle = Math.ceil((low + high) / 2);
    if (isFit(middle)) low = middle;
    else high = middle - 1;
  }
  return low;
}

/** Such a line gives up the room around it as well. */
export const isTightSize = (size: number): boolean => size < SMALL;
