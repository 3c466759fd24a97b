/*
 * Plays the machines of one user against shared services and compares what each machine holds with
 * what the account holds. The services and their clock live as long as the file, while each test
 * gets an account and installations of its own. A test usually signs installations in, changes
 * their data through `run` or the bridge, asks for `SYNC_NOW` and reads both sides. Hours and days
 * pass by moving the services' clock, which is not set back between tests. Offline spells, kills
 * and faults are placed between a change and its sync, so the order of the steps matters.
 */
import { copyFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { createServices, type Services } from '../fixtures/services';
import { openKvStore } from '../main/data/kv';
import { loadFlows, removeFlow, saveFlows } from '../src/flows';
import type { Feed } from '../src/reader/records';
import {
  listSavedLines,
  listSavedWords,
  removeSavedLine,
  removeSavedWord,
  savedLines,
  saveWord,
  storeSavedLine,
} from '../src/saved';
import { loadSettings, saveSettings } from '../src/settings/settingsStore';
import { createInstallation, type Installation, shareGlobals } from './support/installation';
import { playSyncRound } from './support/syncRound';

const PASSWORD = 'password';
const HOUR_MS = 3_600_000;

let services: Services;
let email: string;
let installations: Installation[] = [];

beforeAll(async () => {
  services = await createServices({ seed: '1' });
  shareGlobals();
});
afterAll(() => services.close());

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The services outlast a test, so a fresh address keeps the items of an earlier one out of
  // `cloudOf`.
  email = `${crypto.randomUUID()}@example.com`;
  services.users.add({ email, password: PASSWORD });
});
afterEach(() => {
  for (const one of installations) one.remove();
  installations = [];
  services.faults.clear();
});

/**
 * Gives a new object at each call. A test that keeps it can change `url` later, and the
 * installation made with it goes by the new value from its next start.
 */
const backendOf = (url: string) => ({
  url,
  anonKey: services.deployment.backendAnonKey ?? '',
  fetch,
});

function install(backend = backendOf(services.url)): Installation {
  const one = createInstallation(backend, () => services.clock.offsetMs);
  installations.push(one);
  return one;
}

/**
 * The second start runs the installation again, now signed in. A test that needs something to
 * happen between the sign-in and that start takes the steps by hand.
 */
async function signIn(one: Installation) {
  await one.start();
  await one.request('ACCOUNT_SIGN_IN', { email, password: PASSWORD });
  await one.start();
  return one;
}

const installSignedIn = () => signIn(install());
const save = (one: Installation, lemma: string, more = {}) =>
  one.run(() => saveWord({ lemma, ...more }, new Date(Date.now())));
/**
 * Keeps the order of the list, newest first; tests that do not care sort it.
 */
const wordsOf = async (one: Installation) =>
  (await one.run(() => listSavedWords())).map(({ lemma }) => lemma);
/**
 * Reads the service's own records and leaves out the deleted ones, so an empty list means that
 * nothing arrived or that it was deleted since.
 */
const cloudOf = (kind: string) =>
  services.items.of(email).filter((item) => item.kind === kind && !item.deleted);
const later = (ms: number) => {
  services.clock.offsetMs += ms;
};

test('two installations end alike and lose nothing, whatever happens to them', async () => {
  // The seeds of a failure, and more time, can be given from outside.
  const { SYNC_SEED, SYNC_SECONDS = 5 } = process.env;
  // Real time, which `later` does not move. At least one round is played, and with `SYNC_SEED`
  // exactly one, since a second would only repeat the draws. The timeout of a day leaves room for
  // a large `SYNC_SECONDS`: 3600 gives an end 3,600,000 ms from now.
  const end = performance.now() + Number(SYNC_SECONDS) * 1000;
  do {
    const seed = SYNC_SEED ?? crypto.randomUUID();
    expect(await playSyncRound(services, seed)).toEqual([]);
  } while (performance.now() < end && !SYNC_SEED);
}, 86_400_000);

test('sentences and secrets stay on the machine', async () => {
  const one = await installSignedIn();
  const start = services.requests.length;
  await save(one, '猫', {
    sentence: '秘密の文',
    url: 'https://me:秘密@a.example/page?id=3&access_token=秘密#id_token=秘密&part=2',
  });
  const place = { platform: 'youtube', episodeId: 'a', title: 'Film', index: 1, begin: 5 };
  await one.run(() =>
    browser.storage.local.set({
      lines: [{ ...place, id: 'youtube:a|5', savedAt: '2026-01-01', text: '秘密の文' }],
      'kivRecent:local:a': [{ index: 0, begin: 5, text: '秘密の文' }],
    }),
  );
  const report = { ...place, kind: 'wrong', text: '秘密の文', hitText: '秘密', to: '秘密' };
  await one.request('STUDY_ADD_REPORT', { report });
  await one.request('SYNC_LINES', { on: true });
  await one.request('SYNC_NOW');

  // Makes sure first that all four kinds were sent; otherwise the search below would also pass
  // with nothing in the requests.
  expect(services.items.of(email).map(({ kind }) => kind)).toEqual(
    expect.arrayContaining(['saved', 'line', 'recent', 'report']),
  );
  // User name, password, `access_token` and `id_token` are cut out of the address, while `id=3`
  // and `part=2` stay.
  expect(cloudOf('saved')[0]?.value).toMatchObject({ url: 'https://a.example/page?id=3#part=2' });
  // An address carries the characters percent-encoded, a body may carry them as they are;
  // `%E7%A7%98` is 秘 in UTF-8.
  const sent = services.requests.slice(start).map(({ address, body }) => address + body);
  expect(sent.filter((text) => text.includes('秘密') || text.includes('%E7%A7%98'))).toEqual([]);
});

