// Tells the background page how dictation goes, for the statistics and for the words that are hard.
import { uiLang } from '../../../../src/i18n';
import {
  type PracticeReport,
  type PracticeReportPoint,
  type PracticeSession,
  validPracticePoint,
} from '../../../../src/practice/practiceReport';
import { practiceRequests } from '../../../../src/practice/requests';
import { isJapanese } from '../../../../src/settings/languagesToStudy';
import type { Study } from '../../session';
import type { TargetGroup } from '../../stores/study';
import type { DictatedSentence, DictationPoint } from './dictationDrill';

/**
 * Kinds without an entry are reported as 'kana' through the fallback in describe; 'katakana-en' is
 * merged into 'katakana'.
 */
const KINDS: Readonly<Partial<Record<TargetGroup['kind'], PracticeReportPoint['kind']>>> = {
  kanji: 'kanji',
  katakana: 'katakana',
  'katakana-en': 'katakana',
};

/**
 * The points of a line have to be added before its sentence, because addSentence sends what has
 * gathered and empties the list. While there is no session, the add methods and end send nothing.
 */
export interface DictationReport {
  begin(): void;
  addPoint(point: DictationPoint): void;
  addSentence(sentence: DictatedSentence): void;
  addLoop(): void;
  end(): void;
}

const NOTHING_DONE = {
  sentences: 0,
  passed: 0,
  gaveUp: 0,
  errors: 0,
  peeks: 0,
  replays: 0,
  loopToggles: 0,
  backspaces: 0,
};

/**
 * The session carries the running totals of one dictation. Each change replaces it with a new
 * object, so a report that was handed to send keeps the counts it had then. The points cover just
 * the time since the last sentence.
 */
export function createDictationReport(study: Study): DictationReport {
  let session: PracticeSession | null = null;
  let points: readonly PracticeReportPoint[] = [];

  function send(report: PracticeReport) {
    practiceRequests.report({ payload: report }).catch((error: unknown) => {
      console.warn('[Tessaline] 听写统计没有发到后台：', error);
    });
  }

  /** The word of the line that a unit belongs to, as the statistics know it. */
  function describe({ line, unit, ...typing }: DictationPoint): PracticeReportPoint | undefined {
    const { groups, units } = line.target;
    const group = groups.find(({ chars }) => chars.some((char) => char.unit === unit));
    if (!group) return undefined;
    const reading = group.chars.map(({ ch }) => ch).join('');
    const analysis = study.running()?.analyses.lineAt(line.index);
    // A block without a word falls back to index -1, which finds nothing, so pos and lemma become
    // null instead of the lookup failing.
    const word = analysis?.words[analysis.blocks[group.block]?.word ?? -1];
    // Characters can share a unit, so the set keeps each typable unit once, in reading order. For
    // ねこ that leaves two units, and ね gets index 0 with count 2.
    const own = [...new Set(group.chars.filter((char) => char.typable).map((char) => char.unit))];
    return validPracticePoint({
      word: group.hint ?? reading,
      reading,
      kind: KINDS[group.kind] ?? 'kana',
      pos: word?.pos ?? null,
      lemma: word?.lemma ?? null,
      index: own.indexOf(unit),
      count: own.length,
      target: units[unit],
      prev: units[unit - 1] ?? null,
      next: units[unit + 1] ?? null,
      ...typing,
    });
  }

  return {
    begin() {
      points = [];
      // Other languages get no session, which turns the later calls into no-ops.
      if (!isJapanese(study.pack().id)) return;
      session = {
        id: crypto.randomUUID(),
        startedAt: Date.now(),
        endedAt: null,
        platform: study.config.platform,
        appVersion: study.host.version() || 'unknown',
        uiLang: uiLang(),
        speed: study.settings().speed,
        ...NOTHING_DONE,
      };
    },
    addPoint(point) {
      const described = session && describe(point);
      if (described) points = [...points, described];
    },
    addSentence(sentence) {
      if (!session) return;
      const { replays, peeks, errors, backspaces, result, elapsedMs } = sentence;
      session = {
        ...session,
        sentences: session.sentences + 1,
        passed: session.passed + (result === 'passed' ? 1 : 0),
        gaveUp: session.gaveUp + (result === 'gaveUp' ? 1 : 0),
        errors: session.errors + errors,
        peeks: session.peeks + peeks,
        replays: session.replays + replays,
        backspaces: session.backspaces + backspaces,
      };
      const ids = { id: crypto.randomUUID(), sessionId: session.id };
      // The start is reckoned back from now: a line that took 4000 ms began 4000 ms ago. It is
      // spread in last, so it wins over a field of that name in the sentence.
      const startedAt = Date.now() - elapsedMs;
      send({ session, sentence: { ...ids, ...sentence, startedAt }, points });
      points = [];
    },
    addLoop() {
      if (session) session = { ...session, loopToggles: session.loopToggles + 1 };
    },
    end() {
      // The closing report carries the totals and the end time, but no sentence and no points.
      if (session)
        send({ session: { ...session, endedAt: Date.now() }, sentence: null, points: [] });
      session = null;
    },
  };
}
