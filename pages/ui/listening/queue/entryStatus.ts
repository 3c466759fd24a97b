import type { PrepProgress, StoredItem } from '../../../../src/reader/records';
import { episodeState, itemProgress, shortPrepStatus } from '../../items';
import type { PlayQueueEntry } from './queueRecord';

export interface EntryStatus {
  readonly text: string;
  /** `busy` while it is prepared, `ok` where it can be studied. */
  readonly tone?: 'busy' | 'ok';
  /** How much of it was heard. */
  readonly percent?: number;
}

/** What a row of the queue tells of its item; null where there is nothing to tell. */
export function queueEntryStatus(
  entry: Pick<PlayQueueEntry, 'kind'>,
  item: StoredItem | null,
  live?: PrepProgress,
  savedLines = 0,
): EntryStatus | null {
  if (!item) return null;
  const saved = savedLines > 0 ? `收藏 ${savedLines} 句` : '';
  const { finishedAt, prepState, hasTranscript } = item;
  const isEpisode = entry.kind === 'episode';
  if (finishedAt !== null) return { text: saved ? `学完 · ${saved}` : '学完' };
  const state = isEpisode ? episodeState(item) : null;
  if (state === 'busy') {
    return {
      text: prepState === 'queued' ? '排队转写' : shortPrepStatus(item, live),
      tone: 'busy',
    };
  }
  const { percent } = itemProgress(item);
  if (percent !== null) return { text: `${percent}%`, percent };
  if (isEpisode && hasTranscript) return { text: '有文稿', tone: 'ok' };
  if (state === 'done') return { text: '已转写', tone: 'ok' };
  return saved ? { text: saved } : null;
}