test('lines leave the account when their switch is turned off, if need be later', async () => {
  const one = await installSignedIn();
  const line = { platform: 'youtube', episodeId: 'a', title: 'Film', index: 1, begin: 5 };
  const lines = [{ ...line, id: 'youtube:a|5', savedAt: '2026-01-01', text: 'Hi' }];
  await one.run(() => browser.storage.local.set({ lines }));
  await one.request('SYNC_LINES', { on: true });
  expect(cloudOf('line')).toHaveLength(1);
  one.isOnline = false;
  // The switch answers at once although the account cannot be reached, and the removal there waits
  // for the next sync.
  expect(await one.request('SYNC_LINES', { on: false })).toMatchObject({ lines: false });
  one.isOnline = true;
  await one.request('SYNC_NOW');
  expect(cloudOf('line')).toEqual([]);
  expect(await one.run(() => browser.storage.local.get('lines'))).toEqual({ lines });
});

test('a line that was saved offline follows when another machine turns their sync off', async () => {
  const [one, other] = [await installSignedIn(), await installSignedIn()];
  await one.request('SYNC_LINES', { on: true });
  // Without this sync `other` would not know that lines are shared, and its offline line would
  // have no reason to be sent.
  await other.request('SYNC_NOW');
  other.isOnline = false;
  const line = { platform: 'youtube', episodeId: 'a', title: 'Film', index: 1, begin: 5 } as const;
  await other.run(() => storeSavedLine(line));
  await one.request('SYNC_LINES', { on: false });
  other.isOnline = true;
  await other.request('SYNC_NOW');
  expect([cloudOf('line'), await other.run(() => listSavedLines())]).toMatchObject([[], [line]]);
});

test('a deleted line stays deleted when another machine turns their sync off and on again', async () => {
  const [one, other] = [await installSignedIn(), await installSignedIn()];
  const saveLine = (each: Installation, begin: number) => {
    const line = { platform: 'youtube', episodeId: 'a', title: 'Film', index: 1, begin } as const;
    return each.run(() => storeSavedLine(line, new Date(Date.now())));
  };
  await one.request('SYNC_LINES', { on: true });
  for (const begin of [1, 2, 3]) await saveLine(one, begin);
  for (const each of [one, other]) await each.request('SYNC_NOW');
  later(HOUR_MS);
  for (const begin of [1, 2]) await one.run(() => removeSavedLine(`youtube:a|${begin}`));
  await one.request('SYNC_NOW');
  later(HOUR_MS);
  await saveLine(other, 2);

  for (const on of [false, true]) await other.request('SYNC_LINES', { on });
  await one.request('SYNC_NOW');
  for (const each of [one, other]) {
    const begins = (await each.run(() => listSavedLines())).map(({ begin }) => begin);
    expect(begins.toSorted()).toEqual([2, 3]);
  }
});

test('what could not be stored here is never deleted in the account', async () => {
  const [one, other] = [await installSignedIn(), await installSignedIn()];
  await save(one, '猫');
  await one.request('SYNC_NOW');

  // `other` hears of the word but cannot keep it. If it noted the word as received, its absence
  // here would look like a deletion at the next sync and take it out of the account.
  vi.spyOn(other.bridge.kv, 'editList').mockRejectedValue(new Error('The disk is full'));
  await other.request('SYNC_NOW');
  expect(await wordsOf(other)).toEqual([]);
  other.kill();
  await other.start();
  expect([await wordsOf(other), cloudOf('saved')]).toMatchObject([['猫'], [{ deleted: false }]]);
});

test('a damaged reader database stops nothing but itself, and is told', async () => {
  const one = await installSignedIn();
  await save(one, '猫');
  await one.bridge.reader.setKnown('犬', true);
  await one.request('SYNC_NOW');
  const broken = vi.spyOn(one.bridge.reader, 'syncRead').mockRejectedValue(new Error('malformed'));
  await save(one, '鳥');
  expect(await one.request('SYNC_NOW')).toMatchObject({
    state: 'error',
    message: expect.stringContaining('其他记录都已同步'),
  });
  // The reader's `known` item still stands: a database that cannot be read must not pass for an
  // empty one, or 犬 would be deleted in the account. The new word got through beside the error.
  expect([cloudOf('saved').length, cloudOf('known').length]).toEqual([2, 1]);
  broken.mockRestore();
  expect(await one.request('SYNC_NOW')).toMatchObject({ state: 'ok' });
  expect(cloudOf('known')).toHaveLength(1);
});

