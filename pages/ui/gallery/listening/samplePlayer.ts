/*
 * Gives the real podcast player an audio element whose time is counted by a timer, so it can be
 * shown playing without a sound device. The element is a genuine one with its clock, `play` and
 * `pause` replaced, so listeners hear events as usual. The host around it answers any request for
 * media with the same silent file and saves nothing.
 */
import type { StoredItem } from '../../../../src/reader/records';
import { createPodcastPlayer } from '../../listening';

/** A file without any sound: what plays in the gallery only keeps time. */
const SILENCE =
  'data:audio/wav;base64,UklGRiQAAABXQVZFZm10IBAAAAABAAEAQB8AAEAfAAABAAgAZGF0YQAAAAA=';
const TICK_MS = 250;

/** Sound that plays as long as it is said to, without a device. */
function createSampleAudio(durationSec: number): HTMLAudioElement {
  const audio = new Audio();
  let [seconds, isPaused] = [0, true];
  const tell = (event: string) => audio.dispatchEvent(new Event(event));
  Object.defineProperties(audio, {
    duration: { get: () => durationSec },
    paused: { get: () => isPaused },
    currentTime: {
      get: () => seconds,
      // Seeking sends no event of its own; while playing, the next tick reports the new place.
      set(wanted: number) {
        seconds = wanted;
      },
    },
  });
  // Four ticks of 250 ms add up to one second. While paused the timer keeps running but changes
  // nothing.
  setInterval(() => {
    if (isPaused) return;
    seconds += TICK_MS / 1000;
    tell('timeupdate');
  }, TICK_MS);
  audio.play = async () => {
    // The flag changes before the events go out, so a listener that reads `paused` already sees
    // the new state.
    isPaused = false;
    tell('play');
    tell('playing');
  };
  audio.pause = () => {
    isPaused = true;
    tell('pause');
  };
  return audio;
}

export const createSamplePlayer = ({ durationSec }: Pick<StoredItem, 'durationSec'>) =>
  createPodcastPlayer({
    audio: createSampleAudio(durationSec ?? 0),
    page: document,
    host: {
      reader: {
        item: async () => null,
        onChanged: () => () => {},
        listen: async () => ({ audio: 'sound', sub: null }),
        savePosition: async () => {},
        onSubtitle: () => () => {},
      },
      fs: {
        read: async () => ({ ok: false, error: 'NotFoundError' }),
        mediaUrl: async () => ({ ok: true, value: SILENCE }),
      },
    },
  });
