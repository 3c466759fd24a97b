// What the local player shows. Its session replaces the record; screens only read it.
import type { SubtitleMenuState } from '../../../../src/local/subtitles';
import type { StudyLang } from '../../../../src/settings/languagesToStudy';
import type { RecentCard } from '../recentlyWatched';

/** Who looks at a line that they saved is only for a moment in its film. */
export interface SavedLook {
  readonly episodeId: string;
  /** What the line is written in; null where nobody knows. */
  readonly lang: StudyLang | null;
}

export interface EpisodeRow {
  readonly id: string;
  readonly label: string;
  /** Watched to the end. */
  readonly done: boolean;
  readonly current: boolean;
  /** The file could not be read or played in this run. */
  readonly failed: boolean;
  /** How far the current episode is. */
  readonly at: string | null;
}

export type StageError =
  /** It may come back, with the drive that it lies on. */
  { readonly reason: 'gone' } | { readonly reason: 'unplayable'; readonly fileName: string };

export interface LocalPlayerState {
  /** The recent sources, or a source that was opened. */
  readonly view: 'open' | 'play';
  /** The one opened last comes first. */
  readonly recent: readonly RecentCard[];
  readonly openError: string | null;

  readonly folderName: string;
  readonly folderKind: 'folder' | 'files' | null;
  readonly episodes: readonly EpisodeRow[];
  /** The label of the current episode. */
  readonly episodeLabel: string;
  /** Null until the episode's subtitles are read. */
  readonly subs: SubtitleMenuState | null;
  /** What is wrong with the subtitles, for the learner. */
  readonly subtitleNotice: string | null;
  /** How much later the subtitles show than their file says, in milliseconds. */
  readonly offsetMs: number;
  readonly mediaUrl: string | null;
  /** The file has no picture. */
  readonly audioOnly: boolean;
  readonly coverUrl: string | null;
  /** Why there is no picture. */
  readonly stageError: StageError | null;
  /** Shown over the player until it is dismissed. */
  readonly hint: string | null;
  /** The next episode starts by itself; `left` is in seconds. */
  readonly nextUp: { readonly label: string; readonly left: number } | null;
}

/** A player with nothing opened. */
export const CLOSED_PLAYER = {
  folderName: '',
  folderKind: null,
  episodes: [],
  episodeLabel: '',
  subs: null,
  subtitleNotice: null,
  offsetMs: 0,
  mediaUrl: null,
  audioOnly: false,
  coverUrl: null,
  stageError: null,
  hint: null,
  nextUp: null,
} as const satisfies Partial<LocalPlayerState>;

export const INITIAL_PLAYER_STATE: LocalPlayerState = {
  view: 'open',
  recent: [],
  openError: null,
  ...CLOSED_PLAYER,
};