test.each([
  { what: 'is gone', lose: (file: string) => rmSync(file) },
  { what: 'is empty', lose: (file: string) => writeFileSync(file, '') },
  { what: 'is an older one', lose: (file: string) => copyFileSync(`${file}.old`, file) },
])('a reader database that $what costs nothing in the account', async ({ lose }) => {
  const one = await installSignedIn();
  await save(one, '猫');
  await one.bridge.reader.setKnown('鳥', true);
  await one.request('SYNC_NOW');
  one.kill();
  const accounts = join(one.userData, 'accounts');
  const [file = ''] = readdirSync(accounts).map((name) => join(accounts, name, 'reader.sqlite'));
  // Copied while the installation is down, after 鳥 and before 犬. The older file therefore knows 鳥
  // alone, and 犬 has to come back from the account.
  copyFileSync(file, `${file}.old`);
  await one.start();
  await one.bridge.reader.setKnown('犬', true);
  await one.request('SYNC_NOW');
  one.isOnline = false;
  // Deleted offline, so this deletion is still unsent when the reader file is lost. It must reach
  // the account, unlike the phrases that are merely gone from the file.
  await one.run(() => removeSavedWord('猫|'));
  one.kill();
  lose(file);

  await one.start();
  await one.request('ACCOUNT_STATUS');
  one.isOnline = true;
  await one.request('SYNC_NOW');
  expect((await one.bridge.reader.known()).toSorted()).toEqual(['犬', '鳥']);
  expect([cloudOf('known').length, cloudOf('saved')]).toEqual([2, []]);
});

test('a word that the account cannot name stops no other', async () => {
  const one = await installSignedIn();
  // Half of a surrogate pair, which has no form in UTF-8. It counts as no error: the state stays
  // `ok`.
  await save(one, 'half a \ud83d');
  await save(one, '猫');
  expect(await one.request('SYNC_NOW')).toMatchObject({ state: 'ok' });
  expect(cloudOf('saved')).toMatchObject([{ key: '猫|' }]);
});

test('what the account never takes stays here, and stops nothing else', async () => {
  const [one, other] = [await installSignedIn(), await installSignedIn()];
  const tooLong = '犬'.repeat(1000);
  await save(other, '鳥');
  await other.request('SYNC_NOW');
  for (const lemma of ['猫', tooLong, '馬', '魚']) await save(one, lemma);
  // The second run starts from what the first one left behind, and must neither give the refused
  // word up nor call it sent.
  for (const _run of [1, 2]) {
    expect(await one.request('SYNC_NOW')).toMatchObject({ state: 'error' });
    expect(
      cloudOf('saved')
        .map(({ key }) => key)
        .sort(),
    ).toEqual(['猫|', '馬|', '魚|', '鳥|'].sort());
    expect((await wordsOf(one)).sort()).toEqual(['猫', '馬', '魚', '鳥', tooLong].sort());
  }
  // Clearing the machine would lose the one word that the account does not hold, so the sign-out
  // is refused. Once that word is removed, the sync ends well.
  expect(await one.request('ACCOUNT_SIGN_OUT', { wipe: true })).toMatchObject({ ok: false });
  await one.run(() => removeSavedWord(`${tooLong}|`));
  expect(await one.request('SYNC_NOW')).toMatchObject({ state: 'ok' });
});

test('subscriptions that the account has no room for stay here, and are told', async () => {
  const one = await installSignedIn();
  const { sourcesLimit } = services.policy;
  // The limit belongs to the shared services and is put back below. That is also the second half
  // of the test: with room again, the waiting subscription goes up without a further deed.
  services.policy.sourcesLimit = 1;
  const subscribe = (key: string) => {
    const value = { kind: 'site', url: `https://${key}.example/`, title: key, addedAt: Date.now() };
    return one.bridge.reader.syncApply([{ kind: 'source', key, value }]);
  };
  for (const key of ['a', 'b']) await subscribe(key);
  const told = { state: 'error', message: expect.stringContaining('订阅已满') };
  for (const _run of [1, 2]) expect(await one.request('SYNC_NOW')).toMatchObject(told);
  expect((await one.bridge.reader.syncRead(null)).rows).toHaveLength(2);
  services.policy.sourcesLimit = sourcesLimit;
  expect(await one.request('SYNC_NOW')).toMatchObject({ state: 'ok' });
  expect(cloudOf('source')).toHaveLength(2);
});

