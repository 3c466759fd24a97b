import type { ReferenceTime } from '../core/times';
import { truncateTitle } from '../core/truncate';
import { isOneOf, isRecord } from '../outsideData/checks';
import type { StoredList } from '../storage/storedList';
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
  /** What its episode's own subtitles in the learner's language say. Stays on this machine, too. */
  readonly translation?: { readonly text: string; readonly lang: string };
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

/** More lines than begin together, in all the languages that somebody studies an episode in. */
const MOST_TOGETHER = 20;

const idsFrom = ({ platform, episodeId, begin }: LineToKeep): readonly string[] =>
  Array.from({ length: MOST_TOGETHER }, (_, later) =>
    savedLineId(platform, episodeId, Math.round(begin) + later),
  );

/**
 * Where a line is kept among the records of a list, and the one that it takes the place of. Two people
 * can begin to speak together, and an episode has lines in several languages: where another line has
 * the time already, this one stands a millisecond later.
 */
function placeOf<T extends SavedLine>(line: LineToKeep, records: ReadonlyMap<string, T>) {
  const ids = idsFrom(line);
  const isSame = ({ text, lang }: T) => text === line.text && lang === line.lang;
  const at = (isFitting: (record: T | undefined) => boolean) =>
    ids.findIndex((id) => isFitting(records.get(id)));
  const own = at((record) => record !== undefined && isSame(record));
  // One without its text is from another device, and may well be this line.
  const free = at((record) => record?.text === undefined || line.text === undefined);
  const later = own >= 0 ? own : Math.max(free, 0);
  const id = ids[later] ?? '';
  return { id, begin: Math.round(line.begin) + later, before: records.get(id) };
}

/** The record of a line that is kept now, and the one that it takes the place of. */
export async function keptLine<T extends SavedLine>(
  { find }: Pick<StoredList<T>, 'find'>,
  line: LineToKeep,
  now: Date,
): Promise<{ readonly kept: SavedLine; readonly before: T | undefined }> {
  const near = await find(idsFrom(line));
  const { before, ...place } = placeOf(line, new Map(near.map((record) => [record.id, record])));
  const title = truncateTitle(line.title);
  return { kept: { ...line, ...place, title, savedAt: now.toISOString() }, before };
}

/** Lines that go to another episode, beside those that it has. */
export function movedLines<T extends SavedLine>(
  moved: readonly T[],
  all: readonly T[],
): readonly T[] {
  const records = new Map(all.map((record) => [record.id, record]));
  return moved.map((line) => {
    const { id, begin } = placeOf(line, records);
    const record = { ...line, id, begin };
    records.set(id, record);
    return record;
  });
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
  savedLines.inTurn(async () => {
    const { kept } = await keptLine(savedLines, line, now);
    await savedLines.edit({ put: [kept] });
    return kept;
  });
