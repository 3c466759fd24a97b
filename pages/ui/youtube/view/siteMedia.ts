/*
 * Makes the remote clock look like a media element: seconds outside, milliseconds inside, and
 * events when something changes. The clock fires nothing itself, so follow() compares its answers
 * with the last ones seen. It must be called whenever they may have changed, even by time alone,
 * as a silent view comes to count as paused.
 */
import type { PlayedMedia } from '../../kit';
import type { RemoteClock } from './remoteClock';

/** The video of the view, as pages know a film: they need no other controls for it. */
export class SiteMedia extends EventTarget implements PlayedMedia {
  readonly #clock: RemoteClock;
  #isPaused = true;
  #sound = '';

  constructor(clock: RemoteClock) {
    super();
    this.#clock = clock;
  }

  get currentTime(): number {
    return this.#clock.player.now() / 1000;
  }

  set currentTime(seconds: number) {
    this.#clock.player.seek(seconds * 1000);
  }

  get duration(): number {
    // An unknown length is 0 in the clock and NaN here, as in a media element without metadata.
    return this.#clock.duration() || Number.NaN;
  }

  get paused(): boolean {
    return this.#clock.player.paused();
  }

  get muted(): boolean {
    return this.#clock.muted();
  }

  set muted(on: boolean) {
    this.#clock.setMuted(on);
    this.follow();
  }

  get volume(): number {
    return this.#clock.volume();
  }

  set volume(value: number) {
    this.#clock.setVolume(value);
    this.follow();
  }

  async play(): Promise<void> {
    this.#clock.player.play();
  }

  pause(): void {
    this.#clock.player.pause();
  }

  /** Fires the events of what has changed. */
  follow(): void {
    const { paused, muted, volume } = this;
    if (paused !== this.#isPaused) {
      this.#isPaused = paused;
      this.dispatchEvent(new Event(paused ? 'pause' : 'play'));
    }
    // Muting and volume share one event, so they are compared as one text, such as "false 0.5".
    const sound = `${muted} ${volume}`;
    if (sound !== this.#sound) {
      this.#sound = sound;
      this.dispatchEvent(new Event('volumechange'));
    }
  }
}
