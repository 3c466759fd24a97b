import type { AudioSignature } from '../../audio';
import type { TimeMap } from './timeMap';

/** Share of the shorter recording that has to be in both. */
const MIN_MATCH = 0.5;

/** Whether both are copies of one recording, and not a new edition of the episode, for instance. */
export function isSameRecording(
  map: TimeMap,
  standard: AudioSignature,
  local: AudioSignature,
): boolean {
  const lengthOf = ({ frameMs, hashes }: AudioSignature) => frameMs * hashes.length;
  const shorter = Math.min(lengthOf(standard), lengthOf(local));
  const matched = map.segments.reduce((sum, { ms }) => sum + ms, 0);
  return shorter > 0 && matched / shorter >= MIN_MATCH;
}
