/*
 * Turns a clock that counts milliseconds into a media object that counts seconds. Position and
 * playing state stay in the clock, and 'play' and 'pause' events are dispatched on it from
 * outside, by whoever builds it.
 */
import type { PlayedMedia } from '../../kit';
import type { ReadAloud } from './readAloud';

interface Clock extends Pick<ReadAloud, 'now' | 'seek' | 'total' | 'paused' | 'start' | 'stop'> {
  canSpeak(): boolean;
}

/** What is read aloud, as pages know a film: they need no other controls for it. */
export class ClockMedia extends EventTarget implements PlayedMedia {
  muted = false;
  volume = 1;
  readonly #clock: Clock;

  constructor(clock: Clock) {
    super();
    this.#clock = clock;
  }

  get canPlay(): boolean {
    return this.#clock.canSpeak();
  }

  get currentTime(): number {
    return this.#clock.now() / 1000;
  }

  set currentTime(seconds: number) {
    this.#clock.seek(seconds * 1000);
  }

  get duration(): number {
    // With nothing loaded the total is 0, and 0 || NaN gives NaN, as for a media element whose
    // length isn't known.
    return this.#clock.total() / 1000 || Number.NaN;
  }

  get paused(): boolean {
    return this.#clock.paused();
  }

  async play(): Promise<void> {
    this.#clock.start();
  }

  pause(): void {
    this.#clock.stop();
  }
}