test('what a feed changes takes back nothing that was done on another machine', async () => {
  const one = await installSignedIn();
  const { reader } = one.bridge;
  const at = Date.now();
  const show = { kind: 'site', url: 'https://a.example/', title: 'Harbour', addedAt: at };
  const read = { positionSec: 0, durationSec: 900, readAt: at, finishedAt: null };
  await reader.syncApply([
    { kind: 'source', key: 'a', value: show },
    { kind: 'reader_progress', key: 'b#1', value: read },
  ]);
  for (const _hour of [1, 2]) {
    await one.request('SYNC_NOW');
    later(HOUR_MS);
  }
  // Taken before the spy is set, so that the replacement calls the real method and not itself.
  const { syncRead } = reader;
  const change = { title: 'Port', durationSec: 930 };
  // Stands for a feed that was refreshed: title and duration differ from what was last synced,
  // though the user did nothing. Such a change must not outweigh the deletion and the new position
  // from the other machine; position 500 stays with its duration of 900, not 930.
  const changed = vi.spyOn(reader, 'syncRead').mockImplementation(async (after) => ({
    rows: (await syncRead(after)).rows.map((row) => ({
      ...row,
      value: { ...row.value, ...change },
    })),
    next: null,
  }));
  // That one was offline then, and is heard of only now.
  const updated_at = new Date(at + HOUR_MS / 2).toISOString();
  const heard = { ...read, positionSec: 500 };
  services.items.write(email, { kind: 'source', key: 'a', deleted: true, updated_at });
  services.items.write(email, { kind: 'reader_progress', key: 'b#1', value: heard, updated_at });
  await one.request('SYNC_NOW');
  changed.mockRestore();
  expect([cloudOf('source'), cloudOf('reader_progress')]).toMatchObject([[], [{ value: heard }]]);
});

const OLD = 'https://old.example/feed';
const NEW = 'https://new.example/feed';
const [ELDER, YOUNGER] = ['rss:old', 'rss:new'];
const showOf = (...episodes: readonly number[]): Feed => ({
  kind: 'podcast',
  title: 'Harbour',
  description: '',
  items: episodes.map((episode) => ({
    guid: `${episode}`,
    title: `Episode ${episode}`,
    summary: '',
    transcripts: [],
    audioUrl: `https://cdn.example/${episode}.mp3`,
    publishedAt: 1000 * episode,
  })),
});

// `first` says which machine leads each round of syncs, `movesEarly` whether the first machine
// finds the new address before the two have exchanged anything.
test.each([
  { first: 0, movesEarly: true },
  { first: 1, movesEarly: true },
  { first: 0, movesEarly: false },
  { first: 1, movesEarly: false },
])(
  'a show that two machines follow at its old and its new address stands once: %o',
  async (order) => {
    const both = [await installSignedIn(), await installSignedIn()] as const;
    const [one, two] = both;
    async function syncAll() {
      for (const at of [0, 1, 0, 1]) {
        await both[(at + order.first) % 2]?.request('SYNC_NOW');
        later(HOUR_MS);
      }
    }
    /** What somebody sees of it. */
    const shown = async ({ reader }: Installation) => ({
      shows: reader.sources().map(({ key, url }) => [key, url]),
      heard: (await reader.allItems()).map(({ title, positionSec }) => `${title}: ${positionSec}`),
    });

    await one.reader.saveFeed(ELDER, OLD, showOf(1, 2), {});
    one.reader.savePosition(`${ELDER}#1`, 10, 100);
    later(HOUR_MS);
    await two.reader.saveFeed(YOUNGER, NEW, showOf(1, 2, 3), {});
    for (const episode of [1, 2]) two.reader.savePosition(`${YOUNGER}#${episode}`, 20, 100);
    two.reader.saveTask(`${YOUNGER}#2`, { state: 'done', lines: 7 });
    if (!order.movesEarly) await syncAll();
    // The same key now has the new address, so `rss:old` and `rss:new` mean one show. The elder
    // key has to remain, with the places and the preparation that were stored under the younger.
    await one.reader.saveFeed(ELDER, NEW, showOf(1, 2, 3), {});
    await syncAll();
    // What a refresh brings to a subscription that has just arrived.
    for (const { reader } of both) await reader.saveFeed(ELDER, NEW, showOf(1, 2, 3), {});
    await syncAll();
    // Episode 1 was left at 10 by one machine and an hour later at 20 by the other, so 20 stays;
    // episode 3 was not played.
    const together = {
      shows: [[ELDER, NEW]],
      heard: ['Episode 3: 0', 'Episode 2: 20', 'Episode 1: 20'],
    };
    expect([await shown(one), await shown(two)]).toEqual([together, together]);
    expect(two.reader.item(`${ELDER}#2`)).toMatchObject({ prepState: 'done', prepLines: 7 });
    // Nobody who goes by it has lost it.
    expect(
      cloudOf('source')
        .map(({ key }) => key)
        .sort(),
    ).toEqual([YOUNGER, ELDER]);

    two.reader.savePosition(`${ELDER}#3`, 30, 100);
    // The position is stored under the key that took over; a restart before the sync shows that
    // the joining outlasts the process.
    for (const machine of both) {
      machine.kill();
      await machine.start();
    }
    await syncAll();
    expect((await shown(one)).heard[0]).toBe('Episode 3: 30');
    expect(cloudOf('source')).toHaveLength(2);

    // Removing the show once has to delete both keys in the account, or the younger would bring it
    // back.
    await one.reader.removeSource(ELDER);
    await syncAll();
    expect([await shown(two), cloudOf('source')]).toEqual([{ shows: [], heard: [] }, []]);
  },
);

