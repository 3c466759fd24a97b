// What is remembered of an episode's subtitles until it is opened again.
import type { SubtitleEncoding } from './encodingMenu';

export type SubtitleRole = 'primary' | 'secondary';

/** What the learner chose for an episode. A member that is missing is chosen automatically. */
export interface SavedSubtitles {
  /** Path of the file. */
  readonly primary?: string;
  /** Null when the learner wants no second line. */
  readonly secondary?: string | null;
  readonly encoding?: SubtitleEncoding;
  /** Where added files lie on the disk, so that they can be opened again. */
  readonly outside?: Readonly<Partial<Record<SubtitleRole, string>>>;
}

/**
 * Whether a file from outside that gives a line is found again next time. A transcript that serves by
 * itself isn't: it may have to make room for better lines then.
 */
export const isRemembered = (file: {
  /** The learner added or picked it for this line just now. */
  readonly isGiven: boolean;
  readonly isTranscript: boolean;
  /** The line has a remembered file, which is there. */
  readonly hasAnother: boolean;
}): boolean => file.isGiven || (!file.hasAnother && !file.isTranscript);

/** Sets a member, or removes it when there is no value. */
export function withSavedSub<Field extends keyof SavedSubtitles>(
  saved: SavedSubtitles,
  field: Field,
  value: SavedSubtitles[Field] | undefined,
): SavedSubtitles {
  const { [field]: _, ...others } = saved;
  return value === undefined ? others : { ...others, [field]: value };
}

export function withoutOutsideSub(saved: SavedSubtitles, role: SubtitleRole): SavedSubtitles {
  const { [role]: _, ...outside } = saved.outside ?? {};
  return withSavedSub(saved, 'outside', Object.keys(outside).length > 0 ? outside : undefined);
}
