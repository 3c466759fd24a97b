/*
 * Maps message names to calls on the given store; each entry unpacks its message and returns what
 * the store returns.
 */
import type { StudyRecords } from '../../src/studyRecords';
import type { RequestTable } from './routeMessages';

export const studyRecordRequests = (records: StudyRecords): RequestTable => ({
  STUDY_SAVE_SEEN: ({ ep, begin }) => records.saveSeen(ep, begin),
  STUDY_SAVE_RECENT: ({ ep, list }) => records.saveRecent(ep, list),
  STUDY_ADD_REPORT: ({ report }) => records.addReport(report),
  STUDY_CLEAR_REPORTS: () => records.clearReports(),
});
