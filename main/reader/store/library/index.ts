/*
 * Writes feeds, read marks and transcript lines to the database and keeps the search index in step
 * with them. Every write waits its turn in one serial queue, and long ones are cut into short
 * transactions with pauses between, so that other users of the file get in. Since a run can be
 * killed between two slices, each write leaves a state that mend can recognise and complete.
 */
import type { Database } from '../../../../src/data/database';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import type { Library } from '../readerStore';
import { isOpen, openSince } from '../unread';
import { createItemLists } from './itemLists';
import { createFeedWriter } from './saveFeed';
import { createSearch } from './search';
import { createSearchIndex, INDEXED_TEXTS } from './searchIndex';

/** The host writes to the same file meanwhile and must never wait long for its turn. */
const SLICE_MS = 8;
const PAUSE_MS = 4;

/**
 * Waiting on a timer also gives the event loop back, so a search that has come in can be answered
 * between two slices.
 */
const pause = () => new Promise((resolve) => setTimeout(resolve, PAUSE_MS));

export interface LibraryJobs extends Library {
  /** Completes what a killed run left half done. */
  mend(): Promise<void>;
}

/** Feeds with their search index, over a connection of its own. */
export function createLibrary(db: Database, now: () => number = Date.now): LibraryJobs {
  const feeds = createFeedWriter(db, now);
  const index = createSearchIndex(db);
  // Searches slip in between the slices of a write; another write waits.
  const write = createSerialQueue();

  const isStored = db.prepare('select 1 from sources where key = ?');
  const markBrowsed = db.prepare('insert or replace into browsed_sources (key, at) values (?, ?)');
  const isBrowsed = db.prepare('select 1 from browsed_sources where key = ?');
  const removeSource = db.prepare('delete from sources where key = ?');
  // The second parameter narrows the list to one source; null takes the entries of all.
  const open = db.prepare(`
    select i.key from items i where ${isOpen('i')} and (?2 is null or i.source_key = ?2)`);
  const read = db.prepare('update items set read_at = ? where key = ?');
  const indexed = db.prepare(`
    select r.id, f.title, f.body from search_rows r join ${INDEXED_TEXTS} f on f.id = r.id
    where r.kind = ? and r.key = ? and r.ms = 0`);
  const sourceText = db.prepare(`
    select key, title, coalesce(author, '') || ' ' || description as body from sources
    where key = ?`);
  const itemText = db.prepare(`
    select source_key, title, summary as body from items where key = ?`);
  const linesOf = db.prepare(`
    select r.id, r.ms, f.body from search_rows r join ${INDEXED_TEXTS} f on f.id = r.id
    where r.kind = 'line' and r.key = ?`);
  const rowsOfSource = db.prepare('select id from search_rows where source = ?');
  const missingSources = db.prepare(`
    select key from sources s
    where not exists (select 1 from search_rows where kind = 'source' and key = s.key)`);
  const missingItems = db.prepare(`
    select key from items i
    where not exists (select 1 from search_rows where kind = 'item' and key = i.key)`);
  const lostSources = db.prepare(`
    select distinct source from search_rows where source not in (select key from sources)`);

  /** Works through a list in short transactions. */
  async function inSlices<T>(list: readonly T[], run: (entry: T) => void) {
    for (let at = 0; at < list.length; ) {
      if (at > 0) await pause();
      db.transaction(() => {
        const end = performance.now() + SLICE_MS;
        do run(list[at++] as T);
        while (at < list.length && performance.now() < end);
      });
    }
  }

  /** Takes texts out of the index that are no longer true; `addText` puts the new ones in. */
  function dropOutdated(kind: 'source' | 'item', key: string) {
    // When the source or item itself is gone, text is undefined and differs from the indexed row,
    // which is then removed too.
    const text = (kind === 'source' ? sourceText : itemText).get(key);
    const row = indexed.get(kind, key);
    if (row && (row.title !== text?.title || row.body !== text?.body)) index.remove(Number(row.id));
  }

  function addText(kind: 'source' | 'item', key: string) {
    const text = (kind === 'source' ? sourceText : itemText).get(key);
    // An entry that is still indexed is left as it is, so running this again is harmless. One that
    // was deleted between two slices is passed over.
    if (!text || indexed.get(kind, key)) return;
    const source = kind === 'source' ? key : String(text.source_key);
    index.add({ key, kind, source, title: String(text.title), body: String(text.body) });
  }

  const dropRowsOf = (source: string) =>
    inSlices(rowsOfSource.all(source), ({ id }) => index.remove(Number(id)));

  async function save(
    isTrial: boolean,
    ...[key, url, feed, meta]: Parameters<Library['saveFeed']>
  ) {
    // Outdated texts leave the index in the same transaction that stores the feed. A run killed
    // afterwards therefore leaves texts missing, which mend can find, and not old ones that look
    // complete.
    const changed = db.transaction(() => {
      // This has to be asked before the feed is saved, since the source is stored afterwards
      // either way.
      const isNew = isStored.get(key) === undefined;
      const keys = feeds.save(key, url, feed, meta);
      // A trial look marks a source that is new or already marked, and renews its time. One that
      // was stored without a mark stays unmarked.
      if (isTrial && (isNew || isBrowsed.get(key))) markBrowsed.run(key, now());
      dropOutdated('source', key);
      for (const itemKey of keys) dropOutdated('item', itemKey);
      return keys;
    });
    // The undefined at the front stands for the source itself, which is indexed before its items.
    await inSlices([undefined, ...changed], (itemKey) =>
      itemKey === undefined ? addText('source', key) : addText('item', itemKey),
    );
  }

  return {
    saveFeed: (...feed) => write(() => save(false, ...feed)),
    saveBrowsed: (...feed) => write(() => save(true, ...feed)),
    removeSource: (key) =>
      write(async () => {
        // With the source deleted first, rows left by a killed run belong to no stored source, and
        // that is how lostSources finds them.
        removeSource.run(key);
        await dropRowsOf(key);
      }),
    markAllRead: (sourceKey) =>
      write(() => {
        // One time serves both to choose the open entries and to mark them, however many slices
        // the marking takes.
        const at = now();
        return inSlices(open.all(openSince(at), sourceKey ?? null), ({ key }) =>
          read.run(at, String(key)),
        );
      }),
    indexLines: (itemKey, source, cues) =>
      write(() =>
        db.transaction(() => {
          // A line is known by its rounded time and its text: a cue that begins at 1499.6 with
          // "Hello" is looked up as "1500 Hello". A changed time or wording makes it a new line.
          const old = new Map(
            linesOf.all(itemKey).map(({ id, ms, body }) => [`${ms} ${body}`, Number(id)]),
          );
          for (const { begin, text } of cues) {
            const ms = Math.round(begin);
            // Lines that stay keep their rows: row numbers that only grow make searching slow.
            if (old.delete(`${ms} ${text}`)) continue;
            index.add({ key: itemKey, kind: 'line', source, ms, title: '', body: text });
          }
          // Matched lines were taken out of the map above, so what remains is no longer in the
          // cues. An empty list of cues clears the item's lines.
          for (const id of old.values()) index.remove(id);
        }),
      ),
    mend: () =>
      write(async () => {
        // Rows of lost sources go first, then sources and items without a row are indexed. All of
        // it is one turn in the queue, so a feed saved meanwhile waits until the end.
        for (const { source } of lostSources.all()) await dropRowsOf(String(source));
        await inSlices(missingSources.all(), ({ key }) => addText('source', String(key)));
        await inSlices(missingItems.all(), ({ key }) => addText('item', String(key)));
      }),
    ...createItemLists(db, now),
    ...createSearch(db),
  };
}
