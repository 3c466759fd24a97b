export { lineRecordOf, linesByCue } from './lineRecord';
export { createSavedThings, type SavedThings } from './savedThings';
export { openSavedLine, openSavedWord, openSpot } from './spots';
