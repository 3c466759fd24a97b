import { backgroundRequest, done } from '../background/backgroundRequest';
import { isRecord, isTextWithin } from '../outsideData/checks';
import type { PracticeReport } from './practiceReport';

/** A word that goes wrong in dictation. */
export interface WeakWord {
  readonly word: string;
  readonly reading: string;
  readonly lemma: string | null;
  readonly pos: string | null;
  readonly kind: string;
  /** How often it went wrong. */
  readonly count: number;
}

const MOST_LETTERS = 80;

function readWeakWord(value: unknown): WeakWord | null {
  if (!isRecord(value)) return null;
  const { word, reading, lemma, pos, kind, count } = value;
  if (!isTextWithin(word, 1, MOST_LETTERS) || !isTextWithin(reading, 0, MOST_LETTERS)) return null;
  if (typeof count !== 'number' || typeof kind !== 'string') return null;
  const textOf = (text: unknown) => (typeof text === 'string' ? text : null);
  return { word, reading, lemma: textOf(lemma), pos: textOf(pos), kind, count };
}

/** What the pages ask about dictation and its hard words. */
export const practiceRequests = {
  report: backgroundRequest<{ payload: PracticeReport }, true>('DICTATION_STATS', done),
  weakWords: backgroundRequest<Record<never, never>, readonly WeakWord[]>(
    'DICTATION_WEAK_WORDS',
    (reply) =>
      isRecord(reply) && Array.isArray(reply.words)
        ? reply.words.map(readWeakWord).filter((word) => word !== null)
        : null,
  ),
};
