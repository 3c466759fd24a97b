import { isRecord } from '../outsideData/checks';
import { createSerialQueue, type SerialQueue } from '../state/serialQueue';
import { storageItem } from '../storage/storageItem';
import {
  isEpisodeKey,
  isPositionMs,
  parseAnnotationReport,
  parseRecentLines,
} from './recordLimits';
import { REPORTS_KEY, recentKey, type StoredReport, seenKey } from './records';
import { MOST_REPORTS } from './reportsKept';

/** How far episodes were played, their last expressions, and what learners say about marks. */
export interface StudyRecords {
  /** The position never goes back. `episode` is `<platform>:<episode id>`. */
  saveSeen(episode: unknown, beginMs: unknown): Promise<void>;
  saveRecent(episode: unknown, lines: unknown): Promise<void>;
  /** Answers how many reports there are now. */
  addReport(report: unknown): Promise<number>;
  /**
   * For other devices' reports. The last ones are kept, in the order of their times; answers which.
   */
  rewriteReports(
    change: (reports: readonly StoredReport[]) => readonly StoredReport[],
  ): Promise<readonly StoredReport[]>;
  clearReports(): Promise<void>;
  /** Whoever else writes these records does it in here. */
  readonly inTurn: SerialQueue;
}

function checkEpisode(episode: unknown): string {
  if (!isEpisodeKey(episode)) throw new Error('学习记录的剧集不对');
  return episode;
}

/** Reports of a newer version stay as they are. */
const isStored = (entry: unknown): entry is StoredReport => isRecord(entry);

/** Only the background page writes these records, so that every change knows the one before. */
export function createStudyRecords(now: () => Date = () => new Date()): StudyRecords {
  const inTurn = createSerialQueue();
  const reports = storageItem<unknown>(`local:${REPORTS_KEY}`, { fallback: [] });
  const readReports = async (): Promise<readonly StoredReport[]> => {
    const stored = await reports.getValue();
    return Array.isArray(stored) ? stored.filter(isStored) : [];
  };

  return {
    inTurn,
    async saveSeen(episode, beginMs) {
      const key = seenKey(checkEpisode(episode));
      if (!isPositionMs(beginMs)) throw new Error('已播放进度不对');
      const seen = storageItem<unknown>(`local:${key}`, { fallback: null });
      await inTurn(async () => {
        const before = await seen.getValue();
        if (typeof before !== 'number' || before < beginMs) await seen.setValue(beginMs);
      });
    },
    async saveRecent(episode, lines) {
      const key = recentKey(checkEpisode(episode));
      const checked = parseRecentLines(lines);
      await inTurn(() => storageItem<unknown>(`local:${key}`, { fallback: [] }).setValue(checked));
    },
    async addReport(report) {
      const checked = parseAnnotationReport(report);
      return inTurn(async () => {
        const added = { at: now().toISOString(), ...checked };
        const kept = [...(await readReports()), added].slice(-MOST_REPORTS);
        await reports.setValue(kept);
        return kept.length;
      });
    },
    rewriteReports: (change) =>
      inTurn(async () => {
        const changed = change(await readReports()).toSorted(
          (a, b) => Number(a.at > b.at) - Number(a.at < b.at),
        );
        const kept = changed.slice(-MOST_REPORTS);
        await reports.setValue(kept);
        return kept;
      }),
    clearReports: () => inTurn(reports.removeValue),
  };
}