/** How far an episode is heard; 0 marks it as read, null as unread. */
type PlaceDeed = number | null | undefined;

// What both machines know, what one does, what the other does later without knowing of that, and the end.
const PLACES: [known: PlaceDeed[], earlier: PlaceDeed, later: PlaceDeed, end: PlaceDeed][] = [
  [[], 500, 300, 500],
  [[], 300, 500, 500],
  [[], 500, 0, 500],
  [[], 0, 500, 500],
  [[0], 500, null, 500],
  [[0], null, 500, 500],
  [[300], 500, 301, 500],
  [[300], 301, 500, 500],
  [[300], 500, null, 500],
  [[300], null, 500, 500],
  [[300], undefined, 20, 20],
  [[300], undefined, null, undefined],
  [[300, null], 500, 0, 500],
  [[300, null], 0, 500, 500],
  [[300, null], undefined, 0, 0],
];

// A place further back holds only when the other machine did nothing since both last agreed. From
// 300, 20 alone ends at 20, but 301 on one and 500 on the other end at 500, whichever was done
// later. Marking as unread gives way to a place that was heard on the other machine.
test.each(['earlier', 'later'])(
  'an episode stays as far as it was heard on any machine, with the %s deed sent first',
  async (first) => {
    const [one, other] = [await installSignedIn(), await installSignedIn()];
    async function put(each: Installation, deedOf: (row: (typeof PLACES)[number]) => PlaceDeed) {
      later(HOUR_MS);
      const readAt = each.run(Date.now);
      // The row number becomes part of the episode's key, so all rows are played in one go.
      // `undefined` leaves the episode out, while `null` is passed on as a value that marks it
      // unread. 0 is a place of its own, hence the strict comparisons.
      const changes = PLACES.flatMap((row, index) => {
        const positionSec = deedOf(row);
        if (positionSec === undefined) return [];
        const place = { positionSec, durationSec: 900, readAt, finishedAt: null };
        const value = positionSec === null ? null : place;
        return [{ kind: 'reader_progress', key: `a#${index}`, value }];
      });
      await each.bridge.reader.syncApply(changes);
      await each.run(() => browser.storage.local.set({ readerSyncTick: readAt }));
    }
    async function syncBoth(inTurn = [one, other]) {
      for (const each of [...inTurn, ...inTurn]) await each.request('SYNC_NOW');
    }
    for (const step of [0, 1]) {
      // A row with fewer known steps yields `undefined` here and is skipped; `[300, null]` is
      // first heard to 300 and then marked unread, with both machines told each time.
      await put(one, ([known]) => known[step]);
      await syncBoth();
    }
    await put(one, ([, deed]) => deed);
    // An hour after the first deed and with no sync between, so neither machine knows of the
    // other's.
    await put(other, ([, , deed]) => deed);
    await syncBoth(first === 'earlier' ? [one, other] : [other, one]);

    for (const each of [one, other]) {
      const { rows } = await each.bridge.reader.syncRead(null);
      const places = new Map(rows.map(({ key, value }) => [key, value.positionSec]));
      // Puts the place that was found in the fourth column, so that a failure shows the whole row;
      // an episode that is not there gives `undefined`, the end of one that stays unread.
      const ends = PLACES.map(([...row], index) => [...row.slice(0, 3), places.get(`a#${index}`)]);
      expect(ends).toEqual(PLACES);
    }
  },
);

test('settings of a newer version outlive a visit and a change of this one', async () => {
  const newer = { speed: 1.5, karaokeMode: 'waves', smell: { roses: true } };
  services.items.write(email, { kind: 'settings', key: 'all', value: newer });
  const start = services.requests.length;
  const one = await installSignedIn();
  await one.request('SYNC_NOW');
  const written = services.requests.slice(start).filter(({ path }) => path === '/rest/v1/items');
  expect(written.map(({ method }) => method)).not.toContain('POST');

  await one.run(() => saveSettings({ speed: 2 }));
  await one.request('SYNC_NOW');
  expect(cloudOf('settings')[0]?.value).toEqual({ ...newer, speed: 2 });

  // After an update the application knows more of them.
  await one.run(() => browser.storage.local.set({ newerSettings: { repeat: true, smell: {} } }));
  one.kill();
  await one.start();
  expect(await one.run(() => loadSettings())).toMatchObject({ speed: 2, repeat: true });
});

