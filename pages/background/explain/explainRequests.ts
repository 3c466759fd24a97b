/*
 * Checks a page's list of ids before it reaches the notes client, then has the reply put into the
 * learner's language.
 */
import { isTextList } from '../../../src/outsideData/checks';
import { loadSettings } from '../../../src/settings/settingsStore';
import { BAD_REQUEST, forPages, type RequestTable } from '../routeMessages';
import type { ExplainNotes } from './explainNotes';
import { notesFor, type TranslateBatch } from './notesFor';

const MOST_IDS = 300;
const LONGEST_ID = 80;

export const explainRequests = (
  notes: Pick<ExplainNotes, 'need'>,
  translateBatch: TranslateBatch,
): RequestTable =>
  forPages({
    async EXPLAIN_NEED({ ids }) {
      // A list of 300 ids passes; one more, or a single id of 81 characters, refuses all of it.
      const isFine =
        isTextList(ids) && ids.length <= MOST_IDS && ids.every((id) => id.length <= LONGEST_ID);
      if (!isFine) return BAD_REQUEST;
      const reply = await notes.need(ids);
      const { nativeLang } = await loadSettings();
      return notesFor(nativeLang, reply, translateBatch);
    },
  });
