/*
 * Tests opening films from disk, from the file dialog down to the stored records. Real files lie
 * in a temporary folder made anew for each test, the host's file channels run in the same process,
 * and just the Electron dialog and IndexedDB are replaced. A test writes files, queues an answer
 * for the dialog, then picks, so choose has to come before each pick. The page's side and the
 * host's side meet in the files object, whose grants start empty for each test.
 */
import 'fake-indexeddb/auto';
import {
  mkdirSync,
  mkdtempSync,
  realpathSync,
  renameSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import type { WebContents } from 'electron';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createTestIpc } from '../../../main/bridge/testIpc';
import { openKvStore } from '../../../main/data/kv';
import { createFileGrants } from '../../../main/files/fileAccess';
import { registerFileIpc } from '../../../main/files/fileChannels';
import { addTrusted } from '../../../main/guards/ipcGuard';
import { createDesktopPickers } from './chooseFiles';
import { childPath, desktopFileHandle, type HostFiles, handlesOfPaths } from './filesAndFolders';
import { localEpisodeId, openFilmRecords } from './filmRecords';
import { withDesktopHandles } from './folderHandles';
import { createOpenedFolders, type OpenResult } from './openedFolders';
import { readSubtitleEntries } from './readSubtitles';

/**
 * Vitest moves vi.mock above the imports, so the dialog it refers to has to be hoisted as well.
 */
const { dialog } = vi.hoisted(() => ({ dialog: { showOpenDialog: vi.fn() } }));
vi.mock('electron', () => ({ dialog, ipcMain: {}, BrowserWindow: {}, shell: {} }));

/**
 * The same object is registered as trusted and later sent as the sender; another one would not be
 * recognised.
 */
const page = { once: () => {} };
addTrusted(page as unknown as WebContents);

/** The host's own file channels, called as the bridge would. */
function hostFiles() {
  // Each call brings a new in-memory store of grants, so nothing picked through an earlier host is
  // still allowed.
  const host = createTestIpc();
  registerFileIpc(createFileGrants(openKvStore(':memory:')), () => null, { ipc: host.ipc });
  const sender = { sender: page, senderFrame: { url: 'app://ui/ui/index.html' } };
  // Gives each method its channel, such as 'fs:list' for list, and always sends the trusted page
  // as the sender.
  const call = (name: string) => (argument: string) => host.call(`fs:${name}`, sender, argument);
  const names = ['pick', 'list', 'stat', 'read', 'mediaUrl'];
  return Object.fromEntries(names.map((name) => [name, call(name)])) as unknown as Parameters<
    typeof createDesktopPickers
  >[0];
}

let folder: string;
let files: ReturnType<typeof hostFiles>;
/**
 * Numbers the databases, so that each setup gets an empty one within the same process.
 */
let databases = 0;

function setUp() {
  const filmRecords = withDesktopHandles(openFilmRecords(`local-${databases++}`), files);
  // Moves on by one at each reading, so two openings never share a time and the order of recent
  // sources is certain.
  let time = 1000;
  const sources = createOpenedFolders({
    filmRecords,
    pickers: createDesktopPickers(files),
    now: () => time++,
  });
  return { filmRecords, sources };
}

beforeEach(() => {
  // The system's temporary folder can itself lie behind a symbolic link, as on macOS, so its real
  // path is taken.
  folder = realpathSync(mkdtempSync(join(tmpdir(), 'local-')));
  files = hostFiles();
});
afterEach(() => rmSync(folder, { recursive: true, force: true }));

/**
 * Each file holds its own relative path as content, so a test that reads one can tell which file
 * it got.
 */
function write(...paths: readonly string[]) {
  for (const path of paths) {
    mkdirSync(dirname(join(folder, path)), { recursive: true });
    writeFileSync(join(folder, path), path);
  }
}

/**
 * Answers the next dialog only. No names means cancelled, and '.' stands for the temporary folder
 * itself.
 */
