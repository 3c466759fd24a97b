// How large the text of a line is. Sizes in pixels.

/** The height that the learner's text size is meant for. */
const USUAL_HEIGHT = 192;

/** A higher subtitle area has larger text, a lower one never smaller than the learner chose. */
export const lineSizeFor = (readingPx: number, areaHeight: number): number =>
  Math.round(readingPx * Math.min(1.6, Math.max(1, areaHeight / USUAL_HEIGHT)));

/** Long lines shrink to this, and those that still do not fit to the second size. */
const SMALL = 15;
export const SMALLEST_SIZE = 11;

/** Such a line gives up the room around it as well. */
export const isTightSize = (size: number): boolean => size < SMALL;

/** A line as it was laid out at one size, in a box that is too low for it. */
export interface LaidOutLine {
  readonly size: number;
  /** How far each unit takes the line on; it wraps between them. */
  readonly advances: readonly number[];
  readonly width: number;
  readonly rowHeight: number;
  /** What stands in the box besides the line. */
  readonly otherHeight: number;
  readonly boxHeight: number;
}

function countRows(advances: readonly number[], width: number): number {
  let [rows, x] = [1, 0];
  for (const advance of advances) {
    if (x > 0 && x + advance > width) {
      rows++;
      x = 0;
    }
    x += advance;
  }
  return rows;
}

/**
 * The largest size at which the line should fit. Another layout for every size would take the
 * browser longer than a frame.
 */
export function predictFittingSize(line: LaidOutLine): number {
  const { size, advances, width, rowHeight, otherHeight, boxHeight } = line;
  for (let smaller = size - 1; smaller > SMALLEST_SIZE; smaller--) {
    const scale = smaller / size;
    const rows = countRows(advances, width / scale);
    if (rows * rowHeight * scale + otherHeight <= boxHeight) return smaller;
  }
  return SMALLEST_SIZE;
}
