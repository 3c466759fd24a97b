// Where the bar over burnt-in subtitles is held, and what a drag from there makes of it.
import { clamp } from '../core/clamp';
import {
  normalizeVideoMaskBox,
  type Rect,
  VIDEO_MASK_BOUNDS,
  type VideoMaskBox,
} from '../settings/videoMaskBox';

/** The middle moves the bar; edges and corners change its size. */
export type MaskZone = 'move' | 'n' | 's' | 'e' | 'w' | 'ne' | 'nw' | 'se' | 'sw';

const WIDEST_BAND = 10;
const BAND_HEIGHT = { least: 3, most: 8 };

/** All in pixels. Nothing outside of the bar. */
export function videoMaskZoneAt(x: number, y: number, rect: Rect): MaskZone | null {
  const { left, top, width, height } = rect;
  const [right, bottom] = [left + width, top + height];
  if (width <= 0 || height <= 0 || x < left || x > right || y < top || y > bottom) return null;
  const across = Math.min(WIDEST_BAND, width / 4);
  const down = clamp(height / 4, BAND_HEIGHT.least, BAND_HEIGHT.most);
  const vertical = y - top <= down ? 'n' : bottom - y <= down ? 's' : '';
  const horizontal = x - left <= across ? 'w' : right - x <= across ? 'e' : '';
  return `${vertical}${horizontal}` || 'move';
}

/** `dx` and `dy` are in percent of the picture, as the box is. */
export function videoMaskBoxAfterDrag(
  start: VideoMaskBox,
  dx: number,
  dy: number,
  zone: MaskZone,
): VideoMaskBox {
  let { x, y, width, height } = normalizeVideoMaskBox(start);
  if (zone === 'move') {
    return normalizeVideoMaskBox({
      x: clamp(x + dx, 0, 100 - width),
      y: clamp(y + dy, 0, 100 - height),
      width,
      height,
    });
  }
  const [leastWidth] = VIDEO_MASK_BOUNDS.width;
  const [leastHeight] = VIDEO_MASK_BOUNDS.height;
  if (zone.includes('w')) {
    const right = x + width;
    x = clamp(x + dx, 0, right - leastWidth);
    width = right - x;
  } else if (zone.includes('e')) {
    width = clamp(width + dx, leastWidth, 100 - x);
  }
  if (zone.includes('n')) {
    const bottom = y + height;
    y = clamp(y + dy, 0, bottom - leastHeight);
    height = bottom - y;
  } else if (zone.includes('s')) {
    height = clamp(height + dy, leastHeight, 100 - y);
  }
  return normalizeVideoMaskBox({ x, y, width, height });
}
