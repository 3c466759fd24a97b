export { lineRecordOf, linesByCue } from './lineRecord';
export { openSavedLine, openSavedWord, openSpot } from './openSaved';
export { createSavedThings, type SavedThings } from './savedThings';
