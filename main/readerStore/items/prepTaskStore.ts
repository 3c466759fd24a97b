/*
 * Keeps one row of `prep_tasks` for an item and lists the keys of the tasks in a given state.
 * `task` and `saveTask` both pass the key through `keyOf`, so they meet at the same row. The lists
 * join `items`, which leaves out a task without its item, and run from the task changed longest
 * ago to the latest.
 */
import type { PrepState, PrepStep, PrepTask } from '../../../src/reader/records';
import type { Database, SqlRow, SqlValue } from '../../data/database';
import { createKeyReader } from '../feeds/itemMoves';
import { ANSWERED } from '../newItems/onlyIfAnswered';
import type { PrepTaskPatch, PrepTaskStore } from '../readerStore';
import { numberOrNull, textOrNull } from '../values';

const COLUMNS: Readonly<Record<keyof PrepTaskPatch, string>> = {
  kind: 'kind',
  step: 'step',
  state: 'state',
  progress: 'progress',
  origin: 'origin',
  engine: 'engine',
  model: 'model',
  durationSec: 'duration_sec',
  attempts: 'attempts',
  errorCode: 'error_code',
  resume: 'resume',
  lines: 'lines',
};

const NEW_TASK = { kind: 'episode', step: 'download', state: 'queued', origin: 'user' };

const prepTask = (row: SqlRow): PrepTask => ({
  itemKey: String(row.item_key),
  kind: row.kind as PrepTask['kind'],
  step: row.step as PrepStep,
  state: row.state as PrepState,
  progress: Number(row.progress),
  origin: row.origin as PrepTask['origin'],
  engine: textOrNull(row.engine),
  model: textOrNull(row.model),
  durationSec: numberOrNull(row.duration_sec),
  attempts: Number(row.attempts),
  errorCode: textOrNull(row.error_code),
  resume: textOrNull(row.resume),
  lines: numberOrNull(row.lines),
  updatedAt: Number(row.updated_at),
});

export function createPrepTaskStore(db: Database, now: () => number): PrepTaskStore {
  const keyOf = createKeyReader(db);
  const find = db.prepare('select * from prep_tasks where item_key = ?');
  // A job may still report about an episode whose source has just been removed.
  const add = db.prepare(`
    insert or ignore into prep_tasks (item_key, kind, step, state, origin, updated_at)
    select key, ?, ?, ?, ?, ? from items where key = ?`);
  const keys = (where: string) =>
    db.prepare(`select t.item_key as key from prep_tasks t join items i on i.key = t.item_key
      where ${where} order by t.updated_at`);
  const unfinished = keys("t.state in ('queued', 'running')");
  // Finished by the listener after the task last changed. A null `finished_at` makes the
  // comparison null, so such a task is not listed.
  const finished = keys("t.state = 'done' and i.finished_at >= t.updated_at");
  // A waiting download needs a source whose last answer was no error; later steps are listed
  // whatever the source says.
  const onBattery = keys(`t.error_code = 'on-battery' and (t.step <> 'download' or ${ANSWERED})`);
  const done = keys("t.state = 'done'");
  const ofSource = keys('i.source_key = ?');
  const read = (statement: typeof done, ...values: SqlValue[]) =>
    statement.all(...values).map((row) => String(row.key));

  return {
    task(itemKey) {
      const row = find.get(keyOf(itemKey));
      return row ? prepTask(row) : null;
    },
    saveTask: (itemKey, patch) =>
      db.transaction(() => {
        const key = keyOf(itemKey);
        const { kind, step, state, origin } = { ...NEW_TASK, ...patch };
        // Ignored when the task exists already, so the defaults of `NEW_TASK` reach new rows only.
        // Without the item nothing is inserted, and the update below then finds no row.
        add.run(kind, step, state, origin, now(), key);
        // Walks the keys of `COLUMNS`, not those of the patch, so only these names get into the
        // SQL. Undefined leaves a column as it is, while null is written.
        const changes = (Object.keys(COLUMNS) as (keyof PrepTaskPatch)[]).flatMap((field) => {
          const value = patch[field];
          return value === undefined ? [] : [{ column: COLUMNS[field], value }];
        });
        // `updated_at` stands last because `now()` follows the values: `{ progress: 40, state:
        // 'failed' }` gives `state = ?, progress = ?, updated_at = ?`. An empty patch still sets
        // the time.
        const columns = [...changes.map(({ column }) => column), 'updated_at'];
        db.prepare(
          `update prep_tasks set ${columns.map((column) => `${column} = ?`).join(', ')} where item_key = ?`,
        ).run(...changes.map(({ value }) => value), now(), key);
      }),
    unfinishedTasks: () => read(unfinished),
    finishedTasks: () => read(finished),
    waitingPower: () => read(onBattery),
    doneTasks: () => read(done),
    sourceTaskKeys: (sourceKey) => read(ofSource, sourceKey),
  };
}
