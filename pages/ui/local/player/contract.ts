// What screens and the application's frame may ask of the local player.
import type { SubtitleEncoding, SubtitleRole } from '../../../../src/local/subtitles';
import type { Observable } from '../../../../src/state/observable';
import type { LocalPlayerState } from './playerState';

/** Which source is open, which of its films plays, and with which subtitles. */
export interface LocalSession extends Observable<LocalPlayerState> {
  currentEpisodeId(): string | null;
  /** Plays an episode of the open source, by its place in the list. */
  select(index: number): Promise<void>;
  /** Plays an episode of any source at a time, from a saved line or another screen. */
  openEpisode(episodeId: string, ms: number): Promise<void>;
  /** Closes the source. */
  back(): void;

  /** Null chooses automatically; for the second line it means none. */
  chooseSub(role: SubtitleRole, path: string | null): Promise<void>;
  pickSubFile(role: SubtitleRole): Promise<void>;
  setEncoding(encoding: SubtitleEncoding | 'auto'): void;
  /** Moves the subtitles by some milliseconds; later when positive. */
  nudgeOffset(delta: number): void;

  cancelNext(): void;
  playNext(): void;
  dismissHint(): void;
}

/** The page's one media element with the films of this machine. */
export interface LocalPlayer {
  readonly video: HTMLVideoElement;
  readonly session: LocalSession;
  /** Lets the learner pick a subtitle file to study. Answers what is wrong with it, if anything. */
  swapSub(): Promise<string | null>;
  /** Studies with a file of the subtitle menu. Answers why not, if it can't be. */
  chooseSub(path: string): Promise<string | null>;
  /** The text that stands in place of the picture, as the learner should read it. */
  stageError(state: LocalPlayerState): string | null;
}
