// What our stores see of a database. Free of the library behind it, so that shared code can hold
// schemas.

export type SqlValue = null | number | bigint | string | Uint8Array;
export type SqlRow = Record<string, SqlValue>;

export interface Statement {
  get(...values: SqlValue[]): SqlRow | undefined;
  all(...values: SqlValue[]): SqlRow[];
  /** One row after another: for many of which little is kept. */
  iterate(...values: SqlValue[]): Iterable<SqlRow>;
  run(...values: SqlValue[]): {
    readonly changes: number | bigint;
    readonly lastInsertRowid: number | bigint;
  };
}

export interface Database {
  exec(sql: string): void;
  prepare(sql: string): Statement;
  /** Keeps everything that `run` writes, or nothing of it. */
  transaction<T>(run: () => T): T;
  /** Closing twice is fine. */
  close(): void;
}

/** One schema step. Released steps never change: the next one corrects them. */
export type Migration = (db: Database) => void;
