import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createTestIpc } from '../bridge/testIpc';
import { type KvStore, openKvStore } from '../data/kv';
import { openReaderStore } from '../readerStore';
import { openScopes, type Scopes } from './openScopes';

/** Folders that another program holds: Windows gives them no other name. */
const held = vi.hoisted(() => new Set<string>());
vi.mock('node:fs', async (importOriginal) => {
  const fs = await importOriginal<typeof import('node:fs')>();
  return {
    ...fs,
    renameSync(from: string, to: string) {
      if (held.has(from)) throw Object.assign(new Error('EPERM'), { code: 'EPERM' });
      fs.renameSync(from, to);
    },
  };
});

const DAY = 24 * 60 * 60 * 1000;
const ANNA = '11111111-aaaa-4aaa-8aaa-111111111111';
const RELAUNCHING = 'scope: 正在切换，稍后重试';

let userData: string;
let time: number;
let run: { root: KvStore; scopes: Scopes; relaunch: ReturnType<typeof vi.fn> } | undefined;

function start() {
  stop();
  const root = openKvStore(join(userData, 'kv.sqlite'));
  const relaunch = vi.fn();
  run = { root, relaunch, scopes: openScopes(userData, { root, relaunch, now: () => time }) };
  return { ...run, backend: run.scopes.backend, kv: run.scopes.kv };
}
function stop() {
  run?.scopes.kv.close();
  run = undefined;
}
const pointer = () => JSON.parse(readFileSync(join(userData, 'scope.json'), 'utf8'));
const folderOf = (id: string) => join(userData, 'accounts', id);

beforeEach(() => {
  userData = mkdtempSync(join(tmpdir(), 'scopes-'));
  time = DAY;
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  held.clear();
  stop();
  rmSync(userData, { recursive: true, force: true });
});

test('a new machine has an empty folder to claim, whatever the pages write meanwhile', () => {
  const { scopes, kv, backend } = start();
  expect(pointer()).toEqual({ live: null, pendingDrop: [], migratedAt: DAY });
  expect(scopes.dir).toBe(folderOf('_legacy'));
  expect(JSON.parse(readFileSync(join(scopes.dir, 'meta.json'), 'utf8'))).toEqual({
    signedOutAt: null,
    expiredAt: null,
  });
  kv.set('local', { settings: { a: 1 } });
  expect(backend.hasPersonalData()).toBe(false);
  // The first start may end before anybody has claimed the folder.
  const next = start().backend;
  expect(next.hasPersonalData()).toBe(false);
  next.adopt('_legacy');
  expect(next.hasPersonalData()).toBe(true);
  expect([start().scopes.liveId, run?.scopes.backend.hasPersonalData()]).toEqual(['_legacy', true]);
});

test('data from before accounts moves into the folder to claim', () => {
  const old = openKvStore(join(userData, 'kv.sqlite'));
  old.set('local', { settings: { a: 1 }, saved: ['言葉'], installId: 'x' });
  old.set('main', { fileRoots: ['/films'], 'vault:kiv-account': 'y', 'vault:kiv-sync': 'z' });
  old.close();
  const reader = openReaderStore(join(userData, 'reader.sqlite'));
  reader.saveSetting('desktop', { size: 2 });
  reader.close();
  writeFileSync(join(userData, 'source-prefs.json'), '{}');

  const { root, scopes, kv } = start();
  expect(kv.get('local', null)).toEqual({ settings: { a: 1 }, saved: ['言葉'], installId: 'x' });
  expect([root.get('local', null), root.get('main', null)]).toEqual([
    { installId: 'x' },
    { 'vault:kiv-account': 'y' },
  ]);
  const moved = openReaderStore(join(scopes.dir, 'reader.sqlite'));
  expect(moved.setting('desktop')).toEqual({ size: 2 });
  moved.close();

  const oldFiles = ['reader.sqlite', 'source-prefs.json'].map((name) => join(userData, name));
  const looks = () => oldFiles.map((file) => [existsSync(file), existsSync(`${file}.pre-scope`)]);
  time += 7 * DAY;
  start();
  expect(looks()).toEqual([
    [false, true],
    [false, true],
  ]);
  time += 1;
  start();
  expect(looks()).toEqual([
    [false, false],
    [false, false],
  ]);
});

