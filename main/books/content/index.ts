// Books: public-domain ones from the libraries' shelves, and any that the learner owns as a file.

export { BookFileFailure } from './bookFileFailure';
export { chapterSentences } from './chapters/chapterSentences';
export { charsOf } from './chapters/cutIntoChapters';
export { parseBookFile } from './files/parseBookFile';
export { LARGEST_BOOK_BYTES } from './largestBook';
export { type Library, readLibraryText } from './libraries/readLibraryText';
export { aozoraShelf } from './shelves/aozoraShelf';
export { parseArchiveShelf } from './shelves/archiveShelf';
export { isLocalBookId, readBookRef } from './shelves/bookRef';
export { parseGutendex } from './shelves/gutendexShelf';
export {
  aozoraFileUrl,
  archiveShelfUrl,
  gutenbergTextUrl,
  gutendexUrl,
  isShelfLanguage,
  librivoxBookUrl,
  librivoxRssUrl,
  type ShelfLanguage,
} from './shelves/libraryAddresses';
export { type LibrivoxBook, parseLibrivoxBook } from './shelves/librivoxBook';
export { loadLibrivoxIndex } from './shelves/librivoxIndex';
export { EMPTY_SHELF, withoutArchive } from './shelves/shelf';
export { mergeShelf } from './shelves/shelfOrder';
