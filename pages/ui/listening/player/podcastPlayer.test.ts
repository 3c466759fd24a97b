import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { StoredItem } from '../../../../src/reader/records';
import { volumeStore } from '../../stores/volume';
import { createPodcastPlayer, type PlayedItem, type PodcastPlayer } from './podcastPlayer';

/** An element that loads at once, and plays for as long as the test moves its time. */
class FakeAudio extends EventTarget {
  src = '';
  currentTime = 0;
  duration = Number.NaN;
  volume = 1;
  paused = true;
  hasAttribute = () => this.src !== '';
  removeAttribute() {
    this.src = '';
  }
  load() {
    this.currentTime = 0;
  }
  async play() {
    this.paused = false;
    this.tell('playing');
  }
  pause() {
    if (!this.paused) queueMicrotask(() => this.tell('pause'));
    this.paused = true;
  }
  tell(event: string) {
    this.dispatchEvent(new Event(event));
  }
  moveTo(seconds: number) {
    this.currentTime = seconds;
    this.tell('timeupdate');
  }
}

const item = (key: string, more: Partial<PlayedItem> = {}): PlayedItem => ({
  key,
  audioUrl: `https://a.example/${key}.mp3`,
  positionSec: 0,
  durationSec: 1800,
  title: key,
  sourceTitle: '',
  imageUrl: null,
  sourceImage: null,
  ...more,
});

/** Subtitles of a copy with a minute of advertisements, or another time, after its first minute. */
const vtt = (adSeconds: number) =>
  `WEBVTT

1
00:00.000 --> 00:59.000
One.

2 ref:60000
00:01:${adSeconds}.000 --> 00:50:00.000
Two.
`;

let audio: FakeAudio;
let player: PodcastPlayer;
let files: Record<string, string>;
let retime: (path: string) => Promise<unknown>;
/** What another machine tells of the item. */
let sync: (positionSec: number) => Promise<unknown>;
let stored: PlayedItem | null = null;
const listen = vi.fn();
const savePosition = vi.fn();
const savedAt = () => savePosition.mock.calls.map(([key, seconds]) => `${key} ${seconds}`);

beforeEach(() => {
  vi.useFakeTimers();
  audio = new FakeAudio();
  files = { 'a.vtt': vtt(30) };
  listen.mockReset().mockResolvedValue(null);
  savePosition.mockReset().mockResolvedValue(undefined);
  player = createPodcastPlayer({
    audio: audio as unknown as HTMLAudioElement,
    page: { addEventListener: () => {}, hidden: false, defaultView: null },
    host: {
      reader: {
        item: async () => stored as StoredItem | null,
        listen,
        savePosition,
        onChanged(listener) {
          sync = (positionSec) => {
            stored = item('a', { positionSec });
            listener();
            return vi.advanceTimersByTimeAsync(0);
          };
          return () => {};
        },
        onSubtitle(listener) {
          retime = (path) => {
            listener({ key: 'a', path });
            return vi.advanceTimersByTimeAsync(0);
          };
          return () => {};
        },
      },
      fs: {
        mediaUrl: async (path) => ({ ok: true, value: `app://media/${path}` }),
        read: async (path) => ({ ok: true, value: new TextEncoder().encode(files[path] ?? '') }),
      },
    },
  });
});
afterEach(() => void vi.useRealTimers());

async function play(...[played, nextOf]: Parameters<PodcastPlayer['play']>) {
  player.play(played, nextOf);
  await vi.advanceTimersByTimeAsync(0);
}

test('goes on where the learner was, or from the start of what is finished', async () => {
  await play(item('a', { positionSec: 600 }));
  expect([audio.src, audio.currentTime]).toEqual(['https://a.example/a.mp3', 600]);
  audio.moveTo(620);
  await play(item('a'));
  expect(audio.currentTime).toBe(620);
  await play(item('b', { positionSec: 1790 }));
  expect(audio.currentTime).toBe(0);
  expect(player.status.get()).toMatchObject({ item: { key: 'b' }, playing: true, waiting: false });
  expect(savedAt()).toEqual(['a 620']);
});

test('follows another machine while it is paused, and never takes back its place', async () => {
  await play(item('a', { positionSec: 60 }));
  audio.moveTo(65);
  player.pause();
  // At once, as whoever pauses it may read the place next.
  expect(savedAt()).toEqual(['a 65']);
  await vi.advanceTimersByTimeAsync(0);
  await sync(1200);
  expect([audio.currentTime, player.time.get()]).toEqual([1200, 1200]);
  // Finished there, or marked unread.
  for (const noPlace of [1790, 0]) await sync(noPlace);
  expect(audio.currentTime).toBe(1200);
  player.close();
  expect(savedAt()).toEqual(['a 65']);
});

test('what plays on keeps no place before the one where another machine came meanwhile', async () => {
  await play(item('a', { positionSec: 60 }));
  await sync(900);
  for (const seconds of [80, 500, 899]) audio.moveTo(seconds);
  player.pause();
  await sync(900);
  expect([audio.currentTime, savedAt()]).toEqual([899, []]);
  player.toggle();
  for (const seconds of [915, 300]) audio.moveTo(seconds);
  expect(savedAt()).toEqual(['a 915', 'a 300']);
});

