// What the learner keeps: lines, words, clips.
export { LineTranslation } from './LineTranslation';
export { SavedLineRow } from './SavedLineRow';
