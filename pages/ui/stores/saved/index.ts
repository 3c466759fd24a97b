// What the learner keeps, as screens show it.
export { useClipCount, useClips } from './clipLists';
export { savedItems, unsave, useNewLines, useSavedCount, useSavedItems } from './savedItems';
export { useSavedAnalyses } from './savedLineAnalyses';
export {
  highlightCss,
  markSavedWords,
  savedJapaneseLemmas,
  useSavedLemmas,
} from './savedWordMarks';
