import { execFileSync } from 'node:child_process';
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { inspect } from 'node:util';
import { powerMonitor, session, type WebContents } from 'electron';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { createSidecars, type Sidecars } from '../../fixtures/sidecars';
import { createWorld, json, mp3, type SiteAnswer, type World } from '../../fixtures/world';
import type { Cue } from '../../src/core/cue';
import { refTimeOf } from '../../src/core/referenceTime';
import { parseVtt } from '../../src/core/subtitles';
import type { Feed, PreparedFiles } from '../../src/reader/records';
import type { TranscribeJobStatus } from '../../src/transcription/jobStatus';
import { makeFilm } from '../../tests/support/film';
import { createTestIpc } from '../bridge/testIpc';
import { openKvStore } from '../data/kv';
import { createFileGrants } from '../files/fileAccess';
import { addTrusted } from '../guards/ipcGuard';
import type { Host } from '../host';
import { createWebFetch } from '../network';
import { openReaderStore } from '../readerStore';
import { startPreparation } from '.';
import { episodeFolder } from './episodes';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-preparation-'));
const inFolder = (name: string) => join(folder, name);
const ffmpeg = (...args: readonly string[]) =>
  execFileSync('ffmpeg', ['-v', 'error', '-y', ...args], { cwd: folder });

let world: World;
let sidecars: Sidecars;
/** What the show's server answers for an episode. */
let audio: SiteAnswer | undefined;
/** What users have shared, by item keys. */
const shared = new Map<string, object>();

/** The product's server, as far as it keeps transcripts. */
function share({ path, body }: { readonly path: string; readonly body: string }): SiteAnswer {
  const { key, ...fields } = JSON.parse(body) as { readonly key: string };
  if (path === '/transcript/v1/put') shared.set(key, fields);
  return json({ found: shared.has(key), ...shared.get(key) });
}

/** Somebody who speaks for two seconds, and waits for one. */
function makeSound(name: string, seconds: number, seed: number) {
  const voice = `anoisesrc=duration=${seconds}:sample_rate=44100:amplitude=0.5:seed=${seed}`;
  const pauses = "volume='lt(mod(t,3),2)':eval=frame";
  ffmpeg('-f', 'lavfi', '-i', voice, '-af', pauses, '-ac', '1', '-b:a', '64k', name);
}

beforeAll(async () => {
  world = await createWorld({
    sites: {
      'show.example': ({ path }) => (path.endsWith('.mp3') ? audio : undefined),
      'api.tessaline.example': share,
    },
  });
  vi.stubEnv('TESSALINE_CHROMIUM_SITES', world.url);
  makeSound('talk.mp3', 60, 1);
  ffmpeg('-stream_loop', '24', '-i', 'talk.mp3', '-c', 'copy', 'long.mp3');
  makeSound('old-ad.mp3', OLD_AD_MS / 1000, 2);
  makeSound('new-ad.mp3', NEW_AD_MS / 1000, 3);
  for (const [name, ...parts] of [
    ['first.mp3', 'old-ad', 'talk'],
    ['second.mp3', 'new-ad', 'talk'],
  ]) {
    writeFileSync(inFolder('parts'), parts.map((part) => `file ${part}.mp3\n`).join(''));
    ffmpeg('-f', 'concat', '-i', 'parts', '-c', 'copy', `${name}`);
  }
});
afterAll(async () => {
  await world.close();
  rmSync(folder, { recursive: true, force: true });
});

const [OLD_AD_MS, NEW_AD_MS] = [6000, 15_000];
const SOURCE = 'rss:https://show.example/feed.xml';
const KEY = `${SOURCE}#1`;
const feedOf = (title: string, language = 'en'): Feed => ({
  kind: 'podcast',
  title: 'Harbour Talk',
  description: '',
  language,
  items: [
    {
      guid: '1',
      title,
      summary: '',
      transcripts: [],
      audioUrl: 'https://show.example/1.mp3',
      audioType: 'audio/mpeg',
      publishedAt: Date.now(),
    },
  ],
});

const page = { once: () => {} } as unknown as WebContents;
addTrusted(page);
const sender = { sender: page, senderFrame: { url: 'app://ui/ui/index.html' } };

