// What dictation and typing practice report about one sentence. Both pages and the server check it.
import {
  isNumberWithin,
  isOneOf,
  isRecord,
  isTextWithin,
  isWholeWithin,
} from '../outsideData/checks';

/**
 * A report with 300 points passes; one with 301 is refused whole, not cut.
 */
const MAX_POINTS = 300;
/**
 * The largest time of 13 digits in milliseconds, which lies in the year 2286.
 */
const MAX_TIME = 9_999_999_999_999;
const MAX_COUNT = 1_000_000;

/**
 * These lists serve twice: the types below are derived from them, and `isOneOf` checks against
 * them at run time. A value added here is accepted by both.
 */
const PLATFORMS = ['netflix', 'youtube', 'local'] as const;
const RESULTS = ['passed', 'gaveUp', 'abandoned'] as const;
const KINDS = ['kanji', 'katakana', 'kana'] as const;
const TYPED_KINDS = ['kana', 'romaji', 'none'] as const;
const ACTIONS = ['error', 'peek', 'giveUp'] as const;

/**
 * A name added here becomes a required field of the type and of the check, so reports that lack it
 * are refused.
 */
const SESSION_COUNTS = [
  'sentences',
  'passed',
  'gaveUp',
  'errors',
  'peeks',
  'replays',
  'loopToggles',
  'backspaces',
] as const;
const SENTENCE_SIZES = ['units', 'groups', 'kanji'] as const;
const SENTENCE_COUNTS = ['replays', 'peeks', 'errors', 'backspaces'] as const;

/**
 * Turns a list of names into an object type with a number under each name.
 */
type Counts<Names extends readonly string[]> = { readonly [Name in Names[number]]: number };

export interface PracticeSession extends Counts<typeof SESSION_COUNTS> {
  readonly id: string;
  /** Milliseconds since the epoch. */
  readonly startedAt: number;
  /**
   * Null when the session has no end yet; otherwise not before `startedAt`.
   */
  readonly endedAt: number | null;
  readonly platform: (typeof PLATFORMS)[number];
  readonly appVersion: string;
  readonly uiLang: string;
  readonly speed: number;
}

export interface PracticeSentence
  extends Counts<typeof SENTENCE_SIZES>,
    Counts<typeof SENTENCE_COUNTS> {
  readonly id: string;
  readonly sessionId: string;
  readonly cue: number;
  readonly result: (typeof RESULTS)[number];
  readonly elapsedMs: number;
  readonly looped: boolean;
  /** Where the learner asked for the answer; only when the result is `gaveUp`. */
  readonly giveUpAt: number | null;
  readonly startedAt: number;
}

/** One place of a word that was typed wrong, looked at or given up. */
export interface PracticeReportPoint {
  readonly word: string;
  readonly reading: string;
  readonly target: string;
  /** What was typed in place of `target`; empty unless the action is `error`. */
  readonly typed: string;
  /** The place in the word, and how many places it has. */
  readonly index: number;
  readonly count: number;
  readonly kind: (typeof KINDS)[number];
  readonly typedKind: (typeof TYPED_KINDS)[number];
  readonly action: (typeof ACTIONS)[number];
  readonly pos: string | null;
  readonly lemma: string | null;
  readonly prev: string | null;
  readonly next: string | null;
}

export interface PracticeReport {
  readonly session: PracticeSession;
  readonly sentence: PracticeSentence | null;
  readonly points: readonly PracticeReportPoint[];
}

/** The counts named, or undefined when one is missing or out of range. */
function readCounts<const Names extends readonly string[]>(
  value: Record<string, unknown>,
  names: Names,
  max: number,
): Counts<Names> | undefined {
  // One bad count refuses them all. A missing one fails too, since undefined is no integer, and so
  // do fractions and negative numbers.
  if (!names.every((name) => isWholeWithin(value[name], 0, max))) return undefined;
  return Object.fromEntries(names.map((name) => [name, value[name]])) as Counts<Names>;
}

/**
 * Checks field by field and builds a new object from the fields it knows, so unknown members never
 * get through.
 */
function validPracticeSession(value: unknown): PracticeSession | undefined {
  if (!isRecord(value)) return undefined;
  const { id, startedAt, endedAt, platform, appVersion, uiLang, speed } = value;
  const counts = readCounts(value, SESSION_COUNTS, MAX_COUNT);
  if (!counts || !isTextWithin(id, 1, 64) || !isWholeWithin(startedAt, 0, MAX_TIME)) {
    return undefined;
  }
  // `startedAt` has been checked above and can serve as the lower bound here. An end equal to the
  // start is accepted.
  if (endedAt !== null && !isWholeWithin(endedAt, startedAt, MAX_TIME)) return undefined;
  if (!isOneOf(PLATFORMS, platform) || !isTextWithin(appVersion, 1, 32)) return undefined;
  // The speed may be a fraction, unlike the counts; NaN fails both comparisons and is refused.
  if (!isTextWithin(uiLang, 1, 16) || !isNumberWithin(speed, 0.1, 4)) return undefined;
  return { id, startedAt, endedAt, platform, appVersion, uiLang, speed, ...counts };
}

