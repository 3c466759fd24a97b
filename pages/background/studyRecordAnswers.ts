/*
 * Connects the page's study record requests to one store, unpacking each message into plain
 * arguments and handing back the store's own result.
 */
import { type StudyRecords, studyRecordRequests } from '../../src/studyRecords';
import { type Answers, answersTo } from './routeMessages';

export const studyRecordAnswers = (records: StudyRecords): Answers =>
  answersTo(studyRecordRequests, {
    saveSeen: ({ ep, begin }) => records.saveSeen(ep, begin),
    saveRecent: ({ ep, list }) => records.saveRecent(ep, list),
    addReport: ({ report }) => records.addReport(report),
    clearReports: () => records.clearReports(),
  });
