// What the application page takes of stored records.
import { isOneOf, isRecord, isText, isWholeWithin, optional } from '../outsideData/checks';
import { REPORT_KINDS, type RecentHit, type RecentLine, type StoredReport } from './records';

const isTextOrAbsent = optional(isText);
/**
 * Sizes are hardly limited here, unlike in recordLimits, where records are checked before they are
 * written: reading needs only the right types.
 */
const isIndex = (value: unknown) => isWholeWithin(value, 0, Number.MAX_SAFE_INTEGER);
/**
 * `Number.isFinite` is false for a string, so `Number()` converts nothing and only satisfies the
 * compiler.
 */
const isTime = (value: unknown) => Number.isFinite(value) && Number(value) >= 0;

const isRecentHit = (stored: unknown): stored is RecentHit =>
  isRecord(stored) &&
  [stored.start, stored.end].every(isIndex) &&
  [stored.text, stored.cat, stored.catLabel, stored.to].every(isText);

/**
 * A line with only its place is fit, but one unfit hit refuses the whole line.
 */
const isRecentLine = (stored: unknown): stored is RecentLine =>
  isRecord(stored) &&
  isIndex(stored.index) &&
  isTime(stored.begin) &&
  isTextOrAbsent(stored.text) &&
  (stored.hits === undefined || (Array.isArray(stored.hits) && stored.hits.every(isRecentHit)));

const isStoredReport = (stored: unknown): stored is StoredReport =>
  isRecord(stored) &&
  isOneOf(REPORT_KINDS, stored.kind) &&
  [stored.platform, stored.episodeId, stored.title, stored.at].every(isText) &&
  isIndex(stored.index) &&
  isTime(stored.begin) &&
  [
    ...[stored.text, stored.ruleId, stored.hitText, stored.to, stored.cat],
    ...[stored.structure, stored.secondary, stored.gist],
  ].every(isTextOrAbsent);

/**
 * Unfit entries are dropped singly and the others keep their order; what is no list counts as
 * empty.
 */
export const recentLinesOf = (stored: unknown): readonly RecentLine[] =>
  Array.isArray(stored) ? stored.filter(isRecentLine) : [];

export const reportsOf = (stored: unknown): readonly StoredReport[] =>
  Array.isArray(stored) ? stored.filter(isStoredReport) : [];
