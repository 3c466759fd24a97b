// What a source of media hands to the study, whether it is a film on this disk, a video site's view
// or an article that is read aloud.

import type { Episode } from '../../../src/core/episode';
import type { ReferenceTime, SubtitleTime } from '../../../src/core/times';
import type { Settings } from '../../../src/settings/allDefaults';
import type { StudyLang } from '../../../src/settings/languagesToStudy';
import type { StudyHost } from './screens/studyHost';

/** A seek may show its effect only later. */
export interface MediaPlayer {
  now(): SubtitleTime;
  seek(time: SubtitleTime): void;
  play(): void;
  /** Plays because the learner asked to hear something, where `play` may leave it silent. */
  start?(): void;
  /** Goes to the line that the learner has scrolled to. */
  goToSight?(): void;
  pause(): void;
  paused(): boolean;
  /** The material is over, perhaps before the last line is. */
  hasEnded?(): boolean;
  /** What is read aloud is silent without a voice for its language. */
  canSpeak?(): boolean;
  /** A voice has just said its line, perhaps well before the line's time was over. */
  hasJustSaid?(): boolean;
  setRate(rate: number): void;
}

/** Every `on…` takes the session's one listener, before `start`. */
export interface SourceAdapter {
  readonly player: MediaPlayer;
  /** An episode to study. The same one may come again, with other second subtitles or none. */
  onEpisode(listener: (episode: Episode) => void): void;
  /** What goes on meanwhile: loading, errors. An empty text clears it. */
  onStatus(listener: (text: string) => void): void;
  /** Nothing is shown any more. */
  onClear(listener: () => void): void;
  /** A short message to the learner. */
  onNotice?(listener: (text: string) => void): void;
  /** An advertisement begins or ends. */
  onAd?(listener: (on: boolean, remainingMs: number | null) => void): void;
  /** What is shown has no subtitles to study. */
  onAbsent?(listener: (reason: string) => void): void;
  /** Hands over what is there already, and then every change. */
  start(): void;
  stop(): void;
  /** Asks for the episode again, after a change of language. */
  reload(): void;
}

/** Where a line is that was saved in some episode. */
export interface LineAddress {
  readonly platform: string;
  readonly episodeId: string;
  readonly title?: string;
  readonly ms: ReferenceTime;
  /** Its index, where it is known. */
  readonly line: number | undefined;
  readonly text: string | undefined;
  /** What it is written in, where that is known. */
  readonly lang: string | undefined;
}

export interface StudySessionConfig {
  /** Episodes are known as `<platform>:<episode id>`. */
  readonly platform: 'local' | 'youtube';
  readonly host: StudyHost;
  createAdapter(settings: () => Settings): SourceAdapter;
  /** Whether the source shows something that can be studied. */
  isWatchPage(): boolean;
  /** The episode on screen. */
  currentEpisodeId(): string | null;
  /** In force over the study language of the settings. */
  readonly forceLang: () => StudyLang | null;
  /** Hears its changes. Returns its undo. */
  readonly watchForceLang: (listener: () => void) => () => void;
  /** Under which name the usage statistics count; the episode's platform when absent. */
  readonly statPlatform?: () => string;
  /** Where saved words say they come from. */
  readonly savedFrom: string;
  /** In place of `PAUSE_BETWEEN_PLAYS`: a line that is read aloud takes more or less time than it has. */
  readonly repeatGap?: () => number;
  /** Opens another episode at a line, and answers whether it could. */
  readonly openEpisode: (place: LineAddress) => boolean;
}