test('a bulletin that bears the id of the one that is open is heard itself, from its beginning', async () => {
  player.play(item('a', { title: '9:00', audioUrl: '9.mp3' }));
  await vi.advanceTimersByTimeAsync(0);
  audio.moveTo(100);
  savePosition.mockClear();
  // By now the feed has the next one.
  await sync(0);
  audio.moveTo(200);
  player.play(item('a', { title: '10:00', audioUrl: '10.mp3' }));
  await vi.advanceTimersByTimeAsync(0);
  expect([audio.src, audio.currentTime, savedAt()]).toEqual(['10.mp3', 0, []]);
});

test('begins where the learner went before the sound was found', async () => {
  player.play(item('a', { positionSec: 600 }));
  player.seek(900);
  await vi.advanceTimersByTimeAsync(0);
  expect([audio.currentTime, player.time.get()]).toEqual([900, 900]);
});

test('keeps positions in the time of the standard recording', async () => {
  listen.mockResolvedValue({ audio: 'a.m4a', sub: 'a.vtt' });
  await play(item('a', { positionSec: 600 }));
  expect([audio.src, audio.currentTime]).toEqual(['app://media/a.m4a', 630]);
  audio.duration = 1830;
  audio.moveTo(640);
  expect(savePosition).not.toHaveBeenCalled();
  audio.moveTo(645);
  expect(savePosition).toHaveBeenLastCalledWith('a', 615, 1800);
  audio.moveTo(620);
  expect(savedAt().at(-1)).toBe('a 590');
});

test('moves to where late subtitles say that it should have begun, but only at first', async () => {
  listen.mockResolvedValue({ audio: 'a.m4a', sub: 'a.vtt' });
  await play(item('a', { positionSec: 600 }));
  audio.moveTo(635);
  files['b.vtt'] = vtt(40);
  await retime('b.vtt');
  expect(audio.currentTime).toBe(645);
  await vi.advanceTimersByTimeAsync(25_000);
  files['c.vtt'] = vtt(50);
  await retime('c.vtt');
  expect(audio.currentTime).toBe(645);
  player.toggle();
  await vi.advanceTimersByTimeAsync(0);
  expect(savedAt().at(-1)).toBe('a 595');
});

test('only the item that was opened last begins, and none that was paused meanwhile', async () => {
  player.play(item('a'));
  await play(item('b'));
  expect(audio.src).toContain('b.mp3');
  player.play(item('c'));
  player.pause();
  await vi.advanceTimersByTimeAsync(0);
  expect([audio.src, audio.paused]).toEqual(['https://a.example/c.mp3', true]);
  expect(player.status.get()).toMatchObject({ playing: false, waiting: false });
  player.toggle();
  expect(audio.paused).toBe(false);
});

test('tells a failure, and tries again from there', async () => {
  await play(item('a'));
  audio.moveTo(1750); // near the end, where another day it would begin anew
  audio.tell('error');
  await vi.advanceTimersByTimeAsync(0);
  expect(player.status.get()).toMatchObject({ failed: true, playing: false, waiting: false });
  player.toggle();
  await vi.advanceTimersByTimeAsync(0);
  expect([audio.currentTime, player.status.get().failed]).toEqual([1750, false]);
});

test('goes on from the downloaded file when the connection is lost', async () => {
  await play(item('a'));
  audio.moveTo(300);
  listen.mockImplementation(async (_, isAnyGood) => isAnyGood && { audio: 'a.m4a', sub: 'a.srt' });
  audio.tell('error');
  await vi.advanceTimersByTimeAsync(0);
  expect([audio.src, audio.currentTime]).toEqual(['app://media/a.m4a', 300]);
  expect(player.status.get()).toMatchObject({ failed: false, playing: true });
});

test('plays what follows an item, and tells the end of the last one', async () => {
  const ended = vi.fn();
  player.onEnd(ended);
  await play(item('1'), ({ key }) => (key === '1' ? item('2') : null));
  audio.tell('ended');
  await vi.advanceTimersByTimeAsync(0);
  expect([audio.src, ended.mock.calls.length]).toEqual(['https://a.example/2.mp3', 0]);
  audio.tell('ended');
  expect(ended).toHaveBeenCalledTimes(1);
});

test('has the volume of all players', () => {
  volumeStore.set(0.3);
  expect(audio.volume).toBe(0.3);
});

test('a passing time is no change of the status', async () => {
  await play(item('a'));
  const [statusChanged, timeChanged] = [vi.fn(), vi.fn()];
  player.status.subscribe(statusChanged);
  player.time.subscribe(timeChanged);
  for (let seconds = 1; seconds <= 10; seconds++) audio.moveTo(seconds);
  expect([statusChanged, timeChanged].map(({ mock }) => mock.calls.length)).toEqual([0, 10]);
});
