// Two threads write to the reader's database. The host's small writes must not wait for a whole feed:
// it raises a flag that the other thread looks at between two short transactions.
import { setImmediate, setTimeout } from 'node:timers/promises';
import type { Database } from '../../data/database';

/** Holds the number of host's writes that wait or run; shared between the threads. */
export type Turns = SharedArrayBuffer;

export const createTurns = (): Turns => new SharedArrayBuffer(Int32Array.BYTES_PER_ELEMENT);

/** The host's connection, whose writes go first. */
export function withFirstTurn(db: Database, turns: Turns): Database {
  const waiting = new Int32Array(turns);
  function first<T>(write: () => T): T {
    Atomics.add(waiting, 0, 1);
    try {
      return write();
    } finally {
      Atomics.sub(waiting, 0, 1);
    }
  }
  return {
    ...db,
    prepare(sql) {
      const statement = db.prepare(sql);
      return {
        get: (...values) => statement.get(...values),
        all: (...values) => statement.all(...values),
        iterate: (...values) => statement.iterate(...values),
        run: (...values) => first(() => statement.run(...values)),
      };
    },
    transaction: (run) => first(() => db.transaction(run)),
  };
}

const LOOK_MS = 1;

/** Lets other work of this thread in, and the host's writes before the next of ours. */
export async function giveWay(turns: Turns | undefined): Promise<void> {
  await setImmediate();
  if (!turns) return;
  const waiting = new Int32Array(turns);
  while (Atomics.load(waiting, 0) > 0) await setTimeout(LOOK_MS);
}
