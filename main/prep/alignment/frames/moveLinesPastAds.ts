import type { Cue } from '../../../../src/core/cue';
import { refTimeOf } from '../../../../src/core/referenceTime';
import type { AudioSignature } from '../../audio';
import { isSameRecording } from './sameRecording';
import { type ProgrammeSegment, type TimeMap, timeMapOf } from './timeMap';

/** A cue that the local copy does not contain is a point between its neighbours. */
export type RemappedCue = Cue & { readonly absent?: true };

/** A cue with less of the programme, and less than half of itself in it, belongs to an advertisement. */
const SLIVER_MS = 300;

const endOf = ({ refMs, ms }: ProgrammeSegment) => refMs + ms;
const shiftOf = ({ refMs, localMs }: ProgrammeSegment) => localMs - refMs;

function withTimes(cue: Cue, move: (ms: number) => number): Cue {
  return {
    ...cue,
    begin: move(cue.begin),
    end: move(cue.end),
    ...(cue.times && { times: cue.times.map(move) }),
    ref: refTimeOf(cue),
  };
}

/** Moves cues of the standard recording to where the local copy says them. */
export function remapCues(cues: readonly Cue[], { segments }: TimeMap): readonly RemappedCue[] {
  if (segments.length === 0) return cues;
  return cues.map((cue) => {
    const overlapWith = (segment: ProgrammeSegment | undefined) =>
      segment
        ? Math.min(cue.end, endOf(segment)) - Math.max(cue.begin, segment.refMs)
        : Number.NEGATIVE_INFINITY;
    const first = segments.findIndex((segment) => endOf(segment) > cue.begin);
    // Lines begin a moment before their first word, and the cut may lie in between.
    const isCutEarly = overlapWith(segments[first + 1]) > overlapWith(segments[first]);
    const at = isCutEarly ? first + 1 : first;
    const segment = segments[at];
    const overlap = overlapWith(segment);
    const isSliver = overlap < SLIVER_MS && overlap * 2 < cue.end - cue.begin;
    if (!segment || segment.refMs >= cue.end || isSliver) {
      const next = segment && segment.refMs <= cue.begin ? segments[at + 1] : segment;
      const last = segments.at(-1);
      const point = Math.round(next?.localMs ?? (last ? last.localMs + last.ms : 0));
      return { ...withTimes(cue, () => point), absent: true };
    }
    return withTimes(cue, (ms) => {
      const inside = Math.min(Math.max(ms, segment.refMs), endOf(segment));
      return Math.round(inside + shiftOf(segment));
    });
  });
}

const present = (cues: readonly RemappedCue[]): readonly Cue[] => cues.filter((cue) => !cue.absent);

/**
 * The cues as timed to the local copy. Nothing when they can stay: both copies are alike, or they
 * are not the same recording.
 */
export function movedCues(
  cues: readonly Cue[],
  standard: AudioSignature,
  local: AudioSignature,
): readonly Cue[] | undefined {
  const map = timeMapOf(standard, local);
  if (!isSameRecording(map, standard, local)) return undefined;
  const remapped = remapCues(cues, map);
  const isChanged = remapped.some(
    ({ absent, begin, end }, index) =>
      absent || begin !== cues[index]?.begin || end !== cues[index]?.end,
  );
  return isChanged ? present(remapped) : undefined;
}

/**
 * The cues for a copy that is still arriving: what comes after its last known stretch moves as that
 * stretch does, until more is known.
 */
export function remapPartial(cues: readonly Cue[], map: TimeMap): readonly Cue[] | undefined {
  const last = map.segments.at(-1);
  if (!last) return undefined;
  const shift = Math.round(shiftOf(last));
  const isKnown = (cue: Cue) => cue.end <= endOf(last);
  const known = present(remapCues(cues.filter(isKnown), map));
  const rest = cues.filter((cue) => !isKnown(cue));
  return [...known, ...rest.map((cue) => withTimes(cue, (ms) => Math.max(0, ms + shift)))];
}
