// What the learner reports about marks in lines. This page reads the reports; the background page
// writes them.

import { localDay } from '../../../src/core/days';
import { truncateTitle } from '../../../src/core/truncate';
import { localize } from '../../../src/i18n';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { storageItem } from '../../../src/storage/storageItem';
import {
  type AnnotationReport,
  REPORTS_KEY,
  recordIdOf,
  reportsOf,
  STUDY_SNIPPET_MAX,
  type StoredReport,
  studyRecordRequests,
} from '../../../src/studyRecords';
import { offerDownload } from './offerDownload';

const reportQueue = createSerialQueue();

const reportsItem = storageItem<unknown>(`local:${REPORTS_KEY}`, { fallback: [] });

const cut = (text: string | undefined) => text && truncateTitle(text);
const NOT_QUOTED = { ruleId: undefined, hitText: undefined, to: undefined, cat: undefined };

/** Stores what the learner says about the marks. Texts are cut; an expression too long is left out. */
export async function addAnnotationReport(report: AnnotationReport): Promise<void> {
  const isQuotable = [report.hitText, report.to].every(
    (text = '') => text.length <= STUDY_SNIPPET_MAX,
  );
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
  await reportQueue(() => studyRecordRequests.addReport({ report: sent }));
}

export const readReports = async (): Promise<readonly StoredReport[]> =>
  reportsOf(await reportsItem.getValue());

export const clearReports = (): Promise<unknown> =>
  reportQueue(() => studyRecordRequests.clearReports());

/** Hears how many reports are stored after every change. Returns its undo. */
export const watchReportCount = (listener: (count: number) => void): (() => void) =>
  reportsItem.watch((stored) => listener(Array.isArray(stored) ? stored.length : 0));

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
