// What was played and reported lately. This page reads the records; the background page writes them.

import { localDay } from '../../../src/core/days';
import { truncateTitle } from '../../../src/core/truncate';
import { localize } from '../../../src/i18n';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { storageItem } from '../../../src/storage/storageItem';
import {
  type AnnotationReport,
  REPORTS_KEY,
  type RecentHit,
  type RecentLine,
  recentKey,
  recentLinesOf,
  recordIdOf,
  reportsOf,
  STUDY_HITS_MAX,
  STUDY_SNIPPET_MAX,
  type StoredReport,
  seenKey,
  studyRecordRequests,
} from '../../../src/studyRecords';
import { offerDownload } from './offerDownload';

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

const cut = (text: string | undefined) => text && truncateTitle(text);
const NOT_QUOTED = { ruleId: undefined, hitText: undefined, to: undefined, cat: undefined };

/** Stores what the learner says about the marks. Texts are cut; an expression too long is left out. */
export async function addAnnotationReport(report: AnnotationReport): Promise<void> {
  const isQuotable = isSnippet(report.hitText ?? '') && isSnippet(report.to ?? '');
  const sent = {
    ...report,
    episodeId: recordIdOf(report.episodeId),
    title: truncateTitle(report.title),
    text: cut(report.text),
    structure: cut(report.structure),
    secondary: cut(report.secondary),
    gist: cut(report.gist),
    ...(!isQuotable && NOT_QUOTED),
  };
  await studyRecordQueue(() => studyRecordRequests.addReport({ report: sent }));
}

export const readReports = async (): Promise<readonly StoredReport[]> =>
  reportsOf(await readItem(REPORTS_KEY));

export const clearReports = (): Promise<unknown> =>
  studyRecordQueue(() => studyRecordRequests.clearReports());

/** Hears how many reports are stored after every change. Returns its undo. */
export const watchReportCount = (listener: (count: number) => void): (() => void) =>
  storageItem<unknown>(`local:${REPORTS_KEY}`, { fallback: [] }).watch((stored) =>
    listener(Array.isArray(stored) ? stored.length : 0),
  );

export const NO_REPORTS = '还没有标注反馈';
/** To confirm before `clearReports`. */
export const CLEAR_REPORTS_QUESTION = '清空全部标注反馈？（建议先导出）';

/** Offers the reports as a file and answers their number; without any there is no file. */
export async function exportReports(now = new Date()): Promise<number> {
  const reports = await readReports();
  if (reports.length > 0) {
    const file = new Blob([JSON.stringify(reports, null, 2)], { type: 'application/json' });
    offerDownload(`${localize('标注反馈')}-${localDay(now)}.json`, file);
  }
  return reports.length;
}
