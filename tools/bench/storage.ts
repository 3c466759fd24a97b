import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { openKvStore } from '../../src/data/kv';
import { type Measurement, median } from '../measurement';

const ROUNDS = 21;
const WRITES = 300;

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
      begin.run();
      if (find.get('local', key)?.value !== text) put.run('local', key, text);
      commit.run();
    },
    close: () => db.close(),
  };
}

function timeOf(write: (n: number) => void, round: number): number {
  const start = performance.now();
  for (let n = 0; n < WRITES; n++) write(round * WRITES + n);
  return performance.now() - start;
}

/** Both in turn, so that whatever else the machine does meets them alike. */
async function smallWrites(): Promise<number> {
  const folder = mkdtempSync(join(tmpdir(), 'bench-'));
  const bare = openBare(join(folder, 'bare.sqlite'));
  const kv = openKvStore(join(folder, 'kv.sqlite'));
  let round = 0;
  const ratio = await median(ROUNDS, () => {
    round++;
    const own = timeOf((n) => kv.set('local', { [`key${n % 50}`]: record(n) }), round);
    return own / timeOf((n) => bare.set(`key${n % 50}`, record(n)), round);
  });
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
