/** Where somebody speaks, in milliseconds: [start, end]. Lists are in time order. */
export type SpeechSegment = readonly [startMs: number, endMs: number];

export const isSpeechSegment = (value: unknown): value is SpeechSegment =>
  Array.isArray(value) && value.length === 2 && value.every(Number.isFinite);

const DETECTED = /start = (\d+(?:\.\d+)?), end = (\d+(?:\.\d+)?)/g;

/** Reads what the voice detector prints, in hundredths of a second. */
export const readVadOutput = (text: string): SpeechSegment[] =>
  Array.from(text.matchAll(DETECTED), ([, start, end]) => [Number(start) * 10, Number(end) * 10]);

/** The silences between the segments, at least `minMs` long. */
export const silencesBetween = (speech: readonly SpeechSegment[], minMs = 0): SpeechSegment[] =>
  speech.flatMap(([, end], index) => {
    const next = speech[index + 1];
    return next && next[0] - end >= minMs ? [[end, next[0]] as const] : [];
  });

const TARGET_MS = 600_000;
/** How far from the wanted place a chunk may end. */
const REACH_MS = 60_000;

/** Parts of a recording to be recognised one by one, cut where nobody speaks. */
export function planChunks(
  durationMs: number,
  speech: readonly SpeechSegment[],
  targetMs = TARGET_MS,
): SpeechSegment[] {
  const silences = silencesBetween(speech);
  const middleOf = ([start, end]: SpeechSegment) => (start + end) / 2;
  const lengthOf = ([start, end]: SpeechSegment) => end - start;
  const chunks: SpeechSegment[] = [];
  let from = 0;
  while (durationMs - from > 1.5 * targetMs) {
    const wanted = from + targetMs;
    let widest: SpeechSegment | undefined;
    for (const silence of silences) {
      if (Math.abs(middleOf(silence) - wanted) > REACH_MS) continue;
      if (!widest || lengthOf(silence) > lengthOf(widest)) widest = silence;
    }
    const cut = Math.round(widest ? middleOf(widest) : wanted);
    chunks.push([from, cut]);
    from = cut;
  }
  return [...chunks, [from, durationMs]];
}
