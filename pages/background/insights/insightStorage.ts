/*
 * Keeps the statistics in local storage: waiting events, open counters, marks for what is reported
 * once, and the ids. The queue, counters and ids are typed as unknown and checked when read, so
 * damaged content yields a usable value instead of an error. Nothing here puts operations in turn:
 * whoever reads the queue, changes it and writes it back must do so in a serial queue.
 */
import { cleanInsightEvents, type InsightEvent } from '../../../src/insights';
import { isTextWithin } from '../../../src/outsideData/checks';
import { storageItem } from '../../../src/storage/storageItem';
import { type InsightCounts, noCounts, normalizeInsightCounts } from './countsOfDay';

/** Everything here belongs to the machine, whoever is signed in. */
export interface InsightStorage {
  readQueue(): Promise<readonly InsightEvent[]>;
  /**
   * Replaces the whole queue. To add events, read it first and write both together.
   */
  writeQueue(events: readonly InsightEvent[]): Promise<void>;
  readCounts(): Promise<InsightCounts>;
  writeCounts(counts: InsightCounts): Promise<void>;
  /** The day of the last heartbeat. */
  readonly heartbeatDay: { get(): Promise<string>; set(day: string): Promise<void> };
  readonly activated: { get(): Promise<boolean>; set(isActivated: boolean): Promise<void> };
  /** Tells one installation from another; made at its first use. */
  installId(): Promise<string>;
}

const queueItem = storageItem<unknown>('local:telemetryQueue', { fallback: [] });
const countsItem = storageItem<unknown>('local:telemetryCounts', { fallback: noCounts('') });
const heartbeatItem = storageItem<string>('local:telemetryHeartbeatDay', { fallback: '' });
const activatedItem = storageItem<boolean>('local:telemetryActivated', { fallback: false });
const installIdItem = storageItem<unknown>('local:installId', { fallback: null });
const dictationIdItem = storageItem<unknown>('local:dictationInstallId', { fallback: null });

/**
 * Shorter strings and the fallback null don't count as an id, which makes the getters below create
 * one.
 */
const isInstallId = (value: unknown): value is string =>
  isTextWithin(value, 8, Number.POSITIVE_INFINITY);

async function getInstallId(): Promise<string> {
  const stored = await installIdItem.getValue();
  if (isInstallId(stored)) return stored;
  // An existing dictation id is taken over and stored as the installation's id, so both are then
  // equal.
  const older = await dictationIdItem.getValue();
  const id = isInstallId(older) ? older : crypto.randomUUID();
  await installIdItem.setValue(id);
  return id;
}

/** Dictation has always reported under a name of its own. */
export async function dictationInstallId(): Promise<string> {
  // This doesn't look at installId. If that one was made first, dictation gets a different id.
  const stored = await dictationIdItem.getValue();
  if (isInstallId(stored)) return stored;
  const id = crypto.randomUUID();
  await dictationIdItem.setValue(id);
  return id;
}

export const insightStorage: InsightStorage = {
  readQueue: async () => cleanInsightEvents(await queueItem.getValue()),
  // Cleaned on writing as well as on reading, so unsound events don't stay in storage.
  writeQueue: (events) => queueItem.setValue(cleanInsightEvents(events)),
  readCounts: async () => normalizeInsightCounts(await countsItem.getValue()),
  writeCounts: (counts) => countsItem.setValue(counts),
  heartbeatDay: { get: heartbeatItem.getValue, set: heartbeatItem.setValue },
  activated: { get: activatedItem.getValue, set: activatedItem.setValue },
  installId: getInstallId,
};
