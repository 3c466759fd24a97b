// What the microphone's loudness tells. Levels go from 0 to 1, times are milliseconds.

/** Between two looks at the microphone. */
export const LEVEL_EVERY_MS = 45;
/** Kept after the last sound of the voice. */
const TAIL_MS = 200;

/** Loudness as the ear takes it, from the amplitude of the samples. */
export function levelOfAmplitude(amplitude: number): number {
  const decibels = 20 * Math.log10(Math.max(amplitude, 0.000001));
  return Math.min(1, Math.max(0, (decibels + 50) / 40));
}

export interface VoiceGate {
  /** Tells why the recording may end here. */
  feed(level: number, ms: number): 'auto' | 'nosound' | null;
  hasVoice(): boolean;
  /** How much of a recording is worth keeping: the silence after the voice is not. */
  trimToVoice(totalMs: number): number;
}

export interface VoiceGateOptions {
  /** Ends by itself in a silence. */
  readonly auto?: boolean;
  /** From this level on somebody speaks. */
  readonly speak?: number;
  readonly quietMs?: number;
  readonly noSoundMs?: number;
}

/** Notices when the learner speaks, and when no more. */
export function createVoiceGate({
  auto = false,
  speak = 0.2,
  quietMs = 1200,
  noSoundMs = 4000,
}: VoiceGateOptions = {}): VoiceGate {
  let spokenAt: number | null = null;
  return {
    feed(level, ms) {
      if (level >= speak) {
        spokenAt = ms;
        return null;
      }
      if (!auto) return null;
      if (spokenAt === null) return ms >= noSoundMs ? 'nosound' : null;
      return ms - spokenAt >= quietMs ? 'auto' : null;
    },
    hasVoice: () => spokenAt !== null,
    trimToVoice: (totalMs) =>
      spokenAt === null ? totalMs : Math.min(totalMs, Math.round(spokenAt + TAIL_MS)),
  };
}

/** The levels that belong to a recording of this length, rounded as they are stored. */
export const sampleLevels = (levels: readonly number[], ms: number): readonly number[] =>
  levels
    .slice(0, Math.max(1, Math.ceil(ms / LEVEL_EVERY_MS)))
    .map((level) => Math.round(level * 100) / 100);
