/*
 * Runs the study of subscription episodes with a mocked host and player, but with a real episode
 * feed, study store and storage in memory. A test opens an item, moves the video's clock by hand,
 * then parks, visits a page or sends a change notice, and looks at what was saved, paused or told.
 * Times on the video are those of this copy, while saved positions are those of the standard
 * recording. The two differ by 30 seconds from the second line on, which most of the expected
 * numbers rest on.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import type { SubtitleTime } from '../../../src/core/times';
import type { StoredItem } from '../../../src/reader/records';
import { listSavedLines } from '../../../src/saved';
import { createObservable } from '../../../src/state/observable';
import type { Spot } from '../frame';
import { createEpisodeFeed, type EpisodeFeed } from '../ownFilms/player/episodeFeed';
import { addTimeMark } from '../stores/reader';
import { createStudyStore } from '../stores/study';
import { createPodcastStudy, type PodcastStudy } from './podcastStudy';

/** After its first minute, this copy has 30 seconds of advertisements. */
const LINES = `WEBVTT

1
00:00.000 --> 00:59.000
One.

2 ref:60000
00:01:30.000 --> 00:50:00.000
Two.
`;

/**
 * It has no duration, and its 600 seconds count in the standard recording, so they lie at 630 in
 * this copy.
 */
const itemOf = (key: string) =>
  ({ key, kind: 'episode', title: key, sourceTitle: '', positionSec: 600 }) as StoredItem;

/**
 * What the learner is listening to outside the study. A test changes its key to play the learner
 * who has gone on to something else.
 */
const heard = createObservable<{ readonly entry: { readonly key: string } } | null>(null);
const told = vi.fn();
const pause = vi.fn();
const prepare = vi.fn();
/**
 * The id that the session reports as its current episode. Setting it and then calling session.set
 * is how a test opens something else in the player.
 */
let open: string | null;
/** Where the learner is, as the subscription knows it. */
let positionSec: number;
/**
 * The listener the study registers for changes in the subscriptions. Calling it makes the study
 * read the item again, with whatever positionSec holds by then.
 */
let sync: () => void;
let study: PodcastStudy;
const item = createObservable<StoredItem | null>(null);
const parked = createObservable<object | null>(null);
const savePosition = vi.fn(async () => {});
const openFiles = vi.fn();
const fallSilent = vi.fn();
const hold = vi.fn();
const feedSeek = (ms: number) => feed.player.seek(ms as SubtitleTime);
let video: EventTarget & { currentTime: number; duration: number; paused: boolean };
let feed: EpisodeFeed;
let session: ReturnType<typeof createObservable<object>>;
let navigation: ReturnType<typeof createObservable<object>>;
/**
 * Each call sets a new page object, and the study compares pages by identity, so even a visit to
 * the same name would count as leaving while an episode is being prepared.
 */
const visit = (name: string) => navigation.set({ page: { name } });

