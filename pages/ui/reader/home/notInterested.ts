import { isRecord } from '../../../../src/outsideData/checks';
import type { ReaderItem } from '../../../../src/reader/records';
import { storageItem } from '../../../../src/storage/storageItem';
import { createEditedValue, type EditedValue } from '../../stores/editedValue';

/** What the learner doesn't want to see in the waterfall. */
export interface NotInterested {
  /** Item keys, in the order in which they were hidden. */
  readonly hidden: readonly string[];
  /** How much less there is to be of a source, by its key. */
  readonly sources: Readonly<Record<string, number>>;
}

export const NOTHING_HIDDEN: NotInterested = { hidden: [], sources: {} };

function readNotInterested(stored: unknown): NotInterested {
  if (!isRecord(stored)) return NOTHING_HIDDEN;
  const { hidden, sources } = stored;
  const isLevel = ([, level]: [string, unknown]) => Number.isInteger(level) && Number(level) > 0;
  return {
    hidden: Array.isArray(hidden) ? hidden.filter((key) => typeof key === 'string') : [],
    sources: isRecord(sources)
      ? (Object.fromEntries(Object.entries(sources).filter(isLevel)) as NotInterested['sources'])
      : {},
  };
}

/** Leaves out what was hidden, and of each source the more the more often that was done. */
export function withoutHidden<Item extends Pick<ReaderItem, 'key' | 'sourceKey'>>(
  items: readonly Item[],
  { hidden, sources }: NotInterested,
): readonly Item[] {
  if (hidden.length === 0 && Object.keys(sources).length === 0) return items;
  const isHidden = new Set(hidden);
  const seen = new Map<string, number>();
  return items.filter(({ key, sourceKey }) => {
    if (isHidden.has(key)) return false;
    const before = seen.get(sourceKey) ?? 0;
    seen.set(sourceKey, before + 1);
    return before % ((sources[sourceKey] ?? 0) + 1) === 0;
  });
}

export const markNotInterested =
  (itemKey: string, sourceKey: string) =>
  ({ hidden, sources }: NotInterested): NotInterested => ({
    hidden: [...hidden, itemKey],
    sources: { ...sources, [sourceKey]: (sources[sourceKey] ?? 0) + 1 },
  });

/** Takes one `markNotInterested` back. */
export const unmarkNotInterested =
  (itemKey: string, sourceKey: string) =>
  ({ hidden, sources }: NotInterested): NotInterested => {
    const { [sourceKey]: level = 0, ...others } = sources;
    return {
      hidden: hidden.filter((key) => key !== itemKey),
      sources: level > 1 ? { ...others, [sourceKey]: level - 1 } : others,
    };
  };

const stored = storageItem<unknown>('local:feedPrefs', { fallback: NOTHING_HIDDEN });

export const createNotInterested = (): EditedValue<NotInterested> =>
  createEditedValue({
    initial: NOTHING_HIDDEN,
    load: async () => readNotInterested(await stored.getValue()),
    save: stored.setValue,
    // no-i18n: written to the log
    problem: '不感兴趣的没读到或没存上：',
  });
