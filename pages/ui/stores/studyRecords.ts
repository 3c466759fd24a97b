// What was played and reported lately. This page reads the records; the service page writes them.
import { localize } from '../../../src/i18n';
import { callBackground } from '../../../src/platform/browser/callBackground';
import { storageItem } from '../../../src/platform/browser/storageItem';
import { localDay } from '../../../src/state/days';
import { createSerialQueue } from '../../../src/state/serialQueue';
import {
  REPORTS_KEY,
  type RecentLine,
  recentKey,
  recentLinesOf,
  reportsOf,
  type StoredReport,
  seenKey,
} from '../../../src/studyRecords';
import { offerDownload } from './offerDownload';

/** Keeps a read behind the writes that were asked for before it. */
export const studyRecordQueue = createSerialQueue();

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
  studyRecordQueue(() => callBackground({ type: 'STUDY_SAVE_SEEN', ep: episodeKey, begin }));

export const readReports = async (): Promise<readonly StoredReport[]> =>
  reportsOf(await readItem(REPORTS_KEY));

export const clearReports = (): Promise<unknown> =>
  studyRecordQueue(() => callBackground({ type: 'STUDY_CLEAR_REPORTS' }));

/** Hears how many reports are stored after every change. Returns its undo. */
export const watchReportCount = (listener: (count: number) => void): (() => void) =>
  storageItem<unknown>(`local:${REPORTS_KEY}`, { fallback: [] }).watch((stored) =>
    listener(Array.isArray(stored) ? stored.length : 0),
  );

export const NO_REPORTS = '还没有标注反馈';

/** Offers the reports as a file and answers their number; without any there is no file. */
export async function exportReports(now = new Date()): Promise<number> {
  const reports = await readReports();
  if (reports.length > 0) {
    const file = new Blob([JSON.stringify(reports, null, 2)], { type: 'application/json' });
    offerDownload(`${localize('标注反馈')}-${localDay(now)}.json`, file);
  }
  return reports.length;
}
