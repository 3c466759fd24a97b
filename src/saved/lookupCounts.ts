import type { ReferenceTime } from '../core/times';
import { truncateTitle } from '../core/truncate';
import { isRecord } from '../outsideData/checks';
import { createStoredList } from '../storage/storedList';

const MOST_WORDS = 5000;
const KEPT_SPOTS = 3;

/** Where a word was looked up. */
export interface LookupSpot {
  /** `web` for a web page. */
  readonly platform: string;
  readonly episodeId: string;
  readonly title: string;
  /** Time in the episode. */
  readonly ms: ReferenceTime;
  readonly cueIndex: number;
  /** ISO 8601. */
  readonly at: string;
}

export interface LookupRecord {
  readonly id: string;
  readonly lemma: string;
  readonly reading: string;
  readonly pos: string;
  readonly gloss: string;
  readonly lang?: string;
  readonly count: number;
  /** The last places, the newest first. */
  readonly spots: readonly LookupSpot[];
}

const isSpot = (stored: unknown) =>
  isRecord(stored) && typeof stored.episodeId === 'string' && typeof stored.at === 'string';

const isLookupRecord = (stored: unknown): stored is LookupRecord =>
  isRecord(stored) &&
  typeof stored.id === 'string' &&
  typeof stored.lemma === 'string' &&
  Number.isFinite(stored.count) &&
  Array.isArray(stored.spots) &&
  stored.spots.every(isSpot);

/** The word looked up last stands first. */
const words = createStoredList('lookups', (stored) => (isLookupRecord(stored) ? stored : null));

/** Web pages can share an id, so there the title decides too. */
const isSameSpot = (a: LookupSpot, b: LookupSpot) =>
  a.platform === b.platform &&
  a.episodeId === b.episodeId &&
  a.ms === b.ms &&
  (a.platform !== 'web' || a.title === b.title);

export interface LookupCount {
  readonly count: number;
  /** Where the word was looked up the time before. */
  readonly last: LookupSpot | null;
}

/** Counts a lookup; the same word at the same place counts once. */
export const recordLookup = (
  word: Omit<LookupRecord, 'count' | 'spots'>,
  spot: Omit<LookupSpot, 'at'>,
  now = new Date(),
): Promise<LookupCount> =>
  words.inTurn(async () => {
    const [{ count = 0, spots = [] } = {}] = await words.find([word.id]);
    const [latest, earlier] = spots;
    const newSpot = { ...spot, title: truncateTitle(spot.title), at: now.toISOString() };
    if (latest && isSameSpot(latest, newSpot)) return { count, last: earlier ?? null };

    const counted = { ...word, count: count + 1, spots: [newSpot, ...spots].slice(0, KEPT_SPOTS) };
    await words.edit({ put: [counted], most: MOST_WORDS });
    return { count: counted.count, last: latest ?? null };
  });

/** For episodes of this machine that have other ids now. */
export const moveLookups = (newIds: ReadonlyMap<string, string>): Promise<void> =>
  words.inTurn(async () => {
    const isMoved = ({ platform, episodeId }: LookupSpot) =>
      platform === 'local' && newIds.has(episodeId);
    const put = (await words.read())
      .filter(({ spots }) => spots.some(isMoved))
      .map((word) => ({
        ...word,
        spots: word.spots.map((spot) =>
          isMoved(spot) ? { ...spot, episodeId: newIds.get(spot.episodeId) ?? '' } : spot,
        ),
      }));
    if (put.length > 0) await words.edit({ put, most: MOST_WORDS });
  });
