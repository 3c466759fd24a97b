/** The films are 100 seconds long. */
const LENGTH = 100;

/** What the player uses of a video element. */
export class FakeFilm extends EventTarget {
  currentTime = 0;
  duration = Number.NaN;
  paused = true;
  ended = false;
  videoWidth = 1280;
  error: object | null = null;
  #src = '';
  get src() {
    return this.#src;
  }
  set src(address: string) {
    this.#src = address;
    Object.assign(this, { currentTime: 0, duration: LENGTH, ended: false, error: null });
    // Told only after the running code is done, so a listener added right after the address is set
    // still hears it. `paused` keeps its value: a film that was playing still counts as playing.
    queueMicrotask(() => this.tell('loadeddata'));
  }
  tell(event: string) {
    this.dispatchEvent(new Event(event));
  }
  async play() {
    this.paused = false;
    this.tell('play');
    this.tell('playing');
  }
  pause() {
    // `watchTo` on a film already paused therefore moves the time without an event.
    if (this.paused) return;
    this.paused = true;
    this.tell('pause');
  }
  removeAttribute() {
    this.#src = '';
  }
  load() {
    this.duration = Number.NaN;
  }
  watchTo(seconds: number) {
    this.currentTime = seconds;
    this.pause();
  }
}
