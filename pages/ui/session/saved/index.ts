export { lineRecordOf, linesByCue } from './lineRecord';
export { createSavedThings, type SavedThings } from './savedThings';
export { openSavedWord, openSpot } from './spots';
