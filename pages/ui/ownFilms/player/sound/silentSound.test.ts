/*
 * Plays a fake film in three short pieces and checks that the callback comes only when their
 * playing time together reaches the limit.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { watchSilentAudio } from './silentSound';

afterEach(() => vi.useRealTimers());

test('who studies line by line is told, too, that a film has no sound', () => {
  vi.useFakeTimers();
  const film = Object.assign(new EventTarget(), {
    paused: true,
    volume: 1,
    webkitAudioDecodedByteCount: 0,
    webkitVideoDecodedByteCount: 1,
  });
  const tell = vi.fn();
  watchSilentAudio(film as unknown as HTMLMediaElement, tell, new AbortController().signal);
  const told = [1, 2, 3].map(() => {
    for (const [event, paused] of [['playing', false] as const, ['pause', true] as const]) {
      film.paused = paused;
      film.dispatchEvent(new Event(event));
      vi.advanceTimersByTime(1400);
    }
    return tell.mock.calls.length;
  });
  // Two pieces give 2800 ms, short of 3000; the third needs just 200 ms more. The pauses between
  // them add nothing.
  expect(told).toEqual([0, 0, 1]);
});
