import { fromPages, gives, unchecked } from '../background/request';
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

/** What the pages ask about dictation and its hard words. */
export const practiceRequests = {
  report: fromPages('DICTATION_STATS', { payload: unchecked<PracticeReport>() }),
  weakWords: fromPages(
    'DICTATION_WEAK_WORDS',
    {},
    gives((reply: { readonly words: readonly WeakWord[] }) => reply.words),
  ),
};
