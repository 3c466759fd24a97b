/*
 * Checks against real SQLite files in a temporary directory what opening, damage and expiry leave
 * on disk. `makeOldDatabase` leaves a file at an earlier step, `damage` and `overwrite` spoil its
 * bytes, and `look` reads the outcome through a connection of its own. Each of them works on the
 * shared `file` path, so a store is closed before its file is inspected or spoiled.
 */
import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openDatabase } from '../../data/sqlite';
import { expireReader, hasSources, openReaderStore } from '..';
import { noteDamage } from './damagedDatabase';
import { MIGRATIONS } from './schema';

let dir: string;
let file: string;
beforeEach(() => {
  dir = mkdtempSync(join(tmpdir(), 'reader-'));
  file = join(dir, 'reader.sqlite');
});
afterEach(() => rmSync(dir, { recursive: true, force: true }));

/** A database as an older version left it, with a public and a private feed. */
function makeOldDatabase(steps: number) {
  const db = openDatabase(file);
  for (const step of MIGRATIONS.slice(0, steps)) step(db);
  // The count must agree with the steps just run: at 0, migrating would start again with `create
  // table sources`, which fails on an existing table. The rows need at least two steps, as the
  // second makes `prep_tasks`.
  db.exec(`
    pragma user_version = ${steps};
    insert into sources (key, kind, url, title, author, added_at) values
      ('public', 'podcast', 'https://a.example/feed', '公開番組', null, 1),
      ('private', 'podcast', 'https://a.example/feed?token=1', '会員番組', '作者', 1);
    insert into items (key, source_key, kind, title) values
      ('public#1', 'public', 'episode', '第一話'), ('private#1', 'private', 'episode', '第二話');
    insert into prep_tasks (item_key, kind, step, state, origin, updated_at) values
      ('public#1', 'episode', 'done', 'done', 'user', 1);
  `);
  db.close();
}

function look(sql: string) {
  const db = openDatabase(file);
  const rows = db
    .prepare(sql)
    .all()
    .map((row) => Object.values(row).join('|'));
  db.close();
  return rows;
}

test('brings an older database up to date, with its texts searchable and no item dated ahead', () => {
  makeOldDatabase(2);
  const ahead = Date.now() + 86_400_000;
  look(`update items set published_at = ${ahead}, read_at = 5 where key = 'public#1'`);
  openReaderStore(file).close();
  expect(existsSync(`${file}.bak`)).toBe(true);
  // The trigram index matches any three characters in a row: 会員番組 contains 員番組, while 公開番組 does
  // not.
  expect(
    look(`
      select r.key, r.kind, r.source from search_fts f join search_rows r on r.id = f.rowid
      where search_fts match '"員番組"' order by r.key`),
  ).toEqual(['private|source|private']);
  // The public item was read at 5, so it is listed at min(5, now) = 5 and its date ahead moves to
  // `feed_date`. The private item has neither date.
  expect(look('select published_at, feed_date from items order by key desc')).toEqual([
    `5|${ahead}`,
    '|',
  ]);
  rmSync(`${file}.bak`);
  openReaderStore(file).close();
  expect(existsSync(`${file}.bak`)).toBe(false);
});

// Both counts are among those that `mendStepCount` looks into. With known columns alone, 10 goes
// back to 8. The unknown column `items.later` shows that a further step has run, so 9 stays.
test.each([
  { was: 10, more: '', is: 8 },
  { was: 9, more: 'alter table items add column later text', is: 9 },
])('a file that counts $was steps and "$more" has taken $is', ({ was, more, is }) => {
  openReaderStore(file).close();
  look(`pragma user_version = ${was}`);
  if (more) look(more);
  openReaderStore(file).close();
  expect([look('pragma user_version'), existsSync(`${file}.bak`)]).toEqual([[String(is)], false]);
});

test('an empty file is a new one, and takes no place among the backups', () => {
  writeFileSync(file, '');
  writeFileSync(`${file}.bak`, 'the last whole one');
  openReaderStore(file).close();
  expect(readFileSync(`${file}.bak`, 'utf8')).toBe('the last whole one');
});

function overwrite(start: number, end: number) {
  const content = readFileSync(file);
  content.fill(0xff, start, end);
  writeFileSync(file, content);
}