let runs = 0;
let userData = '';
function useNewMachine() {
  runs += 1;
  userData = inFolder(`data ${runs}`);
  mkdirSync(userData);
  sidecars = createSidecars(inFolder(`programs ${runs}`));
  sidecars.plan('whisper-cli', { times: 100, says: 'The sea was calm. Nobody came.' });
}
beforeEach(useNewMachine);

/** The host with this user's data, as after each start. */
async function start(feed = feedOf('One: the harbour'), user: string | null = null) {
  const { ipc, call } = createTestIpc();
  const events: (readonly [name: string, payload: unknown])[] = [];
  const store = openReaderStore(join(userData, 'reader.sqlite'));
  await store.saveFeed(SOURCE, 'https://show.example/feed.xml', feed, {});
  const host: Pick<Host, 'tellApp'> = {
    tellApp: (channel, ...[payload]) => void events.push([channel.name, payload]),
  };
  runs += 1;
  const ses = session.fromPartition(`run ${runs}`) as never;
  const grants = createFileGrants(openKvStore(join(userData, 'kv.sqlite')));
  const preparation = startPreparation({
    host: {
      ...host,
      mode: { dev: true } as Host['mode'],
      platform: 'linux',
      env: sidecars.env,
      userData,
      resourceDir: userData,
      grants,
      window: () => null,
    },
    store,
    network: { ses, check: async () => true, fetch: createWebFetch(ses) },
    fetchTranscript: async () => null,
    switches: () => ({ [SOURCE]: { prep: true } }),
    studyLang: () => 'ja',
    token: async () => user,
    syncSoon: () => {},
    ipc,
  });
  return {
    ...preparation,
    store,
    events,
    stop: () => call('reader:stopPrep', sender, KEY),
    study: (key = KEY) => call('reader:study', sender, key) as Promise<PreparedFiles>,
    /** As without a connection. */
    listen: () => call('reader:listen', sender, KEY, true),
    canBeRemade: () => call('reader:canBeRemade', sender, KEY),
    studyAnew: () => call('reader:transcribe', sender, KEY) as Promise<PreparedFiles>,
    /** Answers the transcript, once it is there, or why there is none. */
    async transcribe(film: string) {
      grants.grant(film);
      const before = events.length;
      await call('reader:transcribeLocal', sender, film);
      const ended = () =>
        events.slice(before).flatMap(([, payload]) => {
          const { status } = (payload ?? {}) as { readonly status?: TranscribeJobStatus };
          if (status?.state === 'failed') return [status.reason];
          return status?.state === 'done' ? [readFileSync(status.srt, 'utf8')] : [];
        });
      await expect.poll(ended).toHaveLength(1);
      return ended()[0];
    },
    fixAudio(film: string) {
      grants.grant(film);
      const address = `app://media/${grants.mediaToken(film)}`;
      return call('reader:fixAudio', sender, address) as Promise<PreparedFiles>;
    },
  };
}

function pathsOf(prepared: PreparedFiles): readonly [audio: string, subtitles: string] {
  if (!prepared.ok) throw new Error(prepared.reason);
  const [sound = '', subtitles = ''] = prepared.paths;
  return [sound, subtitles];
}
const linesOf = (file: string) => parseVtt(readFileSync(file, 'utf8'));

test('the lines follow the programme into a copy with other advertisements', async () => {
  audio = mp3(readFileSync(inFolder('first.mp3')));
  const { study, store } = await start();
  const [sound, subtitles] = pathsOf(await study());
  const before = linesOf(subtitles);

  // Somebody has deleted the sound. The next copy plays while it arrives.
  rmSync(sound);
  audio = { ...mp3(readFileSync(inFolder('second.mp3'))), bytesPerSecond: 400_000 };
  const [playing] = pathsOf(await study());
  expect(playing).toMatch(/harbour\.mp3$/);
  await expect.poll(() => store.task(KEY)?.state).toBe('done');

  const after = linesOf(subtitles);
  const programme = before.filter(({ end }) => end > OLD_AD_MS + 100);
  expect(after.map(({ text }) => text)).toEqual(programme.map(({ text }) => text));
  const twoFramesMs = 52.3;
  for (const [at, { begin, ref = 0 }] of after.entries()) {
    expect(ref).toBe(programme[at]?.begin);
    expect(Math.abs(begin - ref - (NEW_AD_MS - OLD_AD_MS))).toBeLessThan(twoFramesMs);
  }

  // The player still has that file when the learner opens the episode once more.
  await expect.poll(async () => pathsOf(await study())[0]).toMatch(/harbour\.mp4$/);
  expect(existsSync(playing)).toBe(true);
});

