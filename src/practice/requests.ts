import { fromPages, gives, unchecked } from '../background/request';
import type { PracticeReport } from './practiceReport';
import type { TrickyWord } from './trickyWords';

/** What the pages ask about dictation and its hard words. */
export const practiceRequests = {
  report: fromPages('DICTATION_STATS', { payload: unchecked<PracticeReport>() }),
  trickyWords: fromPages(
    'DICTATION_WEAK_WORDS',
    {},
    gives((reply: { readonly words: readonly TrickyWord[] }) => reply.words),
  ),
};
