import { DAY_MS } from '../../src/core/days';
import type { ShelfPage } from '../../src/reader/records';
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
} from './content';
import type { AnswerTo } from './keptAnswers';

const LISTS_KEPT_MS = DAY_MS;
/** How long the slower side is waited for once another has come. */
const GRACE_MS = 2500;

interface ShelvesDeps {
  /** Null when the source answers with an error. */
  readonly text: (url: string) => Promise<string | null>;
  readonly answerTo: AnswerTo;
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
export function createFreeBooks({ text, answerTo, graceMs = GRACE_MS }: ShelvesDeps) {
  /** Recordings and their covers cannot be had either. */
  let isArchiveDown = false;
  /** The last page of texts, by language and words: the catalogue refuses pages behind it. */
  const lastTextPages = new Map<string, number>();

  return async function shelf(
    language: string,
    page: number,
    words = '',
  ): Promise<ShelfPage | null> {
    if (!isShelfLanguage(language)) return EMPTY_SHELF;
    const term = words.trim().toLowerCase();
    const tail = `${language}:${page}:${term}`;
    const index = loadLibrivoxIndex();

    const recordings = answerTo({
      key: `shelf-audio:${tail}`,
      freshMs: LISTS_KEPT_MS,
      read: readText,
      async load() {
        const answer = await text(archiveShelfUrl(language, page, words)).catch((error) => {
          isArchiveDown = true;
          throw error;
        });
        isArchiveDown = answer === null;
        // Only what can be read is kept for a day.
        if (answer !== null) parseArchiveShelf(answer, await index);
        return answer;
      },
    });
    const hasTexts = page <= (lastTextPages.get(`${language}:${term}`) ?? page);
    const texts = hasTexts
      ? answerTo({
          key: `shelf-ebook:${tail}`,
          freshMs: LISTS_KEPT_MS,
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
    const found = isArchiveDown ? withoutArchive(merged) : merged;
    // Recordings that were left out are back when the archive is.
    const isPartial = isArchiveDown || audioJson === null || textJson === null;
    return isPartial ? { ...found, partial: true } : found;
  };
}
