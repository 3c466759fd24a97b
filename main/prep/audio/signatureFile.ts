// A signature as it is kept beside its transcript and travels with shared ones, little-endian:
// "WQSG", version, three spare bytes, the frame length as a double, the count, the hashes.

import type { AudioSignature } from './audioSignature';
import { nameAt, viewOf } from './mp4Boxes';

const MAGIC = 'WQSG';
const VERSION = 1;
const HEADER_BYTES = 20;

export function encodeSignature({ frameMs, hashes }: AudioSignature): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(HEADER_BYTES + 4 * hashes.length);
  const view = viewOf(bytes);
  bytes.set(new TextEncoder().encode(MAGIC));
  bytes[4] = VERSION;
  view.setFloat64(8, frameMs, true);
  view.setUint32(16, hashes.length, true);
  hashes.forEach((hash, index) => {
    view.setUint32(HEADER_BYTES + 4 * index, hash, true);
  });
  return bytes;
}

export function decodeSignature(bytes: Uint8Array): AudioSignature | undefined {
  if (bytes.length < HEADER_BYTES || nameAt(bytes, 0) !== MAGIC || bytes[4] !== VERSION) {
    return undefined;
  }
  const view = viewOf(bytes);
  const frameMs = view.getFloat64(8, true);
  const count = view.getUint32(16, true);
  if (bytes.length !== HEADER_BYTES + 4 * count || !(frameMs > 0)) return undefined;
  const hashes = Uint32Array.from({ length: count }, (_, index) =>
    view.getUint32(HEADER_BYTES + 4 * index, true),
  );
  return { frameMs, hashes };
}
