import {
  aozoraShelf,
  archiveShelfUrl,
  EMPTY_SHELF,
  gutendexUrl,
  isShelfLanguage,
  loadLibrivoxIndex,
  mergeShelf,
  parseArchiveShelf,
  parseGutendex,
  withoutArchive,
} from '../../../src/reader/books';
import type { ShelfPage } from '../../../src/reader/records';
import type { AnswerTo } from './keptAnswers';

const FRESH_MS = 86_400_000;
/** How long the slower side is waited for once another has come. */
const GRACE_MS = 2500;
/** How long an archive that failed is left alone. */
const RETRY_MS = 120_000;

interface ShelvesDeps {
  /** Null when the source answers with an error. */
  readonly text: (url: string) => Promise<string | null>;
  readonly answerTo: AnswerTo;
  readonly now: () => number;
  readonly graceMs?: number;
}

const NO_TEXTS = '{"results":[]}';

const readText = (stored: unknown) => (typeof stored === 'string' ? stored : null);

/** The side's answer, or null when it takes too long after another side has something to show. */
function inTime<T>(
  side: Promise<T | null>,
  others: readonly Promise<unknown>[],
  graceMs: number,
): Promise<T | null> {
  return new Promise((resolve, reject) => {
    let isDone = false;
    let timer: NodeJS.Timeout | undefined;
    side.then(resolve, reject).finally(() => {
      isDone = true;
      clearTimeout(timer);
    });
    for (const other of others) {
      other.then(
        (content) => {
          if (content !== null && !isDone) timer ??= setTimeout(resolve, graceMs, null);
        },
        () => undefined, // its own waiter hears of it
      );
    }
  });
}

/** The public-domain books of a language: recordings and texts, one page after another. */
export function createShelves({ text, answerTo, now, graceMs = GRACE_MS }: ShelvesDeps) {
  /** When it last failed; null since it answers. Without it there are no recordings, and no covers. */
  let archiveFailedAt: number | null = null;
  /** The last page of texts, by language and words: the catalogue refuses pages behind it. */
  const lastTextPages = new Map<string, number>();

  async function askArchive(url: string): Promise<string | null> {
    const answer = await text(url).catch((error) => {
      archiveFailedAt = now();
      throw error;
    });
    archiveFailedAt = answer === null ? now() : null;
    return answer;
  }

  /** Kept shelves ask nobody, so they would never notice that the archive is back. */
  async function lookForArchive(url: string): Promise<void> {
    if (archiveFailedAt === null || now() - archiveFailedAt < RETRY_MS) return;
    archiveFailedAt = now();
    await inTime(
      askArchive(url).catch(() => null),
      [Promise.resolve(true)],
      graceMs,
    );
  }

  return async function shelf(
    language: string,
    page: number,
    words = '',
  ): Promise<ShelfPage | null> {
    if (!isShelfLanguage(language)) return EMPTY_SHELF;
    const term = words.trim().toLowerCase();
    const tail = `${language}:${page}:${term}`;
    const index = loadLibrivoxIndex();
    const archiveUrl = archiveShelfUrl(language, page, words);

    const recordings = answerTo({
      key: `shelf-audio:${tail}`,
      freshMs: FRESH_MS,
      read: readText,
      async load() {
        const answer = await askArchive(archiveUrl);
        // Only what can be read is kept for a day.
        if (answer !== null) parseArchiveShelf(answer, await index);
        return answer;
      },
    });
    const hasTexts = page <= (lastTextPages.get(`${language}:${term}`) ?? page);
    const texts = hasTexts
      ? answerTo({
          key: `shelf-ebook:${tail}`,
          freshMs: FRESH_MS,
          read: readText,
          async load() {
            const answer = await text(gutendexUrl(language, page, words));
            if (answer !== null) parseGutendex(answer, await index);
            return answer;
          },
        })
      : null;
    const japanese = language === 'ja' ? aozoraShelf(page, words) : EMPTY_SHELF;
    const atOnce = japanese.books.length > 0 ? [Promise.resolve(japanese)] : [];

    const [audioJson, textJson] = await Promise.all([
      inTime(recordings, texts ? [texts, ...atOnce] : atOnce, graceMs),
      texts ? inTime(texts, [recordings, ...atOnce], graceMs) : NO_TEXTS,
    ]);
    const hasNoTexts = texts === null || textJson === null;
    if (audioJson === null && hasNoTexts && atOnce.length === 0) return null;

    const audio = audioJson === null ? EMPTY_SHELF : parseArchiveShelf(audioJson, await index);
    const ebooks = textJson === null ? EMPTY_SHELF : parseGutendex(textJson, await index);
    if (texts && textJson !== null) {
      if (ebooks.more) lastTextPages.delete(`${language}:${term}`);
      else lastTextPages.set(`${language}:${term}`, page);
    }
    const merged = mergeShelf(audio, {
      books: [...japanese.books, ...ebooks.books],
      more: japanese.more || ebooks.more,
    });
    if (audioJson !== null) await lookForArchive(archiveUrl);
    const isArchiveDown = archiveFailedAt !== null;
    const found = isArchiveDown ? withoutArchive(merged) : merged;
    // Recordings that were left out are back when the archive is.
    const isPartial = isArchiveDown || audioJson === null || textJson === null;
    return isPartial ? { ...found, partial: true } : found;
  };
}
