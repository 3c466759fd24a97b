// What dictation and typing practice have shown, on this machine: counted by word and day. Rows wait
// here until the server has them, and stay for the learner's own list of weak words.
import { scopedDbName } from '../../../src/account/scopedDatabases';
import type {
  PracticeReport,
  PracticeReportPoint,
  PracticeSentence,
  PracticeSession,
} from '../../../src/practice/practiceReport';
import {
  type DatabaseOpener,
  idbRequest,
  idbTransactionDone,
  lazyDatabase,
} from '../../../src/storage/pageDatabase';
import { MOST_KEPT } from './mistakesKept';

/**
 * `dirty` is a number because IndexedDB accepts no booleans as index keys, and a row without a
 * valid key would be missing from the index.
 */
interface Row {
  /** By the calendar at UTC+8. */
  readonly day: string;
  /** 1 until the server has the row. */
  readonly dirty: 0 | 1;
}

/** How often one place of a word went wrong in one way. */
export interface PointRow extends Row, Omit<PracticeReportPoint, 'action'> {
  /**
   * Made by pointKey, and the same again for the same place, day and typed text.
   */
  readonly key: string;
  readonly errors: number;
  readonly peeks: number;
  readonly giveUps: number;
  readonly firstSeen: number;
  readonly lastSeen: number;
}

interface SeenRow extends Row {
  /**
   * When the row was last stored. It orders the rows and shows whether one was stored anew after
   * it was taken.
   */
  readonly seenAt: number;
}
type SentenceRow = SeenRow & PracticeSentence;
type SessionRow = SeenRow & PracticeSession;

/** Rows to report, the oldest first. */
export interface DictationBatch {
  readonly points: readonly PointRow[];
  readonly sentences: readonly SentenceRow[];
  readonly sessions: readonly SessionRow[];
}

/**
 * `id` is the key path, `time` the field that orders rows in the index, and `batch` the most rows
 * of a table in one report. The order of the tables matters to takeBatch.
 */
const TABLES = {
  points: { id: 'key', index: 'dirtyLastSeen', time: 'lastSeen', batch: 300 },
  sentences: { id: 'id', index: 'dirtySeenAt', time: 'seenAt', batch: 200 },
  sessions: { id: 'id', index: 'dirtySeenAt', time: 'seenAt', batch: 20 },
} as const;
type Table = keyof typeof TABLES;
const TABLE_NAMES = Object.keys(TABLES) as readonly Table[];
const META = 'meta';

export interface DictationStore {
  /** Whether the rows are `owner`'s. Without an owner they become so. */
  claim(owner: string): Promise<boolean>;
  handOver(from: string, to: string): Promise<void>;
  add(report: PracticeReport, day: string, now: number): Promise<void>;
  points(): Promise<readonly PointRow[]>;
  countUnsent(): Promise<number>;
  takeBatch(): Promise<DictationBatch>;
  /** Leaves alone what has changed since it was taken. */
  markSent(batch: DictationBatch): Promise<void>;
  readMeta(name: 'lastUploadAt' | 'lastError'): Promise<unknown>;
  writeMeta(values: Readonly<Record<string, unknown>>): Promise<void>;
}

function upgrade(database: IDBDatabase) {
  for (const name of TABLE_NAMES) {
    const { id, index, time } = TABLES[name];
    // Sorts by `dirty` first and by time within it: the rows the server has come first, then the
    // unsent ones, both from the oldest on. Trimming, counting and taking batches all build on
    // this order.
    database.createObjectStore(name, { keyPath: id }).createIndex(index, ['dirty', time]);
  }
  database.createObjectStore(META, { keyPath: 'name' });
}

/**
 * For example 2026-03-01|猫|よみ|0|よ|や. The action isn't part of it, so mistakes, peeks and give-ups
 * with the same typed text share a row, while another wrong letter gets its own.
 */
const pointKey = (point: PracticeReportPoint, day: string) =>
  [day, point.word, point.reading, point.index, point.target, point.typed].join('|');

function addPoint(row: PointRow, { action }: PracticeReportPoint): PointRow {
  const name = ({ error: 'errors', peek: 'peeks', giveUp: 'giveUps' } as const)[action];
  return { ...row, [name]: row[name] + 1 };
}

/** Whether a row is still as it was taken. */
function isSame(table: Table, stored: unknown, taken: unknown): boolean {
  // Time alone isn't enough for points, since a second mistake in the same millisecond leaves
  // lastSeen as it was but raises a count.
  const names =
    table === 'points' ? (['lastSeen', 'errors', 'peeks', 'giveUps'] as const) : ['seenAt'];
  const [one, other] = [stored, taken] as readonly Record<string, unknown>[];
  // A row trimmed away in the meantime is undefined here and counts as changed, so markSent
  // doesn't bring it back.
  return one !== undefined && names.every((name) => one[name] === other?.[name]);
}