test('what one user has written down helps the next, whose copy has other advertisements', async () => {
  audio = mp3(readFileSync(inFolder('first.mp3')));
  const [, before] = pathsOf(await (await start(undefined, 'anna')).study());
  await expect.poll(() => shared.size).toBe(1);

  useNewMachine();
  audio = mp3(readFileSync(inFolder('second.mp3')));
  const [, after] = pathsOf(await (await start(undefined, 'ben')).study());
  expect(sidecars.calls()).toEqual([]);
  const isMoved = (cue: Cue) => Math.round((cue.begin - refTimeOf(cue)) / 1000) === 9;
  expect(linesOf(after).length).toBeGreaterThan(linesOf(before).length - 5);
  expect(linesOf(after).every(isMoved)).toBe(true);
});

test('a title, a language and the sound may change in between, and nothing is mixed', async () => {
  audio = mp3(readFileSync(inFolder('long.mp3')), { etag: '"1"' });
  const first = await start();
  // The second of three chunks never gets done.
  const says = { says: 'The sea was calm.' };
  sidecars.plan('whisper-cli', says, { times: 9, exit: 10 });
  expect(await first.study()).toEqual({ ok: false, reason: '转写失败' });
  first.onQuit();
  first.store.close();

  const again = await start(feedOf('Two: another title'));
  sidecars.plan('whisper-cli', says, { times: 9, exit: 10 });
  await again.study();
  const chunks = () =>
    sidecars
      .calls()
      .filter(({ program }) => program === 'whisper-cli')
      .map(({ args }) => `${args[3]} ${args[9]}`);
  const [begun = ''] = chunks();
  expect(chunks().filter((chunk) => chunk === begun)).toHaveLength(1);

  again.store.saveSetting('desktop', { transcribeLanguage: 'fr' });
  sidecars.plan('whisper-cli', { times: 9, says: 'La mer est calme.' });
  const [sound, subtitles] = pathsOf(await again.study());
  expect(sound).toMatch(/One the harbour\.mp4$/);
  expect(readFileSync(subtitles, 'utf8')).not.toMatch(/sea|was/);
  expect(linesOf(subtitles).length).toBeGreaterThan(300);
  expect(sidecars.calls().filter(({ program }) => program === 'whisper-vad')).toHaveLength(1);
});

test.each([
  {
    what: 'no recogniser',
    given: () => rmSync(join(sidecars.folder, 'whisper-cli')),
    reason: /^缺少语音识别程序：把 whisper-cli 放进 .*programs/,
    loads: false,
  },
  {
    what: 'a web page in place of the sound',
    given() {
      audio = { body: '<h1>Come back later</h1>' };
    },
    reason: /^读不出这段音频$/,
    loads: true,
  },
  {
    what: 'no program that looks into files',
    given: () => rmSync(join(sidecars.folder, 'ffprobe')),
    reason: /把 ffprobe 放进/,
    loads: false,
  },
])('$what is told in plain words', async ({ given, reason, loads }) => {
  audio = mp3(readFileSync(inFolder('talk.mp3')));
  given();
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const asked = world.requests.length;
  const { study } = await start(feedOf('One'));
  const prepared = await study();
  expect(prepared.ok ? '' : prepared.reason).toMatch(reason);
  expect(world.requests.length > asked).toBe(loads);
  // The feed's address may hold a credential.
  expect(warn).toHaveBeenCalled();
  expect(inspect(warn.mock.calls)).not.toContain('/feed.xml');
  warn.mockRestore();
});

