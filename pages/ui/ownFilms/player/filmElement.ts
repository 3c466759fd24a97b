/** The file of a film ended long before the film: the rest of it is missing. */
export const BROKE_OFF = 'brokeoff';

/** Seconds. Nobody sees the last moments of a film whose machine is busy. */
const END_SPAN = 10;

/** The element's own property, under the one that `film` shows. */
function ownProperty(film: HTMLMediaElement, name: 'currentTime' | 'duration') {
  const own = Object.getOwnPropertyDescriptor(HTMLMediaElement.prototype, name);
  return {
    get: (): number => own?.get?.call(film),
    set: (seconds: number) => own?.set?.call(film, seconds),
  };
}

/**
 * The clock of recordings may have run for hours when they begin. Subtitles, transcripts and copies
 * count from their beginning, and so does this element, once it has `loadeddata`.
 */
function countFromBeginning(film: HTMLVideoElement) {
  const [time, length] = [ownProperty(film, 'currentTime'), ownProperty(film, 'duration')];
  let beginning = 0;
  let isLoaded = false;
  /** Whoever plays it or skips ahead before it has data would move its beginning: both wait. */
  let isWaiting = false;
  let startsAt = 0;
  const hasData = () => isLoaded && film.readyState > film.HAVE_NOTHING;
  Object.defineProperties(film, {
    currentTime: {
      get: () => (hasData() ? Math.max(0, time.get() - beginning) : startsAt),
      set(seconds: number) {
        if (hasData()) time.set(seconds + beginning);
        else startsAt = seconds;
      },
    },
    // Some containers count it from the beginning already.
    duration: { get: () => (length.get() > beginning ? length.get() - beginning : length.get()) },
  });
  film.play = async () => {
    isWaiting = film.hasAttribute('src') && !film.error && !hasData();
    if (!isWaiting) await HTMLMediaElement.prototype.play.call(film);
  };
  film.pause = () => {
    isWaiting = false;
    HTMLMediaElement.prototype.pause.call(film);
  };
  film.addEventListener('emptied', () => {
    beginning = 0;
    isLoaded = false;
  });
  film.addEventListener('loadeddata', () => {
    beginning = time.get();
    isLoaded = true;
    if (startsAt > 0) film.currentTime = startsAt;
    startsAt = 0;
    if (isWaiting) film.play().catch(() => undefined); // the screen shows that it stands still
  });
}

/** Goes back to where a film broke off: the browser jumps to its end, as if it had been watched. */
function stopWhereItBreaksOff(film: HTMLVideoElement) {
  /** What has played, and where it was last sent to. */
  let [playedTo, sentTo] = [0, 0];
  film.addEventListener('emptied', () => {
    [playedTo, sentTo] = [0, 0];
  });
  film.addEventListener('seeking', () => {
    sentTo = film.currentTime;
  });
  function follow() {
    if (film.seeking) return;
    if (!film.ended) {
      [playedTo, sentTo] = [film.currentTime, film.currentTime];
      return;
    }
    // The length of a mere sound is often a guess.
    if (film.videoWidth === 0 || film.duration - sentTo < END_SPAN) return;
    film.currentTime = playedTo;
    film.dispatchEvent(new Event(BROKE_OFF));
  }
  film.addEventListener('timeupdate', follow);
  film.addEventListener('seeked', follow);
  // It was on its way when the film went back.
  film.addEventListener('ended', (event) => {
    if (!film.ended) event.stopImmediatePropagation();
  });
}

/** A video element that bears with films as people really have them. */
export function createFilmElement(): HTMLVideoElement {
  const film = document.createElement('video');
  film.playsInline = true;
  film.preload = 'auto';
  countFromBeginning(film);
  stopWhereItBreaksOff(film);
  return film;
}
