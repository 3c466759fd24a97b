/** Characters of a line in a script without spaces; longer ones are split. */
export const LONGEST_LINE = 60;
/** The same where words are spelt with letters. */
export const LONGEST_SPACED_LINE = 120;
/** Korean has spaces too, but says as much in a line as those without. */
export const LONGEST_KOREAN_LINE = 60;

/** Splitting leaves at least this many characters on either side. */
const MIN_CHARS = 6;

/** Where a line may be split. Places are indices of the character before them. */
export interface SplitMarks {
  /** Most characters in a line. */
  readonly max: number;
  readonly commas: ReadonlySet<number>;
  readonly silences: ReadonlySet<number>;
  readonly words: ReadonlySet<number>;
  pauseAfter(place: number): number;
}

/** From the first to the last character, both included. */
export type Stretch = readonly [first: number, last: number];

/** Halves a stretch until its parts are short enough, or nothing is left but the middle of words. */
export function splitLong(stretch: Stretch, marks: SplitMarks): readonly Stretch[] {
  const [first, last] = stretch;
  if (last - first + 1 <= marks.max) return [stretch];
  const place = placeToSplit(stretch, marks);
  if (place === undefined) return [stretch];
  return [...splitLong([first, place], marks), ...splitLong([place + 1, last], marks)];
}

function placeToSplit([first, last]: Stretch, marks: SplitMarks): number | undefined {
  const length = last - first + 1;
  const middle = first + length / 2;
  const distance = (place: number) => Math.abs(place - middle);
  const places = Array.from(
    { length: Math.max(0, length - 2 * MIN_CHARS + 1) },
    (_, index) => first + MIN_CHARS - 1 + index,
  );
  const best = (
    candidates: readonly number[],
    isBetter: (place: number, than: number) => boolean,
  ) =>
    candidates.reduce<number | undefined>(
      (chosen, place) => (chosen === undefined || isBetter(place, chosen) ? place : chosen),
      undefined,
    );

  const { commas, silences, words } = marks;
  const marked = places.filter(
    (place) => commas.has(place) || (silences.has(place) && words.has(place)),
  );
  const score = (place: number) =>
    distance(place) - (commas.has(place) && silences.has(place) ? 0.1 * length : 0);
  if (marked.length > 0) return best(marked, (place, than) => score(place) < score(than));

  return best(
    places.filter((place) => words.has(place)),
    (place, than) => {
      const longer = marks.pauseAfter(place) - marks.pauseAfter(than);
      return longer > 0 || (longer === 0 && distance(place) < distance(than));
    },
  );
}
