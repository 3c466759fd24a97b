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

/** Articles and chapters of books: their lines have no times but those that we give them. */
export const isTextEpisode = (id: string): boolean => id.startsWith('article:');

/** Whether an episode that arrives again brings the lines that are known already. */
export function sameEpisodeCues(a: Episode, b: Episode): boolean {
  const [before, after] = [a.primary.cues, b.primary.cues];
  if (a.id !== b.id) return false;
  if (before === after) return true;
  return (
    before.length === after.length &&
    before[0]?.begin === after[0]?.begin &&
    before.at(-1)?.begin === after.at(-1)?.begin &&
    before.every(({ text }, index) => text === after[index]?.text)
  );
}

/** The same for lines of which only those after `index` have other times. */
export function sameCuesUntil(a: Episode, b: Episode, index: number): boolean {
  const [before, after] = [a.primary.cues, b.primary.cues];
  return (
    a.id === b.id &&
    before.length === after.length &&
    before.every(({ text, begin, end }, at) => {
      const cue = after[at];
      return text === cue?.text && (at > index || (begin === cue.begin && end === cue.end));
    })
  );
}

export const episodeChanged = (shown: Episode | null, currentId: string | null): boolean =>
  shown !== null && shown.id !== currentId;
