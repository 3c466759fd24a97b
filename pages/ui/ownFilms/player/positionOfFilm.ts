import { isFinishedAt } from '../../../../src/core/countsAsFinished';
import { type FileTime, fileTimeOf } from '../../../../src/core/times';

/** Milliseconds; null while the length is unknown. */
export function durationMsOf({ duration }: HTMLMediaElement): number | null {
  return Number.isFinite(duration) && duration > 0 ? duration * 1000 : null;
}

export interface Progress {
  readonly ms: FileTime;
  /** Recordings may not say how long they are. */
  readonly durationMs: number | null;
  readonly isFinished: boolean;
}

/** How far the element is, once it is loaded. */
export function progressOf(media: HTMLMediaElement): Progress {
  const [ms, durationMs] = [fileTimeOf(media), durationMsOf(media)];
  return { ms, durationMs, isFinished: isFinishedAt(ms, durationMs, media.ended) };
}
