import { expect, test, vi } from 'vitest';
import type { LibraryShow } from '../../../../src/local/films';
import { captureInTurn } from '../thumbnails/captureFrame';
import { createShowThumbs } from '../thumbnails/showThumbs';
import { groupShows } from './showSections';

const show = (root: string, section: string, display: string): LibraryShow => ({
  kind: 'folder',
  root,
  section,
  display,
  path: `${root}/${display}`,
  name: display,
  count: 1,
  cover: null,
  first: `${display}.mkv`,
  mtime: 1,
  year: null,
  seasons: 1,
  open: { kind: 'folder', path: `${root}/${display}` },
});

test('lists loose films by folder, then sections by name', () => {
  // '/b' stands before '/a' on purpose: the expected list follows the order of the folders, not
  // their names.
  const roots = ['/b', '/a'].map((path) => ({ path, name: path.slice(1), ok: true }));
  // The section 'a' equals the name of the folder '/a', so its films count as loose and come
  // before 'Zoo'. 'x10' is given before 'x9' to show that numbers are compared by value.
  const shows = [show('/a', 'Zoo', '2'), show('/a', 'a', 'x10'), show('/a', 'a', 'x9')];
  const scan = { roots, shows: [...shows, show('/b', 'b', 'y')], scannedAt: 1 };
  const listed = groupShows(scan).map(({ name, shows }) => [name, ...shows.map((s) => s.display)]);
  expect(listed).toEqual([
    ['b', 'y'],
    ['a', 'x9', 'x10'],
    ['Zoo', '2'],
  ]);
});

test('keeps a picture with the host, takes back wishes, and tries no broken film twice', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const saved = new Map<string, string>();
  const library = {
    thumbGet: async (key: string) => saved.get(key) ?? null,
    thumbPut: async (key: string, image: string) => void saved.set(key, image),
  };
  const captured: string[] = [];
  const capture = vi.fn(
    async (getUrl: () => Promise<string>, _width: number, signal: AbortSignal) => {
      // The wait lets the abort, made in the same turn as the wishes, come before the signal is
      // looked at.
      await new Promise((done) => setTimeout(done, 1));
      signal.throwIfAborted();
      const url = await getUrl();
      captured.push(url);
      if (url.startsWith('broken')) throw new Error('超时');
      return `data:${url}`;
    },
  );
  const thumbs = createShowThumbs(library, async (path) => ({ ok: true, value: path }), capture);
  const [good, broken, gone] = ['good', 'broken', 'gone'].map((name) => show('/a', '', name));
  const stay = new AbortController().signal;
  const leave = new AbortController();

  // Two wishes for the same show share one capture: 'good.mkv' is logged once below, though both
  // get the picture.
  const wishes = [good, good, broken].map((each) => each && thumbs.find(each, stay));
  const dropped = gone && thumbs.find(gone, leave.signal);
  leave.abort();
  expect(await Promise.all([...wishes, dropped])).toEqual([
    'data:good.mkv',
    'data:good.mkv',
    null,
    null,
  ]);
  // A wish made after the failure gets null at once from what is remembered; 'broken.mkv' stays in
  // the log a single time.
  expect(broken && (await thumbs.find(broken, stay))).toBe(null);
  expect(captured).toEqual(['good.mkv', 'broken.mkv']);
  // The failed film leaves no entry with the host.
  expect([...saved]).toEqual([['good.mkv|1', 'data:good.mkv']]);
  warn.mockRestore();
});

test('a film whose disk never answers holds up no other pictures', async () => {
  vi.useFakeTimers();
  try {
    const { signal } = new AbortController();
    // Its URL never arrives, so nothing but the queue's own time limit can end this turn.
    const stuck = captureInTurn(() => new Promise(() => {}), 192, signal).catch(() => 'stuck');
    const getUrl = vi.fn(async () => Promise.reject(new Error('No such film')));
    const next = captureInTurn(getUrl, 192, signal).catch(() => 'asked');
    // The second film is asked for within these 20 seconds, which shows that the first one gave up
    // its turn.
    await vi.advanceTimersByTimeAsync(20_000);
    expect(getUrl).toHaveBeenCalledOnce();
    expect(await Promise.all([stuck, next])).toEqual(['stuck', 'asked']);
  } finally {
    // Must run even when an expectation fails, or later tests would wait on a clock that stands
    // still.
    vi.useRealTimers();
  }
});
