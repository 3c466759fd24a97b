// What the learner's study leaves behind: reports on marks, and how far episodes were played.

import { isRecord } from '../../../../src/outsideData/checks';
import { storageItem } from '../../../../src/storage/storageItem';
import {
  isEpisodeKey,
  isPositionMs,
  parseAnnotationReport,
  parseRecentLines,
  REPORTS_KEY,
  type RecentLine,
  recentKey,
  type StoredReport,
  type StudyRecords,
  seenKey,
} from '../../../../src/studyRecords';
import type { SettledItem, SyncChange } from '../syncSource';
import { changeEntries, type StoredItems, type SyncedKind, timeOf } from './syncedKind';

/**
 * Turns a parser that throws into a yes or no. What it parsed is dropped, so callers go on with
 * the value as it was given.
 */
const isParsed = (parse: (value: unknown) => unknown, value: unknown): boolean => {
  try {
    parse(value);
    return true;
  } catch {
    return false;
  }
};

/** Members that quote the line. They stay on this machine. */
const QUOTES = ['text', 'hitText', 'to', 'structure', 'secondary'] as const;

/**
 * Built from the report's own members, so that the same report gets the same key on each machine.
 * Reports that agree in all five count as one entry in `changeEntries`.
 */
const reportIdOf = ({ at, platform, episodeId, index, kind }: StoredReport) =>
  `${at}|${platform}:${episodeId}|${index}|${kind}`;

/**
 * A local report that still has a quote stays whole, because the incoming one lost its quotes in
 * `outgoing` and would erase them.
 */
const mergeReport = (incoming: StoredReport, local: StoredReport | undefined): StoredReport =>
  local && QUOTES.some((name) => local[name] !== undefined) ? local : incoming;

/**
 * `timeOf` gives 0 for what can't be read as a date, so a report without a usable time is refused
 * before the parser sees it.
 */
const isStoredReport = (value: unknown): value is StoredReport =>
  isRecord(value) && timeOf(value.at) !== 0 && isParsed(parseAnnotationReport, value);

export const reportKind = (records: StudyRecords): SyncedKind => ({
  kind: 'report',
  read: ({ [REPORTS_KEY]: reports }) =>
    (Array.isArray(reports) ? reports.filter(isStoredReport) : []).map((report) => ({
      key: reportIdOf(report),
      value: report,
      at: timeOf(report.at),
    })),
  valid: isStoredReport,
  outgoing({ text, hitText, to, structure, secondary, ...report }: StoredReport) {
    return report;
  },
  async apply(changes) {
    // Filled inside the callback, which is where the stored reports are at hand, and read once the
    // rewriting has ended.
    let settled: readonly SettledItem[] = [];
    const kept = await records.rewriteReports((reports) => {
      const changed = changeEntries(reports, reportIdOf, changes, mergeReport);
      settled = changed.settled;
      return changed.entries;
    });
    // The oldest may have made room at once. That deletes them nowhere else.
    return settled.filter(({ value }) => value === undefined || kept.some((one) => one === value));
  },
});

/** The records that stand under one key for each episode. */
function readEpisodes(items: StoredItems, keyOf: (episode: string) => string) {
  // With an empty episode `keyOf` gives the bare prefix. The rest of a matching key is then the
  // episode, which works only while `keyOf` puts the episode last.
  const prefix = keyOf('');
  return Object.entries(items)
    .filter(([key]) => key.startsWith(prefix) && isEpisodeKey(key.slice(prefix.length)))
    .map(([key, value]) => ({ key: key.slice(prefix.length), value }));
}

/** Changes episodes' records one by one. `merge` answers what to store; undefined keeps all. */
function applyToEpisodes<T>(
  records: StudyRecords,
  changes: readonly SyncChange[],
  keyOf: (episode: string) => string,
  merge: (change: SyncChange, stored: unknown) => T | null | undefined,
): Promise<readonly SettledItem[]> {
  // The whole batch is one turn, with each record read right before it is written.
  return records.inTurn(async () => {
    const settled: SettledItem[] = [];
    for (const change of changes) {
      const { kind, key } = change;
      if (!isEpisodeKey(key)) continue;
      const item = storageItem<unknown>(`local:${keyOf(key)}`, { fallback: undefined });
      const merged = merge(change, await item.getValue());
      // Skipped changes are not reported as settled. A null from `merge` differs: it is written,
      // and reported as undefined, the form that `changeEntries` uses for a deletion.
      if (merged === undefined) continue;
      await item.setValue(merged);
      settled.push({ kind, key, value: merged ?? undefined });
    }
    return settled;
  });
}

export const progressKind = (records: StudyRecords): SyncedKind => ({
  kind: 'progress',
  hasPositions: true,
  // A position has no time of its own, so it serves as `at` too: 90000 ranks above 60000, whenever
  // either was reached.
  read: (items) =>
    readEpisodes(items, seenKey).flatMap(({ key, value }) =>
      isPositionMs(value) ? [{ key, value, at: value }] : [],
    ),
  valid: isPositionMs,
  apply: (changes) =>
    applyToEpisodes(records, changes, seenKey, ({ value, isCurrent }, stored) => {
      // Only a deletion asks `isCurrent`. A position wins by being further: with 60000 stored,
      // 90000 is written, while 60000 or 45000 changes nothing and is not settled.
      if (value === null) return isCurrent(stored) ? null : undefined;
      const isFurther = typeof stored !== 'number' || stored < Number(value);
      return isFurther ? value : undefined;
    }),
});

export const recentKind = (records: StudyRecords, now: () => number): SyncedKind => ({
  kind: 'recent',
  // The stored list is dated with the moment of reading, since only index and begin are sure to be
  // sent and neither tells when it was played.
  read: (items) =>
    readEpisodes(items, recentKey).flatMap(({ key, value }) =>
      isParsed(parseRecentLines, value) ? [{ key, value, at: now() }] : [],
    ),
  valid: (value) => isParsed(parseRecentLines, value),
  outgoing: (lines: readonly RecentLine[]) => lines.map(({ index, begin }) => ({ index, begin })),
  apply: (changes) =>
    applyToEpisodes(records, changes, recentKey, ({ value, isCurrent }, stored) => {
      // A stored value that doesn't parse counts as no list at all, both for `isCurrent` and for
      // the merging below.
      const local = isParsed(parseRecentLines, stored)
        ? (stored as readonly RecentLine[])
        : undefined;
      if (!isCurrent(local)) return undefined;
      if (value === null) return null;
      // The incoming list decides which lines remain and in what order. Where a local line has the
      // same index and begin and holds text or hits, it takes the incoming one's place, since
      // `outgoing` sends neither.
      return parseRecentLines(value).map(
        (line) =>
          local?.find(
            ({ index, begin, text, hits }) =>
              index === line.index && begin === line.begin && (text !== undefined || hits),
          ) ?? line,
      );
    }),
});
