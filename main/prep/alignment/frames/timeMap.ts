import type { AudioSignature } from '../../audio';
import { alignFrames } from './alignFrames';

/** A stretch of the programme: where it lies in the standard recording and in the local copy. */
export interface ProgrammeSegment {
  readonly refMs: number;
  readonly localMs: number;
  readonly ms: number;
}

/** In order; empty when the two have nothing in common. */
export interface TimeMap {
  readonly segments: readonly ProgrammeSegment[];
}

/** Copies whose frames differ more in length were encoded differently. */
const FRAME_TOLERANCE_MS = 0.000001;

export function timeMapOf(standard: AudioSignature, local: AudioSignature): TimeMap {
  const { frameMs } = standard;
  if (Math.abs(frameMs - local.frameMs) > FRAME_TOLERANCE_MS) return { segments: [] };
  return {
    segments: alignFrames(standard.hashes, local.hashes).map((run) => ({
      refMs: run.ref * frameMs,
      localMs: run.local * frameMs,
      ms: run.frames * frameMs,
    })),
  };
}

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
