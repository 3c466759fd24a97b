// What the learner keeps: lines, words, clips.
export { LineTranslation } from './LineTranslation';
export { SavedLineRow } from './SavedLineRow';
export { type SavedItems, useSavedItems } from './savedItems';
export { type SavedLinesByItem, useSavedLinesByItem } from './savedLinesByItem';
export { useSavedAnalyses } from './useSavedAnalyses';
