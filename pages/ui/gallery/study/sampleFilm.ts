/*
 * Makes a video element that shows a still picture and works out its time from the clock instead
 * of a file. Playing, pausing and seeking move the starting point and send the matching event.
 */
import { EVENING_PICTURE } from './eveningPicture';

const DURATION_SECONDS = 2442;
const START_SECONDS = 767;

/** A film that shows one picture and keeps time. */
export function createSampleFilm(): HTMLVideoElement {
  const video = document.createElement('video');
  video.poster = EVENING_PICTURE;
  let [seconds, isPaused, since] = [START_SECONDS, true, 0];
  // While playing, the time is that of the last start or seek plus the seconds since: 767 becomes
  // 770 three seconds later.
  const now = () => (isPaused ? seconds : seconds + (performance.now() - since) / 1000);
  const tell = (event: string) => video.dispatchEvent(new Event(event));
  Object.defineProperties(video, {
    duration: { get: () => DURATION_SECONDS },
    paused: { get: () => isPaused },
    currentTime: {
      get: now,
      set(wanted: number) {
        [seconds, since] = [wanted, performance.now()];
        tell('seeked');
      },
    },
  });
  video.play = async () => {
    [since, isPaused] = [performance.now(), false];
    tell('play');
  };
  video.pause = () => {
    // `now()` is worked out before the flag is set. The other way round it would return the old
    // `seconds`, and the time played would be lost.
    [seconds, isPaused] = [now(), true];
    tell('pause');
  };
  return video;
}
