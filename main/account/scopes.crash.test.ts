// Kills the application at every step that changes the disk, and lets the disk fill up at every
// one, on a journey through all that can happen to a person's data.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { Database } from '../data/database';
import { openKvStore } from '../data/kv';
import { openDatabase } from '../data/sqlite';
import { openReaderStore } from '../readerStore';
import { openScopes, type Scopes } from './openScopes';

/** Called before each step that changes the disk. It may look at the disk, or refuse the step. */
const disk = vi.hoisted(() => ({ before: (_needsSpace: boolean) => {} }));

vi.mock('node:fs', async (importOriginal) => {
  const fs = await importOriginal<typeof import('node:fs')>();
  const files = {
    ...fs,
    // A killed process leaves its writes with the system, which needs no waiting.
    fsyncSync() {},
    mkdirSync(path: string, options?: object) {
      disk.before(true);
      return fs.mkdirSync(path, options);
    },
    renameSync(from: string, to: string) {
      disk.before(false);
      fs.renameSync(from, to);
    },
    /** Entry by entry, as it happens. */
    rmSync(path: string, options?: object) {
      if (fs.statSync(path, { throwIfNoEntry: false })?.isDirectory()) {
        for (const name of fs.readdirSync(path)) files.rmSync(`${path}/${name}`, options);
      }
      disk.before(false);
      fs.rmSync(path, options);
    },
    writeFileSync(path: string, text: string) {
      disk.before(true);
      fs.writeFileSync(path, text.slice(0, text.length / 2));
      disk.before(true);
      fs.writeFileSync(path, text);
    },
    copyFileSync(from: string, to: string) {
      disk.before(true);
      fs.writeFileSync(to, fs.readFileSync(from).subarray(0, 5000));
      disk.before(true);
      fs.copyFileSync(from, to);
    },
  };
  return { ...files, default: files };
});

vi.mock('../data/sqlite', async (importOriginal) => {
  const sqlite = await importOriginal<typeof import('../data/sqlite')>();
  return {
    openDatabase(file: string): Database {
      disk.before(true);
      const db = sqlite.openDatabase(file);
      db.exec('pragma synchronous = off');
      return {
        ...db,
        transaction: (run) =>
          db.transaction(() => {
            const result = run();
            // Everything is written, nothing is committed.
            disk.before(true);
            return result;
          }),
      };
    },
  };
});

const fs = process.getBuiltinModule('node:fs');
const NOW = Date.UTC(2026, 0);
const ANNA = '11111111-aaaa-4aaa-8aaa-111111111111';
const BEN = '22222222-bbbb-4bbb-8bbb-222222222222';

interface Step {
  readonly name: string;
  readonly run: (scopes: Scopes) => void;
  /** May stop half way, as long as doing it again completes it. */
  readonly repeatable?: boolean;
}

const JOURNEY: readonly Step[] = [
  { name: 'first start', run: () => {} },
  { name: 'adopt as guest', run: ({ backend }) => backend.adopt('_guest') },
  { name: 'the guest works', run: ({ kv }) => kv.set('local', { flows: ['guest'] }) },
  { name: 'becomes Anna', run: ({ backend }) => backend.rename('_guest', ANNA) },
  { name: 'Ben signs in', run: ({ backend }) => backend.activate(BEN, NOW, {}) },
  { name: 'Ben works', run: ({ kv }) => kv.set('local', { saved: ['ben'], settings: 'ben' }) },
  { name: 'Ben signs out', run: ({ backend }) => backend.activate('_guest', NOW + 1, {}) },
  { name: 'Anna expires', run: ({ backend }) => backend.expire(ANNA, NOW + 2), repeatable: true },
  { name: 'Anna comes back', run: ({ backend }) => backend.activate(ANNA, NOW + 3, {}) },
  { name: 'Ben gets all of it', run: ({ backend }) => backend.addTo(BEN), repeatable: true },
  { name: 'Ben is renamed', run: ({ backend }) => backend.rename(BEN, 'ben2') },
  { name: 'Ben is dropped', run: ({ backend }) => backend.drop('ben2') },
  {
    name: 'Anna is wiped',
    run: ({ backend }) => backend.activate('_guest', NOW + 4, { discardCurrent: true }),
  },
];

function makeOldInstallation(userData: string) {
  const root = openKvStore(`${userData}/kv.sqlite`);
  root.set('local', { installId: 'machine', settings: 'old', saved: ['word'] });
  root.set('main', { fileRoots: ['/films'] });
  root.close();
  openReaderStore(`${userData}/reader.sqlite`).close();
  const reader = openDatabase(`${userData}/reader.sqlite`);
  reader.exec(`insert into sources (key, kind, url, title, added_at) values
    ('public', 'site', 'https://a.example/', '', 1),
    ('private', 'site', 'https://a.example/?key=1', '', 1)`);
  reader.close();
  fs.writeFileSync(`${userData}/source-prefs.json`, '{"public":{}}');
}

