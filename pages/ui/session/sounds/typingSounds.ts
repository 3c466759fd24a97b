/*
 * Plays the sounds of typing through one master volume node. The audio output is made at first
 * need and kept, and the recordings are loaded at most once, by warm or by the first key without
 * them. Until they are decoded, keys and mistakes sound as short tones; a passed line is made of
 * tones in any case.
 */
import { bytesOfBase64 } from '../../../../src/bytes/base64';
import type { PracticeSamples } from '../../../../src/practice/practiceSamples';
import { audioOutput, wakeOutput } from '../audioOutput';

/** The sounds of typing. */
export interface PracticeSfx {
  /**
   * Off mutes the three sounds but does not keep warm from loading.
   */
  setEnabled(on: boolean): void;
  /** Gets ready ahead of the first key. */
  warm(): void;
  key(): void;
  error(): void;
  pass(): void;
}

/**
 * Multiplies each sound's own volume: a tone with a peak of 0.2 comes out at 0.07.
 */
const MASTER_VOLUME = 0.35;
/** Exponential ramps cannot reach zero. */
const SILENCE = 0.0001;
const ATTACK_S = 0.006;
/**
 * The oscillator runs on a little after its fall, so it is cut off when it is already near
 * silence.
 */
const TAIL_S = 0.02;

interface Tone {
  readonly hertz: number;
  readonly ms: number;
  readonly peak: number;
  readonly wave?: OscillatorType;
  readonly delayMs?: number;
}

/** Keys and mistakes sound so until their recordings are there, which `npm run sounds` makes. */
const KEY_TONES: readonly Tone[] = [
  { hertz: 1250, ms: 45, peak: 0.2, wave: 'triangle' },
  { hertz: 520, ms: 30, peak: 0.12 },
];
const ERROR_TONES: readonly Tone[] = [
  { hertz: 180, ms: 110, peak: 0.32 },
  { hertz: 130, ms: 90, peak: 0.22, delayMs: 20 },
];
/**
 * Three rising notes that overlap slightly: the second starts at 100 ms while the first lasts
 * until 120, and the last ends at 380.
 */
const PASS_TONES: readonly Tone[] = [
  { hertz: 660, ms: 120, peak: 0.3 },
  { hertz: 880, ms: 140, peak: 0.3, delayMs: 100 },
  { hertz: 1320, ms: 180, peak: 0.2, delayMs: 200 },
];

interface Output {
  readonly context: AudioContext;
  readonly master: GainNode;
}

/** The sounds of typing. Without their recordings they are made of tones. */
export function createPracticeSfx(
  loadSamples: () => PracticeSamples | Promise<PracticeSamples>,
  makeOutput: () => AudioContext = audioOutput,
): PracticeSfx {
  let isEnabled = true;
  /** Null where there can be no sound. */
  let output: Output | null | undefined;
  // Stays true after a failure, too, so loading is not repeated.
  let isLoading = false;
  let recorded: { readonly key: AudioBuffer; readonly error: AudioBuffer } | undefined;

  function getOutput(): Output | null {
    // Undefined means not tried yet. Null is remembered as well, so a failed output is not
    // attempted again.
    if (output !== undefined) return output;
    try {
      const context = makeOutput();
      const master = context.createGain();
      master.gain.value = MASTER_VOLUME;
      master.connect(context.destination);
      output = { context, master };
    } catch {
      output = null;
    }
    return output;
  }

  async function load({ context }: Output) {
    const samples = await loadSamples();
    const decode = (sound: string) => context.decodeAudioData(bytesOfBase64(sound).buffer);
    // Set once both are decoded; if either fails, neither is used.
    recorded = { key: await decode(samples.key), error: await decode(samples.hard) };
  }

  /** Tries once: without the recordings the tones stay. */
  function startLoading() {
    const made = getOutput();
    if (!made || isLoading) return;
    isLoading = true;
    load(made).catch(() => undefined);
  }

  function play(buffer: AudioBuffer, rate: number, volume: number) {
    const made = getOutput();
    if (!made) return;
    wakeOutput(made.context);
    // A buffer source can be started only once, so each sound gets a new one.
    const source = made.context.createBufferSource();
    const gain = made.context.createGain();
    source.buffer = buffer;
    source.playbackRate.value = rate;
    gain.gain.value = volume;
    source.connect(gain).connect(made.master);
    source.start();
  }

  function playTones(tones: readonly Tone[]) {
    const made = getOutput();
    if (!made) return;
    wakeOutput(made.context);
    for (const { hertz, ms, peak, wave = 'sine', delayMs = 0 } of tones) {
      // Times are on the context's own clock, in seconds.
      const begin = made.context.currentTime + delayMs / 1000;
      const end = begin + ms / 1000;
      const oscillator = made.context.createOscillator();
      const gain = made.context.createGain();
      oscillator.type = wave;
      oscillator.frequency.value = hertz;
      // A ramp needs a starting value above zero. A tone of 45 ms climbs to its peak in 6 ms,
      // fades until 45 and is stopped at 65.
      gain.gain.setValueAtTime(SILENCE, begin);
      gain.gain.exponentialRampToValueAtTime(peak, begin + ATTACK_S);
      gain.gain.exponentialRampToValueAtTime(SILENCE, end);
      oscillator.connect(gain).connect(made.master);
      oscillator.start(begin);
      oscillator.stop(end + TAIL_S);
    }
  }

  return {
    setEnabled(on) {
      isEnabled = on;
    },
    warm() {
      const made = getOutput();
      if (made) wakeOutput(made.context);
      startLoading();
    },
    key() {
      if (!isEnabled) return;
      if (recorded) {
        // No two keys of a keyboard sound the same.
        play(recorded.key, 1, 0.82 + Math.random() * 0.06);
      } else {
        playTones(KEY_TONES);
        // Covers a first key without warm: it sounds as a tone, and later ones can use the
        // recording.
        startLoading();
      }
    },
    error() {
      if (!isEnabled) return;
      // A rate of 0.78 plays the recording slower and therefore lower.
      if (recorded) play(recorded.error, 0.78, 0.95);
      else playTones(ERROR_TONES);
    },
    pass() {
      if (isEnabled) playTones(PASS_TONES);
    },
  };
}
