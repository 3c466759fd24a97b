/*
 * Picks the colour that stands for a picture. Visible pixels are gathered in coarse buckets of
 * similar colours, each bucket is reduced to its mean, and `weigh` decides which mean wins.
 */
import type { Hsl } from '../../../src/reader/records';

function rgbToHsl(red: number, green: number, blue: number): Hsl {
  const [r, g, b] = [red / 255, green / 255, blue / 255];
  const max = Math.max(r, g, b);
  const spread = max - Math.min(r, g, b);
  const l = max - spread / 2;
  // A grey has no hue, and the divisions by `spread` below would fail.
  if (spread === 0) return { h: 0, s: 0, l };
  const s = spread / (1 - Math.abs(2 * l - 1));
  const sixth =
    max === r ? ((g - b) / spread) % 6 : max === g ? (b - r) / spread + 2 : (r - g) / spread + 4;
  const h = sixth * 60;
  // Reds that lean to blue come out negative: 255, 0, 128 gives about -30, which becomes 330.
  return { h: h < 0 ? h + 360 : h, s, l };
}

interface Bucket {
  count: number;
  red: number;
  green: number;
  blue: number;
}

/** Strong colours count more, and paper white or frame black hardly at all. */
function weigh({ count }: Bucket, { s, l }: Hsl): number {
  // A pixel of 220, 20, 20 weighs about 1.18 and a white one 0.07, so a quarter of red beats three
  // quarters of paper.
  return count * (0.35 + s) * (l > 0.12 && l < 0.9 ? 1 : 0.2);
}

/** The main colour of a picture in blue, green, red and alpha; null when it can't be seen. */
export function dominantHsl(bgra: Uint8Array, width: number, height: number): Hsl | null {
  const buckets = new Map<number, Bucket>();
  for (let at = 0; at < width * height * 4; at += 4) {
    const [blue = 0, green = 0, red = 0, alpha = 0] = bgra.subarray(at, at + 4);
    if (alpha < 128) continue;
    // The top three bits of each channel make up the index: 220, 20, 20 gives 6, 0, 0 and so 384.
    const index = ((red >> 5) << 6) | ((green >> 5) << 3) | (blue >> 5);
    const bucket = buckets.get(index) ?? { count: 0, red: 0, green: 0, blue: 0 };
    bucket.count += 1;
    bucket.red += red;
    bucket.green += green;
    bucket.blue += blue;
    buckets.set(index, bucket);
  }
  let best: Hsl | null = null;
  let bestWeight = 0;
  // Sorted by index, so that between equal weights the lower index wins, wherever its pixels lie.
  for (const [, bucket] of [...buckets].sort(([a], [b]) => a - b)) {
    const { count, red, green, blue } = bucket;
    const colour = rgbToHsl(red / count, green / count, blue / count);
    const weight = weigh(bucket, colour);
    if (weight > bestWeight) [best, bestWeight] = [colour, weight];
  }
  return best;
}
