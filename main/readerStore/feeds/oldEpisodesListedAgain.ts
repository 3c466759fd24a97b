import type { ItemMove } from '../../../src/reader/records';
import { soundPlace } from '../../../src/reader/sameEpisode';
import { UNTITLED } from '../../../src/reader/untitled';

export interface ItemTraits {
  readonly key: string;
  readonly publishedAt: number | null;
  readonly audioUrl: string | null;
  readonly title: string;
}

/** Whether an id stands for another item than before. */
export const isReplaced = (old: ItemTraits, listed: ItemTraits): boolean =>
  old.title !== listed.title &&
  old.publishedAt !== null &&
  listed.publishedAt !== null &&
  old.publishedAt !== listed.publishedAt &&
  old.audioUrl !== null &&
  listed.audioUrl !== null &&
  soundPlace(old.audioUrl) !== soundPlace(listed.audioUrl);

/** What tells an item from others of its feed, whatever key it goes by. */
function signsOf(
  { publishedAt, audioUrl, title }: ItemTraits,
  keepsItems: boolean,
): readonly string[] {
  const time = publishedAt === null ? [] : [`at ${publishedAt}`];
  const sound = audioUrl === null ? [] : [soundPlace(audioUrl)];
  return [
    ...time.flatMap((at) => sound.map((place) => `${at} ${place}`)),
    ...time.flatMap((at) => (title === UNTITLED ? [] : `${at} called ${title}`)),
    // A feed of nothing but the latest news always gives it the same name and address.
    ...(keepsItems ? sound.map((place) => `${place} called ${title}`) : []),
  ];
}

/** Finds the items of a list that may be the same as a given one; of many, only some. */
function createFinder(items: readonly ItemTraits[], keepsItems: boolean) {
  const bySign = new Map<string, ItemTraits[]>();
  for (const item of items) {
    for (const sign of signsOf(item, keepsItems)) {
      const like = bySign.get(sign) ?? [];
      // Thousands may look the same, and two are enough to leave it open.
      if (like.length < 2) bySign.set(sign, [...like, item]);
    }
  }
  return (item: ItemTraits): ReadonlySet<ItemTraits> =>
    new Set(signsOf(item, keepsItems).flatMap((sign) => bySign.get(sign) ?? []));
}

/**
 * Items that a feed lists under another key than before: it gave them new ids, or corrected their
 * dates. Where it isn't clear which is which, they count as new ones.
 */
export function findRenewed(
  storedItems: readonly ItemTraits[],
  listedItems: readonly ItemTraits[],
): readonly ItemMove[] {
  const isStored = new Set(storedItems.map(({ key }) => key));
  const isListed = new Set(listedItems.map(({ key }) => key));
  if (isStored.isSupersetOf(isListed) || isListed.isSupersetOf(isStored)) return [];
  const keepsItems = !isStored.isDisjointFrom(isListed);
  const likeStored = createFinder(storedItems, keepsItems);
  const likeListed = createFinder(listedItems, keepsItems);
  return listedItems.flatMap((item) => {
    const [old, ...others] = likeStored(item);
    const isClear = old && others.length === 0 && likeListed(old).size === 1;
    if (!isClear || isStored.has(item.key) || isListed.has(old.key)) return [];
    return { from: old.key, to: item.key };
  });
}
