import { BookFileFailure } from '../../bookFileFailure';
import { LARGEST_TEXT_BYTES } from '../../largestBook';

/** Bytes of a length that is not known before. */
export interface ByteBuffer {
  readonly length: number;
  add(byte: number): void;
  addAll(bytes: Uint8Array): void;
  /** Repeats what stands so far back; both may overlap. */
  repeat(distance: number, length: number): void;
  /** What was written, for as long as nothing is added. */
  bytes(): Uint8Array;
}

export function createByteBuffer(): ByteBuffer {
  let room = new Uint8Array(8192);
  let length = 0;

  function makeRoom(more: number) {
    const needed = length + more;
    if (needed > LARGEST_TEXT_BYTES) throw new BookFileFailure('broken');
    if (needed <= room.length) return;
    const larger = new Uint8Array(Math.max(needed, room.length * 2));
    larger.set(room);
    room = larger;
  }

  return {
    get length() {
      return length;
    },
    add(byte) {
      makeRoom(1);
      room[length++] = byte;
    },
    addAll(bytes) {
      makeRoom(bytes.length);
      room.set(bytes, length);
      length += bytes.length;
    },
    repeat(distance, count) {
      makeRoom(count);
      for (const end = length + count; length < end; length++) {
        room[length] = room[length - distance] ?? 0;
      }
    },
    bytes: () => room.subarray(0, length),
  };
}
