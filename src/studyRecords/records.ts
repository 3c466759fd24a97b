// What the background page keeps about each episode, and what the application page reads of it.

import type { ReferenceTime } from '../core/times';

/** An expression of a recent line. Offsets are UTF-16 units of the line's text. */
export interface RecentHit {
  readonly start: number;
  readonly end: number;
  readonly text: string;
  readonly cat: string;
  readonly catLabel: string;
  /** The standard form. */
  readonly to: string;
}

/** A line with expressions that was played lately. Lines from other devices have only their place. */
export interface RecentLine {
  readonly index: number;
  readonly begin: ReferenceTime;
  readonly text?: string;
  readonly hits?: readonly RecentHit[];
}

export const RECORD_ID_MAX = 200;

export const REPORT_KINDS = ['wrong', 'missing', 'structure'] as const;

/** What the learner says about a marked, or unmarked, expression. */
export interface AnnotationReport {
  readonly kind: (typeof REPORT_KINDS)[number];
  readonly platform: string;
  readonly episodeId: string;
  readonly title: string;
  readonly index: number;
  readonly begin: ReferenceTime;
  readonly text?: string;
  readonly ruleId?: string;
  readonly cat?: string;
  readonly hitText?: string;
  readonly to?: string;
  readonly structure?: string;
  readonly secondary?: string;
  readonly gist?: string;
}

export interface StoredReport extends AnnotationReport {
  /** ISO 8601. */
  readonly at: string;
}

/** `episode` is `<platform>:<episode id>`. */
export const seenKey = (episode: string) => `kivSeen:${episode}` as const;
export const recentKey = (episode: string) => `kivRecent:${episode}` as const;
export const REPORTS_KEY = 'kivReports';

/**
 * The account takes no longer ids, and none with blanks: feeds give their articles any. What tells
 * those apart stands at the end.
 */
export const recordIdOf = (episodeId: string): string =>
  episodeId.replaceAll(/\s/g, '_').slice(-RECORD_ID_MAX);

export const episodeKeyOf = (episode: {
  readonly platform: string;
  readonly episodeId: string;
}): string => `${episode.platform}:${recordIdOf(episode.episodeId)}`;
