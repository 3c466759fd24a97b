// What is remembered of the things that were opened: books, episodes, lines.
export {
  bookItemKey,
  loadFullTitle,
  openedBookOf,
  parseBookItemKey,
  putShelfBook,
  removeShelfBook,
  type ShelfEntry,
  shelfEntryOf,
  updateShelfLine,
  useBookShelf,
} from './bookShelf';
export { chineseMeaning, loadChineseGlosses } from './chineseMeaning';
export { lacksMeaning, listExplainedWords } from './explainedWords';
export {
  episodeOfItem,
  itemKeyForEpisode,
  linkItemEpisode,
  moveItemEpisodes,
  readItemEpisodeIds,
} from './itemEpisodes';
export { linesSeen, markLineSeen } from './linesSeen';
export { moveKeys } from './moveKeys';
export { isPreview, previewKey } from './previewKey';
export { savedLinesByItem, useSavedLinesByItem } from './savedLinesByItem';
export { addTimeMark, moveTimeMarks, takeTimeMarks, useTimeMarks } from './timeMarks';
export {
  isOwnLanguage,
  translateLongText,
  translateSavedLine,
  translateSavedWord,
  translationOfLine,
} from './translateSavedLine';
