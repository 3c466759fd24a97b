/*
 * Fetches the text of a book, has it cut into chapters and serves outlines and single chapters
 * from that. A request looks first among the promises in memory, then in the cache on disk, and
 * then asks the source. Books that the learner brought skip the last two and come from local.
 * Calls for the same book share one promise, so opening the outline and a chapter together loads
 * the text once.
 */
import { isRecord, isTextList } from '../../src/outsideData/checks';
import { shownName } from '../../src/reader/longestShownTexts';
import type { BookChapter, BookRef, ChapterOutline } from '../../src/reader/records';
import { aozoraFileUrl, charsOf, gutenbergTextUrl, type Library } from './content';
import type { BookCache } from './keptAnswersOnDisk';

/**
 * Whole books are held in memory, so the number is kept small.
 */
const TEXTS_KEPT = 3;

export interface BookTextsDeps {
  /** Null when the source answers with an error. */
  readonly text: (url: string) => Promise<string | null>;
  /** Cuts a library's text into chapters. */
  readonly split: (
    library: Library,
    text: string,
    title: string,
  ) => Promise<readonly BookChapter[]>;
  /** The sentences of a chapter. */
  readonly sentences: (paras: readonly string[]) => Promise<readonly string[]>;
  /** The chapters of a book that the learner brought. */
  readonly local: (bookId: string) => Promise<readonly BookChapter[] | null>;
  readonly cache: BookCache | undefined;
}

/**
 * A single malformed chapter rejects the whole list. Load then fetches the text again instead of
 * serving a book with a gap, which would also shift the chapter numbers.
 */
export function readChapters(value: unknown): readonly BookChapter[] | null {
  const isChapter = (chapter: unknown): chapter is BookChapter =>
    isRecord(chapter) && typeof chapter.title === 'string' && isTextList(chapter.paras);
  if (!Array.isArray(value) || !value.every(isChapter)) return null;
  return value.map((chapter) => ({ ...chapter, title: shownName(chapter.title) }));
}

/**
 * The prefixes keep the sources apart: Gutenberg 12 is "gut:12", a local book with the id 12 is
 * "local:12". An Aozora book goes by its address.
 */
function keyOf(book: BookRef): string {
  if ('gutenberg' in book) return `gut:${book.gutenberg}`;
  return 'aozora' in book ? book.aozora : `local:${book.local}`;
}

/** The texts of books, chapter by chapter. */
export function createBookTexts({ text, split, sentences, local, cache }: BookTextsDeps) {
  // Holds promises, not results, so that a second call finds a load that is still under way.
  const texts = new Map<string, Promise<readonly BookChapter[] | null>>();

  async function loadGutenberg(id: number, title: string) {
    const book = await text(gutenbergTextUrl(id));
    return book ? split('gutenberg', book, title) : null;
  }

  async function loadAozora(address: string, title: string) {
    // An address with '/files/' is the text itself. Any other is a page that is fetched first to
    // find the address of the text in it.
    const isText = address.includes('/files/');
    const url = isText ? address : aozoraFileUrl((await text(address)) ?? '', address);
    const page = url && (await text(url));
    return page ? split('aozora', page, title) : null;
  }

  async function load(book: BookRef, title: string): Promise<readonly BookChapter[] | null> {
    if ('local' in book) return local(book.local);
    const key = `text:${keyOf(book)}`;
    const stored = readChapters((await cache?.read(key))?.value);
    // An empty list counts as nothing stored, and the source is asked.
    if (stored && stored.length > 0) return stored;
    const chapters = await ('gutenberg' in book
      ? loadGutenberg(book.gutenberg, title)
      : loadAozora(book.aozora, title));
    if (!chapters || chapters.length === 0) return null;
    // Not awaited: the chapters are ready, and the reader need not wait for the disk.
    void cache?.write(key, chapters);
    return chapters;
  }

  // The title is not part of the key. While a text is held, a call with another title gets the
  // chapters that were cut with the first one.
  function chaptersOf(book: BookRef, title: string): Promise<readonly BookChapter[] | null> {
    const key = keyOf(book);
    const known = texts.get(key);
    if (known) return known;
    // Turning a failure into null means that this promise never rejects, neither for those who
    // share it nor for the clean-up below.
    const loading = load(book, title).catch((error: unknown) => {
      console.warn('[Tessaline] 书的正文取不到：', key, error);
      return null;
    });
    texts.set(key, loading);
    void loading.then((chapters) => {
      // A failed or empty load is dropped so that the next call tries again. The comparison
      // matters when forget ran meanwhile and a newer load took the key: the old one must not
      // delete it.
      if (!chapters?.length && texts.get(key) === loading) texts.delete(key);
    });
    // A Map lists its keys in the order they were added, so with a, b, c and d the slice gives a,
    // and with three or fewer it gives nothing. Reading a text does not move it up. Callers
    // already waiting for a dropped text still get it.
    for (const oldest of [...texts.keys()].slice(0, -TEXTS_KEPT)) texts.delete(oldest);
    return loading;
  }

  return {
    async outline(book: BookRef, title: string): Promise<readonly ChapterOutline[] | null> {
      const chapters = await chaptersOf(book, title);
      if (!chapters?.length) return null;
      return chapters.map((chapter) => ({ title: chapter.title, chars: charsOf(chapter.paras) }));
    },
    /** The chapter's sentences. */
    async chapter(book: BookRef, title: string, at: number): Promise<readonly string[] | null> {
      // A number past the last chapter finds nothing and gives null, just as a book that could not
      // be loaded does.
      const chapter = (await chaptersOf(book, title))?.[at];
      return chapter ? sentences(chapter.paras) : null;
    },
    /** Forgets a text that was removed or has changed. */
    forget(book: BookRef): void {
      // Clears memory only; an entry in the cache on disk stays.
      texts.delete(keyOf(book));
    },
  };
}