test('an episode is heard, if not read, in a language that nothing here knows', async () => {
  // Talks often have so little sound.
  ffmpeg('-i', 'talk.mp3', '-ar', '8000', '-b:a', '16k', 'phone.mp3');
  audio = mp3(readFileSync(inFolder('phone.mp3')));
  vi.spyOn(console, 'warn').mockImplementationOnce(() => {});
  const { study, listen } = await start(feedOf('One', 'th'));
  const alone = {
    ok: true,
    paths: [expect.stringMatching(/One\.mp4$/)],
    notice: expect.any(String),
  };
  expect(await study()).toEqual(alone);
  audio = undefined;
  expect(await study()).toEqual(alone);
  expect(await listen()).toEqual({ audio: alone.paths[0], sub: null });
});

test.each([
  { what: 'emptied', damage: () => new Uint8Array() },
  // What a power cut leaves of a file that was just written.
  { what: 'full of zeros', damage: ({ length }: Uint8Array) => new Uint8Array(length) },
  { what: 'cut short', damage: (sound: Uint8Array) => sound.subarray(0, sound.length >> 3) },
])('sound that was $what is loaded once more, under the same lines', async ({ damage }) => {
  audio = mp3(readFileSync(inFolder('talk.mp3')));
  const first = await start();
  const [sound, subtitles] = pathsOf(await first.study());
  const lines = readFileSync(subtitles, 'utf8');
  writeFileSync(sound, damage(readFileSync(sound)));

  const { study } = await start();
  await study();
  await expect.poll(() => existsSync(sound) && statSync(sound).size).toBeGreaterThan(100_000);
  expect(readFileSync(subtitles, 'utf8')).toBe(lines);

  writeFileSync(sound, '');
  audio = { body: '' };
  const later = await start();
  expect(await later.study()).toEqual({ ok: false, reason: '读不出这段音频' });
});

test('sound that nothing can look into for a moment is not thrown away', async () => {
  audio = mp3(readFileSync(inFolder('talk.mp3')));
  const prober = join(sidecars.folder, 'ffprobe');
  rmSync(prober);
  const script = `[ -e '${prober}.mark' ] && exec ffprobe "$@"
    touch '${prober}.mark'; echo Permission denied >&2; exit 1`;
  writeFileSync(prober, `#!/bin/sh\n${script}\n`, { mode: 0o755 });
  const { study } = await start();
  expect(await study()).toMatchObject({ ok: true });
});

test('new episodes are prepared by themselves, but not on battery', async () => {
  audio = { ...mp3(readFileSync(inFolder('talk.mp3')), { etag: '"1"' }), bytesPerSecond: 400_000 };
  const isOnBattery = vi.spyOn(powerMonitor, 'isOnBatteryPower').mockReturnValue(false);
  const { autoTick, store } = await start();
  const task = () => store.task(KEY);
  await autoTick();
  await expect.poll(() => task()?.resume).toBeTruthy();
  isOnBattery.mockReturnValue(true);
  powerMonitor.emit('on-battery');
  await expect.poll(() => task()?.errorCode).toBe('on-battery');
  await autoTick();
  expect(task()).toMatchObject({ origin: 'auto', state: 'failed' });
  isOnBattery.mockReturnValue(false);
  powerMonitor.emit('on-ac');
  await expect.poll(() => task()?.state).toBe('done');
});

test('the next run goes on with what is partly written down, then with what waited longest', async () => {
  audio = mp3(readFileSync(inFolder('talk.mp3')));
  const { items, ...show } = feedOf('One');
  const ids = ['stuck', 'waiting', 'begun'];
  const feed = { ...show, items: ids.flatMap((guid) => items.map((item) => ({ ...item, guid }))) };
  const keyOf = (id: string) => `${SOURCE}#${id}`;
  const { store, onQuit } = await start(feed);
  onQuit();
  for (const id of ['waiting', 'begun', 'stuck']) {
    store.saveTask(keyOf(id), { state: 'queued', origin: 'auto' });
    await delay(2);
  }
  store.saveTask(keyOf('stuck'), { step: 'transcribe', state: 'running', progress: 15 });
  const work = join(episodeFolder(join(userData, 'reader-media'), keyOf('begun')), 'work');
  mkdirSync(work, { recursive: true });
  writeFileSync(join(work, 'chunk-0-600000.json'), '{}');
  store.close();

  const next = await start(feed);
  const tasks = () => ids.map((id) => next.store.task(keyOf(id)));
  await expect.poll(() => tasks().map((task) => task?.state)).toEqual(['done', 'done', 'done']);
  const byTime = tasks().sort((a, b) => (a?.updatedAt ?? 0) - (b?.updatedAt ?? 0));
  expect(byTime.map((task) => task?.itemKey)).toEqual(['begun', 'waiting', 'stuck'].map(keyOf));
});

