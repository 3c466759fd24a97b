// What the learner keeps, as screens show it.

export { chineseMeaning, loadChineseGlosses } from './chineseMeaning';
export { useClipCount, useClips } from './clipLists';
export { lacksMeaning, listExplainedWords } from './explainedWords';
export { markLineSeen, useNewLines } from './newLines';
export { savedItems, unsave, useSavedCount, useSavedItems } from './savedItems';
export { useSavedAnalyses } from './savedLineAnalyses';
export { useSavedLinesByItem } from './savedLinesByItem';
export {
  highlightCss,
  markSavedWords,
  savedJapaneseLemmas,
  useSavedLemmas,
} from './savedWordMarks';
