import { createStoredList, type FollowedList } from '../storage/storedList';
import { isSavedLine, keptLine, type LineToKeep, type SavedLine } from './savedLines';
import { isStuck, STUCK_KINDS, type StuckKind } from './whenStuck';

const MOST_LINES = 3000;

/** A line the learner had trouble with, and how often each sign of it was seen. */
export type StuckLine = SavedLine & Readonly<Record<StuckKind, number>>;

const countOf = (stored: unknown) =>
  typeof stored === 'number' && Number.isFinite(stored) && stored > 0 ? Math.floor(stored) : 0;

const countsOf = (stored: Partial<StuckLine>) =>
  Object.fromEntries(STUCK_KINDS.map((kind) => [kind, countOf(stored[kind])])) as Record<
    StuckKind,
    number
  >;

export const stuckLines = createStoredList<StuckLine>('stuck', (stored) =>
  isSavedLine(stored) ? { ...stored, ...countsOf(stored) } : null,
);

const listed = (all: readonly StuckLine[]) => all.filter(isStuck);

/** Notes one sign of trouble with a line. */
export const recordStuckCue = (
  line: LineToKeep,
  kind: StuckKind,
  now = new Date(),
): Promise<StuckLine> =>
  stuckLines.inTurn(async () => {
    const { kept, before } = await keptLine(stuckLines, line, now);
    const counts = countsOf(before ?? {});
    const stuck = { ...before, ...kept, ...counts, [kind]: counts[kind] + 1 };
    await stuckLines.edit({ put: [stuck], most: MOST_LINES });
    return stuck;
  });

/** The lines with more than a passing sign of trouble, the newest first. */
export const listStuckLines = async (): Promise<readonly StuckLine[]> =>
  listed(await stuckLines.read());

export function followStuckLines(
  listener: (lines: readonly StuckLine[]) => void,
): FollowedList<StuckLine> {
  const followed = stuckLines.follow((all) => listener(listed(all)));
  return { ...followed, read: async () => listed(await followed.read()) };
}

export const removeStuckLine = (id: string): Promise<void> =>
  stuckLines.inTurn(() => stuckLines.edit({ remove: [id] }));