beforeEach(() => {
  installMemoryStorage();
  vi.stubGlobal('document', new EventTarget());
  open = null;
  positionSec = 600;
  // The mocks openFiles, prepare and hold keep their earlier calls, so tests look only at the last
  // call of openFiles, and clear hold before they count it.
  for (const mock of [savePosition, fallSilent, told, pause]) mock.mockClear();
  heard.set(null);
  // The first path becomes the current id, whatever id is passed as the third argument. The
  // session isn't notified here, so the study doesn't take its own opening for something else.
  openFiles.mockImplementation(async ([path]: string[]) => {
    open = path ?? null;
  });
  video = Object.assign(new EventTarget(), {
    currentTime: 0,
    duration: Number.NaN,
    paused: true,
    pause: fallSilent,
  });
  feed = createEpisodeFeed(video as HTMLVideoElement);
  session = createObservable({});
  navigation = createObservable({ page: { name: 'reader' } });
  const reader = {
    async study(key: string) {
      // Resolves at once unless a test queues a promise of its own, which keeps the episode in
      // preparation until that is resolved.
      await prepare();
      return { ok: true, paths: [`${key}.mp4`, `${key}.vtt`] };
    },
    // Read anew on each call, so a test that changes positionSec acts as another machine that has
    // gone on.
    item: async (key: string) => ({ ...itemOf(key), positionSec }),
    savePosition,
    onChanged(listener: () => void) {
      sync = listener;
    },
    onSubtitle: () => {},
  };
  const fs = { read: async () => ({ ok: true, value: new TextEncoder().encode(LINES) }) };
  const player = {
    currentEpisodeId: () => open,
    // A new object on each call, because the study takes an unchanged source after opening for a
    // failure.
    source: () => ({}),
    back: () => {},
    refreshRecent: async () => {},
    seek: feedSeek,
  };
  study = createPodcastStudy({
    bridge: { reader, fs },
    item,
    parked,
    tell: told,
    film: { session: { ...session, ...player }, video, feed, open: openFiles, hold },
    navigation,
    show: () => {},
    player: { status: createObservable({ item: null }), pause },
    queue: { studied: createObservable(null), current: heard },
    study: { store: createStudyStore() },
  } as unknown as Parameters<typeof createPodcastStudy>[0]);
});
afterEach(() => void vi.unstubAllGlobals());

const openItem = (key: string, spot: Spot = {}) =>
  study.open({ key }, spot, new AbortController().signal);

test('goes on and is left in the time of the standard recording', async () => {
  expect(await openItem('a')).toBeNull();
  // The stored 600 seconds plus the 30 of advertisements. No id is passed, as this item hasn't
  // been linked to an episode yet.
  expect(openFiles).toHaveBeenLastCalledWith(['a.mp4', 'a.vtt'], 630_000, undefined);
  Object.assign(video, { currentTime: 700, duration: 1830 });
  expect(study.park()).toBe(true);
  expect(savePosition).toHaveBeenLastCalledWith('a', 670, 1800);
  // Its subtitles are moved, and so is what begins at their times.
  feed.setOffset(2000);
  // With the lines moved by 2 seconds, 702 on the video is again 700 in their time, and the end is
  // again at 1830. Were the offset ignored, 672 would be saved.
  Object.assign(video, { currentTime: 702, duration: 1832 });
  study.park();
  expect(savePosition).toHaveBeenLastCalledWith('a', 670, 1800);
});

test('a paused episode follows another machine, and never takes back its place', async () => {
  await openItem('a');
  video.currentTime = 700;
  // The pause saves 700 - 30 = 670. The length is null because the video's duration is still NaN.
  video.dispatchEvent(new Event('pause'));
  positionSec = 900;
  sync();
  await vi.waitFor(() => expect(video.currentTime).toBe(930));
  // Following the other machine went to 900 + 30 = 930 and noted that as saved already, so parking
  // there writes nothing.
  study.park();
  expect(savePosition.mock.calls).toEqual([['a', 670, null]]);
});

test('what is studied on keeps no place before the one where another machine came meanwhile', async () => {
  await openItem('a');
  video.paused = false;
  positionSec = 900;
  sync();
  // Lets the item be read first, so that the study knows of the 900 before any place is tried.
  await new Promise((resolve) => setTimeout(resolve));
  // 700 is 670 in the standard recording, short of the 900 heard of, and is dropped. 960 is 930,
  // beyond it, and is kept.
  for (const currentTime of [700, 960]) {
    video.currentTime = currentTime;
    study.park();
  }
  expect(savePosition.mock.calls).toEqual([['a', 930, null]]);
});

