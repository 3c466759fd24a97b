/*
 * Runs the signing code on real files that ffmpeg makes once, in a temporary folder removed at the
 * end; ffmpeg and ffprobe must be installed. Tests load a file into memory and hand the code a
 * reader over it, which can also hide the end as an unfinished download would. Each load is a
 * fresh copy, so a test may overwrite its bytes.
 */
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import {
  type AudioSignature,
  decodeSignature,
  encodeSignature,
  frameAt,
  mdatRange,
  mp4AudioSamples,
  mp4HeadPlan,
  type ReadBytes,
  signatureFrom,
  signatureFromMp4,
} from '.';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-audio-'));
const inFolder = (name: string) => join(folder, name);
afterAll(() => rmSync(folder, { recursive: true, force: true }));

/**
 * A failed run does not throw by itself. A program that is not installed gives a null status,
 * which ends up here too.
 */
function ffmpeg(...args: readonly string[]) {
  const { status, stderr } = spawnSync('ffmpeg', ['-v', 'error', '-y', ...args], { cwd: folder });
  if (status !== 0) throw new Error(`${stderr}`);
}

beforeAll(() => {
  const noise = ['-f', 'lavfi', '-i', 'anoisesrc=duration=4:sample_rate=44100'];
  const picture = ['-f', 'lavfi', '-i', 'testsrc2=size=64x64:rate=10:duration=4'];
  // The title has 480 characters, so the tag's length no longer fits into one byte of seven bits.
  ffmpeg(...noise, '-metadata', `title=${'Long notes. '.repeat(40)}`, 'talk.mp3');
  // Copying keeps the compressed frames byte for byte, which the comparison of signatures rests
  // on.
  ffmpeg('-i', 'talk.mp3', '-c', 'copy', '-movflags', '+faststart', 'remuxed.mp4');
  ffmpeg(...picture, ...noise, '-c:a', 'aac', '-movflags', '+faststart', 'film.mp4');
  // Without faststart the tables are written after the sound.
  ffmpeg('-i', 'film.mp4', '-map', '0:a', '-c', 'copy', 'tables-last.m4a');
});

const readerOf =
  (bytes: Uint8Array): ReadBytes =>
  async (offset, length) =>
    bytes.subarray(offset, offset + length);

/**
 * With `upTo`, `size` stays that of the whole file while reads end early.
 */
function open(name: string, upTo?: number) {
  const bytes = new Uint8Array(readFileSync(inFolder(name)));
  return { bytes, size: bytes.length, read: readerOf(bytes.subarray(0, upTo)) };
}

// The first length is 144 * 128000 / 44100 = 417.96, rounded down; 0x92 sets the padding bit, for
// one byte more. The third is 72 * 64000 / 24000 = 192. The last header lacks its fourth byte.
test.each([
  { header: [0xff, 0xfb, 0x90, 0x64], frame: { length: 417, samples: 1152, sampleRate: 44100 } },
  { header: [0xff, 0xfb, 0x92, 0x64], frame: { length: 418, samples: 1152, sampleRate: 44100 } },
  { header: [0xff, 0xf3, 0x84, 0xc4], frame: { length: 192, samples: 576, sampleRate: 24000 } },
  { header: [0xff, 0xfd, 0x90, 0x64], frame: undefined }, // Layer II
  { header: [0xff, 0xfb, 0x00, 0x64], frame: undefined }, // free format
  { header: [0xff, 0xfb, 0x90], frame: undefined },
])('reads the frame header $header', ({ header, frame }) => {
  expect(frameAt(Uint8Array.from(header), 0)).toEqual(frame);
});

test('an MP3 and its MP4 have the same signature, whatever the size of the windows', async () => {
  const [mp3, mp4] = [open('talk.mp3'), open('remuxed.mp4')];
  const whole = await signatureFrom(mp3.read, mp3.size);
  const range = await mdatRange(mp4.read, mp4.size);
  expect(whole?.frameMs).toBeCloseTo(26.122, 3);
  expect(whole?.hashes.length).toBeGreaterThan(150);
  // Such small windows can end inside a frame, so each read has to resume after the last whole
  // one.
  expect(await signatureFrom(mp3.read, mp3.size, 5000)).toEqual(whole);
  expect(await signatureFrom(mp4.read, mp4.size, undefined, range)).toEqual(whole);

  // A picture between glued files, larger than a window.
  const glued = Uint8Array.from([...mp3.bytes, ...new Uint8Array(30_000), ...mp3.bytes]);
  const both = await signatureFrom(readerOf(glued), glued.length, 5000);
  // More than double is possible: a seek table is skipped just at the start, so the second copy's
  // counts as a frame.
  expect(both?.hashes.length).toBeGreaterThanOrEqual(2 * (whole?.hashes.length ?? 0));

  // What lies between frames and a last frame that is cut off change nothing.
  const { bytes } = mp3;
  const middle = bytes.length >> 1;
  const torn = Uint8Array.from([...bytes.slice(0, middle), 0xff, 0xfb, ...bytes.slice(middle)]);
  const heard = await signatureFrom(readerOf(torn.subarray(0, -9)), torn.length - 9);
  const changed = heard?.hashes.filter((hash) => !whole?.hashes.includes(hash));
  // The frame around the two inserted bytes keeps its header but is hashed with shifted content.
  expect(changed?.length).toBeLessThanOrEqual(1);
  expect((whole?.hashes.length ?? 0) - (heard?.hashes.length ?? 0)).toBeLessThanOrEqual(2);
});

