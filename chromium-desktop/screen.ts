// The displays: the one that the pages see, or those that a test has set up.
import { EventEmitter } from 'node:events';
import type { Display, Point, Rectangle } from 'electron';
import { createEvent } from './events';
import type { PageScreen } from './pageSide';

type KnownDisplay = Pick<
  Display,
  'id' | 'label' | 'bounds' | 'workArea' | 'size' | 'workAreaSize' | 'scaleFactor'
>;

/** A display as a test describes it; without a work area, all of it is free for windows. */
export interface PlayedDisplay {
  readonly id: number;
  readonly bounds: Rectangle;
  readonly workArea?: Rectangle;
  readonly scaleFactor?: number;
}

const toDisplay = ({ id, bounds, workArea = bounds, scaleFactor = 1 }: PlayedDisplay) => ({
  id,
  label: `Display ${id}`,
  bounds,
  size: { width: bounds.width, height: bounds.height },
  workArea,
  workAreaSize: { width: workArea.width, height: workArea.height },
  scaleFactor,
});

// Until the first page has told, a common size serves.
let displays: readonly [KnownDisplay, ...KnownDisplay[]] = [
  toDisplay({ id: 1, bounds: { x: 0, y: 0, width: 1920, height: 1080 } }),
];
let isTold = false;
let isPlayed = false;
let pointer: Point = { x: 0, y: 0 };

/** Answers whether nothing was known before, and windows had to be opened on a guess. */
export function noteScreen(seen: PageScreen): boolean {
  if (isPlayed) return false;
  const { width, height, availLeft, availTop, availWidth, availHeight, scaleFactor } = seen;
  const bounds = { x: 0, y: 0, width, height };
  const workArea = { x: availLeft, y: availTop, width: availWidth, height: availHeight };
  displays = [toDisplay({ id: 1, bounds, workArea, scaleFactor })];
  const isFirst = !isTold;
  isTold = true;
  return isFirst;
}

const distance = (from: number, start: number, length: number) =>
  Math.max(start - from, 0, from - (start + length - 1));

const distanceTo = ({ x, y }: Point, { bounds }: KnownDisplay) =>
  Math.hypot(distance(x, bounds.x, bounds.width), distance(y, bounds.y, bounds.height));

const shared = (start: number, length: number, otherStart: number, otherLength: number) =>
  Math.max(0, Math.min(start + length, otherStart + otherLength) - Math.max(start, otherStart));

const sharedArea = (area: Rectangle, { bounds }: KnownDisplay) =>
  shared(area.x, area.width, bounds.x, bounds.width) *
  shared(area.y, area.height, bounds.y, bounds.height);

/** The first of those that `measure` finds largest. */
const best = (measure: (display: KnownDisplay) => number): KnownDisplay =>
  displays.reduce((before, display) => (measure(display) > measure(before) ? display : before));

const nearest = (point: Point): KnownDisplay => best((display) => -distanceTo(point, display));

export const screen = Object.assign(new EventEmitter(), {
  getAllDisplays: (): KnownDisplay[] => [...displays],
  getPrimaryDisplay: (): KnownDisplay => displays[0],
  getDisplayNearestPoint: nearest,
  getDisplayMatching(area: Rectangle): KnownDisplay {
    const match = best((display) => sharedArea(area, display));
    const middle = { x: area.x + area.width / 2, y: area.y + area.height / 2 };
    return sharedArea(area, match) > 0 ? match : nearest(middle);
  },
  getCursorScreenPoint: (): Point => ({ ...pointer }),
});

/** Plays the user who plugs displays in and out; the first one is the primary display. */
export function setDisplays(wanted: readonly [PlayedDisplay, ...PlayedDisplay[]]): void {
  const before = displays;
  const [primary, ...others] = wanted;
  displays = [toDisplay(primary), ...others.map(toDisplay)];
  isPlayed = true;
  const inBefore = (id: number) => before.find((display) => display.id === id);
  for (const display of displays) {
    const old = inBefore(display.id);
    if (!old) screen.emit('display-added', createEvent({}), display);
    else if (JSON.stringify(old) !== JSON.stringify(display)) {
      const changes = (['bounds', 'workArea', 'scaleFactor'] as const).filter(
        (name) => JSON.stringify(old[name]) !== JSON.stringify(display[name]),
      );
      screen.emit('display-metrics-changed', createEvent({}), display, changes);
    }
  }
  for (const old of before) {
    if (!displays.some(({ id }) => id === old.id)) {
      screen.emit('display-removed', createEvent({}), old);
    }
  }
}

export function setPointer(point: Point): void {
  pointer = point;
}
