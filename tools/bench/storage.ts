/*
 * Measures what the key-value store costs beyond the SQLite work it can't avoid. smallWrites sends
 * the same records to the store and to openBare, a minimal table with one transaction per write,
 * and gives the median ratio of their summed times. Each side has its own database file in a
 * shared temporary folder.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { openKvStore } from '../../main/data/kv';
import { type Measurement, median } from '../measurement';

const ROUNDS = 21;
const WRITES = 200;

const record = (n: number) => ({ time: n, text: '字幕', tags: ['a', 'b'] });

/** The same work by hand: look, write when it differs, all in one transaction. */
function openBare(file: string) {
  const db = new DatabaseSync(file);
  db.exec(`pragma journal_mode = wal;
    create table kv (area text, key text, value text, primary key (area, key)) without rowid`);
  const [begin, commit] = [db.prepare('begin immediate'), db.prepare('commit')];
  const find = db.prepare('select value from kv where area = ? and key = ?');
  const put = db.prepare('insert or replace into kv values (?, ?, ?)');
  return {
    set(key: string, value: unknown) {
      const text = JSON.stringify(value);
      // Immediate takes the write lock at the start, so the look and the write after it see the
      // same state.
      begin.run();
      if (find.get('local', key)?.value !== text) put.run('local', key, text);
      commit.run();
    },
    close: () => db.close(),
  };
}

function timeOf(write: () => void): number {
  const start = performance.now();
  write();
  return performance.now() - start;
}

/** Write by write in turn, so that whatever else the disk does meets both alike. */
async function smallWrites(): Promise<number> {
  const folder = mkdtempSync(join(tmpdir(), 'bench-'));
  const bare = openBare(join(folder, 'bare.sqlite'));
  const kv = openKvStore(join(folder, 'kv.sqlite'));
  let n = 0;
  const ratio = await median(ROUNDS, () => {
    let [own, other] = [0, 0];
    // The counter runs on through all rounds. Each round writes 200 records to 50 keys, four times
    // each: key0 gets 0, 50, 100 and 150 in the first. As the number is part of the record, a key
    // never receives the value it already holds, and every call really writes.
    for (const end = n + WRITES; n < end; n++) {
      const key = `key${n % 50}`;
      own += timeOf(() => kv.set('local', { [key]: record(n) }));
      other += timeOf(() => bare.set(key, record(n)));
    }
    return own / other;
  });
  // Both databases are closed before the folder that holds their files is removed.
  bare.close();
  kv.close();
  rmSync(folder, { recursive: true });
  return ratio;
}

export const measurements: readonly Measurement[] = [
  {
    name: 'small key-value writes against bare transactions',
    unit: '×',
    atMost: 1.3,
    measure: smallWrites,
  },
];
