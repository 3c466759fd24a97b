import type { PrepProgress, StoredItem } from '../../../../src/reader/records';
import { episodeState, prepPercent } from '../../items';

/** How an episode's transcription is doing, as its page tells it. */
export type TranscribingPhase =
  'unstarted' | 'queued' | 'preparing' | 'transcribing' | 'finishing' | 'stopped' | 'done';

export function phaseOf(item: StoredItem, live: PrepProgress | undefined): TranscribingPhase {
  // The last word about it may still be on its way.
  const state = episodeState(item);
  if (state === 'done') return live?.startedAt === undefined ? 'done' : 'finishing';
  if (state === 'new') return 'unstarted';
  if (state === 'failed') return 'stopped';
  if (item.prepState === 'queued') return 'queued';
  return live?.startedAt === undefined ? 'preparing' : 'transcribing';
}

export const isUnderWay = (phase: TranscribingPhase): boolean =>
  ['queued', 'preparing', 'transcribing', 'finishing'].includes(phase);

/** It is only complete once its lines are there. */
export function shownPercent(item: StoredItem, live: PrepProgress | undefined): number {
  const phase = phaseOf(item, live);
  if (phase === 'finishing') return 99;
  return Math.round(Math.min(phase === 'stopped' ? 100 : 99, prepPercent(item, live)));
}

/** What stands in place of the lines that are still missing. */
export function outcomeText(phase: TranscribingPhase): string {
  if (phase === 'done') return '已转写';
  if (phase === 'unstarted') return '转写后出文稿和讲解';
  return isUnderWay(phase) ? '转完出文稿和讲解' : '没有文稿和讲解';
}