test('a lost pointer does not put old leftovers in the place of newer data', () => {
  start().kv.set('local', { saved: ['new'] });
  stop();
  rmSync(join(userData, 'scope.json'));
  const root = openKvStore(join(userData, 'kv.sqlite'));
  root.set('local', { saved: ['old'] });
  root.close();
  expect(start().kv.get('local', ['saved'])).toEqual({ saved: ['new'] });
});

test.each([
  { id: ANNA, owner: ANNA },
  { id: ANNA, owner: undefined },
  { id: '_guest', owner: undefined },
])('a lost pointer hides nobody: $id, remembered as $owner', ({ id, owner }) => {
  start().backend.adopt(id);
  const { root, kv } = start();
  kv.set('local', { saved: ['word'] });
  if (owner) root.set('local', { scopeOwner: owner });
  stop();
  rmSync(join(userData, 'scope.json'));
  const { backend } = start();
  expect(backend.live()).toBe(owner ?? null);
  backend.adopt(id);
  expect([start().scopes.liveId, run?.scopes.kv.get('local', ['saved'])]).toEqual([
    id,
    { saved: ['word'] },
  ]);
});

test('a damaged note in a folder keeps nobody from leaving it', () => {
  start().backend.adopt(ANNA);
  start();
  writeFileSync(join(folderOf(ANNA), 'meta.json'), '{"signedOutAt":');
  run?.scopes.backend.activate('_guest', 5, {});
  const { scopes, backend } = start();
  expect([scopes.liveId, backend.list()]).toEqual([
    '_guest',
    [{ id: ANNA, signedOutAt: 5, expiredAt: null }],
  ]);
});

test('after a switch only the restart is left to do', () => {
  const { backend, kv, relaunch } = start();
  expect(() => backend.activate(ANNA, 1, {})).toThrow('scope 还没 adopt，不能切换');
  backend.adopt('_legacy');
  backend.adopt('_legacy');
  expect(() => backend.adopt(ANNA)).toThrow('scope: 已经认领过，不能再 adopt');
  backend.activate('_legacy', 1, {});
  expect(relaunch).not.toHaveBeenCalled();

  backend.activate(ANNA, 5, {});
  expect(relaunch).toHaveBeenCalledTimes(1);
  for (const refused of [
    () => backend.live(),
    () => backend.list(),
    () => backend.drop('x'),
    () => backend.activate('_legacy', 1, {}),
  ]) {
    expect(refused).toThrow(RELAUNCHING);
  }
  expect(() => kv.set('local', { settings: 1 })).toThrow('kv: 正在切换账号，稍后重试');
  kv.set('local', { desktopUiLang: 'en' });

  const next = start();
  expect([next.scopes.liveId, next.kv.get('local', null), next.backend.list()]).toEqual([
    ANNA,
    { desktopUiLang: 'en' },
    [{ id: '_legacy', signedOutAt: 5, expiredAt: null }],
  ]);
});

test('a guest who signs in during the first run takes the data along', () => {
  const { backend, kv } = start();
  backend.adopt('_guest');
  kv.set('local', { saved: ['guest'] });
  expect(backend.list()).toEqual([]);
  expect(() => backend.drop('_legacy')).toThrow('不能删除正在使用的格子');
  expect(() => backend.expire('_guest', 1)).toThrow('不能让正在使用的格子到期');
  expect(() => backend.rename('_legacy', 'x')).toThrow('scope: 这个格子正开着，不能改名');
  backend.rename('_guest', ANNA);
  expect(pointer().pendingRename).toEqual({ from: '_legacy', to: ANNA });
  expect(start().kv.get('local', null)).toEqual({ saved: ['guest'] });
  expect(existsSync(folderOf('_legacy'))).toBe(false);
});

test('a folder that another program holds opens under its old name, for its own account only', () => {
  start().backend.adopt('_guest');
  start().kv.set('local', { saved: ['guest'] });
  run?.scopes.backend.rename('_guest', ANNA);
  held.add(folderOf('_guest'));
  const { scopes, kv, backend } = start();
  expect([scopes.liveId, kv.get('local', null)]).toEqual([ANNA, { saved: ['guest'] }]);
  // Who comes after her must not get her data, nor miss her among the accounts of this machine.
  backend.activate('_guest', 5, {});
  expect(start).toThrow('EPERM');
  held.clear();
  const next = start();
  expect([next.kv.get('local', null), next.backend.list()]).toEqual([
    {},
    [{ id: ANNA, signedOutAt: 5, expiredAt: null }],
  ]);
  next.backend.activate(ANNA, 6, {});
  expect(start().kv.get('local', null)).toEqual({ saved: ['guest'] });
  expect([pointer().pendingRename, existsSync(folderOf('_guest'))]).toEqual([undefined, false]);
});

