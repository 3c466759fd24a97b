import { isTextList } from '../../../src/outsideData/checks';
import { BAD_REQUEST, forPages, type RequestTable } from '../routeMessages';
import type { ExplainNotes } from './explainNotes';

const MOST_IDS = 300;
const LONGEST_ID = 80;

export const explainRequests = (notes: ExplainNotes): RequestTable =>
  forPages({
    EXPLAIN_NEED({ ids }) {
      const isFine =
        isTextList(ids) && ids.length <= MOST_IDS && ids.every((id) => id.length <= LONGEST_ID);
      return isFine ? notes.need(ids) : BAD_REQUEST;
    },
  });