test('whoever stops and starts again at once gets the episode', async () => {
  audio = { ...mp3(readFileSync(inFolder('talk.mp3')), { etag: '"1"' }), bytesPerSecond: 400_000 };
  const { study, stop, store } = await start();
  const first = study();
  await expect.poll(() => store.task(KEY)?.resume).toBeTruthy();
  await stop();
  const second = study();
  expect(await first).toEqual({ ok: false, reason: '' });
  expect((await second).ok).toBe(true);
});

test('what is heard to its end keeps its sound while another episode is prepared', async () => {
  audio = mp3(readFileSync(inFolder('talk.mp3')));
  const { items, ...show } = feedOf('One');
  const next = items.map((item) => ({ ...item, guid: '2' }));
  const { study, store, heard, trim } = await start({ ...show, items: [...items, ...next] });
  const [sound] = pathsOf(await study());
  await study(`${SOURCE}#2`);
  store.savePosition(KEY, 99, 100);
  heard(KEY);
  await trim();
  expect(existsSync(sound)).toBe(true);
});

test('an episode that is open here outlasts its show, given up on another machine', async () => {
  audio = mp3(readFileSync(inFolder('talk.mp3')));
  const { items, ...show } = feedOf('One');
  const next = items.map((item) => ({ ...item, guid: '2' }));
  const feed = { ...show, items: [...items, ...next] };
  const { study, store, removeFiles } = await start(feed);
  const [sound] = pathsOf(await study());
  const { ino } = statSync(sound);
  async function giveUp() {
    await removeFiles([KEY], { exceptOpen: true });
    await store.removeSource(SOURCE);
    await store.saveFeed(SOURCE, 'https://show.example/feed.xml', feed, {});
  }
  await giveUp();
  await study();
  expect(statSync(sound).ino).toBe(ino);
  await giveUp();
  await study(`${SOURCE}#2`);
  await expect.poll(() => existsSync(sound)).toBe(false);
});

test('an id that its feed gives to the next bulletin leaves nothing of the one before', async () => {
  audio = { ...mp3(readFileSync(inFolder('talk.mp3'))), bytesPerSecond: 50_000 };
  const feed = feedOf('Nine');
  const { study, store, removeLeft } = await start(feed);
  const working = study();
  await expect.poll(() => store.task(KEY)?.resume).toBeTruthy();
  const items = feed.items.map((item) => ({
    ...item,
    title: 'Ten',
    publishedAt: Date.now(),
    audioUrl: 'https://show.example/2.mp3',
  }));
  await store.saveFeed(SOURCE, 'https://show.example/feed.xml', { ...feed, items }, {});
  // The learner still has it open.
  await removeLeft();
  expect([store.task(KEY), store.leftFiles()]).toEqual([null, [KEY]]);
  audio = mp3(readFileSync(inFolder('talk.mp3')));
  const next = study();
  await expect.poll(() => store.task(KEY)).toBeTruthy();
  await removeLeft();
  expect(pathsOf(await next)[0]).toContain('Ten');
  expect(await working).toEqual({ ok: false, reason: '' });
  expect([store.task(KEY)?.state, store.leftFiles()]).toEqual(['done', []]);
  expect(readdirSync(join(userData, 'reader-media'))).toHaveLength(1);
});

