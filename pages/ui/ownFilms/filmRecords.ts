/*
 * Remembers in IndexedDB which folders and file sets were opened and how far each film was
 * watched. Sources and episodes lie in two stores. An episode is one record under its id:
 * `sourceId` and `path` name the source it belongs to now, and `others` the further ones that hold
 * the same file. Upserting and removing a source move an episode between these places, so its
 * position outlives the folder it was first found in. Changes run through `write`, one transaction
 * for each, and the getters leave out records that lack the fields they need.
 */
import { scopedDbName } from '../../../src/account/scopedDatabases';
import { toHex } from '../../../src/bytes/toHex';
import type { SavedSubtitles } from '../../../src/local/subtitles';
import { isRecord } from '../../../src/outsideData/checks';
import {
  type DatabaseOpener,
  idbRequest,
  idbStore,
  idbTransactionDone,
  lazyDatabase,
} from '../../../src/storage/pageDatabase';

/** A folder, or a set of files, that the learner opened. */
export interface FolderRecord<Handle = unknown> {
  readonly id: string;
  readonly kind: 'folder' | 'files';
  readonly name: string;
  /**
   * What stands here has to survive IndexedDB's structured clone, which refuses functions. That is
   * why `withDesktopHandles` puts paths in its place.
   */
  readonly handle: Handle;
  /** Milliseconds since the epoch. */
  readonly addedAt: number;
  /**
   * `recentFolders` sorts by this, so a source that is opened again has to be touched with a new
   * time to move up.
   */
  readonly openedAt: number;
  /** How far the subtitles were moved last: new episodes start with it. */
  readonly lastOffsetMs: number;
  /** What was watched last, and its position. */
  readonly last?: { readonly episodeId: string; readonly ms: number } | null;
}

/** What is known about one film or recording, wherever it lies now. */
export interface LocalEpisode {
  readonly episodeId: string;
  /**
   * The index that `episodesOf` and `removeFolder` ask covers this field and not the sources in
   * `others`.
   */
  readonly sourceId: string;
  /** Below its source, joined by "/". */
  readonly path: string;
  readonly name: string;
  /** Sources that have the same file too, the one opened last first. */
  readonly others?: readonly Pick<LocalEpisode, 'sourceId' | 'path'>[];
  /** The position. */
  readonly ms: number;
  readonly durationMs?: number;
  readonly done: boolean;
  readonly offsetMs?: number;
  /**
   * Upserting sets this for a new episode and leaves it as it was for a known one.
   */
  readonly updatedAt: number;
  readonly subs?: SavedSubtitles;
}

/**
 * `Record` is a type parameter here, not TypeScript's utility type. The fixed members are left out
 * because a changed key would put a second record beside the first.
 */
type Patch<Record, Fixed extends keyof Record> = Partial<Omit<Record, Fixed>>;
export type FolderPatch<Handle> = Patch<FolderRecord<Handle>, 'id' | 'kind'>;
export type EpisodePatch = Patch<LocalEpisode, 'episodeId'>;

/** The sources and episodes of the live account. */
export interface FilmRecords<Handle = unknown> {
  putFolder(source: FolderRecord<Handle>): Promise<void>;
  getFolder(id: string): Promise<FolderRecord<Handle> | null>;
  /** The one opened last comes first. */
  recentFolders(): Promise<readonly FolderRecord<Handle>[]>;
  /** Changes the members that are given; null counts as a value. */
  touchFolder(id: string, patch: FolderPatch<Handle>): Promise<void>;
  /** Takes along the episodes that no other source has. */
  removeFolder(id: string): Promise<void>;

  getEpisode(episodeId: string): Promise<LocalEpisode | null>;
  /** Episodes that are known keep their position. */
  upsertEpisodes(
    sourceId: string,
    files: readonly Pick<LocalEpisode, 'episodeId' | 'path' | 'name'>[],
    now: number,
  ): Promise<void>;
  /**
   * Does nothing when no whole episode has this id: an episode has to be upserted before its
   * position can be kept.
   */
  patchEpisode(episodeId: string, patch: EpisodePatch): Promise<void>;
  /**
   * Gives the episodes whose `sourceId` is this one. Those that merely name it in `others` turn up
   * in `episodesByFolder`.
   */
  episodesOf(sourceId: string): Promise<readonly LocalEpisode[]>;
  /** By source, where each has all its episodes: a film may lie in one and be opened by itself, too. */
  episodesByFolder(): Promise<ReadonlyMap<string, readonly LocalEpisode[]>>;
}

