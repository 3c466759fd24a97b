export { ANKI_EXPORT_HELP, ankiExportText, exportSavedWords } from './ankiExport';
export { backfillSavedLineTexts, backfillSavedWordSentences } from './fillMissingTexts';
export { type LookupSpot, recordLookup } from './lookupCounts';
export { moveSaved } from './moveSaved';
export {
  backfillLineTexts,
  followSavedLines,
  isSavedLine,
  LINE_PLATFORMS,
  LINES_KEY,
  type LinePlatform,
  type LineToKeep,
  langOfSavedLine,
  listSavedLines,
  removeSavedLine,
  type SavedLine,
  savedLines,
  storeSavedLine,
  watchSavedLineCount,
} from './savedLines';
export { newestFirst } from './savedList';
export {
  beginWithSavedLines,
  firstSegment,
  type SavedSegment,
  savedSegment,
} from './savedTabAtFirst';
export {
  backfillSavedSentences,
  followSavedWords,
  headOf,
  heardAt,
  isSavedWord,
  isWordOnCard,
  listSavedWords,
  removeSavedWord,
  removeWordOnCard,
  type SavedWord,
  savedWordId,
  savedWords,
  saveWord,
  type WordOnCard,
  watchSavedWordCount,
} from './savedWords';
export { sentenceAround } from './sentenceAround';
export { savedLineSourceUrl } from './sourceAddress';
export {
  followStuckLines,
  listStuckLines,
  recordStuckCue,
  removeStuckLine,
  type StuckLine,
} from './stuckLines';
export { isPauseToThink, type StuckKind } from './whenStuck';
