// Hosts put other advertisements into each copy of an episode, but leave the programme's compressed
// frames as they are. One hash for each frame tells what two copies share; nothing is decoded.
import { audioStart, frameAt, frameMsOf, isSeekTable, scanFrames, tagLength } from './mp3Frames';
import { boxes, type ReadBytes } from './mp4Boxes';
import { mp4AudioSamples } from './mp4Samples';

export interface AudioSignature {
  /** How long one frame sounds. */
  readonly frameMs: number;
  /** One for each frame, in order. */
  readonly hashes: Uint32Array<ArrayBuffer>;
}

interface ByteRange {
  readonly from: number;
  readonly to: number;
}

const WINDOW_BYTES = 8 * 1024 * 1024;
const HEAD_BYTES = 64 * 1024;

/** 32-bit FNV-1a. */
function hashOf(bytes: Uint8Array, from: number, to: number): number {
  let hash = 2166136261;
  for (let at = from; at < to; at++) hash = Math.imul(hash ^ (bytes[at] as number), 16777619);
  return hash >>> 0;
}

function joined(parts: readonly Uint32Array[]): Uint32Array<ArrayBuffer> {
  const all = new Uint32Array(parts.reduce((sum, { length }) => sum + length, 0));
  let at = 0;
  for (const part of parts) {
    all.set(part, at);
    at += part.length;
  }
  return all;
}

/** The frames of an MP3 stream, which fills the file or `range` of it. */
export async function signatureFrom(
  read: ReadBytes,
  size: number,
  windowBytes = WINDOW_BYTES,
  range?: ByteRange,
): Promise<AudioSignature | undefined> {
  const end = Math.min(size, range?.to ?? size);
  let at = range?.from ?? 0;
  for (let tag = 1; tag > 0 && at < end; at += tag) tag = tagLength(await read(at, 10));
  if (at >= end) return undefined;
  const head = await read(at, Math.min(HEAD_BYTES, end - at));
  const start = audioStart(head);
  const first = start === undefined ? undefined : frameAt(head, start);
  if (start === undefined || !first) return undefined;
  at += start;
  // A stream inside an MP4 has lost its seek table already, so this keeps both alike.
  if (!range && isSeekTable(head, start)) at += first.length;

  const parts: Uint32Array[] = [];
  while (at < end) {
    const window = await read(at, Math.min(windowBytes, end - at));
    if (window.length === 0) break;
    const { frames, end: scanned } = scanFrames(window);
    if (frames.length === 0) {
      // A picture can lie in the middle, larger than a window. Half a step, so that no frame is cut.
      at += Math.ceil(window.length / 2);
      continue;
    }
    parts.push(
      Uint32Array.from(frames, (frame) => {
        const length = frameAt(window, frame.at)?.length ?? 0;
        return hashOf(window, frame.at, frame.at + length);
      }),
    );
    at += scanned;
  }
  const hashes = joined(parts);
  return hashes.length > 0 ? { frameMs: frameMsOf(first), hashes } : undefined;
}

/**
 * The samples of an MP4's first sound track. With `partial`, a file that is still arriving gives
 * those that are there.
 */
export async function signatureFromMp4(
  read: ReadBytes,
  size: number,
  windowBytes = WINDOW_BYTES,
  partial = false,
): Promise<AudioSignature | undefined> {
  const table = await mp4AudioSamples(read, size);
  if (!table) return undefined;
  const { frameMs, offsets, sizes } = table;
  const hashes = new Uint32Array(sizes.length);
  let window: Uint8Array = new Uint8Array();
  let windowAt = 0;
  for (let index = 0; index < sizes.length; index++) {
    const [at = 0, length = 0] = [offsets[index], sizes[index]];
    if (at < windowAt || at + length > windowAt + window.length) {
      window = await read(at, Math.min(Math.max(length, windowBytes), size - at));
      windowAt = at;
      if (window.length < length) {
        return partial && index > 0 ? { frameMs, hashes: hashes.slice(0, index) } : undefined;
      }
    }
    hashes[index] = hashOf(window, at - windowAt, at - windowAt + length);
  }
  return { frameMs, hashes };
}

/** The content of an MP4's first `mdat` box. */
export async function mdatRange(read: ReadBytes, size: number): Promise<ByteRange | undefined> {
  const found = await boxes(read, 0, size, 1024);
  const media = found[0]?.type === 'ftyp' && found.find(({ type }) => type === 'mdat');
  return media ? { from: media.body, to: media.end } : undefined;
}
