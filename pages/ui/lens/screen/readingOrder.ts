import type { LensRect } from '../../../../src/bridge/channels/lens';

export interface WrittenLine {
  readonly text: string;
  /** In points of the screen. */
  readonly box: LensRect;
}

export function boxAround(boxes: readonly LensRect[]): LensRect {
  const x = Math.min(...boxes.map((box) => box.x));
  const y = Math.min(...boxes.map((box) => box.y));
  return {
    x,
    y,
    width: Math.max(...boxes.map((box) => box.x + box.width)) - x,
    height: Math.max(...boxes.map((box) => box.y + box.height)) - y,
  };
}

const isSingle = ({ text }: WrittenLine) => [...text].length === 1;

/** A column of characters. */
export const isVertical = (line: WrittenLine): boolean =>
  !isSingle(line) && line.box.height > line.box.width * 1.5;

interface Placed {
  readonly box: LensRect;
}

/**
 * Puts together what begins about equally far along one axis, the nearest first. "About" is half
 * the size of the smaller one.
 */
function inRanks<Item extends Placed>(
  items: readonly Item[],
  startOf: (box: LensRect) => number,
  sizeOf: (box: LensRect) => number,
): Item[][] {
  const ranks: Item[][] = [];
  for (const item of items.toSorted((a, b) => startOf(a.box) - startOf(b.box))) {
    const rank = ranks.at(-1);
    const first = rank?.[0];
    const isBeside =
      first &&
      startOf(item.box) - startOf(first.box) <= Math.min(sizeOf(first.box), sizeOf(item.box)) / 2;
    if (isBeside) rank?.push(item);
    else ranks.push([item]);
  }
  return ranks;
}

const top = ({ y }: LensRect) => y;
const height = (box: LensRect) => box.height;
const fromRight = ({ x, width }: LensRect) => -(x + width);
const width = (box: LensRect) => box.width;

const inRows = <Item extends Placed>(items: readonly Item[], isFromRight = false): Item[] =>
  inRanks(items, top, height).flatMap((row) =>
    row.sort((a, b) => (isFromRight ? b.box.x - a.box.x : a.box.x - b.box.x)),
  );

const inColumns = <Item extends Placed>(items: readonly Item[]): Item[] =>
  inRanks(items, fromRight, width).flatMap((column) => column.sort((a, b) => a.box.y - b.box.y));

/** Columns belong together if they stand side by side with no more than a column between them. */
function areNeighbours(a: WrittenLine, b: WrittenLine): boolean {
  // A single character may belong to a column or to a row.
  const areColumns = isVertical(a) || isVertical(b);
  if ([a, b].some((line) => !isSingle(line) && isVertical(line) !== areColumns)) return false;
  const between = (startA: number, sizeA: number, startB: number, sizeB: number) =>
    Math.max(startA, startB) - Math.min(startA + sizeA, startB + sizeB);
  const across = between(a.box.x, a.box.width, b.box.x, b.box.width);
  const down = between(a.box.y, a.box.height, b.box.y, b.box.height);
  return areColumns
    ? down < 0 && across <= Math.min(a.box.width, b.box.width)
    : across < 0 && down <= Math.min(a.box.height, b.box.height);
}

/** Speech bubbles, captions, and the tiers of a page. */
function inBlocks(lines: readonly WrittenLine[]): WrittenLine[][] {
  const blocks: WrittenLine[][] = [];
  for (const line of lines) {
    const near = blocks.filter((block) => block.some((other) => areNeighbours(line, other)));
    for (const block of near) blocks.splice(blocks.indexOf(block), 1);
    blocks.push([...near.flat(), line]);
  }
  return blocks;
}

/**
 * The order in which one reads: rows from left to right. Where there are columns, they are read
 * from right to left, and so is what stands side by side on their page.
 */
export function inReadingOrder<Line extends WrittenLine>(lines: readonly Line[]): Line[] {
  if (!lines.some(isVertical)) return inRows(lines);
  const blocks = inBlocks(lines).map((block) => ({
    box: boxAround(block.map(({ box }) => box)),
    lines: block.some(isVertical) ? inColumns(block) : inRows(block),
  }));
  return inRows(blocks, true).flatMap((block) => block.lines as Line[]);
}
