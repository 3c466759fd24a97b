/*
 * Answers searches over sources, items and transcript lines, and reads stored transcripts back.
 * Full search takes ids and texts from the search index, then looks each hit's key up in the live
 * tables, so a hit whose row is gone drops out. Title search reads the live tables directly, and
 * body search walks the line rows in id ranges that the caller steps through with a cursor.
 * Nothing is written here, and the only state shared between calls is the prepared statements. The
 * methods return promises but never await, so the database work is done before the call returns.
 */
import { cutLine } from '../../../src/core/cutLines';
import { shownDescription, shownName } from '../../../src/reader/longestShownTexts';
import { quoteOf } from '../../../src/reader/quoteOnCard';
import type { FoundItem, FoundSource, ItemKind, SearchLine } from '../../../src/reader/records';
import {
  EXPRESSIONS_COUNTED_IN,
  INDEXED_LENGTH,
  MOST_SEARCH_HITS,
} from '../../../src/reader/searchLimitsAndPauses';
import type { Database, SqlRow } from '../../data/database';
import type { StoreJobs } from '../readerStore';
import { textOrNull } from '../values';
import { INDEXED_TEXTS } from './searchIndex';
import { createWordQuery } from './shortWords';

/** Row ids in one page of a search without the index. */
const SEARCH_SCAN = 2000;

const ITEM = `
  i.key, i.source_key, i.title, i.summary, i.kind, s.title as source_title,
  s.image_url as source_image, b.key is not null as is_tried`;
/**
 * The inner join drops an item without a source row; the left join keeps sources that are not in
 * `browsed_sources`, with `is_tried` 0.
 */
const ITEM_TABLES = `
  items i join sources s on s.key = i.source_key left join browsed_sources b on b.key = s.key`;
const SOURCE = 's.key, s.title, s.image_url, b.key is not null as is_tried';
const SOURCE_TABLES = 'sources s left join browsed_sources b on b.key = s.key';

const foundSource = (row: SqlRow): FoundSource => ({
  key: String(row.key),
  title: shownName(String(row.title)),
  imageUrl: textOrNull(row.image_url),
});

const foundItem = (row: SqlRow): FoundItem => ({
  key: String(row.key),
  sourceKey: String(row.source_key),
  title: shownName(String(row.title)),
  summary: shownDescription(String(row.summary)),
  kind: row.kind as ItemKind,
  sourceTitle: shownName(String(row.source_title)),
  sourceImage: textOrNull(row.source_image),
});

/** Nobody subscribed to what was merely tried. */
const isOwn = (row: SqlRow) => row.is_tried !== 1;

type Search = Pick<
  StoreJobs,
  'search' | 'searchTitles' | 'searchBodyPage' | 'quotes' | 'lines' | 'lineSample'
>;

