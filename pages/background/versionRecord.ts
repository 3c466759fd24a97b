/*
 * Compares the running version with the one stored at the last start, and for a newer one counts
 * an update and stores a notice with its time.
 */
import { storageItem } from '../../src/storage/storageItem';
import type { NoteFeature } from './noteFeature';

const seenItem = storageItem<string | null>('local:updateSeen', { fallback: null });
const noticeItem = storageItem<{ readonly version: string; readonly at: number } | null>(
  'local:updateNotice',
  { fallback: null },
);

/** Versions are up to four numbers with dots between them. */
function isNewer(version: string, than: string): boolean {
  // A part that is not all digits counts as 0, so "1.x.2" becomes 1, 0, 2.
  const [parts, others] = [version, than].map((text) =>
    text.split('.').map((part) => (/^\d+$/.test(part) ? Number(part) : 0)),
  ) as [number[], number[]];
  const length = Math.max(parts.length, others.length);
  for (let index = 0; index < length; index++) {
    // Missing parts count as 0, so 1.9 and 1.9.0 are equal.
    const difference = (parts[index] ?? 0) - (others[index] ?? 0);
    if (difference !== 0) return difference > 0;
  }
  return false;
}

/** Remembers which version runs, and notes it once when that is a newer one. */
export async function noteVersion(
  version: string,
  noteFeature: NoteFeature,
  now: () => number = Date.now,
): Promise<void> {
  const before = await seenItem.getValue();
  if (before === version) return;
  // Stored before the comparison, so an older version is remembered too.
  await seenItem.setValue(version);
  if (before === null || !isNewer(version, before)) return;
  noteFeature('update.done');
  await noticeItem.setValue({ version, at: now() });
}
