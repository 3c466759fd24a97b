import { decode as decodeJpeg } from 'jpeg-js';
import { PNG } from 'pngjs';
import { imageHeader } from './imageHeader';

/** Blue, green, red and alpha, a byte each. */
export interface Bitmap {
  readonly bgra: Uint8Array;
  readonly width: number;
  readonly height: number;
}

const SIDE = 24;

interface Picture {
  /** Red, green, blue and alpha. */
  readonly data: Uint8Array;
  readonly width: number;
  readonly height: number;
}

/** The mean of all pixels that fall on each of the few; a tiny picture repeats its pixels. */
function shrink({ data, width, height }: Picture): Bitmap {
  const bgra = new Uint8Array(SIDE * SIDE * 4);
  const edge = (index: number, length: number) => Math.floor((index * length) / SIDE);
  for (let y = 0; y < SIDE; y++) {
    for (let x = 0; x < SIDE; x++) {
      const [left, top] = [edge(x, width), edge(y, height)];
      const right = Math.max(edge(x + 1, width), left + 1);
      const bottom = Math.max(edge(y + 1, height), top + 1);
      const sums = [0, 0, 0, 0];
      for (let row = top; row < bottom; row++) {
        for (let at = (row * width + left) * 4; at < (row * width + right) * 4; at += 4) {
          sums[0] = (sums[0] ?? 0) + (data[at + 2] ?? 0);
          sums[1] = (sums[1] ?? 0) + (data[at + 1] ?? 0);
          sums[2] = (sums[2] ?? 0) + (data[at] ?? 0);
          sums[3] = (sums[3] ?? 0) + (data[at + 3] ?? 0);
        }
      }
      const count = (right - left) * (bottom - top);
      bgra.set(
        sums.map((sum) => Math.round(sum / count)),
        (y * SIDE + x) * 4,
      );
    }
  }
  return { bgra, width: SIDE, height: SIDE };
}

/** Decodes a cover to a few pixels; fails on a broken one. */
export function decodeCover(bytes: Uint8Array): Bitmap {
  const isPng = imageHeader(bytes)?.format === 'png';
  return shrink(isPng ? PNG.sync.read(Buffer.from(bytes)) : decodeJpeg(bytes, { useTArray: true }));
}