/** Writes over the first page that holds rows of a table or an index. */
function damage(name: string) {
  const db = openDatabase(file);
  const query = "select pageno from dbstat where name = ? and pagetype = 'leaf'";
  // SQLite counts pages from 1, so page 3 covers the bytes from 8192 up to 12288. The 4096 below
  // must equal the page size of the file.
  const page = Number(db.prepare(query).get(name)?.pageno);
  db.close();
  overwrite((page - 1) * 4096, page * 4096);
}

test.each([
  { what: 'the index of the sidebar', name: 'items_state', told: [] },
  { what: 'the index of a list', name: 'items_published', told: ['list'] },
  { what: 'the search', name: 'search_fts_docsize', told: [] },
])('a database whose damage is in $what gets it anew', async ({ name, told }) => {
  makeOldDatabase(2);
  const before = openReaderStore(file);
  // Gives the search something that is stored under the item alone, to be found again after the
  // rebuilding.
  await before.indexLines('public#1', 'public', [{ begin: 0, text: '今日は猫の話です' }]);
  before.close();
  damage(name);

  vi.spyOn(console, 'warn').mockReturnValue();
  const worker = new URL('../thread/storeWorker.ts', import.meta.url);
  const heard: string[] = [];
  const first = openReaderStore(file, Date.now, {
    startWorker: (workerData) => new Worker(worker, { workerData, execArgv: ['--import', 'tsx'] }),
    onUnreadable: () => heard.push('list'),
  });
  // Either call may fail on the damaged pages. Only what is reported meanwhile counts here, so a
  // rejection must not end the test.
  await Promise.allSettled([first.allItems(), first.search('猫の話')]);
  first.close();
  expect(heard).toEqual(told);

  // This second opening has to find everything again, whether the damage was met while opening or
  // only by a later read.
  const store = openReaderStore(file);
  expect(store.sources().map(({ key }) => key)).toEqual(['private', 'public']);
  expect((await store.search('猫の話')).lines).toMatchObject([{ key: 'public#1' }]);
  store.close();
  // A thread that was stopped lets go of the file a little later.
  await expect
    .poll(() => [look('pragma quick_check'), readdirSync(dir)])
    .toEqual([['ok'], ['reader.sqlite', 'reader.sqlite.bak']]);
});

test.each([
  { what: 'nothing', replace: () => {}, keys: [] },
  { what: 'an old backup', replace: () => makeOldDatabase(2), keys: ['private', 'public'] },
])('opens with $what in place of a damaged file', ({ replace, keys }) => {
  // The damage is noted before another file appears, so the note outlives the file it was meant
  // for. `openReaderDatabase` then rebuilds the newcomer too, which must not cost it its sources.
  noteDamage(file);
  replace();
  vi.spyOn(console, 'warn').mockReturnValue();
  const store = openReaderStore(file);
  expect(store.sources().map(({ key }) => key)).toEqual(keys);
  store.close();
});

// An index can be made anew from its table, but lost table rows have no such source. The first 100
// bytes are the SQLite header, without which the file isn't recognised at all.
test.each([
  { what: 'rows of its own', lose: () => damage('sources'), message: 'malformed' },
  { what: 'its beginning', lose: () => overwrite(0, 100), message: 'not a database' },
])('a database that has lost $what is left as it is, and not taken for empty', (row) => {
  makeOldDatabase(2);
  openReaderStore(file).close();
  row.lose();
  const content = readFileSync(file);
  vi.spyOn(console, 'warn').mockReturnValue();
  expect(() => openReaderStore(file)).toThrow(row.message);
  expect([hasSources(file), readFileSync(file).equals(content)]).toEqual([true, true]);
});

test('expiry deletes what a sync can bring back, and keeps private feeds whole', () => {
  makeOldDatabase(2);
  const store = openReaderStore(file);
  store.setKnown('phrase', true);
  store.close();
  expect(hasSources(file)).toBe(true);

  // The second round finds only the private feed and must change nothing. Items and tasks go with
  // their source through the cascading foreign keys; the search tables have none and are cleared
  // by statements of their own.
  for (const _twice of [1, 2]) {
    expireReader(file);
    expect([
      look('select key from sources'),
      look('select key from items'),
      look('select item_key from prep_tasks'),
      look('select key from sync_rows'),
      look('select key from search_rows order by key'),
      look('select key from search_fts order by key'),
    ]).toEqual([
      ['private'],
      ['private#1'],
      [],
      [],
      ['private', 'private#1'],
      ['private', 'private#1'],
    ]);
  }
});
