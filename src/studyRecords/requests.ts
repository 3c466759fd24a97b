import { fromAnyone, unchecked } from '../background/request';
import type { AnnotationReport, RecentLine } from './records';

/** `<platform>:<episode id>` */
const episode = unchecked<string>();

/** What pages have the background page write. */
export const studyRecordRequests = {
  saveSeen: fromAnyone('STUDY_SAVE_SEEN', { ep: episode, begin: unchecked<number>() }),
  saveRecent: fromAnyone('STUDY_SAVE_RECENT', {
    ep: episode,
    list: unchecked<readonly RecentLine[]>(),
  }),
  addReport: fromAnyone('STUDY_ADD_REPORT', { report: unchecked<AnnotationReport>() }),
  clearReports: fromAnyone('STUDY_CLEAR_REPORTS'),
};