const choose = (...names: readonly string[]) =>
  dialog.showOpenDialog.mockResolvedValueOnce({
    canceled: names.length === 0,
    filePaths: names.map((name) => join(folder, name)),
  });

/**
 * Throws the reason, so a test that expected a source says why there was none.
 */
const opened = (result: OpenResult) => {
  if (!result.ok) throw new Error(result.reason);
  return result.source;
};
/**
 * Reduces a source to paths: each episode comes with its subtitles behind it in the same row.
 */
const contentOf = (result: OpenResult) => {
  const { episodes, subs, cover } = opened(result);
  return {
    episodes: episodes.map((episode) => [episode.path, ...episode.subs.map(({ path }) => path)]),
    subs: subs.map(({ path }) => path),
    cover: cover?.path ?? null,
  };
};

test('opens a show as people keep it', async () => {
  // Subtitles two folders down are found and those three down are not. The interview in extras,
  // the hidden film and the recycle bin are passed over, and episode 2 comes before 10.
  write(
    'Show - 10.mkv',
    'Show - 2.mkv',
    'Show - 2.ja.srt',
    'subs/deep/Show - 10.ass',
    'subs/deep/too deep/Show - 10.srt',
    'extras/Interview.mp4',
    'poster.jpg',
    'back.jpg',
    '.hidden.mkv',
    '$Recycle.Bin/Old.srt',
  );
  // A link that leads nowhere must not become an episode, while the next one, whose target exists,
  // must.
  symlinkSync('/nowhere', join(folder, 'Show - 3.mkv'));
  symlinkSync(process.execPath, join(folder, 'Show - 11.mkv')); // a film that is kept elsewhere
  choose('.');
  const { sources } = setUp();
  const result = await sources.pickFolder();
  expect(contentOf(result)).toEqual({
    episodes: [
      ['Show - 2.mkv', 'Show - 2.ja.srt'],
      ['Show - 10.mkv', 'subs/deep/Show - 10.ass'],
      ['Show - 11.mkv'],
    ],
    subs: ['Show - 2.ja.srt', 'subs/deep/Show - 10.ass'],
    cover: 'poster.jpg',
  });
  // The content is the file's own path, so this shows that the first subtitle was read from the
  // right file.
  const [text] = await readSubtitleEntries(opened(result).subs);
  expect(new TextDecoder().decode(text?.bytes)).toBe('Show - 2.ja.srt');
});

// Films are looked for one folder down, not two: 'Season 1/a/02.mkv' is left out, and 'a/b/c.mkv'
// alone counts as empty. A zip file gets a reason of its own.
test.each([
  { has: ['Season 1/01.mkv', 'Season 1/a/02.mkv'], result: ['Season 1/01.mkv'] },
  { has: ['notes.txt', 'a/b/c.mkv'], result: 'empty' },
  { has: ['show.zip'], result: 'archive' },
])('a folder with $has gives $result', async ({ has, result }) => {
  write(...has);
  choose('.');
  const found = await setUp().sources.pickFolder();
  expect(found.ok ? found.source.episodes.map(({ path }) => path) : found.reason).toEqual(result);
});

test('says why nothing was opened', async () => {
  const { sources } = setUp();
  // An empty choice plays the part of a closed dialog.
  choose();
  expect(await sources.pickFiles()).toEqual({ ok: false, reason: 'cancelled' });
  write('a.txt', 'film.LRC', 'film.mkv');
  choose('a.txt');
  expect(await sources.pickFiles()).toEqual({ ok: false, reason: 'emptyFiles' });
  // One subtitle file of an unsupported kind changes the reason, and its ending is recognised in
  // capitals too.
  choose('a.txt', 'film.LRC');
  expect(await sources.pickFiles()).toEqual({ ok: false, reason: 'otherSubtitles' });
  choose('film.mkv');
  const { record } = opened(await sources.pickFiles());
  expect(await sources.permission(record.id)).toBe('granted');
  rmSync(join(folder, 'film.mkv'));
  // A known source whose only film was deleted gives the same reason as an id that was never
  // stored.
  expect(await sources.openRecent(record.id)).toEqual({ ok: false, reason: 'missing' });
  expect(await sources.openRecent('unknown')).toEqual({ ok: false, reason: 'missing' });
  // The film is already deleted here, yet the answer is 'denied' and not 'missing': permission is
  // decided first.
  files = hostFiles(); // another account was granted nothing
  const other = desktopFileHandle(join(folder, 'film.mkv'), files);
  expect(await sources.openHandles([other])).toEqual({ ok: false, reason: 'denied' });
});

