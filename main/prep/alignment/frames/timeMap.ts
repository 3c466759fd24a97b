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