test('a machine that was away takes back nothing but what was changed on it', async () => {
  const [one, other] = [await installSignedIn(), await installSignedIn()];
  const [news, books, songs] = ['news', 'books', 'songs'].map((id) => ({ id, name: id }));
  const arrange = (each: Installation, subs: object) =>
    each.bridge.reader.saveSetting('sidebar', { subs });
  await one.run(() => saveSettings({ speed: 1.5, fontVw: 3, kanji: true }));
  await arrange(one, { folders: [news], place: { a: { folder: null, at: 0 } }, sort: 'manual' });
  for (const each of [one, other]) await each.request('SYNC_NOW');

  other.isOnline = false;
  later(HOUR_MS);
  await other.run(() => saveSettings({ kanji: false, fontVw: 4 }));
  await arrange(other, {
    folders: [news, songs],
    place: { a: { folder: null, at: 0 } },
    sort: 'name',
  });
  later(HOUR_MS);
  await one.run(() => saveSettings({ speed: 2, fontVw: 5 }));
  await arrange(one, {
    folders: [books, { ...news, name: 'News' }],
    place: { a: { folder: 'books', at: 0 }, b: { folder: null, at: 1 } },
    sort: 'manual',
  });
  await one.request('SYNC_NOW');
  other.isOnline = true;
  for (const each of [other, one]) await each.request('SYNC_NOW');

  for (const each of [one, other]) {
    // Compared with the shared state, `speed` changed on one machine only and `kanji` on the other
    // only, so both changes stay. `fontVw` changed on both, and 5 is the later value.
    expect(await each.run(loadSettings)).toMatchObject({ speed: 2, kanji: false, fontVw: 5 });
    // Merged by the same rule, part by part: `songs` joins the folders, the new name and the
    // places come from `one`, and `sort` is `name` because `one` left `manual` as it was.
    expect(await each.bridge.reader.setting('sidebar')).toEqual({
      subs: {
        folders: [books, { ...news, name: 'News' }, songs],
        place: { a: { folder: 'books', at: 0 }, b: { folder: null, at: 1 } },
        sort: 'name',
      },
    });
  }
});

test('after an update a machine takes in what its older version had no use for', async () => {
  const one = await installSignedIn();
  await one.request('SYNC_LINES', { on: true });
  const body = [{ name: 'line_youtube', enabled: false }];
  const answer = { status: 200, body };
  const undo = services.faults.add({ on: '/rest/v1/sync_flags', times: 99, answer });
  const place = { platform: 'youtube', episodeId: 'a', title: 'Film', index: 1, begin: 5 };
  const value = { ...place, savedAt: '2026-01-01T00:00:00Z' };
  services.items.write(email, { kind: 'line', key: 'youtube:a|5', value });
  // The flag holds the line back while the syncs go on and move past it. Lifting the flag
  // therefore does not bring the line by itself, as the empty list below shows.
  for (const word of ['猫', '犬', '鳥']) {
    await one.request('SYNC_NOW');
    later(HOUR_MS);
    await save(one, word);
  }
  undo();
  await one.request('SYNC_NOW');
  const linesOf = () => one.run(() => listSavedLines());
  expect(await linesOf()).toEqual([]);

  one.kill();
  // A changed version is what makes the next start take in the items that were passed over.
  one.version = '2';
  await one.start();
  expect(await linesOf()).toMatchObject([place]);
});

test('what was chosen on the way into the account stays, and the rest comes from there', async () => {
  const one = await installSignedIn();
  await one.run(() => saveSettings({ studyLang: 'ko', speed: 2 }));
  await one.request('SYNC_NOW');
  later(HOUR_MS);
  const other = install();
  await other.start();
  await other.request('ACCOUNT_SIGN_IN', { email, password: PASSWORD });
  other.isOnline = false; // the page is quicker than the first sync
  await other.start();
  // `fr` is chosen here before the account's `ko` is known. It has to win, while `speed`, which
  // was not touched on this machine, comes from the account.
  await other.run(() => saveSettings({ studyLang: 'fr' }));
  other.isOnline = true;
  for (const each of [other, one]) await each.request('SYNC_NOW');
  for (const each of [one, other]) {
    expect(await each.run(loadSettings)).toMatchObject({ studyLang: 'fr', speed: 2 });
  }
});

test('folders that two machines made before their first exchange stay', async () => {
  const [one, other] = [await installSignedIn(), await installSignedIn()];
  const [news, books] = ['news', 'books'].map((id) => ({ id, name: id }));
  for (const [each, folder] of [[one, news] as const, [other, books] as const]) {
    each.isOnline = false;
    const subs = { folders: [folder], place: {}, sort: 'manual' };
    await each.bridge.reader.saveSetting('sidebar', { subs });
  }
  // There is no common state to compare with, so a folder that is absent on one side is not a
  // deletion. The third sync brings `one` the folder that `other` sent.
  for (const each of [one, other, one]) {
    each.isOnline = true;
    await each.request('SYNC_NOW');
  }
  for (const each of [one, other]) {
    expect(await each.bridge.reader.setting('sidebar')).toMatchObject({
      subs: { folders: [news, books] },
    });
  }
});

test('a word that was deleted while its machine was off does not take a later one with it', async () => {
  const [one, other] = [await installSignedIn(), await installSignedIn()];
  await save(one, '猫');
  await one.request('SYNC_NOW');
  await other.request('SYNC_NOW');

  later(HOUR_MS);
  await other.run(() => removeSavedWord('猫|'));
  // Killed before a sync has been asked for, so the deletion waits on the disk. It is an hour
  // older than the word saved next, and must lose to it when it is sent at last.
  other.kill();
  later(HOUR_MS);
  await save(one, '猫');
  await one.request('SYNC_NOW');
  later(HOUR_MS);
  await other.start();
  await one.request('SYNC_NOW');
  expect([await wordsOf(one), await wordsOf(other)]).toEqual([['猫'], ['猫']]);
});

