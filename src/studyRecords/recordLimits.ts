// What may be written. Records go on to the account, so their sizes are limited.

import { DAY_MS } from '../core/days';
import {
  isNumberWithin,
  isOneOf,
  isRecord,
  isTextWithin,
  isWholeWithin,
} from '../outsideData/checks';
import { LINE_PLATFORMS } from '../saved';
import { MOST_RECENT_LINES } from './recentLines';
import {
  type AnnotationReport,
  RECORD_ID_MAX,
  REPORT_KINDS,
  type RecentHit,
  type RecentLine,
} from './records';

export const STUDY_HITS_MAX = 20;
const MOST_INDEX = 100_000;

/** The longest ids and labels, quoted expressions, and titles and sentences. */
const STUDY_LABEL_MAX = 40;
export const STUDY_SNIPPET_MAX = 100;
const TEXT_MAX = 300;

/**
 * Without the `u` flag `\S` counts UTF-16 units, as `recordIdOf` does when it cuts an id, so an id
 * cut to 200 units still fits. At least one must follow the colon: 'youtube:' is refused.
 */
const EPISODE = new RegExp(`^(?:${LINE_PLATFORMS.join('|')}):\\S{1,${RECORD_ID_MAX}}$`);

/** `<platform>:<episode id>` */
export const isEpisodeKey = (value: unknown): value is string =>
  typeof value === 'string' && EPISODE.test(value);

const isIndex = (value: unknown): value is number => isWholeWithin(value, 0, MOST_INDEX);
export const isPositionMs = (value: unknown): value is number => isNumberWithin(value, 0, DAY_MS);
const isText = (value: unknown, most: number): value is string => isTextWithin(value, 0, most);

/**
 * Builds a new object from the known members, so that others are not stored. They are read into
 * constants first because TypeScript narrows those through `isFit`.
 */
function parseHit(value: unknown): RecentHit | null {
  if (!isRecord(value)) return null;
  const { start, end, text, cat, catLabel, to } = value;
  const isFit =
    isIndex(start) &&
    isIndex(end) &&
    isText(text, STUDY_SNIPPET_MAX) &&
    isText(cat, STUDY_LABEL_MAX) &&
    isText(catLabel, STUDY_LABEL_MAX) &&
    isText(to, STUDY_SNIPPET_MAX);
  return isFit ? { start, end, text, cat, catLabel, to } : null;
}

/**
 * One unfit hit refuses the whole list: the filtered list is then shorter than the given one. An
 * empty list is fit.
 */
function parseHits(value: unknown): readonly RecentHit[] | null {
  if (!Array.isArray(value) || value.length > STUDY_HITS_MAX) return null;
  const hits = value.map(parseHit).filter((hit) => hit !== null);
  return hits.length === value.length ? hits : null;
}

function parseRecentLine(value: unknown): RecentLine | null {
  if (!isRecord(value) || !isIndex(value.index) || !isPositionMs(value.begin)) return null;
  const { index, begin, text } = value;
  // Undefined means that no hits were given, null that they were refused.
  const hits = value.hits === undefined ? undefined : parseHits(value.hits);
  if (hits === null || (text !== undefined && !isText(text, TEXT_MAX))) return null;
  // Spreading undefined or false adds nothing, so an absent member stays absent instead of being
  // stored as undefined.
  return { index, begin, ...(text !== undefined && { text }), ...(hits && { hits }) };
}

export function parseRecentLines(value: unknown): readonly RecentLine[] {
  // What is no list, or has more than six entries, becomes one null entry. `parseRecentLine`
  // refuses that, so the error below serves this case too. An empty list passes.
  const entries = Array.isArray(value) && value.length <= MOST_RECENT_LINES ? value : [null];
  return entries.map((entry) => {
    const line = parseRecentLine(entry);
    if (!line) throw new Error('最近出现的格式不对');
    return line;
  });
}

/**
 * Decides both what is checked and what is copied: an optional member that is not named here is
 * dropped from the report.
 */
const OPTIONAL_TEXTS = {
  text: TEXT_MAX,
  ruleId: STUDY_LABEL_MAX,
  cat: STUDY_LABEL_MAX,
  hitText: STUDY_SNIPPET_MAX,
  to: STUDY_SNIPPET_MAX,
  structure: TEXT_MAX,
  secondary: TEXT_MAX,
  gist: TEXT_MAX,
} as const satisfies Partial<Record<keyof AnnotationReport, number>>;

export function parseAnnotationReport(value: unknown): AnnotationReport {
  // What is no record becomes an empty one, which then fails at its missing `kind`.
  const report = isRecord(value) ? value : {};
  const { kind, platform, episodeId, title, index, begin } = report;
  const texts = Object.entries(OPTIONAL_TEXTS).filter(([name]) => report[name] !== undefined);
  if (
    !isOneOf(REPORT_KINDS, kind) ||
    !isOneOf(LINE_PLATFORMS, platform) ||
    !isTextWithin(episodeId, 1, RECORD_ID_MAX) ||
    !isText(title, TEXT_MAX) ||
    !isIndex(index) ||
    !isPositionMs(begin) ||
    !texts.every(([name, most]) => isText(report[name], most))
  ) {
    throw new Error('标注反馈的格式不对');
  }
  // Uses the same names that were checked above, so no unchecked text gets into the result.
  const optional = Object.fromEntries(texts.map(([name]) => [name, report[name]]));
  return { kind, platform, episodeId, title, index, begin, ...optional };
}
