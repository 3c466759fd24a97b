// What the learner keeps: lines, words, clips.
export { LineTranslation } from './lines/LineTranslation';
export { SavedLineRow } from './lines/SavedLineRow';
export { savedRoom } from './savedRoom';