/**
 * 16 hex digits keep 64 bits of the digest. Another length would change each id, and the positions
 * stored under the old ones would no longer be found.
 */
const ID_DIGITS = 16;

/** The same file keeps its id in another folder or on another drive. */
export async function localEpisodeId(fileName: string, size: number): Promise<string> {
  // NFC makes one name of the composed and the decomposed spelling, which file systems hand out
  // differently. The zero character keeps name and size apart: without it "a1" with 2 bytes and
  // "a" with 12 bytes would both be "a12".
  const named = new TextEncoder().encode(`${fileName.normalize('NFC')}\0${size}`);
  const digest = await crypto.subtle.digest('SHA-256', named);
  return toHex(new Uint8Array(digest)).slice(0, ID_DIGITS);
}

/**
 * Runs when the database is first created at version 1. Another store or index needs a higher
 * version in `openerOf`, or databases that exist won't get it.
 */
function createStores(database: IDBDatabase) {
  database.createObjectStore('sources', { keyPath: 'id' });
  database
    .createObjectStore('episodes', { keyPath: 'episodeId' })
    .createIndex('sourceId', 'sourceId');
}

/** One connection for each name, whoever asks. */
const openers = new Map<string, DatabaseOpener>();

function openerOf(name: string): DatabaseOpener {
  const opener = openers.get(name) ?? lazyDatabase(name, 1, createStores);
  openers.set(name, opener);
  return opener;
}

/**
 * `Number.isFinite` doesn't convert, so NaN, Infinity and "5" all fail. Fields that aren't listed,
 * such as `others` or `subs`, pass unchecked.
 */
const hasFields = (value: unknown, texts: readonly string[], numbers: readonly string[]) =>
  isRecord(value) &&
  texts.every((field) => typeof value[field] === 'string') &&
  numbers.every((field) => Number.isFinite(value[field]));

const isFolderRecord = (value: unknown): value is FolderRecord =>
  hasFields(value, ['id', 'kind', 'name'], ['addedAt', 'openedAt', 'lastOffsetMs']);

const isEpisode = (value: unknown): value is LocalEpisode =>
  hasFields(value, ['episodeId', 'sourceId', 'path', 'name'], ['ms', 'updatedAt']);

/**
 * An undefined member counts as not given, as a plain spread would overwrite with it. With `{
 * last: undefined, lastOffsetMs: 250 }` the offset changes and `last` stays; with `{ last: null }`
 * it is cleared.
 */
const withGiven = <T extends object>(record: T, patch: Partial<T>): T => ({
  ...record,
  ...Object.fromEntries(Object.entries(patch).filter(([, value]) => value !== undefined)),
});