export function createSearch(db: Database): Search {
  const byIndex = db.prepare(`
    select r.key, r.ms, f.body from search_fts f join search_rows r on r.id = f.rowid
    where search_fts match ? and r.kind = ? order by rank limit ${MOST_SEARCH_HITS}`);
  // Title and body reuse the same numbered patterns, so the plain `?` for the kind takes the next
  // number and must be passed after the words.
  const byPattern = createWordQuery(
    db,
    (holds) => `
      select r.key, r.ms, f.body from search_rows r join ${INDEXED_TEXTS} f on f.id = r.id
      where (${holds('f.title')} or ${holds('f.body')}) and r.kind = ?
      order by r.id limit ${MOST_SEARCH_HITS}`,
  );
  // The limit applies before tried sources are filtered out, so fewer than the limit may come back
  // although more would match.
  const sourcesNamed = createWordQuery(
    db,
    (holds) => `
      select ${SOURCE} from ${SOURCE_TABLES} where ${holds('s.title')} limit ${MOST_SEARCH_HITS}`,
  );
  const itemsNamed = createWordQuery(
    db,
    (holds) => `
      select ${ITEM} from ${ITEM_TABLES} where ${holds('i.title')} limit ${MOST_SEARCH_HITS}`,
  );
  // Needs no limit, because the id range bounds it. The lower end is exclusive and the upper one
  // inclusive, so pages that share a border neither repeat nor skip a row.
  const linesBetween = createWordQuery(
    db,
    (holds) => `
      select r.key, r.ms, f.body from search_rows r join ${INDEXED_TEXTS} f on f.id = r.id
      where ${holds('f.body')} and r.kind = 'line' and r.id > ? and r.id <= ? order by r.id`,
  );
  const findSource = db.prepare(`select ${SOURCE} from ${SOURCE_TABLES} where s.key = ?`);
  const findItem = db.prepare(`select ${ITEM} from ${ITEM_TABLES} where i.key = ?`);
  // By id, from the end: the other indexes know no order of ids.
  const lastLine = db.prepare(`
    select id from search_rows not indexed where kind = 'line' order by id desc limit 1`);
  const sample = db.prepare(`
    select r.key, r.source, r.ms, f.body
    from search_rows r not indexed join ${INDEXED_TEXTS} f on f.id = r.id
    where r.kind = 'line' order by r.id desc limit ${EXPRESSIONS_COUNTED_IN}`);
  // Lines that begin at the same time follow their row ids, which keeps the order fixed.
  const linesOf = db.prepare(`
    select r.ms, f.body from search_rows r join ${INDEXED_TEXTS} f on f.id = r.id
    where r.kind = 'line' and r.key = ? order by r.ms, r.id`);

  // Counts code points, so an emoji outside the basic plane is one character, not two. Longer
  // words become one quoted phrase with inner quotes doubled: `say "hi"` is sent as `"say
  // ""hi"""`, and the index reads no operators in it. Index hits come by rank, pattern hits by row
  // id.
  const hitsOf = (kind: string, words: string) =>
    [...words].length < INDEXED_LENGTH
      ? byPattern(words, kind)
      : byIndex.all(`"${words.replaceAll('"', '""')}"`, kind);

  /** Rows that are still stored, in the order of the hits. */
  const stored = (hits: readonly SqlRow[], find: typeof findItem) =>
    hits.map((hit) => find.get(hit.key ?? null)).filter((row) => row !== undefined);

  // Lines of merely tried sources stay in, unlike sources and items.
  const foundLines = (hits: readonly SqlRow[]): SearchLine[] =>
    hits.flatMap((hit) => {
      const row = findItem.get(hit.key ?? null);
      if (!row) return [];
      const { key, sourceKey, title, summary, sourceTitle } = foundItem(row);
      const text = cutLine(String(hit.body));
      return { key, sourceKey, text, ms: Number(hit.ms), title, summary, sourceTitle };
    });

  const transcript = (itemKey: string) =>
    linesOf.all(itemKey).map(({ ms, body }) => ({ ms: Number(ms), text: cutLine(String(body)) }));

  return {
    async search(typed) {
      const words = typed.trim();
      // Without this, blank input would become the pattern `%%`, which matches every text.
      if (!words) return { sources: [], items: [], lines: [] };
      return {
        sources: stored(hitsOf('source', words), findSource).filter(isOwn).map(foundSource),
        items: stored(hitsOf('item', words), findItem).filter(isOwn).map(foundItem),
        lines: foundLines(hitsOf('line', words)),
      };
    },
    async searchTitles(typed) {
      const words = typed.trim();
      if (!words) return { sources: [], items: [], lines: [] };
      return {
        sources: sourcesNamed(words).filter(isOwn).map(foundSource),
        items: itemsNamed(words).filter(isOwn).map(foundItem),
        lines: [],
      };
    },
    async searchBodyPage(typed, cursor) {
      const words = typed.trim();
      // `done` ends a caller's paging at once; the cursor stays where it was.
      if (!words) return { lines: [], cursor, done: true };
      const start = Math.max(0, cursor);
      // From cursor 0 the page covers ids 1 to 2000 and hands back 2000; the next covers 2001 to
      // 4000. A page may hold no lines and still not be the last, so callers must go by `done`.
      // With no lines stored, the last id counts as 0 and the first page is done.
      const end = start + SEARCH_SCAN;
      return {
        lines: foundLines(linesBetween(words, start, end)),
        cursor: end,
        done: end >= Number(lastLine.get()?.id ?? 0),
      };
    },
    async quotes(itemKeys) {
      const quotes: Record<string, string> = {};
      for (const key of itemKeys) {
        const quote = quoteOf(transcript(key).map(({ text }) => text));
        // An item without a quote gets no entry at all, so callers must expect missing keys.
        if (quote !== undefined) quotes[key] = quote;
      }
      return quotes;
    },
    lines: async (itemKey) => transcript(itemKey),
    // Newest rows first, across all items, up to the statement's limit.
    lineSample: async () =>
      sample.all().map((row) => ({
        key: String(row.key),
        source: String(row.source),
        ms: Number(row.ms),
        text: cutLine(String(row.body)),
      })),
  };
}