test('a film that is gone keeps its position and comes back to it from anywhere', async () => {
  write('a/1.mkv', 'a/2.mkv');
  const { filmRecords, sources } = setUp();
  choose('a');
  const first = opened(await sources.pickFolder());
  const [, second] = first.episodes;
  // Saved before the move, so that the position can be looked for under the same id afterwards.
  await filmRecords.patchEpisode(second?.id ?? '', { ms: 90_000, subs: { secondary: null } });

  mkdirSync(join(folder, 'b'));
  renameSync(join(folder, 'a/2.mkv'), join(folder, 'b/2.mkv'));
  // Opening the old folder again lists one film, but must not delete what is stored for the other.
  expect(opened(await sources.openRecent(first.record.id)).episodes).toHaveLength(1);
  choose('b');
  const moved = opened(await sources.pickFolder());
  // The id has outlived the move: the record now belongs to the new source and still has its
  // position and subtitle choice.
  expect(await filmRecords.getEpisode(second?.id ?? '')).toMatchObject({
    sourceId: moved.record.id,
    path: '2.mkv',
    ms: 90_000,
    subs: { secondary: null },
  });
});

test('knows a folder and a set of files again', async () => {
  write('1.mkv', '2.mkv', '3.mkv', '1.srt');
  const { filmRecords, sources } = setUp();
  choose('.');
  const folderId = opened(await sources.pickFolder()).record.id;
  // The same folder chosen twice must give one record, not two.
  choose('.');
  expect(opened(await sources.pickFolder()).record.id).toBe(folderId);

  choose('1.mkv', '2.mkv');
  const set = opened(await sources.pickFiles());
  rmSync(join(folder, '2.mkv'));
  // Sharing '1.mkv' with the earlier choice is enough to be taken for the same set. The subtitle
  // beside it is found without being chosen.
  choose('1.mkv', '3.mkv');
  const larger = await sources.pickFiles();
  expect(opened(larger).record.id).toBe(set.record.id);
  expect(contentOf(larger).episodes).toEqual([['1.mkv', '1.srt'], ['3.mkv']]);
  // Latest first: the set was opened after the folder.
  expect((await filmRecords.recentFolders()).map(({ id }) => id)).toEqual([
    set.record.id,
    folderId,
  ]);
  // The stored set has taken over the new choice, so it opens with films 1 and 3.
  expect(contentOf(await sources.openRecent(set.record.id)).episodes).toHaveLength(2);
});

test('films chosen together from several folders stay apart', async () => {
  // The two films have the same file name, so the folder has to be part of the path, and each
  // subtitle must go to the film beside it.
  const names = ['第一季/01.mkv', '第一季/01.srt', '第二季/01.mkv', '第二季/01.srt'];
  write(...names);
  choose(...names);
  expect(contentOf(await setUp().sources.pickFiles()).episodes).toEqual([
    ['第一季/01.mkv', '第一季/01.srt'],
    ['第二季/01.mkv', '第二季/01.srt'],
  ]);
});

