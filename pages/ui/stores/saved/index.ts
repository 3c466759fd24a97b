// What the learner keeps, as screens show it.
export { useClipCount, useClips } from './clipLists';
export { canBeAnalysed, useSavedAnalyses } from './lineAnalyses';
export {
  type SavedItems,
  savedItems,
  unsave,
  useNewLines,
  useSavedCount,
  useSavedItems,
} from './savedItems';
export {
  highlightCss,
  markSavedWords,
  savedBlocksOf,
  savedJapaneseLemmas,
  useSavedLemmas,
} from './savedWordMarks';
