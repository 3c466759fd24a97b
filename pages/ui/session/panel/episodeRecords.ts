import type { ReferenceTime } from '../../../../src/core/times';
import type { RecentLine } from '../../../../src/studyRecords';
import { isSameLine, withRecentLine } from '../../../../src/studyRecords';
import {
  readRecentLines,
  readSeenPosition,
  saveRecentLines,
  saveSeenPosition,
} from '../../stores/playedLines';
import type { ExplainLine } from '../../stores/study';

/** What is known of how an episode was played before. */
export interface EpisodeRecords {
  readonly episodeKey: string;
  readonly recent: readonly RecentLine[];
  /** Played up to here. */
  readonly seen: ReferenceTime;
}

const warnUnsaved = (error: unknown) => console.warn('[Tessaline] 这一集的记录没写进存储：', error);

/** Keeps the records of one episode at a time. `onChange` hears when they are there, or gone. */
export function createEpisodeRecords(onChange: () => void) {
  let records: EpisodeRecords | null = null;
  /** Only the newest load counts. */
  let loading: { readonly episodeKey: string; readonly done: Promise<void> } | null = null;

  async function read(episodeKey: string) {
    try {
      const [recent, seen] = await Promise.all([
        readRecentLines(episodeKey),
        readSeenPosition(episodeKey),
      ]);
      if (loading?.episodeKey !== episodeKey) return;
      records = { episodeKey, recent, seen };
      onChange();
    } catch (error) {
      console.warn('[Tessaline] 读取这一集的记录失败：', error);
    } finally {
      if (loading?.episodeKey === episodeKey) loading = null;
    }
  }

  function drop() {
    loading = null;
    if (!records) return;
    records = null;
    onChange();
  }

  return {
    get: () => records,
    /** Ready when the episode's records are there, or others were asked for. */
    async load(episodeKey: string): Promise<void> {
      if (records?.episodeKey === episodeKey) return;
      if (loading?.episodeKey !== episodeKey) {
        drop();
        loading = { episodeKey, done: read(episodeKey) };
      }
      await loading.done;
    },
    drop,
    /** Takes a line of the loaded episode into account. */
    played(line: ExplainLine) {
      if (!records) return;
      const { episodeKey, recent, seen } = records;
      if (line.begin > seen) {
        records = { ...records, seen: line.begin };
        saveSeenPosition(episodeKey, line.begin).catch(warnUnsaved);
      }
      if (line.hits.length > 0) {
        records = { ...records, recent: withRecentLine(recent, line) };
        const isNew = !recent[0] || !isSameLine(recent[0], line);
        if (isNew) saveRecentLines(episodeKey, records.recent).catch(warnUnsaved);
      }
    },
  };
}
