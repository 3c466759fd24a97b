// Writes the sounds of typing practice: `npm run sounds`. Each is a small WAV file in base64, made
// here from noise and sine waves, the same every time.
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const SAMPLE_RATE = 32_000;

/** Noise that repeats with its seed. Values lie between -1 and 1. */
function createNoise(seed: number) {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return state / 2 ** 31 - 1;
  };
}

const sine = (hertz: number, seconds: number) => Math.sin(2 * Math.PI * hertz * seconds);
/** Loudness of something that was struck at 0 and loses two thirds within `seconds`. */
const decay = (at: number, seconds: number) => (at < 0 ? 0 : Math.exp(-at / seconds));

const noise = createNoise(7);
let lastNoise = 0;
/** Without its lowest part, noise sounds like plastic. */
function brightNoise() {
  const next = noise();
  const bright = (next - lastNoise) / 2;
  lastNoise = next;
  return bright;
}

/** A key goes down onto its plate, and comes up again more softly. */
function keyClick(at: number): number {
  const strike = (since: number, pitch: number) =>
    0.9 * brightNoise() * decay(since, 0.0035) +
    0.35 * sine(2100 * pitch, since) * decay(since, 0.004) +
    0.45 * sine(230 * pitch, since) * decay(since, 0.014);
  return 0.75 * strike(at, 1) + 0.2 * strike(at - 0.082, 1.35);
}

/** A dull knock. */
function knock(at: number): number {
  const attack = Math.min(1, at / 0.003);
  const tone = 0.8 * sine(196, at) + 0.25 * sine(392, at) + 0.12 * sine(131, at);
  return 0.75 * attack * tone * decay(at, 0.036);
}

function wav(sampleCount: number, loudnessAt: (seconds: number) => number): string {
  const file = Buffer.alloc(44 + sampleCount * 2);
  file.write('RIFF', 0);
  file.writeUInt32LE(file.length - 8, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20); // PCM
  file.writeUInt16LE(1, 22); // one channel
  file.writeUInt32LE(SAMPLE_RATE, 24);
  file.writeUInt32LE(SAMPLE_RATE * 2, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(sampleCount * 2, 40);
  for (let sample = 0; sample < sampleCount; sample++) {
    // The last milliseconds fade, so that nothing clicks at the end.
    const fade = Math.min(1, (sampleCount - sample) / 320);
    const loudness = Math.max(-1, Math.min(1, loudnessAt(sample / SAMPLE_RATE) * fade));
    file.writeInt16LE(Math.round(loudness * 32_767), 44 + sample * 2);
  }
  return file.toString('base64');
}

const target = fileURLToPath(
  new URL('../src/practice/practiceSounds.generated.ts', import.meta.url),
);
writeFileSync(
  target,
  `// Written by \`npm run sounds\`. WAV files in base64: 16-bit, one channel, 32 kHz.

/** A typed key. */
export const KEY_SOUND =
  '${wav(5128, keyClick)}';

/** A wrong key. */
export const ERROR_SOUND =
  '${wav(4480, knock)}';
`,
);
