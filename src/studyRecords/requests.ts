import { backgroundRequest, done } from '../background/backgroundRequest';
import type { AnnotationReport, RecentLine } from './records';

/** What pages have the background page write. `ep` is `<platform>:<episode id>`. */
export const studyRecordRequests = {
  saveSeen: backgroundRequest<{ ep: string; begin: number }, true>('STUDY_SAVE_SEEN', done),
  saveRecent: backgroundRequest<{ ep: string; list: readonly RecentLine[] }, true>(
    'STUDY_SAVE_RECENT',
    done,
  ),
  addReport: backgroundRequest<{ report: AnnotationReport }, true>('STUDY_ADD_REPORT', done),
  clearReports: backgroundRequest('STUDY_CLEAR_REPORTS', done),
};
