/** The bar over subtitles burnt into the picture, in percent of the picture. */
export interface VideoMaskBox {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** In pixels. */
export interface Rect {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

export const VIDEO_MASK_BOUNDS = {
  x: [0, 100],
  y: [0, 100],
  width: [8, 100],
  height: [3, 60],
} as const satisfies Record<keyof VideoMaskBox, readonly [least: number, most: number]>;

/**
 * Judges one field alone: x 95 and width 20 both pass, though together they overrun the picture,
 * which only normalizeVideoMaskBox settles. NaN fails both comparisons.
 */
export function isVideoMaskValueValid(field: keyof VideoMaskBox, value: unknown): value is number {
  const [least, most] = VIDEO_MASK_BOUNDS[field];
  return typeof value === 'number' && value >= least && value <= most;
}

/**
 * Rounding after the clamp can't leave the range, because the limits passed in are themselves
 * whole tenths.
 */
const clampToTenth = (value: number, least: number, most: number) =>
  Math.round(Math.min(Math.max(value, least), most) * 10) / 10;

/** The nearest box that lies inside the picture. */
export function normalizeVideoMaskBox(box: VideoMaskBox): VideoMaskBox {
  // The size comes first, since the room left for x and y depends on the clamped size, not on the
  // one passed in.
  const width = clampToTenth(box.width, ...VIDEO_MASK_BOUNDS.width);
  const height = clampToTenth(box.height, ...VIDEO_MASK_BOUNDS.height);
  return {
    x: clampToTenth(box.x, 0, 100 - width),
    y: clampToTenth(box.y, 0, 100 - height),
    width,
    height,
  };
}

/**
 * Normalizes the box itself, so a raw one may be passed. `video` has to be the rectangle of the
 * picture, as videoContentRect returns it, or the percentages would count the empty bars too.
 */
export function videoMaskRect(video: Rect, box: VideoMaskBox): Rect {
  const { x, y, width, height } = normalizeVideoMaskBox(box);
  return {
    left: video.left + (video.width * x) / 100,
    top: video.top + (video.height * y) / 100,
    width: (video.width * width) / 100,
    height: (video.height * height) / 100,
  };
}

/** Where a video element really shows its picture. `fit` is the element's `object-fit`. */
export function videoContentRect(
  element: Rect,
  picture: { readonly width: number; readonly height: number },
  fit = 'fill',
): Rect {
  // A video reports 0 × 0 until its metadata is there; dividing by that would turn the rectangle
  // into NaN.
  const hasSize = [picture.width, picture.height, element.width, element.height].every(
    (length) => length > 0,
  );
  if (!hasSize || (fit !== 'contain' && fit !== 'scale-down')) return element;
  // The smaller ratio lets both sides fit: 1920 × 1080 in 1000 × 500 gives min(0.521, 0.463), so
  // 888.89 × 500. Infinity sets no limit for "contain", while 1 keeps "scale-down" from enlarging.
  const scale = Math.min(
    element.width / picture.width,
    element.height / picture.height,
    fit === 'scale-down' ? 1 : Number.POSITIVE_INFINITY,
  );
  const [width, height] = [picture.width * scale, picture.height * scale];
  return {
    left: element.left + (element.width - width) / 2,
    top: element.top + (element.height - height) / 2,
    width,
    height,
  };
}
