/*
 * Lets saved lines take part in the sync without their text. Stored lines are read whole, cut down
 * by `outgoing` before they travel, and joined again with the local text when `apply` merges what
 * arrives. `valid` and `outgoing` call `flags` each time, so changed flags count at once.
 */
import { lineSyncAllowed, type SyncFlags } from '../../../../src/account/accountStatus';
import { DAY_MS } from '../../../../src/core/days';
import { truncateTitle } from '../../../../src/core/truncate';
import { isRecord, isTextWithin, isWholeWithin } from '../../../../src/outsideData/checks';
import { isSavedLine, LINES_KEY, type SavedLine, savedLines } from '../../../../src/saved';
import { changeSaved, type SyncedKind, timeOf } from './syncedKind';

/** A line as it travels: its place, never its text. */
type SyncedLine = Pick<
  SavedLine,
  'platform' | 'episodeId' | 'title' | 'index' | 'begin' | 'savedAt'
>;

/**
 * Must stay in alphabetical order: the check below joins a value's sorted keys and compares the
 * two strings, so a missing, extra or misplaced name refuses the value.
 */
const MEMBERS = ['begin', 'episodeId', 'index', 'platform', 'savedAt', 'title'];

const isSyncedLine = (value: unknown): value is SyncedLine =>
  isRecord(value) &&
  Object.keys(value).sort().join() === MEMBERS.join() &&
  (value.platform === 'youtube' || value.platform === 'netflix') &&
  isTextWithin(value.episodeId, 1, 200) &&
  isTextWithin(value.title, 0, 300) &&
  isWholeWithin(value.index, 0, 100_000) &&
  isWholeWithin(value.begin, 0, DAY_MS) &&
  typeof value.savedAt === 'string';

/**
 * The incoming line replaces the local one, except for `text` and `lang`, which it can't bring.
 * For a line that is new here both stay absent.
 */
function mergeLine(incoming: SyncedLine, local: SavedLine | undefined, id: string): SavedLine {
  return {
    id,
    ...incoming,
    ...(local?.text !== undefined && { text: local.text }),
    ...(local?.lang !== undefined && { lang: local.lang }),
  };
}

/** `flags` tells for which platforms the server takes lines. */
export const savedLineKind = (flags: () => SyncFlags): SyncedKind => ({
  kind: 'line',
  read: ({ [LINES_KEY]: lines }) =>
    (Array.isArray(lines) ? lines.filter(isSavedLine) : []).map((line) => ({
      key: line.id,
      value: line,
      at: timeOf(line.savedAt),
    })),
  valid: (value) => isSyncedLine(value) && lineSyncAllowed(flags(), value.platform),
  outgoing({ platform, episodeId, title, index, begin, savedAt }: SyncedLine) {
    if (!lineSyncAllowed(flags(), platform)) return undefined;
    return { platform, episodeId, title: truncateTitle(title), index, begin, savedAt };
  },
  apply: (changes) => changeSaved(savedLines, changes, mergeLine),
});
