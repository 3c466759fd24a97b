import type { BodyCharacter } from './recognisedText';
import { type SpeechSegment, silencesBetween } from './speechSegments';

/** The shortest silence that counts. */
const MIN_SILENCE_MS = 200;
/** Characters and speech segments come from two programs, which disagree by this much. */
const TOLERANCE_MS = 150;

/** How long nobody speaks after a character; 0 for a moment. */
export function pauseAfter(characters: readonly BodyCharacter[], place: number): number {
  const [before, after] = [characters[place], characters[place + 1]];
  const pause = before && after ? after.start - before.end : 0;
  return pause >= MIN_SILENCE_MS ? pause : 0;
}

/** The places under which the voice detector heard nobody. */
export function silentPlaces(
  characters: readonly BodyCharacter[],
  speech: readonly SpeechSegment[],
): ReadonlySet<number> {
  const silences = silencesBetween(speech, MIN_SILENCE_MS);
  const places = new Set<number>();
  let first = 0;
  characters.slice(0, -1).forEach(({ end }, place) => {
    const next = characters[place + 1]?.start ?? end;
    while ((silences[first]?.[1] ?? Number.POSITIVE_INFINITY) < end - TOLERANCE_MS) first++;
    const meets = silences
      .slice(first, first + 3)
      .some(([from, to]) => from - TOLERANCE_MS <= next && to + TOLERANCE_MS >= end);
    if (meets) places.add(place);
  });
  return places;
}
