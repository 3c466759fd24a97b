import { isRecord } from '../outsideData/checks';

/** What the AI says about one line, in the learner's language. */
export interface AiExplanation {
  /** Names the explanation in feedback about it. */
  readonly id: string;
  readonly meaning: string;
  /** Parts of the line, each with what there is to say about it. */
  readonly points: readonly { readonly text: string; readonly note: string }[];
  readonly nuance: string;
}

/** Points of another shape are left out; anything else that is wrong, or no word, makes it none. */
export function readAiExplanation(value: unknown): AiExplanation | undefined {
  if (!isRecord(value)) return undefined;
  const { id, meaning, points, nuance } = value;
  if (typeof id !== 'string' || typeof meaning !== 'string' || typeof nuance !== 'string') {
    return undefined;
  }
  if (!Array.isArray(points)) return undefined;
  const sound = points.filter(
    (point) => typeof point?.text === 'string' && typeof point.note === 'string',
  );
  if (![meaning, nuance, ...sound.map(({ note }) => note)].some((text) => text.trim())) {
    return undefined;
  }
  return { id, meaning, nuance, points: sound.map(({ text, note }) => ({ text, note })) };
}
