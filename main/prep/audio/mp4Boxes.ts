// The boxes of ISO media files. All their numbers are big-endian.

/** Up to `length` bytes from `offset`: fewer at the end of what is there, none beyond it. */
export type ReadBytes = (offset: number, length: number) => Promise<Uint8Array>;

export interface Mp4Box {
  readonly type: string;
  /** Where the content begins and ends in the file. */
  readonly body: number;
  readonly end: number;
}

export const MAX_MP4_BYTES = 8 * 1024 ** 3;

export const viewOf = ({ buffer, byteOffset, byteLength }: Uint8Array): DataView =>
  new DataView(buffer, byteOffset, byteLength);

/** Four characters. */
export const nameAt = (bytes: Uint8Array, at: number): string =>
  String.fromCharCode(...bytes.subarray(at, at + 4));

export const isMp4 = (head: Uint8Array): boolean => nameAt(head, 4) === 'ftyp';

/** Whole numbers beyond 2^53 lose their last digits; no file is that long. */
export const bigNumberAt = (view: DataView, at: number): number =>
  view.getUint32(at) * 2 ** 32 + view.getUint32(at + 4);

/** The box at the start of `bytes`, which lies at `start`; one without a size runs to `to`. */
export function boxAt(bytes: Uint8Array, start: number, to: number): Mp4Box | undefined {
  if (bytes.length < 8) return undefined;
  const view = viewOf(bytes);
  const short = view.getUint32(0);
  const isLong = short === 1;
  if (isLong && bytes.length < 16) return undefined;
  const header = isLong ? 16 : 8;
  const size = isLong ? bigNumberAt(view, 8) : short || to - start;
  if (size < header || start + size > to) return undefined;
  return { type: nameAt(bytes, 4), body: start + header, end: start + size };
}

/** The boxes from `from` to `to` in order, up to the first that is damaged or cut off. */
export async function boxes(
  read: ReadBytes,
  from: number,
  to: number,
  limit = 4096,
): Promise<Mp4Box[]> {
  const found: Mp4Box[] = [];
  for (let at = from; to - at >= 8 && found.length < limit; ) {
    const box = boxAt(await read(at, 16), at, to);
    if (!box) break;
    found.push(box);
    at = box.end;
  }
  return found;
}
