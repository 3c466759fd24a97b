export {
  computeEnglishBreaks,
  createEnglishBreaks,
  type EnglishBreaksService,
} from './englishBreakService';
export type { EnglishBreaks } from './englishLines';
export {
  breaksFromSegments,
  loadPhraseBreaker,
  type PhraseBreaker,
  type PhraseLang,
} from './phraseBreaker';
export { assignSenseGroups, type GroupingOptions, senseLangOf } from './senseGroups';
