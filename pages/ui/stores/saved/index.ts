// What the learner keeps, as screens show it.
export { useClipCount, useClips } from './clipLists';
export { useSavedAnalyses } from './lineAnalyses';
export { savedItems, unsave, useNewLines, useSavedCount, useSavedItems } from './savedItems';
export {
  highlightCss,
  markSavedWords,
  savedJapaneseLemmas,
  useSavedLemmas,
} from './savedWordMarks';