test('what was deleted stays deleted when another machine joins with it', async () => {
  const one = await installSignedIn();
  const place = { platform: 'youtube', episodeId: 'a', title: 'Film', index: 1, begin: 5 };
  const lines = [{ ...place, id: 'youtube:a|5', savedAt: '2026-01-01T00:00:00Z' }];
  await one.run(() => browser.storage.local.set({ lines }));
  await one.request('SYNC_LINES', { on: true });
  await one.run(() => removeSavedLine('youtube:a|5'));
  await one.run(async () => saveFlows(removeFlow(await loadFlows(), 'preset-read')));
  await one.request('SYNC_NOW');

  later(HOUR_MS);
  const other = install();
  // Written before the first start, in the place for data without an account, so that `other`
  // joins with an old copy of the line that `one` has deleted.
  const root = openKvStore(join(other.userData, 'kv.sqlite'));
  root.set('local', { lines });
  root.close();
  await signIn(other);
  await other.request('SYNC_DECIDE', { choice: 'merge' });
  for (const each of [other, other, one]) {
    later(HOUR_MS);
    await each.start();
  }
  const flowsOf = async (each: Installation) => (await each.run(loadFlows)).flows;
  expect([cloudOf('line'), await other.run(() => listSavedLines())]).toEqual([[], []]);
  expect(await flowsOf(one)).toHaveLength(4);
  expect(await flowsOf(other)).toEqual(await flowsOf(one));
});

test('a run without the keychain leaves the account open, and loses nothing', async () => {
  const one = await installSignedIn();
  await save(one, '猫');
  one.kill();
  one.hasKeychain = false;
  await one.start();
  // This word is saved while there is no keychain. It has to lie with the account's data, for the
  // next start with the keychain to send it.
  await save(one, '犬');
  one.kill();
  one.hasKeychain = true;
  await one.start();
  expect([await wordsOf(one), cloudOf('saved').length]).toEqual([['犬', '猫'], 2]);
});

test('nobody is signed in whose data cannot be opened', async () => {
  const one = install();
  await one.start();
  vi.spyOn(one.bridge.scope, 'activate').mockRejectedValue(new Error('The disk is full'));
  expect(await one.request('ACCOUNT_SIGN_IN', { email, password: PASSWORD })).toMatchObject({
    ok: false,
    view: { state: 'signed-out' },
  });
});

test('leaving an account says so when its data cannot be closed', async () => {
  const one = await installSignedIn();
  await save(one, '猫');
  vi.spyOn(one.bridge.scope, 'activate').mockRejectedValue(new Error('The disk is full'));
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(await one.request('ACCOUNT_SIGN_OUT')).toMatchObject({
    ok: false,
    view: { state: 'signed-in' },
  });
  expect(await one.request('ACCOUNT_DELETE', { email })).toMatchObject({
    message: expect.stringContaining('没清掉'),
  });
});

test('data from before the account joins it when its owner says so', async () => {
  const one = install();
  const root = openKvStore(join(one.userData, 'kv.sqlite'));
  root.set('local', { saved: [{ id: '猫|', lemma: '猫', savedAt: '2026-01-01T00:00:00Z' }] });
  root.close();
  await signIn(one);
  const waiting = { state: 'needs-merge', localCount: 1, legacy: true };
  expect(await one.request('SYNC_NOW')).toMatchObject(waiting);
  // Clearing concerns the account's data only. What lay here before the account is still offered
  // after the next sign-in, and none of it has been sent without a decision.
  await one.request('ACCOUNT_SIGN_OUT', { wipe: true });
  await signIn(one);
  expect(await one.request('SYNC_NOW')).toMatchObject(waiting);
  expect(cloudOf('saved')).toEqual([]);

  await one.request('SYNC_DECIDE', { choice: 'merge' });
  await one.start();
  expect(await one.request('SYNC_STATUS')).toMatchObject({ state: 'ok', legacy: false });
  expect([await wordsOf(one), cloudOf('saved')]).toMatchObject([['猫'], [{ key: '猫|' }]]);
});

test('what was studied while there were no accounts waits for one', async () => {
  const backend = backendOf(services.url);
  const one = install(backend);
  await one.start();
  await save(one, '猫');
  one.kill();

  backend.url = '';
  await one.start();
  await save(one, '犬');
  expect(await one.request('ACCOUNT_STATUS')).toEqual({ state: 'signed-in', email: null });
  // Forty days go by before there are accounts again, and neither word may have expired. Both
  // count: 猫 from the time before a sign-in and 犬 from the run without accounts.
  later(40 * 24 * HOUR_MS);
  one.kill();

  backend.url = services.url;
  await signIn(one);
  expect(await one.request('SYNC_NOW')).toMatchObject({ state: 'needs-merge', localCount: 2 });
  await one.request('SYNC_DECIDE', { choice: 'merge' });
  await one.start();
  await one.request('SYNC_NOW');
  expect(cloudOf('saved')).toHaveLength(2);

  // The other way round, an account's data stays open until its owner can sign in again.
  backend.url = '';
  one.kill();
  await one.start();
  expect((await wordsOf(one)).toSorted()).toEqual(['犬', '猫']);
  expect(await one.bridge.scope.live()).not.toMatch(/^_/);
});

