// The short sounds of typing practice, made here instead of shipped as recordings.
import { toBase64 } from './base64';

const RATE = 32_000;

/** Seconds since the start to a level between -1 and 1. */
type Sound = (seconds: number) => number;

const tone = (hertz: number, seconds: number) => Math.sin(2 * Math.PI * hertz * seconds);

/** Fades in so quickly that it is no click of its own, and dies away. */
const envelope = (seconds: number, decay: number) =>
  Math.min(1, seconds / 0.0008) * Math.exp(-seconds * decay);

/** The same noise every time, with a level for each sample. */
function createNoise(): () => number {
  let state = 0x2545f491;
  return () => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) | 0;
    return state / 0x8000_0000;
  };
}

/** A key that is pressed down: a short rustle over a wooden knock. */
function keyPress(): Sound {
  const noise = createNoise();
  return (time) =>
    0.3 * noise() * envelope(time, 420) +
    0.45 * tone(1650, time) * envelope(time, 260) +
    0.35 * tone(310, time) * envelope(time, 90);
}

/** A low, dull double tone that falls a little. */
const wrongKey = (): Sound => (time) => {
  const fall = 1 - time;
  return (0.6 * tone(190 * fall, time) + 0.3 * tone(127 * fall, time)) * envelope(time, 26);
};

/** Mono, 16 bits a sample. */
function toWav(sound: Sound, sampleCount: number): Uint8Array {
  const dataLength = sampleCount * 2;
  const view = new DataView(new ArrayBuffer(44 + dataLength));
  const writeText = (at: number, text: string) =>
    [...text].forEach((letter, index) => void view.setUint8(at + index, letter.charCodeAt(0)));
  writeText(0, 'RIFF');
  view.setUint32(4, 36 + dataLength, true);
  writeText(8, 'WAVEfmt ');
  view.setUint32(16, 16, true);
  view.setUint16(20, 1, true); // plain samples
  view.setUint16(22, 1, true); // one channel
  view.setUint32(24, RATE, true);
  view.setUint32(28, RATE * 2, true); // bytes a second
  view.setUint16(32, 2, true); // bytes a sample
  view.setUint16(34, 16, true); // bits a sample
  writeText(36, 'data');
  view.setUint32(40, dataLength, true);
  for (let at = 0; at < sampleCount; at++) {
    // The last samples fade out, so that the sound doesn't end in a click.
    const level = sound(at / RATE) * Math.min(1, (sampleCount - at) / 200);
    view.setInt16(44 + at * 2, Math.max(-1, Math.min(1, level)) * 32_767, true);
  }
  return new Uint8Array(view.buffer);
}

export interface PracticeSounds {
  /** Both are WAV files as base64 texts. */
  readonly key: string;
  readonly hard: string;
}

export const makePracticeSounds = (): PracticeSounds => ({
  key: toBase64(toWav(keyPress(), 5128)),
  hard: toBase64(toWav(wrongKey(), 4480)),
});
