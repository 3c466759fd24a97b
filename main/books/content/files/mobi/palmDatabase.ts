/*
 * Reads big-endian numbers and tags from bytes, and splits a Palm database into its records by the
 * list of starts in its header.
 */
import { BookFileFailure } from '../../bookFileFailure';

/** A damaged number counts its missing bytes as zero. */
export function uint16(data: Uint8Array, at: number): number {
  return ((data[at] ?? 0) << 8) | (data[at + 1] ?? 0);
}

/**
 * Multiplied, not shifted, so that values from 0x80000000 on stay positive.
 */
export const uint32 = (data: Uint8Array, at: number): number =>
  uint16(data, at) * 0x10000 + uint16(data, at + 2);

export const hasTag = (data: Uint8Array | undefined, at: number, tag: string): boolean =>
  data !== undefined &&
  [...tag].every((letter, index) => data[at + index] === letter.charCodeAt(0));

const RECORD_COUNT = 76;
const RECORD_LIST = 78;

/** The records of a Palm database, as views into the file. */
export function readRecords(file: Uint8Array): readonly Uint8Array[] {
  if (file.length < RECORD_LIST + 8) throw new BookFileFailure('broken');
  const count = uint16(file, RECORD_COUNT);
  const starts = Array.from({ length: count }, (_, index) => uint32(file, RECORD_LIST + index * 8));
  // Starts may be equal, which gives an empty record, but may not go back or leave the file.
  const isSound = starts.every(
    (start, index) => start <= file.length && start >= (starts[index - 1] ?? 0),
  );
  if (count === 0 || !isSound) throw new BookFileFailure('broken');
  return starts.map((start, index) => file.subarray(start, starts[index + 1] ?? file.length));
}
