// MPEG audio, Layer III: a row of frames that each say how long they are.
import { nameAt } from './mp4Boxes';

export interface Mp3Frame {
  /** Bytes, header included. */
  readonly length: number;
  readonly samples: number;
  readonly sampleRate: number;
}

export interface ScannedFrames {
  /** Byte offset of each whole frame, and when it begins to sound. */
  readonly frames: readonly { readonly at: number; readonly ms: number }[];
  /** Just after the last whole frame. */
  readonly end: number;
  readonly endMs: number;
}

const BITRATE_V1 = [32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320];
const BITRATE_V2 = [8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160];
const LAYER_3 = 1;

/** By the version's two bits: 2.5, reserved, 2, 1. */
const VERSIONS = [
  { rates: [11025, 12000, 8000], samples: 576, kbps: BITRATE_V2 },
  undefined,
  { rates: [22050, 24000, 16000], samples: 576, kbps: BITRATE_V2 },
  { rates: [44100, 48000, 32000], samples: 1152, kbps: BITRATE_V1 },
];

export const frameMsOf = ({ samples, sampleRate }: Mp3Frame): number =>
  (samples * 1000) / sampleRate;

/** The frame whose header lies at `at`. */
export function frameAt(bytes: Uint8Array, at: number): Mp3Frame | undefined {
  const [sync = 0, kind = 0, rates = 0, last] = bytes.subarray(at, at + 4);
  if (last === undefined || sync !== 0xff || kind < 0xe0) return undefined;
  const version = VERSIONS[(kind >> 3) & 3];
  if (!version || ((kind >> 1) & 3) !== LAYER_3) return undefined;
  const kbps = version.kbps[(rates >> 4) - 1];
  const sampleRate = version.rates[(rates >> 2) & 3];
  if (!kbps || !sampleRate) return undefined;
  const { samples } = version;
  const padding = (rates >> 1) & 1;
  return {
    length: Math.floor(((samples / 8) * kbps * 1000) / sampleRate) + padding,
    samples,
    sampleRate,
  };
}

/**
 * The next frame from `from` on that another one follows, or the end of the buffer: bytes that look
 * like a header occur inside frames too.
 */
function resync(bytes: Uint8Array, from: number): number | undefined {
  for (let at = bytes.indexOf(0xff, from); at >= 0; at = bytes.indexOf(0xff, at + 1)) {
    const frame = frameAt(bytes, at);
    if (!frame) continue;
    const end = at + frame.length;
    if (end === bytes.length || frameAt(bytes, end)) return at;
  }
  return undefined;
}

/** How long the tag is that `head` begins with; 0 without one. */
export function tagLength(head: Uint8Array): number {
  if (head.length < 10 || !nameAt(head, 0).startsWith('ID3')) return 0;
  const [flags = 0, ...size] = head.subarray(5, 10);
  const content = size.reduce((sum, byte) => sum * 128 + (byte & 127), 0);
  return 10 + content + (flags & 16 ? 10 : 0);
}

/** Where the first frame begins. */
export function audioStart(head: Uint8Array): number | undefined {
  const start = tagLength(head);
  return start < head.length ? resync(head, start) : undefined;
}

/**
 * Encoders begin a file with a frame that holds a table for seeking in place of sound. Players and
 * converters leave it out.
 */
export function isSeekTable(bytes: Uint8Array, at: number): boolean {
  // Its name stands behind the side information, whose length depends on version and channels.
  return [13, 21, 36].some((offset) =>
    ['Xing', 'Info', 'VBRI'].includes(nameAt(bytes, at + offset)),
  );
}

/** The whole frames of a window. Bytes between frames take no time. */
export function scanFrames(window: Uint8Array): ScannedFrames {
  const frames: { at: number; ms: number }[] = [];
  let end = 0;
  let ms = 0;
  for (let at = 0; window.length - at >= 4; ) {
    const frame = frameAt(window, at);
    if (!frame) {
      const next = resync(window, at + 1);
      if (next === undefined) break;
      at = next;
      continue;
    }
    if (at + frame.length > window.length) break;
    frames.push({ at, ms });
    ms += frameMsOf(frame);
    at += frame.length;
    end = at;
  }
  return { frames, end, endMs: ms };
}