export function openFilmRecords(
  name: string | (() => Promise<string>) = () => scopedDbName('tessaline-local'),
): FilmRecords {
  // The name is worked out on each opening, not once, so that records follow the account when it
  // changes. `openers` then gives back the same opener for the same name.
  const open: DatabaseOpener = async () =>
    openerOf(typeof name === 'string' ? name : await name())();

  const read = async <T>(store: string, ask: (store: IDBObjectStore) => IDBRequest<T>) =>
    idbRequest(ask(await idbStore(open, store, 'readonly')));

  /** All that `change` does is kept, or nothing. */
  async function write(
    stores: readonly string[],
    change: (transaction: IDBTransaction) => Promise<unknown> | unknown,
  ) {
    // IndexedDB commits a transaction by itself once it has no request left to wait for. `change`
    // may therefore await requests of this transaction, but nothing else, such as a fetch or a
    // timer.
    const transaction = (await open()).transaction(stores, 'readwrite');
    const done = idbTransactionDone(transaction);
    try {
      await change(transaction);
    } catch (error) {
      // Aborting makes `done` reject as well. Nobody awaits it on this path, so it would be
      // reported as an unhandled rejection; the caller gets the first error instead.
      done.catch(() => undefined);
      transaction.abort();
      throw error;
    }
    await done;
  }

  const merge = <T extends object>(
    name: string,
    key: string,
    isWhole: (value: unknown) => value is T,
    patch: Partial<T>,
  ) =>
    write([name], async (transaction) => {
      // Reading and putting back share one transaction, so two patches at the same time can't undo
      // each other's fields. A record that is missing or not whole is left alone, and the call
      // still succeeds.
      const store = transaction.objectStore(name);
      const record: unknown = await idbRequest(store.get(key));
      if (isWhole(record)) store.put(withGiven(record, patch));
    });

  return {
    putFolder: (source) =>
      write(['sources'], (transaction) => transaction.objectStore('sources').put(source)),
    async getFolder(id) {
      const source: unknown = await read('sources', (store) => store.get(id));
      return isFolderRecord(source) ? source : null;
    },
    async recentFolders() {
      const sources = (await read('sources', (store) => store.getAll())).filter(isFolderRecord);
      return sources.sort((a, b) => b.openedAt - a.openedAt);
    },
    touchFolder: (id, patch) => merge('sources', id, isFolderRecord, patch),
    removeFolder: (id) =>
      write(['sources', 'episodes'], async (transaction) => {
        const episodes = transaction.objectStore('episodes');
        const sources = transaction.objectStore('sources');
        // Deleting comes before asking for the keys: requests of a transaction run in order, so
        // `present` no longer has this source.
        sources.delete(id);
        const present = new Set(await idbRequest(sources.getAllKeys()));
        const held: readonly LocalEpisode[] = await idbRequest(
          episodes.index('sourceId').getAll(id),
        );
        for (const episode of held) {
          // `others` can still name sources that were removed earlier, hence the check against
          // `present`. Say an episode of A has B and C in `others` and B is gone: removing A makes
          // C its source, with C's path and no others. Where none is left, the episode goes, and
          // its position with it.
          const [next, ...others] = (episode.others ?? []).filter((other) =>
            present.has(other.sourceId),
          );
          if (next) episodes.put({ ...episode, ...next, others });
          else episodes.delete(episode.episodeId);
        }
      }),

    async getEpisode(id) {
      const episode: unknown = await read('episodes', (store) => store.get(id));
      return isEpisode(episode) ? episode : null;
    },
    upsertEpisodes: (sourceId, files, now) =>
      write(['episodes'], (transaction) => {
        const store = transaction.objectStore('episodes');
        const upsert = async (file: (typeof files)[number]) => {
          const known: unknown = await idbRequest(store.get(file.episodeId));
          // A new episode starts at 0 and not done. A record that isn't whole is replaced in the
          // same way.
          if (!isEpisode(known)) {
            store.put({ ms: 0, done: false, updatedAt: now, ...file, sourceId });
            return;
          }
          const { path, others = [] } = known;
          // The source that is being upserted becomes the current one, and the earlier holders
          // move behind it. An episode of A with B in `others`, upserted from B, ends up under B
          // with A in `others`. Filtering by `sourceId` also drops the old path when the file was
          // moved within its source.
          const holders = [{ sourceId: known.sourceId, path }, ...others];
          const left = holders.filter((holder) => holder.sourceId !== sourceId);
          store.put({ ...known, ...file, sourceId, others: left });
        };
        return Promise.all(files.map(upsert));
      }),
    patchEpisode: (id, patch) => merge('episodes', id, isEpisode, patch),
    episodesOf: async (sourceId) =>
      (await read('episodes', (store) => store.index('sourceId').getAll(sourceId))).filter(
        isEpisode,
      ),
    async episodesByFolder() {
      const episodes = (await read('episodes', (store) => store.getAll())).filter(isEpisode);
      // One copy for each source that holds the file, with the path it has there: a film of A with
      // B in `others` is listed under both. A source without episodes has no key in the map.
      const held = episodes.flatMap((episode) =>
        [episode, ...(episode.others ?? [])].map(({ sourceId, path }) => ({
          ...episode,
          sourceId,
          path,
        })),
      );
      return Map.groupBy(held, ({ sourceId }) => sourceId);
    },
  };
}
