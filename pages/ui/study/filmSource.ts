import type { SubtitleEncoding, SubtitleMenuState } from '../../../src/local/subtitles';
import type { Observable } from '../../../src/state/observable';

/** What the study page shows of a film, a recording or a prepared episode. */
export interface FilmState {
  readonly title: string;
  /** Which one it is of several under that title; may be empty. */
  readonly label: string;
  readonly cover: string | null;
  /** Whose episode it is, where it came from a subscription. */
  readonly channel: string | null;
  /** What its makers write about it. */
  readonly notes: string | null;
  /** Of its file; null while there is none. */
  readonly path: string | null;
  /** It has no picture. */
  readonly audioOnly: boolean;
  /** Null until its subtitles are read. */
  readonly subs: SubtitleMenuState | null;
  /** How much later the subtitles show than their file says, in milliseconds. */
  readonly offsetMs: number;
  /** Why there is nothing to see or hear. */
  readonly error: string | null;
  /** It may play after all. */
  readonly canRetry: boolean;
  readonly hint: string | null;
  /** What can be done about it. */
  readonly hintAction: { readonly label: string; readonly run: () => void } | null;
  /** The next episode starts by itself; `left` is in seconds. */
  readonly nextUp: { readonly label: string; readonly left: number } | null;
}

/** Material with files of its own: here the learner chooses its subtitles. */
export interface FilmSource extends Observable<FilmState> {
  readonly video: HTMLVideoElement;
  /** Lets the learner pick a subtitle file to study. */
  swapSub(): void;
  /** Studies with a file of the subtitle menu. Answers whether that could be. */
  chooseSub(path: string): Promise<boolean>;
  setEncoding(encoding: SubtitleEncoding | 'auto'): void;
  /** Moves the subtitles by some milliseconds; later when positive. */
  nudgeOffset(delta: number): void;
  cancelNext(): void;
  playNext(): void;
  dismissHint(): void;
}
