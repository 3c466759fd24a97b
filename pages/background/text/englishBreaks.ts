import { createResultCache } from '../../../src/storage/resultCache';
import {
  computeEnglishBreaks,
  createEnglishBreaks,
  type EnglishBreaks,
  type EnglishBreaksService,
} from '../../../src/text/senseGroups';
import type { RequestTable } from '../routeMessages';

export const createPageEnglishBreaks = (): EnglishBreaksService =>
  createEnglishBreaks(
    createResultCache<readonly EnglishBreaks[]>('kiv-en-breaks'),
    computeEnglishBreaks,
  );

export const englishBreaksRequests = (service: EnglishBreaksService): RequestTable => ({
  EN_BREAKS: ({ lines }) => service.englishBreaks(lines),
});