export function openDictationStore(
  open: DatabaseOpener = lazyDatabase(() => scopedDbName('kiv-dictation'), 1, upgrade),
): DictationStore {
  const names = [...TABLE_NAMES, META];
  // A transaction covers all tables, so those that write run one after another, also from
  // different connections. Inside one, await nothing but its own requests: without a pending
  // request it commits by itself.
  const begin = async (mode: IDBTransactionMode) => (await open()).transaction(names, mode);

  async function trim(transaction: IDBTransaction, table: Table) {
    const store = transaction.objectStore(table);
    const { index } = TABLES[table];
    const excess = (await idbRequest(store.count())) - MOST_KEPT[table];
    // Must come before the query below, where a count of 0 means no limit and would delete the
    // whole table.
    if (excess <= 0) return;
    // In index order, rows the server has go first and unsent ones only when those run out. With 5
    // too many and 3 already sent, these 3 go, then the 2 oldest unsent.
    for (const key of await idbRequest(store.index(index).getAllKeys(null, excess))) {
      store.delete(key);
    }
  }

  async function addPoints(
    transaction: IDBTransaction,
    points: readonly PracticeReportPoint[],
    day: string,
    now: number,
  ) {
    const store = transaction.objectStore('points');
    // Points of the same row are gathered first, so a row is read and written once however often
    // it occurs in a report.
    const groups = Map.groupBy(points, (point) => pointKey(point, day));
    for (const [key, [head, ...others]] of groups) {
      if (!head) continue;
      const stored: PointRow | undefined = await idbRequest(store.get(key));
      // The action is taken off, as a row holds counts instead. The counts of a fresh row start at
      // 0 because the reduce below also goes over the first point.
      const { action, ...place } = head;
      const fresh: PointRow = {
        ...place,
        key,
        day,
        errors: 0,
        peeks: 0,
        giveUps: 0,
        firstSeen: now,
        lastSeen: now,
        dirty: 1,
      };
      const row = [head, ...others].reduce(addPoint, stored ?? fresh);
      // Minimum and maximum keep the two times in order when the clock was set back. A row that
      // was already sent becomes unsent again and travels with its full counts, not with the
      // difference: 2 errors sent and 1 more make 3.
      store.put({
        ...row,
        firstSeen: Math.min(row.firstSeen, now),
        lastSeen: Math.max(row.lastSeen, now),
        dirty: 1,
      });
    }
    await trim(transaction, 'points');
  }

  return {
    async claim(owner) {
      const transaction = await begin('readwrite');
      const meta = transaction.objectStore(META);
      const stored = await idbRequest(meta.get('owner'));
      // Reading and writing share a transaction, so two claims at the same time cannot both find
      // the store without an owner.
      if (!stored) meta.put({ name: 'owner', value: owner });
      await idbTransactionDone(transaction);
      return !stored || stored.value === owner;
    },

    async handOver(from, to) {
      const transaction = await begin('readwrite');
      const meta = transaction.objectStore(META);
      const stored = await idbRequest(meta.get('owner'));
      // A store that has no owner or belongs to a third account stays as it is. Rows carry no
      // owner, so this one entry moves them all.
      if (stored?.value === from) meta.put({ name: 'owner', value: to });
      await idbTransactionDone(transaction);
    },

    async add({ session, sentence, points }, day, now) {
      const transaction = await begin('readwrite');
      const row = { day, dirty: 1, seenAt: now } as const;
      if (points.length > 0) await addPoints(transaction, points, day, now);
      // Stored by id: the same sentence reported again replaces its row and is sent once more.
      if (sentence) {
        transaction.objectStore('sentences').put({ ...sentence, ...row });
        await trim(transaction, 'sentences');
      }
      // A session still running is not kept; its row comes with the report that has an end.
      if (session.endedAt !== null) {
        transaction.objectStore('sessions').put({ ...session, ...row });
        await trim(transaction, 'sessions');
      }
      await idbTransactionDone(transaction);
    },

    points: async () =>
      idbRequest((await begin('readonly')).objectStore('points').getAll()) as Promise<PointRow[]>,

    async countUnsent() {
      const store = (await begin('readonly')).objectStore('points');
      // An array sorts before longer ones that begin alike, so [1] lies after all [0, time] and
      // before all [1, time]. The range holds exactly the unsent rows.
      return idbRequest(store.index(TABLES.points.index).count(IDBKeyRange.lowerBound([1])));
    },

    async takeBatch() {
      const transaction = await begin('readonly');
      // Results come in the order of TABLE_NAMES, which has to match the names on the left. The
      // limit of a batch cuts off the newest rows, which wait for the next one.
      const [points, sentences, sessions] = await Promise.all(
        TABLE_NAMES.map((name) => {
          const { index, batch } = TABLES[name];
          const store = transaction.objectStore(name);
          return idbRequest(store.index(index).getAll(IDBKeyRange.lowerBound([1]), batch));
        }),
      );
      return { points, sentences, sessions } as DictationBatch;
    },

    async markSent(batch) {
      const transaction = await begin('readwrite');
      for (const name of TABLE_NAMES) {
        const store = transaction.objectStore(name);
        for (const row of batch[name]) {
          const key = 'key' in row ? row.key : row.id;
          // Read again in the transaction that writes, so no new mistake can slip in between. A
          // row that changed during the upload stays unsent and goes with a later batch.
          const stored = await idbRequest(store.get(key));
          if (isSame(name, stored, row)) store.put({ ...stored, dirty: 0 });
        }
      }
      await idbTransactionDone(transaction);
    },

    async readMeta(name) {
      // Undefined for a name that was never written.
      const stored = await idbRequest((await begin('readonly')).objectStore(META).get(name));
      return stored?.value;
    },

    async writeMeta(values) {
      const transaction = await begin('readwrite');
      for (const [name, value] of Object.entries(values)) {
        transaction.objectStore(META).put({ name, value });
      }
      await idbTransactionDone(transaction);
    },
  };
}
