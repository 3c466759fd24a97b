import { done, serviceRequest } from '../background/serviceRequest';
import type { AnnotationReport, RecentLine } from './records';

/** What pages have the service page write. `ep` is `<platform>:<episode id>`. */
export const studyRecordRequests = {
  saveSeen: serviceRequest<{ ep: string; begin: number }, true>('STUDY_SAVE_SEEN', done),
  saveRecent: serviceRequest<{ ep: string; list: readonly RecentLine[] }, true>(
    'STUDY_SAVE_RECENT',
    done,
  ),
  addReport: serviceRequest<{ report: AnnotationReport }, true>('STUDY_ADD_REPORT', done),
  clearReports: serviceRequest('STUDY_CLEAR_REPORTS', done),
};
