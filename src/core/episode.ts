import type { Cue } from './cue';

/** One subtitle track. */
export interface Track {
  readonly lang: string;
  readonly label: string;
  /** Written by people, made by a machine, or only what must be shown. Second tracks have none. */
  readonly kind?: 'manual' | 'asr' | 'forced';
  readonly cues: readonly Cue[];
}

/** What a source of media hands to the study. */
export interface Episode {
  readonly platform: string;
  readonly id: string;
  readonly title: string;
  /** The line in the study language. */
  readonly primary: Track;
  /** Subtitles in the learner's own language. */
  readonly secondary: Track | null;
}