const YES_OR_NO = [true, false];
test.each(
  YES_OR_NO.flatMap((isHeld) =>
    YES_OR_NO.flatMap((isKnown) => YES_OR_NO.map((hasData) => ({ isHeld, isKnown, hasData }))),
  ),
)('whoever signs in during the first run leaves the guest behind: %o', (situation) => {
  const annas = situation.isKnown ? { saved: ['anna'] } : {};
  if (situation.isKnown) {
    start().backend.adopt(ANNA);
    start().kv.set('local', annas);
    stop();
    rmSync(join(userData, 'scope.json'));
  }
  const first = start();
  first.backend.adopt('_guest');
  if (situation.hasData) first.kv.set('local', { saved: ['guest'] });
  first.backend.activate(ANNA, 5, {});
  if (situation.isHeld) held.add(folderOf('_legacy'));

  const second = start();
  expect([second.scopes.liveId, second.kv.get('local', null)]).toEqual([ANNA, annas]);
  expect(second.backend.list()).toEqual([]);
  second.kv.set('local', { saved: ['more'] });
  second.backend.activate('_guest', 6, {});
  // The next guest starts anew, though the last one's data may still lie there.
  const third = start();
  expect([third.kv.get('local', null), third.backend.list()]).toEqual([
    {},
    [{ id: ANNA, signedOutAt: 6, expiredAt: null }],
  ]);
  expect(existsSync(folderOf('_legacy'))).toBe(situation.isHeld);
  third.backend.activate(ANNA, 7, {});
  held.clear();
  expect(start().kv.get('local', null)).toEqual({ saved: ['more'] });
  expect(readdirSync(join(userData, 'accounts'))).toEqual([ANNA]);
});

test('two folders of one name both stay, and the one left behind can expire', () => {
  start().backend.adopt(ANNA);
  stop();
  mkdirSync(folderOf(ANNA));
  const { backend, scopes } = start();
  expect([scopes.liveId, backend.list()]).toEqual([
    ANNA,
    [{ id: '_legacy', signedOutAt: DAY, expiredAt: null }],
  ]);
  expect(() => backend.rename('_legacy', ANNA)).toThrow('scope: 目标格子已存在');
});

test.each(['{"live":', '{"live":"../x"}', '[]'])('a damaged pointer %s opens nothing', (text) => {
  start();
  stop();
  writeFileSync(join(userData, 'scope.json'), text);
  expect(start).toThrow();
  expect(readFileSync(join(userData, 'scope.json'), 'utf8')).toBe(text);
});

test('answers the background page alone, and checks arguments before anything else', async () => {
  const { scopes, backend } = start();
  const host = createTestIpc();
  scopes.register(host.ipc, (sender) => (sender as unknown) === 'background page');
  const call = (name: string, ...args: unknown[]) =>
    host.call(`scope:${name}`, 'background page', ...args);

  await expect(host.call('scope:live', 'application window')).rejects.toThrow(
    'scope: 来源不受信任',
  );
  await call('adopt', '_guest');
  expect(await call('live')).toBe('_guest');
  await call('activate', ANNA, 5, { discardCurrent: 'yes' });
  expect(pointer()).toMatchObject({ live: ANNA, pendingDrop: ['_guest'] });
  expect(() => backend.live()).toThrow(RELAUNCHING);
  const refusals: [args: [string, ...unknown[]], text: string][] = [
    [['drop', '../x'], 'scope: 格子 ID 不对'],
    [['rename', ANNA, 'a'.repeat(129)], 'scope: 格子 ID 不对'],
    [['expire', '', Number.NaN], 'scope: 格子 ID 不对'],
    [['activate', ANNA, Number.NaN], 'scope: 时间不对'],
    [['activate', ANNA, 1], RELAUNCHING],
  ];
  for (const [args, text] of refusals) await expect(call(...args)).rejects.toThrow(text);
});
