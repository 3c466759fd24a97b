import { boxAt, isMp4, MAX_MP4_BYTES } from './mp4Boxes';

/** What has to be fetched of an MP4 file to know where its sound lies. */
export type Mp4HeadPlan =
  /** The tables lie in the head, with sound after them. */
  | { readonly kind: 'ok' }
  /** The file is needed up to this place. */
  | { readonly kind: 'more'; readonly to: number }
  /** The tables lie behind the sound. */
  | { readonly kind: 'tail'; readonly from: number };

/** Plans from the first bytes of a file of `total` bytes. Nothing where it is no such file. */
export function mp4HeadPlan(
  head: Uint8Array,
  total: number,
  extra = 1024 * 1024,
): Mp4HeadPlan | undefined {
  if (head.length < 8 || !isMp4(head) || !(total > 0 && total <= MAX_MP4_BYTES)) return undefined;
  const upTo = (place: number) => ({ kind: 'more', to: Math.min(total, place + extra) }) as const;
  for (let at = 0, seen = 0; seen < 64; seen++) {
    if (head.length - at < 16) return at < total ? upTo(at + 16) : undefined;
    const box = boxAt(head.subarray(at, at + 16), at, total);
    if (!box) return undefined;
    if (box.type === 'moov') return head.length > box.end + 8 ? { kind: 'ok' } : upTo(box.end);
    if (box.type === 'mdat') return box.end < total ? { kind: 'tail', from: box.end } : undefined;
    at = box.end;
  }
  return undefined;
}
