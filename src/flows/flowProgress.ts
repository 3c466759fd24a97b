// Where the learner stands in a flow, and how much was done today.

import { DAY_MS, localDay } from '../core/days';
import { isRecord, isWholeWithin } from '../outsideData/checks';
import { createSerialQueue } from '../state/serialQueue';
import { storageItem } from '../storage/storageItem';

const KEPT_MS = 30 * DAY_MS;

export interface FlowPlace {
  readonly platform: string;
  readonly episodeId: string;
  readonly flowId: string;
}

export interface FlowPosition {
  /** Index of the cue. */
  readonly cue: number;
  readonly stepIx: number;
}

const session = storageItem<unknown>('local:flowSession', { fallback: null });
const stats = storageItem<unknown>('local:flowStats', { fallback: { day: '', cues: 0 } });
const statsQueue = createSerialQueue('flowStats');

export async function saveFlowSession(position: FlowPlace & FlowPosition): Promise<void> {
  try {
    await session.setValue({ ...position, at: Date.now() });
  } catch (error) {
    console.warn('[Tessaline] 学习流进度没记上：', error);
  }
}

export async function clearFlowSession(): Promise<void> {
  await session.removeValue().catch(() => undefined); // a stale position is checked when it is read
}

/** Where to go on with this flow in this episode; null when there is no such place any more. */
export async function readFlowSession(
  { platform, episodeId, flowId }: FlowPlace,
  cueCount: number,
): Promise<FlowPosition | null> {
  const stored = await session.getValue();
  if (!isRecord(stored)) return null;
  const isHere =
    stored.platform === platform && stored.episodeId === episodeId && stored.flowId === flowId;
  const { at, cue, stepIx } = stored;
  const isFresh = typeof at === 'number' && Date.now() - at <= KEPT_MS;
  if (!isHere || !isFresh || !isWholeWithin(cue, 0, cueCount - 1)) return null;
  return { cue, stepIx: isWholeWithin(stepIx, 0, Number.MAX_SAFE_INTEGER) ? stepIx : 0 };
}

async function readToday() {
  const stored = await stats.getValue();
  const day = localDay();
  return { day, cues: isRecord(stored) && stored.day === day ? Number(stored.cues) || 0 : 0 };
}

/** The lines that were finished today, also those that are just being counted. */
export const flowCuesToday = async (): Promise<number> => (await statsQueue(readToday)).cues;

/** Adds finished lines to today's count and answers it. */
export async function countFlowCues(finished: number): Promise<number> {
  if (!Number.isFinite(finished) || finished <= 0) return 0;
  try {
    return await statsQueue(async () => {
      const { day, cues: before } = await readToday();
      const cues = before + finished;
      await stats.setValue({ day, cues });
      return cues;
    });
  } catch (error) {
    console.warn('[Tessaline] 学习流累计没记上：', error);
    return finished;
  }
}