function withScopes<T>(userData: string, run: (scopes: Scopes) => T): T {
  const root = openKvStore(`${userData}/kv.sqlite`);
  try {
    const scopes = openScopes(userData, { root, relaunch: () => {}, now: () => NOW });
    try {
      return run(scopes);
    } finally {
      scopes.close();
    }
  } finally {
    root.close();
  }
}

/** Everything that is stored in a folder, whoever it belongs to. */
function recordsIn(folder: string) {
  const kv = openKvStore(`${folder}/kv.sqlite`);
  const areas = ['local', 'sync', 'main'].map((area) => kv.get(area, null));
  kv.close();
  const file = `${folder}/reader.sqlite`;
  const reader = fs.existsSync(file) ? openDatabase(file) : null;
  const sources = reader?.prepare('select key from sources order by key').all();
  reader?.close();
  return { areas, sources, hasPrefs: fs.existsSync(`${folder}/source-prefs.json`) };
}

/** What the next start makes of a folder. */
function nextStart(userData: string) {
  const { live, others } = withScopes(userData, ({ backend }) => ({
    live: backend.live(),
    others: backend.list(),
  }));
  const people = fs.readdirSync(`${userData}/accounts`).toSorted();
  return {
    live,
    others: others.toSorted((a, b) => (a.id < b.id ? -1 : 1)),
    root: recordsIn(userData),
    people: people.map((id) => [id, recordsIn(`${userData}/accounts/${id}`)]),
  };
}

let folder: string;
const copyOf = (userData: string, name: string) => {
  fs.cpSync(userData, `${folder}/${name}`, { recursive: true });
  return `${folder}/${name}`;
};
/** How the disk looked when each step of the journey began, and what a start made of it. */
const stages: { readonly userData: string; readonly outcome: unknown }[] = [];
const killed: { readonly stage: number; readonly userData: string }[] = [];

beforeAll(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  folder = fs.mkdtempSync(`${process.getBuiltinModule('node:os').tmpdir()}/scopes-`);
  const userData = `${folder}/live`;
  fs.mkdirSync(userData);
  makeOldInstallation(userData);

  const keepStage = () => {
    const kept = copyOf(userData, `stage-${stages.length}`);
    const looked = copyOf(userData, `looked-${stages.length}`);
    stages.push({ userData: kept, outcome: nextStart(looked) });
  };
  keepStage();
  for (const [stage, step] of JOURNEY.entries()) {
    disk.before = () => {
      killed.push({ stage, userData: copyOf(userData, `killed-${killed.length}`) });
    };
    withScopes(userData, step.run);
    disk.before = () => {};
    keepStage();
  }
});
afterAll(() => fs.rmSync(folder, { recursive: true, force: true }));

/** Ends a step that may stop half way. */
function repeat(userData: string, { repeatable, run }: Step) {
  if (repeatable) withScopes(userData, run);
}

test('killed anywhere, the next start finishes the step or stands as before', () => {
  expect(killed.length).toBeGreaterThan(100);
  for (const { stage, userData } of killed) {
    const step = JOURNEY[stage] as Step;
    repeat(userData, step);
    const outcome = nextStart(userData);
    const done = stages[stage + 1]?.outcome;
    const isDone = JSON.stringify(outcome) === JSON.stringify(done);
    const expected = isDone || step.repeatable ? done : stages[stage]?.outcome;
    expect(outcome, `${step.name}, ${userData}`).toEqual(expected);
  }
});

test('on a full disk a step fails with its reason, and everything stands as before', () => {
  for (const [stage, step] of JOURNEY.entries()) {
    let failure: unknown = 'none yet';
    for (let room = 0; failure; room++) {
      const userData = copyOf(stages[stage]?.userData ?? '', `full-${stage}-${room}`);
      let used = 0;
      disk.before = (needsSpace) => {
        if (needsSpace && used++ >= room) throw new Error('ENOSPC: no space left on device');
      };
      failure = undefined;
      try {
        withScopes(userData, step.run);
      } catch (error) {
        failure = error;
      }
      disk.before = () => {};
      if (failure) {
        expect(String(failure)).toContain('ENOSPC');
        repeat(userData, step);
      }
      const isDone = !failure || step.repeatable;
      expect(nextStart(userData), `${step.name}, room for ${room}`).toEqual(
        stages[isDone ? stage + 1 : stage]?.outcome,
      );
    }
  }
});
