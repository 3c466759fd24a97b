// What the host keeps of an article or a chapter, as the reader opens it.
import type { Bridge } from '../../../src/bridge/channels';
import { localize } from '../../../src/i18n';
import type { BookRef } from '../../../src/reader/records';
import { toSentences } from '../../../src/reader/text';
import { normalizeLangCode } from '../../../src/settings/languagesToStudy';
import type { Spot } from '../frame';
import { articleMinutesLabel, formatItemDate, readingMinutesLabel } from '../items';
import {
  bookItemKey,
  openedBookOf,
  parseBookItemKey,
  putShelfBook,
  type ShelfEntry,
} from '../stores/begunBooks';
import { feedLangScope, readLangChoice } from '../stores/chosenCaptions';
import type { ArticleDoc } from './aloud/articleReader';
import {
  isSavedLine,
  lineLeftIn,
  lineLeftInChapter,
  lineOfSpot,
  lineOfSummary,
} from './lineToBeginAt';

export interface OpenedText {
  readonly doc: ArticleDoc;
  /** The language it is written in; null where nobody knows. */
  readonly lang: string | null;
  /** The learner has read it to its end before. */
  readonly isFinished?: boolean;
  /** How many of its lines were read before, on any machine. */
  readonly linesRead?: number;
}

type Reader = Bridge['reader'];

/** Null where the article is gone, or the place in it. */
export async function loadArticle(
  reader: Pick<Reader, 'item' | 'article'>,
  key: string,
  spot: Spot,
): Promise<OpenedText | null> {
  const [item, article] = await Promise.all([reader.item(key), reader.article(key)]);
  if (!item) return null;
  const { title, sourceTitle, sourceKey, link, imageUrl, publishedAt, language } = item;
  const scope = feedLangScope(key, sourceKey, sourceTitle);
  const choice = await readLangChoice(scope).catch(() => null);
  const lang = choice?.lang ?? normalizeLangCode(language ?? article.lang);
  const common = { key, title, source: sourceTitle, link, cover: imageUrl };
  const date = [formatItemDate(publishedAt)].filter(Boolean);
  if (!article.full) {
    // A summary has no lines of its own.
    const lines = article.text.split(/(?<=[。！？])/).flatMap(toSentences);
    const startLine = lineOfSummary(lines, spot);
    if (lines.length === 0 || startLine < 0) return null;
    const { why } = article;
    return { lang, doc: { ...common, lines, startLine, when: date, summary: true, why } };
  }

  const lines = article.text.split('\n');
  return {
    lang,
    isFinished: item.finishedAt !== null,
    linesRead: item.positionSec,
    doc: {
      ...common,
      lines,
      images: article.images,
      startLine: lineOfSpot(lines, spot) ?? lineLeftIn(item),
      when: [...date, articleMinutesLabel({ title, articleChars: article.text.length })],
    },
  };
}

/** Where a book's text can be seen on the web. */
function bookPage(text: BookRef): string | null {
  if ('gutenberg' in text) return `https://www.gutenberg.org/ebooks/${text.gutenberg}`;
  return 'aozora' in text ? text.aozora : null;
}

/** The shelf knows the book; without a spot it goes on where it was left. Null where it is gone. */
export async function loadChapter(
  reader: Pick<Reader, 'bookOutline' | 'bookChapter'>,
  key: string,
  spot: Spot,
): Promise<OpenedText | null> {
  const place = parseBookItemKey(key);
  const entry = place && (await openedBookOf(place.bookId));
  const text = entry?.book.text;
  if (!place || !text) return null;
  const { book, lang } = entry;
  const { chapter } = place;
  const [outline, lines] = await Promise.all([
    reader.bookOutline(text, book.title),
    reader.bookChapter(text, book.title, chapter),
  ]);
  const part = outline?.[chapter];
  if (!outline || !part || !lines?.length) return null;
  const startLine = Math.min(
    lineOfSpot(lines, spot) ?? lineLeftInChapter(entry, chapter),
    lines.length - 1,
  );
  if (!isSavedLine(spot)) {
    await putShelfBook(book, lang, Date.now(), { chapter, line: startLine });
  }
  return {
    lang,
    doc: chapterDoc(entry, text, outline.length, { ...part, chapter, lines, startLine }),
  };
}

function chapterDoc(
  { book: { id, title, author }, lang }: Pick<ShelfEntry, 'book' | 'lang'>,
  text: BookRef,
  count: number,
  chapter: {
    readonly title: string;
    readonly chars: number;
    readonly chapter: number;
    readonly lines: readonly string[];
    readonly startLine: number;
  },
): ArticleDoc {
  const { chapter: index, lines, startLine, chars } = chapter;
  const place = count > 1 ? [`${index + 1} / ${count}`] : [];
  return {
    key: bookItemKey(id, index),
    title: count > 1 ? chapter.title || localize(`第 ${index + 1} 部分`) : title,
    source: title,
    by: author,
    link: bookPage(text),
    lines,
    startLine,
    cover: null,
    when: [...place, readingMinutesLabel(chars, lang)],
  };
}
