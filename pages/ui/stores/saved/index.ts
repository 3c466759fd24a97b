// What the learner keeps, as screens show it.

export { chineseMeaning, loadChineseGlosses } from './chineseMeaning';
export { useClipCount, useClips } from './clipLists';
export { lacksMeaning, listExplainedWords } from './explainedWords';
export { markLineSeen } from './linesSeen';
export { savedItems, unsave, useNewLines, useSavedCount, useSavedItems } from './savedItems';
export { useSavedAnalyses } from './savedLineAnalyses';
export { useSavedLinesByItem } from './savedLinesByItem';
export {
  highlightCss,
  markSavedWords,
  savedJapaneseLemmas,
  useSavedLemmas,
} from './savedWordMarks';