test('changes only what is given, and removes a source with its episodes', async () => {
  const filmRecords = openFilmRecords(`local-${databases++}`);
  const source = { kind: 'folder', name: '', handle: [], addedAt: 1, lastOffsetMs: 0 } as const;
  await filmRecords.putFolder({ ...source, id: 'a', openedAt: 1, last: { episodeId: 'x', ms: 5 } });
  await filmRecords.putFolder({ ...source, id: 'b', openedAt: 2 });
  // An undefined field is left alone, so last keeps its 5 ms; the null given further down clears
  // it.
  await filmRecords.touchFolder('a', { openedAt: 3, last: undefined });
  expect((await filmRecords.recentFolders())[0]).toMatchObject({ id: 'a', last: { ms: 5 } });
  await filmRecords.touchFolder('a', { last: null });
  expect((await filmRecords.getFolder('a'))?.last).toBeNull();
  // Must not create a record: 'gone' is still null when asked for below.
  await filmRecords.touchFolder('gone', { openedAt: 9 });

  const episodes = ['1', '2'].map((episodeId) => ({ episodeId, path: '', name: '' }));
  await filmRecords.upsertEpisodes('a', episodes, 1);
  // Episode '2' now belongs to both sources. Removing 'a' must leave it to 'b', while nothing
  // remains listed under 'a'.
  await filmRecords.upsertEpisodes('b', episodes.slice(1), 2);
  await filmRecords.removeFolder('a');
  expect([await filmRecords.getFolder('gone'), await filmRecords.episodesOf('a')]).toEqual([
    null,
    [],
  ]);
  expect((await filmRecords.episodesOf('b')).map(({ episodeId }) => episodeId)).toEqual(['2']);
});

test('a film that is opened by itself, too, stays in its folder when that goes', async () => {
  write('season/1.mkv', 'season/2.mkv');
  const { filmRecords, sources } = setUp();
  choose('season');
  const season = opened(await sources.pickFolder()).record.id;
  choose('season/1.mkv');
  const loose = opened(await sources.pickFiles()).record.id;
  // The defaults let a missing record end in a failed expectation instead of an error while
  // unpacking.
  const [{ episodeId = '' } = {}] = await filmRecords.episodesOf(loose);
  await filmRecords.patchEpisode(episodeId, { ms: 90_000 });
  expect((await filmRecords.episodesByFolder()).get(season)).toHaveLength(2);

  // The film is still held by the season, so its record and position stay. They go when the
  // season, its last source, is removed below.
  await filmRecords.removeFolder(loose);
  expect(await filmRecords.episodesOf(season)).toHaveLength(2);
  expect(await filmRecords.getEpisode(episodeId)).toMatchObject({ path: '1.mkv', ms: 90_000 });
  await filmRecords.removeFolder(season);
  expect(await filmRecords.getEpisode(episodeId)).toBeNull();
});

test('an episode has one id however its name is written', async () => {
  // The same kana can be stored as one character or as a base with a mark; both must give one id,
  // while 13 in place of 12 gives another.
  const id = await localEpisodeId('が.mkv'.normalize('NFC'), 12);
  expect(id).toMatch(/^[\da-f]{16}$/);
  expect(await localEpisodeId('が.mkv'.normalize('NFD'), 12)).toBe(id);
  expect(await localEpisodeId('が.mkv', 13)).not.toBe(id);
});

// A drive or root that already ends in a separator gets no second one. In the last row the
// backslash is part of a name, as the path begins with a slash.
test.each([
  ['C:\\films', 'C:\\films\\a'],
  ['D:\\', 'D:\\a'],
  ['/films', '/films/a'],
  ['/', '/a'],
  ['/odd\\name', '/odd\\name/a'],
])('joins %s to %s', (parent, child) => expect(childPath(parent, 'a')).toBe(child));

test('tells files and folders apart that the system hands over', async () => {
  write('a.mkv');
  choose('.');
  // Picked for the grant it brings; the handles below are then made from bare paths.
  await createDesktopPickers(files).pickFolder();
  const handles = await handlesOfPaths([folder, join(folder, 'a.mkv')], files as HostFiles);
  // The folder's name ends in random characters, so five letters are compared, which is just the
  // length of 'a.mkv'.
  expect(handles.map(({ kind, name }) => [kind, name.slice(0, 5)])).toEqual([
    ['directory', 'local'],
    ['file', 'a.mkv'],
  ]);
});
