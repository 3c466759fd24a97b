/*
 * Turns the index of an MP4 into the byte position and length of each compressed sound sample,
 * without reading the sound itself. `mp4AudioSamples` finds the movie box and tries its tracks in
 * turn; `soundSamples` descends to the tables of one track and has the helpers decode them.
 * `placeSamples` comes last, because it joins sample sizes, chunk starts and runs. An undefined
 * result from a helper drops that track, and the search goes on with the next.
 */
import {
  bigNumberAt,
  boxes,
  isMp4,
  MAX_MP4_BYTES,
  type Mp4Box,
  nameAt,
  type ReadBytes,
  viewOf,
} from './mp4Boxes';

/**
 * Compared with the length a box claims before anything is read, so a huge claim costs no memory.
 */
const MAX_TABLE_BYTES = 64 * 1024 * 1024;
/**
 * At 4 bytes for a size and 8 for an offset, this many samples take 240 MB.
 */
const MAX_SAMPLES = 20_000_000;

/** Where the compressed sound lies, piece by piece. */
export interface SampleTable {
  /** How long one sample sounds. */
  readonly frameMs: number;
  /**
   * Doubles hold whole numbers exactly up to 2^53, so positions beyond 4 GB fit. Entry i here and
   * in `sizes` belong to the same sample.
   */
  readonly offsets: Float64Array<ArrayBuffer>;
  readonly sizes: Uint32Array<ArrayBuffer>;
}

/** The samples of the first sound track whose tables are whole. Nothing here fails. */
export async function mp4AudioSamples(
  read: ReadBytes,
  size: number,
): Promise<SampleTable | undefined> {
  // Written as a negation so that NaN is refused too.
  if (!(size > 0 && size <= MAX_MP4_BYTES) || !isMp4(await read(0, 8))) return undefined;
  const movie = (await boxes(read, 0, size)).find(({ type }) => type === 'moov');
  if (!movie) return undefined;
  for (const track of await boxes(read, movie.body, movie.end)) {
    const table = track.type === 'trak' ? await soundSamples(read, track, size) : undefined;
    if (table) return table;
  }
  return undefined;
}

async function soundSamples(read: ReadBytes, track: Mp4Box, fileSize: number) {
  // Lists the children once and returns a lookup. A missing parent gives a lookup that finds
  // nothing, so the chained calls below need no checks between them.
  const inside = async (parent: Mp4Box | undefined) => {
    const found = parent ? await boxes(read, parent.body, parent.end) : [];
    return (type: string) => found.find((box) => box.type === type);
  };
  const media = await inside((await inside(track))('mdia'));
  const [handler, header] = [media('hdlr'), media('mdhd')];
  if (!handler || !header) return undefined;
  if (nameAt(await read(handler.body, 12), 8) !== 'soun') return undefined;
  // 24 bytes reach just past the timescale in the longer header layout, where it starts at byte
  // 20.
  const timescale = timescaleOf(await read(header.body, 24));
  const tables = await inside((await inside(media('minf')))('stbl'));
  if (!timescale) return undefined;

  const content = async (type: string) => {
    const box = tables(type);
    const length = box ? box.end - box.body : 0;
    if (!box || length > MAX_TABLE_BYTES) return undefined;
    const bytes = await read(box.body, length);
    // A read that comes up short counts as a missing table, since its counts would point past the
    // end.
    return bytes.length === length ? viewOf(bytes) : undefined;
  };
  const times = await content('stts');
  const sizes = readSizes(await content('stsz'), fileSize);
  const runs = await content('stsc');
  const shortChunks = await content('stco');
  // The 64-bit table is read only where the 32-bit one gave nothing.
  const chunks = readChunks(shortChunks ?? (await content('co64')), shortChunks ? 4 : 8);
  if (!times || times.byteLength < 16 || !sizes || !runs || !chunks) return undefined;
  // Byte 12 is the duration in the first entry, after that entry's sample count; it serves for the
  // whole track. A delta of 1024 at a timescale of 48000 gives 21.33 ms.
  const delta = times.getUint32(12);
  const offsets = delta > 0 ? placeSamples(sizes, runs, chunks, fileSize) : undefined;
  return offsets && { frameMs: (delta * 1000) / timescale, offsets, sizes };
}