test('who was signed out while there were none finds both parts in the account', async () => {
  const backend = backendOf(services.url);
  const one = install(backend);
  /** Nothing but the word reaches an account. */
  async function study(id: string) {
    await save(one, id);
    const place = { platform: 'local', episodeId: 'a', title: 'Film', index: 1, begin: 5 } as const;
    const savedAt = '2026-01-01T00:00:00Z';
    // Sets the id by hand: both studies save the same place in the film, and would otherwise share
    // one line.
    await one.run(() => savedLines.edit({ put: [{ ...place, id, savedAt }] }));
    const value = { kind: 'site', url: `https://${id}.example/?token=1`, title: '', addedAt: 1 };
    await one.reader.syncApply([{ kind: 'source', key: id, value }]);
  }
  await signIn(one);
  await study('first');
  // Without `wipe` the account's part stays on the machine, while `second` is stored apart from
  // it. After the decision nothing may be left lying aside, hence the empty `scope.list()`.
  await one.request('ACCOUNT_SIGN_OUT');
  one.kill();
  backend.url = '';
  await one.start();
  await study('second');
  one.kill();
  backend.url = services.url;
  await signIn(one);
  await one.request('SYNC_DECIDE', { choice: 'merge' });
  await one.start();

  const both = ['first', 'second'];
  expect((await wordsOf(one)).toSorted()).toEqual(both);
  expect((await one.run(listSavedLines)).map(({ id }) => id).toSorted()).toEqual(both);
  expect(
    one.reader
      .sources()
      .map(({ key }) => key)
      .toSorted(),
  ).toEqual(both);
  expect(cloudOf('saved')).toHaveLength(2);
  expect(await one.bridge.scope.list()).toEqual([]);
});

test('clearing this machine waits until everything has reached the account', async () => {
  const one = await installSignedIn();
  await save(one, '猫');
  services.faults.add({ on: '/rest/v1/sync_flags', waitMs: 6000 });
  // A slow answer counts as not synced, like no network: in both cases the data stays and the
  // sign-out says no.
  expect(await one.request('ACCOUNT_SIGN_OUT', { wipe: true })).toMatchObject({ ok: false });
  one.isOnline = false;
  expect(await one.request('ACCOUNT_SIGN_OUT', { wipe: true })).toMatchObject({ ok: false });
  one.isOnline = true;
  expect(await one.request('ACCOUNT_SIGN_OUT', { wipe: true })).toMatchObject({ ok: true });
  await one.start();
  expect([await wordsOf(one), cloudOf('saved')]).toMatchObject([[], [{ key: '猫|' }]]);
});

test.each([
  {
    left: 'by signing out without a network',
    async leave(one: Installation) {
      one.isOnline = false;
      await save(one, '猫');
      await one.run(() => saveSettings({ speed: 1.5 }));
      await one.request('ACCOUNT_SIGN_OUT');
    },
  },
  {
    left: 'after the session had been ended elsewhere',
    async leave(one: Installation) {
      const body = { code: 400, error_code: 'session_not_found', msg: 'gone' };
      // With the service answering that the session is gone, the state is `expired`; the word and
      // the setting are saved only after that.
      services.faults.add({ on: '/auth/v1/', answer: { status: 400, body } });
      later(HOUR_MS);
      expect(await one.request('ACCOUNT_RECHECK')).toEqual({ state: 'expired' });
      await save(one, '猫');
      await one.run(() => saveSettings({ speed: 1.5 }));
    },
  },
])('what never reached the account outlasts a month, left $left', async ({ leave }) => {
  const speedOf = async (one: Installation) => (await one.run(() => loadSettings())).speed;
  const one = await installSignedIn();
  await leave(one);
  one.kill();
  await one.start();
  // The account's data is closed now, so the value is 1 and not the 1.5 that was set in it.
  expect(await speedOf(one)).toBe(1);
  one.isOnline = true;
  later(31 * 24 * HOUR_MS);
  one.kill();
  await one.start();
  await signIn(one);
  expect([await speedOf(one), cloudOf('settings')]).toMatchObject([
    1.5,
    [{ value: { speed: 1.5 } }],
  ]);

  // By now everything has reached the account. After the same span the data left here is marked as
  // expired, in contrast to the unsent data above.
  await one.request('ACCOUNT_SIGN_OUT');
  later(31 * 24 * HOUR_MS);
  one.kill();
  await one.start();
  expect(await one.bridge.scope.list()).toMatchObject([{ expiredAt: expect.any(Number) }]);
});
