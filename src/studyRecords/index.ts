export {
  type AnnotationReport,
  episodeKeyOf,
  type RecentHit,
  type RecentLine,
  type StoredReport,
} from './records';
