/*
 * Keeps one stored record from item keys to episode ids and searches it both ways. Writers read
 * the record again inside the queue, so that two changes asked for at once don't undo each other.
 * Readers skip the queue and may miss a write that is still waiting there.
 */
import { isText, membersOf } from '../../../../src/outsideData/checks';
import type { Observable } from '../../../../src/state/observable';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import { storageItem } from '../../../../src/storage/storageItem';
import { followStored } from '../followStored';
import { moveKeys } from '../moveKeys';

/** The episode that each item of a subscription was studied as, by the item's key. */
export type ItemEpisodes = Readonly<Record<string, string>>;

const parseEpisodes = (stored: unknown): ItemEpisodes => membersOf(stored, isText);

const item = storageItem<unknown>('local:itemEpisodes', { fallback: {} });
const queue = createSerialQueue('itemEpisodes');

export const itemEpisodes: Observable<ItemEpisodes> = followStored(item, parseEpisodes);

/** The episodes that belong to subscriptions. */
export const readItemEpisodeIds = async (): Promise<ReadonlySet<string>> =>
  new Set(Object.values(parseEpisodes(await item.getValue())));

export const episodeOfItem = async (itemKey: string): Promise<string | undefined> =>
  parseEpisodes(await item.getValue())[itemKey];

export const linkItemEpisode = (itemKey: string, episodeId: string): Promise<void> =>
  queue(async () => {
    const episodes = parseEpisodes(await item.getValue());
    // A link that stands already costs no write; another episode replaces the old one.
    if (episodes[itemKey] !== episodeId) {
      await item.setValue({ ...episodes, [itemKey]: episodeId });
    }
  });

/** Items go by other keys now. */
export const moveItemEpisodes = (newKeys: ReadonlyMap<string, string>): Promise<void> =>
  queue(async () => {
    const episodes = parseEpisodes(await item.getValue());
    const moved = moveKeys(episodes, newKeys);
    // `moveKeys` answers the very same object when no key was affected, so comparing identity is
    // enough.
    if (moved !== episodes) await item.setValue(moved);
  });

export async function itemKeyForEpisode(episodeId: string): Promise<string | null> {
  const episodes = Object.entries(parseEpisodes(await item.getValue()));
  // Goes through the entries one by one; if several items share the episode, the first in the
  // record wins.
  return episodes.find(([, id]) => id === episodeId)?.[0] ?? null;
}
