/*
 * Runs the article reader with a fake voice and fake timers, both as a media element and as the
 * player that a study controls. The voice ends a line when `finish` is called, while the clock
 * moves the position within it. `said` collects the spoken lines and `heard` what the study was
 * told, so the tests compare the two sides.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Episode } from '../../../../src/core/episode';
import type { LineSpeaker } from '../../session';
import { createArticleReader } from './articleReader';
import { timeLines } from './timedLines';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A voice that says what it is told to, when it is told to. */
function createVoice() {
  const said: string[] = [];
  let finish: ((isSaid: boolean) => void) | undefined;
  const speaker: LineSpeaker = {
    canSpeak: () => true,
    speak(text, _rate, done) {
      said.push(text);
      finish = done;
    },
    stop: () => void said.push('—'),
  };
  return { speaker, said, finish: (isSaid = true) => finish?.(isSaid) };
}

/**
 * Each of these lasts 2500 ms, so they begin at 0, 2.5 and 5 seconds and end at 7.5.
 */
const LINES = ['One.', 'Two.', 'Three.'];

function openArticle(startLine = 0) {
  const voice = createVoice();
  const reader = createArticleReader({
    speaker: voice.speaker,
    studyLang: () => 'en',
    clock: Date.now,
  });
  const adapter = reader.createAdapter();
  const heard: (string | null)[] = [];
  // The study asks at once whether there is something to show.
  adapter.onEpisode(({ id }: Episode) => void heard.push(reader.episodeId() === id ? id : 'none'));
  adapter.onClear(() => void heard.push(null));
  adapter.start();
  reader.open({ key: 'a', title: 'A', source: 'S', link: null, lines: LINES, startLine });
  // Whatever the voice was told while opening doesn't count for the tests.
  voice.said.length = 0;
  return { reader, adapter, heard, ...voice, video: reader.video, player: adapter.player };
}

test('lines last as long as their characters take to say', () => {
  // Three characters still get 2500 ms. The twenty others are surrogate pairs, 40 UTF-16 units,
  // and take 3600 ms, or 180 for each character.
  const times = timeLines(['三文字', '𠮷'.repeat(20)]).map(({ begin, end }) => [begin, end]);
  expect(times).toEqual([
    [0, 2500],
    [2500, 6100],
  ]);
});

test('a line is over when the voice has said it, and not before', async () => {
  const { video, said, finish, reader } = openArticle();
  await video.play();
  await vi.advanceTimersByTimeAsync(4000);
  // After 4 seconds the position is still held just short of the line's end at 2.5, as the voice
  // hasn't finished.
  expect([video.currentTime, reader.linesRead()]).toEqual([2.499, 1]);
  finish();
  // The position moves to the next line at once, but its voice follows after a pause of between
  // 200 and 400 ms.
  expect(video.currentTime).toBe(2.5);
  await vi.advanceTimersByTimeAsync(200);
  expect(said).not.toContain('Two.');
  await vi.advanceTimersByTimeAsync(200);
  expect(said).toContain('Two.');

  finish();
  await vi.advanceTimersByTimeAsync(400);
  finish();
  await vi.advanceTimersByTimeAsync(400);
  expect([video.paused, video.currentTime, reader.linesRead()]).toEqual([true, 7.5, 3]);
  await video.play();
  expect(said.at(-1)).toBe('One.');
});

test('who has scrolled on hears it from there', async () => {
  const { reader, video, player, said } = openArticle();
  // Reaching the end counts all three lines as read, yet playing starts at the line scrolled to
  // and sets the count back to two.
  reader.scrolledTo({ line: 1, isEnd: true });
  expect(reader.linesRead()).toBe(3);
  await video.play();
  expect([said.at(-1), reader.linesRead()]).toEqual(['Two.', 2]);

  video.pause();
  reader.scrolledTo({ line: 2, isEnd: false });
  // A seek after scrolling wins over the scrolled place.
  player.seek(0);
  await video.play();
  expect(said.at(-1)).toBe('One.');

  video.pause();
  reader.scrolledTo({ line: 1, isEnd: false });
  video.currentTime += 3;
  expect(reader.linesRead()).toBe(3);
});

test('a voice that breaks off pauses the reading', async () => {
  // A start line beyond the last is held to the last one, which begins at 5 seconds.
  const { video, finish } = openArticle(9);
  await video.play();
  finish(false);
  expect([video.paused, video.currentTime]).toEqual([true, 5]);
});

test('the study goes on with what it has interrupted, but never begins to speak', async () => {
  const { video, player, said } = openArticle();
  // The player seeks in milliseconds, while the video's `currentTime` is in seconds.
  player.seek(2500);
  player.play();
  expect([video.paused, said]).toEqual([true, []]);

  await video.play();
  // This pause came from the study, so its `play` may resume the voice. After the video's own
  // pause below, it may not.
  player.pause();
  player.seek(0);
  player.play();
  expect([video.paused, said.at(-1)]).toEqual([false, 'One.']);
  player.seek(5000);
  expect(said.at(-1)).toBe('Three.');

  video.pause();
  player.seek(0);
  player.play();
  expect(video.paused).toBe(true);
});

test('a study hears of the article that is open, and of others while it runs', () => {
  const { reader, adapter, heard } = openArticle();
  adapter.reload();
  reader.close();
  adapter.stop();
  reader.open({ key: 'b', title: 'B', source: 'S', link: null, lines: [], startLine: 3 });
  // Reloading tells of the open article again and closing it gives null. Article `b` opens after
  // the stop and isn't heard of.
  expect(heard).toEqual([null, 'article:a', 'article:a', null]);
  expect([reader.linesRead(), reader.video.duration]).toEqual([0, Number.NaN]);
});
