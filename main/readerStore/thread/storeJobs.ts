/*
 * Does the long writes of the reader: saving, joining and removing sources, marking items read,
 * and keeping the search index in step. The writes pass through one serial queue, `write`, while
 * lists and searches go around it. Long work is cut into entries that `inSlices` runs in short
 * transactions, giving way to the host between them. A job can therefore be cut off halfway, and
 * `mend` compares the index with the stored sources and items to finish or clear what was left.
 */
import { refTimeOf } from '../../../src/core/referenceTime';
import { createSerialQueue } from '../../../src/state/serialQueue';
import type { Database } from '../../data/database';
import { giveWay, type Turns } from '../database/hostWritesFirst';
import { createFeedSteps } from '../feeds/feedSteps';
import { createKeyReader } from '../feeds/itemMoves';
import { createItemLists } from '../items/itemLists';
import { createAllRead } from '../items/markAllRead';
import type { StoreJobs } from '../readerStore';
import { createSearch } from '../search/search';
import { createSearchIndex, INDEXED_TEXTS } from '../search/searchIndex';
import { createSourceJoiner } from '../subscriptions/joinSources';

/** The longest that the host's writes to the same file wait for their turn. */
const SLICE_MS = 8;

export interface AllStoreJobs extends StoreJobs {
  /** Completes what a killed run left half done. */
  mend(): Promise<void>;
}

/** Feeds with their search index, over a connection of its own. */
export function createStoreJobs(db: Database, now: () => number, turns?: Turns): AllStoreJobs {
  const feedSteps = createFeedSteps(db, now);
  const index = createSearchIndex(db);
  const keyOf = createKeyReader(db);
  // Reading slips in between the slices of a write; another write waits.
  const write = createSerialQueue();

  const isStored = db.prepare('select 1 from sources where key = ?');
  const isBrowsed = db.prepare('select 1 from browsed_sources where key = ?');
  const markBrowsed = db.prepare('insert or replace into browsed_sources (key, at) values (?, ?)');
  const joiner = createSourceJoiner(db, index);
  const removeSource = db.prepare('delete from sources where key = ?');
  const allRead = createAllRead(db);
  const linesOf = db.prepare(`
    select r.id, r.ms, t.body from search_rows r join ${INDEXED_TEXTS} t on t.id = r.id
    where r.kind = 'line' and r.key = ?`);
  const rowsOfSource = db.prepare('select id from search_rows where source = ?');
  // The first select names the columns for both halves, so an item's summary arrives as `body`.
  const missing = db.prepare(`
    select 'source' as kind, key, key as source, title,
      coalesce(author, '') || ' ' || description as body from sources s
    where not exists (select 1 from search_rows where kind = 'source' and key = s.key)
    union all
    select 'item', key, source_key, title, summary from items i
    where not exists (select 1 from search_rows where kind = 'item' and key = i.key)`);
  const lostSources = db.prepare(`
    select distinct source from search_rows where source not in (select key from sources)`);

  /** Works through a list in short transactions. */
  async function inSlices<T>(list: readonly T[], run: (entry: T) => void) {
    // `at` moves on inside the transaction. A slice runs at least one entry, however long that
    // takes, so the loop always gets ahead. Entries of 3 ms each are checked after 3, 6 and 9 ms,
    // which makes three to a slice. The waiting happens between transactions, never within one.
    for (let at = 0; at < list.length; ) {
      if (at > 0) await giveWay(turns);
      db.transaction(() => {
        const end = performance.now() + SLICE_MS;
        do run(list[at++] as T);
        while (at < list.length && performance.now() < end);
      });
    }
  }

  // Goes by the source noted in the index rows themselves, so it also works after the source is
  // deleted.
  const dropRowsOf = (source: string) =>
    inSlices(rowsOfSource.all(source), ({ id }) => index.remove(Number(id)));

  async function joinSources() {
    for (const join of joiner.due()) {
      // The rows under the old key are dropped only after all steps of the join have run.
      await inSlices(joiner.steps(join), (step) => step());
      await dropRowsOf(join.from);
    }
  }

  return {
    saveFeed: (...feed) =>
      write(async () => {
        await inSlices(feedSteps(...feed), (step) => step());
        // This is the inner function and not the job of the same name, which would wait in `write`
        // for this very job to end.
        await joinSources();
      }),
    joinSources: () => write(joinSources),
    saveBrowsed: (key, url, feed, meta) =>
      write(async () => {
        // Asked before the first step stores the source. A new source and one already marked count
        // as trials, and the mark's time is renewed; a subscription is never marked by a look at
        // it.
        const isTrial = isStored.get(key) === undefined || isBrowsed.get(key) !== undefined;
        const [first, ...steps] = feedSteps(key, url, feed, meta);
        // The mark comes with the source, or it would be a subscription for a moment.
        const firstWithMark = () => {
          first?.();
          if (isTrial) markBrowsed.run(key, now());
        };
        await inSlices([firstWithMark, ...steps], (step) => step());
      }),
    removeSource: (key) =>
      write(async () => {
        const source = joiner.keyOf(key);
        db.transaction(() => {
          joiner.forget(source);
          removeSource.run(source);
        });
        // Comes after the transaction, as there may be many rows. If the run ends here, `mend`
        // finds them through `lostSources`.
        await dropRowsOf(source);
      }),
    markAllRead: (sourceKey) =>
      write(() => {
        // One time serves both for choosing the items and for marking them, however many slices
        // that takes.
        const at = now();
        return inSlices(allRead.keys(at, sourceKey), (key) => allRead.mark(at, key));
      }),
    indexLines: (itemKey, source, cues) =>
      write(() =>
        db.transaction(() => {
          // The whole transcript is exchanged in one transaction. `mend` looks only for sources
          // and items, so it would not notice lines that were half replaced.
          const key = keyOf(itemKey);
          // Some transcripts say the same twice at one time.
          const old = Map.groupBy(linesOf.all(key), ({ ms, body }) => `${ms} ${body}`);
          for (const cue of cues) {
            const { text } = cue;
            const ms = Math.round(refTimeOf(cue));
            // Each cue uses up one stored row with the same time and text, which then stays
            // untouched. With "yes" stored once at 1000 and said twice there now, the first cue
            // takes the row, and the second finds the list empty and is added.
            if (old.get(`${ms} ${text}`)?.shift()) continue;
            index.add({ key, kind: 'line', source, ms, title: '', body: text });
          }
          // Rows that no cue has claimed are no longer in the transcript.
          for (const { id } of [...old.values()].flat()) index.remove(Number(id));
        }),
      ),
    mend: () =>
      write(async () => {
        for (const { source } of lostSources.all()) await dropRowsOf(String(source));
        await inSlices(missing.all(), ({ kind, key, source, title, body }) =>
          index.add({
            kind: kind === 'source' ? 'source' : 'item',
            key: String(key),
            source: String(source),
            title: String(title),
            body: String(body),
          }),
        );
      }),
    ...createItemLists(db, now),
    ...createSearch(db),
  };
}
