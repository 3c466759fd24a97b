/*
 * Checks the scan and the folder watch on real files in a temporary folder, and the sharing of
 * scans with a store and a `look` made up in the test. Most scan tests write empty files, call
 * `scanLibrary` on one or more roots and compare the shows it returns, often as short texts from
 * `described`. The watch test waits for real file events, so it depends on timing.
 */
import { mkdir, mkdtemp, realpath, rm, symlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import type { LibraryScan, LibraryShow } from '../../src/local/films';
import type { KvRecord, KvStore } from '../data/kv';
import { scanLibrary } from './findFilmsAndShows';
import { createScanner, saveRoots } from './libraryFolders';
import { watchFolders } from './watchFolders';

let home: string;
beforeEach(async () => {
  // Resolved because the system's temporary folder can itself be a link, as on macOS, and the
  // tests compare paths built from `home`.
  home = await realpath(await mkdtemp(join(tmpdir(), 'library-')));
});
afterEach(() => rm(home, { recursive: true, force: true }));

/**
 * An existing file is written again as empty, which still counts as a write to whoever watches it.
 */
async function write(files: readonly string[]) {
  for (const file of files) {
    await mkdir(dirname(join(home, file)), { recursive: true });
    await writeFile(join(home, file), '');
  }
}

/**
 * A single film in Drama/A, opened as a folder, becomes `Drama/A: 1 in 1, folder`.
 */
const described = ({ display, count, seasons, section, open }: LibraryShow) =>
  `${section}/${display}: ${count} in ${seasons}, ${open.kind}`;

// Subtitles add nothing to the count: Show holds two films and one .srt in two seasons and gives
// `2 in 2`. The lists are compared unsorted, so the order of the entries is expected too.
test.each([
  {
    name: 'seasons inside a show are one entry',
    files: ['Show/S1/1.mkv', 'Show/S1/1.srt', 'Show/S2/1.mkv', 'Film/film.mkv'],
    shows: ['散放的片子/Film: 1 in 1, folder', '散放的片子/Show: 2 in 2, folder'],
  },
  {
    name: 'seasons side by side are joined, also where nothing else is there',
    files: ['Show S1/1.mkv', 'Show S1/1.srt', 'Show S2/1.mkv'],
    shows: ['散放的片子/Show: 2 in 2, files'],
  },
  {
    name: 'a season whose episodes have folders stands for itself',
    files: ['Show/Season 1/E01/a.mkv', 'Show/Season 1/E02/a.mkv'],
    shows: ['散放的片子/Season 1: 2 in 1, folder'],
  },
  {
    name: 'films beside shows are entries of their own',
    files: ['Loose.2020.mkv', 'Drama/A/1.mkv', 'Drama/B/1.mkv', '.hidden/1.mkv', 'notes.txt'],
    shows: [
      'Drama/A: 1 in 1, folder',
      'Drama/B: 1 in 1, folder',
      '散放的片子/Loose: 1 in 1, files',
    ],
  },
])('$name', async ({ files, shows }) => {
  await write(files);
  const scan = await scanLibrary([home], () => {});
  expect(scan.shows.map(described)).toEqual(shows);
});

test.each([
  { title: 'Loose', films: ['Loose.mkv'], subtitles: ['Loose.ja.srt'] },
  { title: 'Pair', films: ['Pair S1/1.mkv', 'Pair S2/1.mkv'], subtitles: ['Pair S2/1.srt'] },
])('$title is opened with its subtitles', async ({ title, films, subtitles }) => {
  // The other film, its subtitle and the show must stay out of the opened paths.
  await write([...films, ...subtitles, 'Other.mkv', 'Other.srt', 'Show/1.mkv']);
  const { shows } = await scanLibrary([home], () => {});
  // Order counts: films come first, then subtitles, so Loose.mkv stands before Loose.ja.srt
  // although plain letter order would turn them round.
  expect(shows.find(({ display }) => display === title)?.open).toEqual({
    kind: 'files',
    paths: [...films, ...subtitles].map((path) => join(home, path)),
  });
});

test('links bring folders from elsewhere, and none that holds them', async () => {
  await write(['library/a.mkv', 'library/Show/1.mkv', 'elsewhere/1.mkv']);
  await symlink(join(home, 'elsewhere'), join(home, 'library/Linked'));
  // This link leads to `home` and the next one to `library`, both of which hold the link itself.
  // Following them would meet the same folders again and again.
  await symlink('..', join(home, 'library/up'));
  await symlink('..', join(home, 'library/Show/up'));
  const { shows } = await scanLibrary([join(home, 'library')], () => {});
  expect(shows.map(({ display }) => display).sort()).toEqual(['Linked', 'Show', 'a']);
});

test('what lies in a library folder inside another one is listed once', async () => {
  await write(['Videos/Film/1.mkv', 'Videos/Japanese/Show/1.mkv', 'Videos/Japanese/Other/1.mkv']);
  // The inner folder is a root too, so its shows are expected under Japanese and not a second time
  // under Videos.
  const roots = [join(home, 'Videos'), join(home, 'Videos/Japanese')];
  const { shows } = await scanLibrary(roots, () => {});
  expect(shows.map(described).sort()).toEqual([
    'Japanese/Other: 1 in 1, folder',
    'Japanese/Show: 1 in 1, folder',
    'Videos/Film: 1 in 1, folder',
  ]);
});

test('a folder that is gone is listed and holds nothing', async () => {
  await write(['a.mkv']);
  const scan = await scanLibrary([home, join(home, 'gone')], () => {});
  expect(scan.roots.map(({ ok }) => ok)).toEqual([true, false]);
  expect(scan.shows).toHaveLength(1);
});

test('whoever asks during a scan gets what is there now, and nothing is scanned twice', async () => {
  const stored: Record<string, unknown> = {};
  const kv = {
    // Hands back the whole record whatever is asked for, which is enough because the callers pick
    // their own key from it.
    get: () => stored,
    set: (_area: string, items: KvRecord) => Object.assign(stored, items),
  } as unknown as KvStore;
  const looks: string[][] = [];
  const scanner = createScanner({
    kv,
    async look(roots): Promise<LibraryScan> {
      looks.push([...roots]);
      // Keeps the first look running while the roots change below.
      await new Promise((done) => setTimeout(done, 5));
      return {
        roots: roots.map((path) => ({ path, name: path, ok: true })),
        shows: [],
        scannedAt: 1,
      };
    },
    onProgress() {},
  });
  saveRoots(kv, ['/a']);
  const first = [scanner.scan(), scanner.scan()];
  // The running scan was started for /a alone, so its roots no longer match the stored ones. The
  // next two calls therefore share one queued scan instead of the running one.
  saveRoots(kv, ['/a', '/b']);
  const later = [scanner.scan(), scanner.scan()];
  await Promise.all(first);
  // The saved result knows only /a. Until the second look is saved, /b is filled in as ok and
  // `scannedAt` stays 0.
  expect(scanner.cached()).toMatchObject({
    roots: [{ path: '/a' }, { path: '/b', ok: true }],
    scannedAt: 0,
  });
  await Promise.all(later);
  // Four calls, two looks.
  expect(looks).toEqual([['/a'], ['/a', '/b']]);
  expect(scanner.cached()?.scannedAt).toBe(1);
});

test("the application's own files in a library folder are no reason to look again", async () => {
  await write(['Tessaline/kept.db', 'Show/1.mkv']);
  const change = vi.fn();
  const watcher = watchFolders({ change, settled() {}, ownFolder: join(home, 'Tessaline') });
  // Following no folders closes the watches that are open.
  onTestFinished(() => watcher.follow([]));
  watcher.follow([home]);
  await write(['Tessaline/kept.db', 'Tessaline/new.db']);
  // That nothing was reported means something only once events have had time to arrive.
  await new Promise((done) => setTimeout(done, 200));
  expect(change).not.toHaveBeenCalled();
  // A busy machine begins to watch late.
  let written = 1;
  // Each retry writes a new name, beginning with Show/2.mkv, because a write from before the watch
  // began may bring no event.
  await vi.waitFor(async () => {
    written += 1;
    await write([`Show/${written}.mkv`]);
    expect(change).toHaveBeenCalled();
  });
});
