import type { RepeatCount } from '../../../../src/settings/choices/speedAndRepeat';

const MIDDLE = 34;
const RADIUS = 30;
const GAP = 0.22;

export interface RingPaths {
  /** Arcs of the plays that are over. */
  readonly done: string;
  readonly rest: string;
}

const FULL_CIRCLE = `M${MIDDLE} ${MIDDLE - RADIUS}a${RADIUS} ${RADIUS} 0 1 1 -0.01 0`;

/** Angles clockwise from the top, in radians. */
function arc(from: number, to: number): string {
  const point = (angle: number) =>
    [Math.sin(angle), -Math.cos(angle)]
      .map((part) => (MIDDLE + RADIUS * part).toFixed(2))
      .join(' ');
  const isLarge = to - from > Math.PI ? 1 : 0;
  return `M${point(from)}A${RADIUS} ${RADIUS} 0 ${isLarge} 1 ${point(to)}`;
}

/** One arc for each play of a line, in a box of 68 units. */
export function repeatRingPaths(count: RepeatCount, pass: number, isOn: boolean): RingPaths {
  if (!isOn) return { done: '', rest: '' };
  if (count === 'loop') {
    return pass > 0 ? { done: FULL_CIRCLE, rest: '' } : { done: '', rest: FULL_CIRCLE };
  }
  const length = (2 * Math.PI) / count;
  const arcs = Array.from({ length: count }, (_, index) =>
    arc(index * length + GAP / 2, (index + 1) * length - GAP / 2),
  );
  return { done: arcs.slice(0, pass).join(''), rest: arcs.slice(pass).join('') };
}
