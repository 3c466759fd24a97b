import type { ReferenceTime } from '../core/times';
import { truncateTitle } from '../core/truncate';
import { isOneOf, isRecord } from '../outsideData/checks';
import { createSavedList } from './savedList';

export const LINE_PLATFORMS = ['youtube', 'netflix', 'local'] as const;
export type LinePlatform = (typeof LINE_PLATFORMS)[number];

export interface SavedLine {
  readonly id: string;
  readonly platform: LinePlatform;
  readonly episodeId: string;
  readonly title: string;
  /** Index of the cue in its episode. */
  readonly index: number;
  /** Whole milliseconds. */
  readonly begin: ReferenceTime;
  readonly savedAt: string;
  /** Stays on this machine, so lines from other devices have none. */
  readonly text?: string;
  /** Japanese when absent, if there is a text. */
  readonly lang?: string;
}

/** What a line is written in. Undefined for one from another device: only its episode knows. */
export const langOfSavedLine = ({
  lang,
  text,
}: Pick<SavedLine, 'lang' | 'text'>): string | undefined =>
  lang ?? (text === undefined ? undefined : 'ja');

/** A line of an episode that is about to be kept. */
export type LineToKeep = Omit<SavedLine, 'id' | 'savedAt'>;

export const savedLineId = (platform: LinePlatform, episodeId: string, beginMs: number): string =>
  `${platform}:${episodeId}|${Math.round(beginMs)}`;

export const isSavedLine = (stored: unknown): stored is SavedLine =>
  isRecord(stored) &&
  isOneOf(LINE_PLATFORMS, stored.platform) &&
  [stored.id, stored.episodeId, stored.title, stored.savedAt].every(
    (member) => typeof member === 'string',
  ) &&
  [stored.index, stored.begin].every(Number.isFinite) &&
  (stored.text === undefined || typeof stored.text === 'string');

/** The record of a line that is kept now. */
export function keptLine(line: LineToKeep, now: Date): SavedLine {
  return {
    ...line,
    id: savedLineId(line.platform, line.episodeId, line.begin),
    title: truncateTitle(line.title),
    begin: Math.round(line.begin),
    savedAt: now.toISOString(),
  };
}

export const LINES_KEY = 'lines';

/** The stored list itself, for whoever merges other devices' lines into it. */
export const savedLines = createSavedList(LINES_KEY, isSavedLine, 'text');

export const {
  list: listSavedLines,
  remove: removeSavedLine,
  follow: followSavedLines,
  watchGrowth: watchSavedLineCount,
  fillIn: backfillLineTexts,
} = savedLines;

/** A line that is saved again moves to the top. */
export const storeSavedLine = (line: LineToKeep, now = new Date()): Promise<SavedLine> =>
  savedLines.save(keptLine(line, now));