test.each([
  { meanwhile: 'a', isOpened: true },
  { meanwhile: 'other', isOpened: false },
])(
  'while it is prepared, what plays goes on; then, with "$meanwhile" playing, opened: $isOpened',
  async (row) => {
    const { meanwhile, isOpened } = row;
    const ready = Promise.withResolvers<void>();
    prepare.mockReturnValueOnce(ready.promise);
    heard.set({ entry: { key: 'a' } });
    // The notice about slow preparation waits on a timer. Faked, that time passes at once, and
    // real timers are back before the opening goes on.
    vi.useFakeTimers();
    const opening = openItem('b');
    await vi.advanceTimersByTimeAsync(1000);
    vi.useRealTimers();
    expect(pause).not.toHaveBeenCalled();
    // Has to change before the preparation ends, since that is when the study asks whether the
    // learner has gone on.
    heard.set({ entry: { key: meanwhile } });
    ready.resolve();
    await opening;
    expect([open !== null, pause.mock.calls.length > 0]).toEqual([isOpened, isOpened]);
    // Where it opens, the last call takes the notice back. Otherwise the learner is told that the
    // episode is ready, and what plays isn't interrupted.
    expect(told.mock.lastCall).toEqual([isOpened ? null : '「b」能学了']);
  },
);

// The line number 0 points to the first line, yet the start is 90 seconds: only the time of 60
// seconds decides, and the second line carries it as its reference.
test('a saved line is found by its time, also where lines before it are gone', async () => {
  await openItem('a', { ms: 60_000, line: 0 });
  expect(openFiles).toHaveBeenLastCalledWith(['a.mp4', 'a.vtt'], 90_000, undefined);
});

test('stays the same episode when its sound comes in another file', async () => {
  // The episode between them makes the second opening of the first one go through the player
  // again. Opened twice in a row, it would only be played on.
  for (const key of ['a', 'b', 'a']) await openItem(key);
  expect(openFiles.mock.lastCall?.[2]).toBe('a.mp4');
});

test('a look at a line leaves the place alone, unless the learner goes on from there', async () => {
  // The line at 100 seconds lies at 130 here. At 131 the learner is still looking at it, so
  // parking stops the episode and saves nothing. At 200 they have gone on, and 170 is saved.
  for (const currentTime of [131, 200]) {
    await openItem('a', { ms: 100_000, line: 3 });
    video.currentTime = currentTime;
    // It would play on, and from there.
    expect(study.park()).toBe(currentTime === 200);
  }
  expect(savePosition.mock.calls).toEqual([['a', 170, null]]);
});

test('plays on beside the lists, and falls silent elsewhere', async () => {
  await openItem('a');
  study.park();
  for (const page of ['podcasts', 'saved']) visit(page);
  expect([parked.get() !== null, fallSilent.mock.calls.length]).toEqual([true, 0]);
  visit('books');
  expect([parked.get(), item.get(), fallSilent.mock.calls.length]).toEqual([null, null, 1]);
});

test('a film that is opened instead is no part of the subscription', async () => {
  await openItem('a');
  // Drops what opening may have saved, so that the count of zero speaks only of the film.
  savePosition.mockClear();
  open = 'film.mp4';
  session.set({});
  expect([item.get(), study.park(), savePosition.mock.calls.length]).toEqual([null, false, 0]);
});

test('a film that is opened while an episode plays on beside the lists waits for the learner', async () => {
  await openItem('a');
  study.park();
  hold.mockClear();
  open = 'film.mp4';
  session.set({});
  // The single hold comes from the session's listener, which holds a film back only while an
  // episode is parked.
  expect([parked.get(), hold.mock.calls]).toEqual([null, [[true]]]);
});

test('moments that were marked before there were lines become saved ones', async () => {
  // The mark at 95 seconds falls in the line that begins at 90 in this copy. That line is saved
  // under its reference time of 60 seconds.
  await addTimeMark('a', 95_000);
  await openItem('a');
  // Opening doesn't wait until the marks are turned into saved lines, so the list has to be asked
  // until they are there.
  await vi.waitFor(async () =>
    expect(await listSavedLines()).toMatchObject([
      { episodeId: 'a.mp4', text: 'Two.', begin: 60_000 },
    ]),
  );
});