function validPracticeSentence(value: unknown): PracticeSentence | undefined {
  if (!isRecord(value)) return undefined;
  const { id, sessionId, cue, result, elapsedMs, looped, giveUpAt, startedAt } = value;
  // Sizes have a lower limit than the counts of what the learner did, hence two readings of the
  // same value.
  const sizes = readCounts(value, SENTENCE_SIZES, 10_000);
  const counts = readCounts(value, SENTENCE_COUNTS, MAX_COUNT);
  if (!sizes || !counts) return undefined;
  if (!isTextWithin(id, 1, 64) || !isTextWithin(sessionId, 8, 64)) return undefined;
  if (!isWholeWithin(cue, 0, MAX_COUNT) || !isOneOf(RESULTS, result)) return undefined;
  // The limit is 24 hours in milliseconds. Fractions pass here and are rounded in the result.
  if (!isNumberWithin(elapsedMs, 0, 86_400_000) || typeof looped !== 'boolean') return undefined;
  if (giveUpAt !== null && !isWholeWithin(giveUpAt, 0, 10_000)) return undefined;
  // Both or neither: `gaveUp` needs a place, and the other results must have null. Place 0 is a
  // place like others, which is why the comparison is with null and not by truthiness.
  if ((giveUpAt !== null) !== (result === 'gaveUp')) return undefined;
  if (!isWholeWithin(startedAt, 0, MAX_TIME)) return undefined;
  return {
    id,
    sessionId,
    cue,
    ...sizes,
    ...counts,
    result,
    elapsedMs: Math.round(elapsedMs),
    looped,
    giveUpAt,
    startedAt,
  };
}

/**
 * Accepts a point only as a whole. Text lengths count UTF-16 code units, so a character outside
 * the basic plane takes two of them.
 */
export function validPracticePoint(value: unknown): PracticeReportPoint | undefined {
  if (!isRecord(value)) return undefined;
  const { word, reading, target, typed, index, count, kind, typedKind, action } = value;
  const { pos, lemma, prev, next } = value;
  if (!isTextWithin(word, 1, 40) || !isTextWithin(reading, 1, 80)) return undefined;
  if (!isTextWithin(target, 1, 6) || !isTextWithin(typed, 0, 12)) return undefined;
  // The count is checked first because it bounds the index: a count of 3 allows the places 0 to 2.
  if (!isWholeWithin(count, 1, 200) || !isWholeWithin(index, 0, count - 1)) return undefined;
  if (!isOneOf(KINDS, kind) || !isOneOf(TYPED_KINDS, typedKind)) return undefined;
  // An error must say what was typed, while `peek` and `giveUp` must leave `typed` empty.
  if (!isOneOf(ACTIONS, action) || (typed !== '') !== (action === 'error')) return undefined;
  // A note may be null or empty, but a missing one is undefined and refuses the point.
  const isNote = (note: unknown, max: number): note is string | null =>
    note === null || isTextWithin(note, 0, max);
  if (!isNote(pos, 16) || !isNote(lemma, 40) || !isNote(prev, 6) || !isNote(next, 6)) {
    return undefined;
  }
  return {
    word,
    reading,
    target,
    typed,
    index,
    count,
    kind,
    typedKind,
    action,
    pos,
    lemma,
    prev,
    next,
  };
}

/** The report without anything that does not belong to it, or undefined when a part is wrong. */
export function validPracticeReport(value: unknown): PracticeReport | undefined {
  // The length is tested before the points are mapped, so an overlong list costs no work on its
  // entries.
  if (!isRecord(value) || !Array.isArray(value.points) || value.points.length > MAX_POINTS) {
    return undefined;
  }
  const session = validPracticeSession(value.session);
  // Null says that no sentence is reported and is kept; undefined says that the sentence is wrong.
  // The two must stay distinct for the tests below.
  const sentence = value.sentence === null ? null : validPracticeSentence(value.sentence);
  const points = value.points.map(validPracticePoint).filter((point) => point !== undefined);
  // Wrong points were filtered out above, so a shorter list reveals them: of 3 points with 1
  // wrong, 2 remain and the whole report is refused.
  if (!session || sentence === undefined || points.length < value.points.length) return undefined;
  // Points describe places in a sentence and cannot come without one. A sentence without points is
  // accepted.
  if (points.length > 0 && sentence === null) return undefined;
  return { session, sentence, points };
}
