// The display, as the pages see it.
import { EventEmitter } from 'node:events';
import type { Display, Point, Rectangle } from 'electron';
import type { PageScreen } from './pageSide';

type KnownDisplay = Pick<
  Display,
  'id' | 'bounds' | 'workArea' | 'size' | 'workAreaSize' | 'scaleFactor'
>;

// Until the first page has told, a common size serves.
let seen: PageScreen = {
  width: 1920,
  height: 1080,
  availLeft: 0,
  availTop: 0,
  availWidth: 1920,
  availHeight: 1080,
  scaleFactor: 1,
};

export function noteScreen(screen: PageScreen): void {
  seen = screen;
}

function display(): KnownDisplay {
  const { width, height, availLeft, availTop, availWidth, availHeight, scaleFactor } = seen;
  return {
    id: 1,
    bounds: { x: 0, y: 0, width, height },
    size: { width, height },
    workArea: { x: availLeft, y: availTop, width: availWidth, height: availHeight },
    workAreaSize: { width: availWidth, height: availHeight },
    scaleFactor,
  };
}

export const screen = Object.assign(new EventEmitter(), {
  getAllDisplays: () => [display()],
  getPrimaryDisplay: display,
  getDisplayNearestPoint: (_point: Point) => display(),
  getDisplayMatching: (_area: Rectangle) => display(),
  getCursorScreenPoint: (): Point => ({ x: 0, y: 0 }),
});
