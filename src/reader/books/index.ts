// Books: public-domain ones from the libraries' shelves, and any that the learner owns as a file.
export { joinDangling } from './chapters/joinLines';
export { type BookChapter, charsOf, toChapters } from './chapters/toChapters';
export { BookFileFailure, type BookFileReason } from './files/bookFileFailure';
export { BOOK_EXTENSIONS, type BookFormat } from './files/fileNames';
export { parseBookFile } from './files/parseBookFile';
export type { ParsedBook } from './files/parsedBook';
export { aozoraText } from './libraries/aozora';
export { stripGutenberg } from './libraries/gutenberg';