function timescaleOf(header: Uint8Array): number | undefined {
  // Version 1 stores two times of 8 bytes before the timescale, other versions two of 4 bytes: 4 +
  // 16 = 20, or 4 + 8 = 12.
  const at = header[0] === 1 ? 20 : 12;
  return header.length >= at + 4 ? viewOf(header).getUint32(at) : undefined;
}

function readSizes(table: DataView | undefined, fileSize: number) {
  if (!table || table.byteLength < 12) return undefined;
  const uniform = table.getUint32(4);
  const count = table.getUint32(8);
  if (count === 0 || count > MAX_SAMPLES || count > fileSize) return undefined;
  if (uniform * count > fileSize) return undefined;
  // A size of 0 here means that the sizes differ and follow one by one from byte 12.
  if (uniform > 0) return new Uint32Array(count).fill(uniform);
  if (table.byteLength < 12 + 4 * count) return undefined;
  const sizes = Uint32Array.from({ length: count }, (_, index) => table.getUint32(12 + 4 * index));
  return sizes.reduce((sum, size) => sum + size, 0) > fileSize ? undefined : sizes;
}

/** Where each chunk of samples begins. */
function readChunks(table: DataView | undefined, width: 4 | 8) {
  if (!table || table.byteLength < 8) return undefined;
  const count = table.getUint32(4);
  // Bounds the count by the bytes at hand before an array of that length is made.
  if (table.byteLength < 8 + width * count) return undefined;
  return Float64Array.from({ length: count }, (_, index) => {
    const at = 8 + width * index;
    return width === 4 ? table.getUint32(at) : bigNumberAt(table, at);
  });
}

/**
 * Each run tells how many samples lie in each chunk, from its first chunk to the next run's. Gives
 * nothing unless every sample finds its place inside the file.
 */
function placeSamples(
  sizes: Uint32Array,
  runs: DataView,
  chunks: Float64Array,
  fileSize: number,
): Float64Array<ArrayBuffer> | undefined {
  const runCount = runs.byteLength < 8 ? 0 : runs.getUint32(4);
  if (runs.byteLength < 8 + 12 * runCount) return undefined;
  // The file counts chunks from 1, the array from 0. An entry of 0 becomes -1 and is refused
  // below.
  const firstChunkOf = (run: number) => runs.getUint32(8 + 12 * run) - 1;
  const offsets = new Float64Array(sizes.length);
  let sample = 0;
  let chunk = 0;
  for (let run = 0; run < runCount && sample < sizes.length; run++) {
    const perChunk = runs.getUint32(8 + 12 * run + 4);
    const first = firstChunkOf(run);
    // After a run, `chunk` stands at its end, so runs that go backwards are caught here.
    if (perChunk === 0 || first < chunk || first >= chunks.length) return undefined;
    // With four chunks and the runs (1, 3 samples) and (3, 2 samples), chunks 0 and 1 hold 3 each
    // and chunks 2 and 3 hold 2 each: 10 samples.
    const next = run + 1 < runCount ? firstChunkOf(run + 1) : chunks.length;
    const end = Math.min(next, chunks.length);
    for (chunk = first; chunk < end && sample < sizes.length; chunk++) {
      // Samples in a chunk lie back to back: a chunk at 1000 with sizes 300 and 320 places them at
      // 1000 and 1300.
      let at = chunks[chunk] ?? 0;
      for (let left = perChunk; left > 0 && sample < sizes.length; left--) {
        offsets[sample] = at;
        at += sizes[sample] ?? 0;
        if (at > fileSize) return undefined;
        sample++;
      }
    }
  }
  return sample === sizes.length ? offsets : undefined;
}
