/*
 * Builds the service that finds sense groups in English lines, with a result cache of its own.
 */
import { createResultCache } from '../../../src/storage/resultCache';
import {
  computeEnglishBreaks,
  createEnglishBreaks,
  type EnglishBreaks,
  type EnglishBreaksService,
} from '../../../src/text/senseGroups';

export const createPageEnglishBreaks = (): EnglishBreaksService =>
  createEnglishBreaks(
    createResultCache<readonly EnglishBreaks[]>('kiv-en-breaks'),
    computeEnglishBreaks,
  );