test.each(['film.mp4', 'tables-last.m4a'])('finds every piece of sound in %s', async (name) => {
  const { read, size } = open(name);
  const { stdout } = spawnSync(
    'ffprobe',
    [...'-v error -select_streams a:0 -show_entries packet=pos,size -of json'.split(' '), name],
    { cwd: folder, encoding: 'utf8' },
  );
  const packets = JSON.parse(stdout).packets as { pos: string; size: string }[];
  const table = await mp4AudioSamples(read, size);
  // An AAC frame has 1024 samples: 1024 * 1000 / 44100 = 23.22.
  expect(table?.frameMs).toBeCloseTo(23.22, 2);
  expect([...(table?.offsets ?? [])]).toEqual(packets.map(({ pos }) => Number(pos)));
  expect([...(table?.sizes ?? [])]).toEqual(packets.map((packet) => Number(packet.size)));
});

test('takes no samples that lie over each other: hashing them could take days', async () => {
  const { bytes, size, read } = open('film.mp4');
  // Shares its memory with `bytes`, so what is written here is what `read` returns. Every sample
  // becomes a 32nd of the file, and four seconds hold about 172 of them, over five times the file.
  const file = Buffer.from(bytes.buffer);
  for (const [name, first, value] of [
    ['stco', 12, 0],
    ['stsz', 16, size >> 5],
  ] as const) {
    // Each track has its own tables, so all of them are changed.
    for (let at = file.indexOf(name); at >= 0; at = file.indexOf(name, at + 4)) {
      const count = file.readUInt32BE(at + first - 4);
      for (let entry = 0; entry < count; entry++) file.writeUInt32BE(value, at + first + 4 * entry);
    }
  }
  expect(await mp4AudioSamples(read, size)).toBeUndefined();
});

test('tells from the head where the tables of a file lie', () => {
  const [first, last] = [open('film.mp4'), open('tables-last.m4a')];
  const plan = ({ bytes, size }: typeof first, head: number) =>
    mp4HeadPlan(bytes.subarray(0, head), size, 1000);
  expect(plan(first, first.size - 1)).toEqual({ kind: 'ok' });
  // The head shows where the tables begin, but they end beyond it.
  expect(plan(first, 100)).toMatchObject({ kind: 'more' });
  // The header of the sound comes first and tells where it ends, so the tables need not be seen.
  expect(plan(last, 100)).toMatchObject({ kind: 'tail' });
  expect(mp4HeadPlan(open('talk.mp3').bytes, 99_999)).toBeUndefined();
});

test('signs what has arrived of a download', async () => {
  const whole = open('film.mp4');
  const half = open('film.mp4', whole.size >> 1);
  const all = await signatureFromMp4(whole.read, whole.size);
  const some = await signatureFromMp4(half.read, half.size, undefined, true);
  // Keeps the next comparison from passing on an empty list.
  expect(some?.hashes.length).toBeGreaterThan(20);
  expect(some?.hashes).toEqual(all?.hashes.slice(0, some?.hashes.length));
  // Without `partial`, one sample out of reach voids the whole signature.
  expect(await signatureFromMp4(half.read, half.size)).toBeUndefined();
  expect(await signatureFromMp4(readerOf(new Uint8Array(9)), 9)).toBeUndefined();
});

test('keeps a signature in a file, and knows a foreign or damaged one', () => {
  // 2 ** 31 would come back negative if it were read as a signed number.
  const signature: AudioSignature = { frameMs: 26.12, hashes: Uint32Array.of(1, 2 ** 31, 7) };
  const file = encodeSignature(signature);
  expect(file.length).toBe(32);
  expect(decodeSignature(file)).toEqual(signature);
  // `with` returns a changed copy, so `file` stays intact for the entries after it.
  const damaged = [
    file.subarray(0, 31),
    Uint8Array.of(...file, 0),
    file.with(0, 0),
    file.with(4, 2),
    encodeSignature({ ...signature, frameMs: 0 }),
    new Uint8Array(3),
  ];
  expect(damaged.map(decodeSignature)).toEqual(damaged.map(() => undefined));
});