test('a film that was written down in the wrong language, or not at all, can be tried again', async () => {
  const film = inFolder('talk.mp3');
  const { transcribe, store } = await start();
  const recognised = () => sidecars.calls().filter(({ program }) => program === 'whisper-cli');
  sidecars.plan('whisper-cli', { says: ' ' }, { times: 9, says: 'The sea was calm.' });
  expect(await transcribe(film)).toBe('没听出有人说话');
  expect(await transcribe(film)).toContain('The sea was calm.');
  expect(await transcribe(film)).toContain('The sea was calm.');
  expect(recognised()).toHaveLength(2);

  store.saveSetting('desktop', { transcribeLanguage: 'fr' });
  sidecars.plan('whisper-cli', { says: ' ' }, { times: 9, says: 'La mer est calme.' });
  expect(await transcribe(film)).toBe('没听出有人说话');
  expect(await transcribe(film)).toContain('La mer est calme.');
});

test('an episode whose feed tells the wrong language can be written down in the right one', async () => {
  audio = mp3(readFileSync(inFolder('talk.mp3')));
  const firstLine = async (prepared: Promise<PreparedFiles>) =>
    linesOf(pathsOf(await prepared)[1])[0]?.text;
  const before = await start();
  expect(await firstLine(before.study())).toBe('The sea was calm.');
  expect(await before.canBeRemade()).toBe(false);
  before.store.savePosition(KEY, 60, 60);
  before.store.close();

  // By now its sound was tidied away.
  const { study, studyAnew, canBeRemade, store, trim } = await start();
  await trim();
  expect(store.task(KEY)?.errorCode).toBe('evicted');
  store.saveSetting('desktop', { transcribeLanguage: 'ja' });
  expect(await canBeRemade()).toBe(true);
  sidecars.plan('whisper-cli', { times: 9, exit: 10 });
  expect(await studyAnew()).toEqual({ ok: false, reason: '转写失败' });
  expect(await firstLine(study())).toBe('The sea was calm.');
  sidecars.plan('whisper-cli', { times: 9, says: '海は静かだった。' });
  expect(await firstLine(studyAnew())).toBe('海は静かだった。');

  // What is chosen goes before what is studied.
  store.saveSetting('desktop', { transcribeLanguage: 'fr' });
  expect(await canBeRemade()).toBe(true);
  // Other episodes go by their feeds again; this one stays.
  store.saveSetting('desktop', { transcribeLanguage: 'auto' });
  expect(await canBeRemade()).toBe(false);
  const [sound] = pathsOf(await studyAnew());

  // The show has put other sound in its place.
  rmSync(sound);
  audio = mp3(readFileSync(inFolder('new-ad.mp3')));
  sidecars.plan('whisper-cli', { times: 9, says: 'それはまた別の話。' });
  expect(await firstLine(study())).toBe('海は静かだった。');
  await expect.poll(canBeRemade).toBe(true);
  expect(await firstLine(studyAnew())).toBe('それはまた別の話。');
  expect(await canBeRemade()).toBe(false);
});

test('the playable copy of a film stays, though it is larger than the cache may be, and has its lines', async () => {
  const film = inFolder('film.mkv');
  makeFilm(film, { seconds: 2, sound: 'ac3' });
  const { fixAudio, transcribe, store, trim } = await start();
  const lines = await transcribe(film);
  store.saveSetting('desktop', { cacheGB: 0.000_001 });
  const [copy] = pathsOf(await fixAudio(film));
  await trim();
  expect(existsSync(copy)).toBe(true);
  expect(await transcribe(copy)).toBe(lines);
  expect(sidecars.calls()).toHaveLength(2);
});

test('a source that goes takes the running work of its episodes along', async () => {
  audio = { ...mp3(readFileSync(inFolder('talk.mp3'))), bytesPerSecond: 50_000 };
  const feed = feedOf('One');
  const { study, store, removeFiles } = await start(feed);
  const working = study();
  await expect.poll(() => store.task(KEY)?.resume).toBeTruthy();
  // Its feed gives the episode another id meanwhile.
  const items = feed.items.map((item) => ({ ...item, guid: '2' }));
  await store.saveFeed(SOURCE, 'https://show.example/feed.xml', { ...feed, items }, {});
  await removeFiles([`${SOURCE}#2`]);
  await store.removeSource(SOURCE);
  expect(await working).toEqual({ ok: false, reason: '' });
  expect(readdirSync(join(userData, 'reader-media'))).toEqual([]);
  expect(store.task(KEY)).toBeNull();
});
