/*
 * Runs the colour finder with the real decoder, but on the test's own thread, with a clock that
 * the test sets and a `fetch` that serves `pictures` by the name in the path. Each test has a
 * temporary folder for the colour file. The header tests write their bytes by hand, as only the
 * first few matter there.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { encode as encodeJpeg } from 'jpeg-js';
import { PNG } from 'pngjs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Fetched } from '../../network';
import { createCoverColors } from './coverColors';
import { decodeCover } from './decodeCover';
import { imageHeader } from './imageHeader';

type Pixel = readonly [red: number, green: number, blue: number, alpha: number];
const WHITE: Pixel = [255, 255, 255, 255];
const RED: Pixel = [220, 20, 20, 255];

/** Paper with a logo that covers a quarter of it. */
function draw(paper: Pixel, logo: Pixel, side = 96) {
  // Pixels are counted row by row, so the logo fills the left half of the upper half: 48 by 48 of
  // 96 by 96.
  const inLogo = (at: number) => at % side < side / 2 && at < (side * side) / 2;
  const pixels = Array.from({ length: side * side }, (_, at) => (inLogo(at) ? logo : paper));
  return { width: side, height: side, data: Buffer.from(pixels.flat()) };
}

/**
 * The constructor takes the size but makes an empty buffer, so the pixels are assigned afterwards.
 */
const toPng = (picture: ReturnType<typeof draw>) =>
  PNG.sync.write(Object.assign(new PNG(picture), { data: picture.data }));

/**
 * Just the signature and the start of the header chunk. The zeros behind them mean "not
 * interlaced" and hold no pixels, so the size can be read but decoding fails.
 */
const pngHeader = (width: number, height: number) => {
  const bytes = Buffer.alloc(64);
  bytes.write('\x89PNG\r\n\x1a\n\0\0\0\rIHDR', 'latin1');
  bytes.writeUInt32BE(width, 16);
  bytes.writeUInt32BE(height, 20);
  return bytes;
};

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'covers-'));
});
afterEach(() => rmSync(folder, { recursive: true, force: true }));

/**
 * The last three fail at different points: `wide` on its longest side, `large` on its 16,004,000
 * pixels, and `broken` only in the decoder.
 */
const pictures: Readonly<Record<string, Buffer>> = {
  png: toPng(draw(WHITE, RED)),
  jpeg: encodeJpeg(draw([0, 0, 0, 255], RED), 95).data,
  clear: toPng(draw([9, 9, 9, 0], [9, 9, 9, 0])),
  gif: Buffer.from('GIF89a and so on'),
  wide: pngHeader(5000, 100),
  large: pngHeader(4000, 4001),
  broken: pngHeader(10, 10),
};

function open(now = () => 0) {
  const fetch = vi.fn(async (address: string) => {
    const bytes = pictures[new URL(address).pathname.slice(1)];
    return new Response(bytes && new Uint8Array(bytes), { status: bytes ? 200 : 404 }) as Fetched;
  });
  const decode = async (bytes: Uint8Array) => decodeCover(bytes);
  // The folder `a` doesn't exist yet, so saving has to create it.
  return { fetch, ...createCoverColors({ fetch, decode, now, file: join(folder, 'a', 'c.json') }) };
}

test('finds the colour of a cover, not that of its paper or frame', async () => {
  const { colors } = open();
  const names = [...Object.keys(pictures), 'missing'];
  const found = await colors([...names.map((name) => `https://a.example/${name}`), 'data:x', 'x']);
  const hues = Object.values(found).map((colour) => colour && Math.round(colour.h));
  // The two red pictures have hue 0. The nulls are the five other pictures, the missing one and
  // the two that are no web addresses.
  expect(hues).toEqual([0, 0, null, null, null, null, null, null, null, null]);
});

test('asks once for each cover, for good after a success and for a while after a failure', async () => {
  let now = 0;
  const first = open(() => now);
  const addresses = ['https://a.example/png', 'https://a.example/missing'];
  // The second call joins the work of the first: two fetches, not four.
  await Promise.all([first.colors(addresses), first.colors(addresses)]);
  now = 599_999;
  const { [addresses[0] as string]: red } = await first.colors(addresses);
  expect(first.fetch).toHaveBeenCalledTimes(2);
  // The failure was noted at 0, so the wait ends exactly here, and only the missing cover is
  // fetched again.
  now = 600_000;
  await first.colors(addresses);
  expect(first.fetch).toHaveBeenCalledTimes(3);

  // The delayed write is still waiting for its timer, so the file exists only after this.
  await first.flush();
  expect(JSON.parse(readFileSync(join(folder, 'a', 'c.json'), 'utf8'))).toEqual({
    [addresses[0] as string]: red,
  });
  const second = open();
  expect(await second.colors(addresses.slice(0, 1))).toEqual({ [addresses[0] as string]: red });
  expect(second.fetch).not.toHaveBeenCalled();
});

const jpegWith = (frame: number) =>
  // A fill byte, a comment of two bytes, then the frame: 8 bits, 300 high, 200 wide.
  Uint8Array.from([255, 216, 255, 255, 254, 0, 4, 1, 2, 255, frame, 0, 11, 8, 1, 44, 0, 200, 3, 0]);

test.each([
  [194, { format: 'jpeg', width: 200, height: 300 }],
  [195, null],
  [218, null],
])('reads the size of a JPEG whose frame has the marker %i', (frame, header) => {
  // 194 is a frame that can be decoded, 195 one that can't, and 218 starts the picture data before
  // any frame has told the size.
  expect(imageHeader(jpegWith(frame))).toEqual(header);
});

test('opens no interlaced PNG, which may unpack to gigabytes', () => {
  const bytes = pngHeader(10, 10);
  expect(imageHeader(bytes)).toEqual({ format: 'png', width: 10, height: 10 });
  // This byte of the header chunk tells whether the picture is interlaced.
  bytes[28] = 1;
  expect(imageHeader(bytes)).toBeNull();
});
