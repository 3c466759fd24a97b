/*
 * Describes the calls by which pages browse books, read them chapter by chapter and manage
 * imported ones.
 */
import type {
  AudioBook,
  BookImportResult,
  BookRef,
  ChapterOutline,
  LocalBook,
  ShelfPage,
} from '../../../reader/records';
import { call } from '../../channel';

/**
 * Argument and result types vanish at run time, leaving `kind` and `name`. Where a result may be
 * null, callers must handle that apart from an empty list.
 */
export const books = {
  bookShelf: call<[language: string, page: number, words?: string], ShelfPage | null>(
    'reader:bookShelf',
  ),
  bookAudio: call<[librivoxId: number], AudioBook | null>('reader:bookAudio'),
  bookOutline: call<[book: BookRef, title: string], readonly ChapterOutline[] | null>(
    'reader:bookOutline',
  ),
  /** The chapter's sentences. */
  bookChapter: call<[book: BookRef, title: string, chapterIndex: number], readonly string[] | null>(
    'reader:bookChapter',
  ),
  localBooks: call<[], readonly LocalBook[]>('reader:localBooks'),
  /** Asks for the files; null when none was chosen. */
  bookImport: call<[], BookImportResult | null>('reader:bookImport'),
  bookRemove: call<[bookId: string]>('reader:bookRemove'),
};
