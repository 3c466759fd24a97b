/*
 * Runs the key-value store against real SQLite files, with a fresh temporary folder for each test.
 * The tests cover the changes that writes report, edits of lists, what survives a new opening, and
 * a schema step that fails. The last one kills a separate process in the middle of its writes and
 * reads the same file afterwards.
 */
import { spawn } from 'node:child_process';
import { existsSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { ListEdit } from '../../src/state/listEdit';
import type { Migration } from './database';
import { openKvStore } from './kv';

let folder: string;
let file: string;

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'kv-'));
  file = join(folder, 'kv.sqlite');
});
afterEach(() => rmSync(folder, { recursive: true, force: true }));

test('reports what a write really changed, and nothing for one that changed nothing', () => {
  const kv = openKvStore(file);
  expect(kv.set('local', { a: 1, none: null, absent: undefined })).toEqual({
    area: 'local',
    changes: { a: { newValue: 1 }, none: { newValue: null } },
  });
  expect(kv.set('local', { a: 1, b: undefined })).toBeNull();
  expect(kv.set('local', { a: { x: [2] } })?.changes).toEqual({
    a: { oldValue: 1, newValue: { x: [2] } },
  });
  expect(kv.get('local', ['none', 'missing', 'a'])).toEqual({ none: null, a: { x: [2] } });
  expect(kv.get('local', [])).toEqual({});
  expect(kv.get('sync', null)).toEqual({});

  const circular: Record<string, unknown> = {};
  circular.self = circular;
  // `a: 2` is written before `circular` makes `JSON.stringify` throw, so the next line shows that
  // the transaction took it back.
  expect(() => kv.set('local', { a: 2, circular })).toThrow();
  expect(kv.get('local', null)).toEqual({ none: null, a: { x: [2] } });

  // The second `none` finds nothing stored any more, so the duplicate neither fails nor hides the
  // old value.
  expect(kv.remove('local', ['none', 'none', 'missing'])?.changes).toEqual({
    none: { oldValue: null },
  });
  expect(kv.remove('local', ['missing'])).toBeNull();
  expect(kv.clear('local')?.changes).toEqual({ a: { oldValue: { x: [2] } } });
  expect(kv.clear('local')).toBeNull();
  kv.close();
});

test('changes some entries of a list, and tells only them', () => {
  const kv = openKvStore(file);
  // Ids with a quote, a bar or non-Latin characters, and a text with a null character, have to
  // pass through the SQL and JSON functions unchanged.
  const [cat, dog, bird] = [
    { id: '猫|"', n: 1.5 },
    { id: '犬', text: 'a\u0000\n' },
    { id: '鳥' },
  ] as const;
  const edit = (change: ListEdit) => kv.editList('local', 'saved', change)?.changes.saved;
  const list = () => kv.get('local', ['saved']).saved;

  expect(edit({ put: [cat, dog] })).toEqual({
    edit: { put: [cat, dog], remove: [], growth: 2 },
  });
  const changed = { ...cat, n: 2 };
  // Two entries before; `犬` goes, `cat` is replaced and `bird` is added: two after, so growth is 0
  // although the list changed.
  expect(edit({ put: [changed, bird], remove: ['犬', 'none'] })).toMatchObject({
    edit: { growth: 0 },
  });
  expect(list()).toEqual([{ ...cat, n: 2 }, bird]);
  expect(kv.findInList('local', 'saved', [cat.id, 'none'])).toEqual([{ ...cat, n: 2 }]);
  expect(edit({ remove: ['none'] })).toBeUndefined();
  // The list is cat, bird. With `most` the new entry goes to the front, and dog, cat, bird is cut
  // after two.
  edit({ put: [dog], most: 2 });
  expect(list()).toEqual([dog, { ...cat, n: 2 }]);

  // An object under the key counts as no list: the search finds nothing in it, and the edit
  // replaces it.
  kv.set('local', { saved: { no: 'list' } });
  expect(kv.findInList('local', 'saved', ['犬'])).toEqual([]);
  edit({ put: [dog] });
  expect(list()).toEqual([dog]);
  kv.close();
});

test('forgets the session area at every opening, and nothing else', () => {
  const first = openKvStore(file);
  first.set('session', { a: 1 });
  first.set('local', { a: 1 });
  first.close();
  const second = openKvStore(file);
  expect([second.get('session', null), second.get('local', null)]).toEqual([{}, { a: 1 }]);
  second.close();
  expect(existsSync(`${file}.bak`)).toBe(false);
});

test('a schema step that fails leaves the file as it was, and the next opening works', () => {
  const first = openKvStore(file);
  first.set('local', { kept: true });
  first.close();
  const addNotes: Migration = (db) => db.exec('create table notes (text text)');
  // The delete succeeds before the second statement fails, so `kept` survives only if the whole
  // step is undone.
  const failHalfWay: Migration = (db) => {
    db.exec('delete from kv');
    db.exec('alter table missing add column x');
  };
  expect(() => openKvStore(file, [addNotes, failHalfWay])).toThrow('missing');

  const second = openKvStore(file, [addNotes]);
  expect(second.get('local', null)).toEqual({ kept: true });
  second.close();
  // A second run of the step would fail: the table exists.
  openKvStore(file, [addNotes]).close();
});

test('a process killed while it writes loses no write that it was told is done', async () => {
  // A number is printed only after its `set` has returned, so each one printed stands for a write
  // reported as done.
  const writer = `
    import { writeSync } from 'node:fs';
    import { openKvStore } from ${JSON.stringify(new URL('./kv.ts', import.meta.url).href)};
    const kv = openKvStore(process.argv[1]);
    for (let n = 0; ; n++) {
      kv.set('local', { ['key' + n]: n });
      writeSync(1, n + '\\n');
    }`;
  const child = spawn(process.execPath, [
    ...['--import', 'tsx', '--input-type=module', '--eval', writer, file],
  ]);
  const exited = new Promise((resolve) => child.once('exit', resolve));
  let told = '';
  for await (const chunk of child.stdout) {
    told += chunk;
    if (told.includes('\n500\n')) child.kill('SIGKILL');
  }
  await exited;
  // What follows the last line break is dropped: it is empty, or a number cut short by the kill.
  const acknowledged = told.split('\n').slice(0, -1).map(Number);
  expect(acknowledged.length).toBeGreaterThan(500);

  const kv = openKvStore(file);
  const stored = kv.get('local', null);
  kv.close();
  expect(acknowledged.filter((n) => stored[`key${n}`] !== n)).toEqual([]);
});
