// What the rooms of a study session know about the moment. Only the session itself changes it.

import type { Episode } from '../../../src/core/episode';
import type { InsightAction } from '../../../src/insights';
import type { Settings } from '../../../src/settings/allDefaults';
import type { LangPack } from '../../../src/settings/languagesToStudy';
import type { TranslateStatus } from '../../../src/translation';
import type { LineAnalyses } from './analysis';
import type { Drills } from './drillsInStudy';
import type { CuePlayback } from './playback';
import type { LearningSidebar, StudyHost, SubtitleBar } from './screens/studyHost';
import type { MediaPlayer, StudySessionConfig } from './sourceAdapter';
import type { LineTranslations, SecondLines, TranslationLanguages } from './translation';

/** One episode with all that belongs to it. The next episode gets everything anew. */
export interface RunningEpisode {
  readonly episode: Episode;
  readonly playback: CuePlayback;
  readonly analyses: LineAnalyses;
  readonly translations: LineTranslations;
  readonly secondLines: SecondLines;
  readonly languages: TranslationLanguages;
}

/** What the learner sees of the study. */
export interface Screens {
  readonly subtitles: SubtitleBar;
  readonly sidebar: LearningSidebar;
}

export interface Study {
  readonly config: StudySessionConfig;
  readonly host: StudyHost;
  readonly player: MediaPlayer;
  drills(): Drills;
  settings(): Settings;
  pack(): LangPack;
  isSignedIn(): boolean;
  /** How lines are translated; null until the background page has told. */
  translator(): TranslateStatus | null;
  isAdOn(): boolean;
  /** The card of a word is open. */
  isLookingUp(): boolean;
  running(): RunningEpisode | null;
  screens(): Screens | null;
  /** Shows the current line anew. */
  repaint(): void;
  flash(text: string, ms?: number): void;
  /** For what the learner asked for: tells in the log and on the screen what did not work. */
  failed(what: string): (error: unknown) => void;
  /** Counts what the learner does. */
  count(name: InsightAction, code?: string, ms?: number): void;
}

/** Subtitles are on, and the learner may see what the account is needed for. */
export const isStudying = (study: Pick<Study, 'settings' | 'isSignedIn'>): boolean =>
  study.settings().enabled && study.isSignedIn();

/** Under which name the usage statistics count what is studied. */
export const statPlatformOf = ({ config }: Pick<Study, 'config'>): string =>
  config.statPlatform?.() ?? config.platform;

/** Where the learner is, for statistics: with subtitles inside the picture, or below it. */
export const placeCode = ({ layout }: Pick<Settings, 'layout'>): 'inside' | 'study' =>
  layout === 'overlay' ? 'inside' : 'study';
