// What was played lately. This page reads the records; the background page writes them.

import { truncateTitle } from '../../../src/core/truncate';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { storageItem } from '../../../src/storage/storageItem';
import {
  type RecentHit,
  type RecentLine,
  recentKey,
  recentLinesOf,
  STUDY_HITS_MAX,
  STUDY_SNIPPET_MAX,
  seenKey,
  studyRecordRequests,
} from '../../../src/studyRecords';

/** Keeps a read behind the writes that were asked for before it. */
const studyRecordQueue = createSerialQueue();

const readItem = (key: string) =>
  storageItem<unknown>(`local:${key}`, { fallback: null }).getValue();

/** `episodeKey` is `<platform>:<episode id>`, here and below. */
export const readRecentLines = (episodeKey: string): Promise<readonly RecentLine[]> =>
  studyRecordQueue(async () => recentLinesOf(await readItem(recentKey(episodeKey))));

/** How far the episode was played, in milliseconds. */
export const readSeenPosition = (episodeKey: string): Promise<number> =>
  studyRecordQueue(async () => {
    const stored = await readItem(seenKey(episodeKey));
    return typeof stored === 'number' ? stored : 0;
  });

export const saveSeenPosition = (episodeKey: string, begin: number): Promise<unknown> =>
  studyRecordQueue(() => studyRecordRequests.saveSeen({ ep: episodeKey, begin }));

const withShortHits = (hits: readonly RecentHit[], textLength: number): readonly RecentHit[] =>
  hits
    .filter(({ end, text, to }) => end <= textLength && isSnippet(text) && isSnippet(to))
    .slice(0, STUDY_HITS_MAX)
    .map(({ start, end, text, cat, catLabel, to }) => ({ start, end, text, cat, catLabel, to }));

const isSnippet = (text: string) => text.length <= STUDY_SNIPPET_MAX;

function toStore({ index, begin, text, hits = [] }: RecentLine): RecentLine {
  if (!text) return { index, begin };
  const kept = truncateTitle(text);
  return { index, begin, text: kept, hits: withShortHits(hits, kept.length) };
}

/** Keeps the lines with expressions that were played last, the newest first. */
export const saveRecentLines = (
  episodeKey: string,
  lines: readonly RecentLine[],
): Promise<unknown> =>
  studyRecordQueue(() =>
    studyRecordRequests.saveRecent({ ep: episodeKey, list: lines.map(toStore) }),
  );
