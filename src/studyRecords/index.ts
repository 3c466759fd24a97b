export { recentLinesOf, reportsOf } from './readRecords';
export { fillRecentLines, isSameLine, RECENT_LINES_SHOWN, withRecentLine } from './recentLines';
export {
  isEpisodeKey,
  isPositionMs,
  parseAnnotationReport,
  parseRecentLines,
  STUDY_HITS_MAX,
  STUDY_SNIPPET_MAX,
} from './recordLimits';
export {
  type AnnotationReport,
  episodeKeyOf,
  REPORTS_KEY,
  type RecentHit,
  type RecentLine,
  recentKey,
  recordIdOf,
  type StoredReport,
  seenKey,
} from './records';
export { studyRecordRequests } from './requests';
export { createStudyRecords, type StudyRecords } from './studyRecords';
