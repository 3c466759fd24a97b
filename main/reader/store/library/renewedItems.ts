import { soundPlace } from '../../../../src/reader/keys';
import type { ItemMove } from '../../../../src/reader/records';
import { UNTITLED } from '../../../../src/reader/untitled';

export interface ItemTraits {
  readonly key: string;
  readonly publishedAt: number | null;
  readonly audioUrl: string | null;
  readonly title: string;
}

type Trait = ItemTraits & { readonly sound: string | null };

const traitsOf = (items: readonly ItemTraits[]): readonly Trait[] =>
  items.map((item) => ({ ...item, sound: item.audioUrl && soundPlace(item.audioUrl) }));

/** Finds the items of a list that may be the same as a given one. */
function createFinder(items: readonly Trait[], keepsItems: boolean) {
  const byTime = Map.groupBy(items, ({ publishedAt }) => publishedAt);
  const bySound = Map.groupBy(items, ({ sound }) => sound);
  return ({ publishedAt, sound, title }: Trait): ReadonlySet<Trait> => {
    const ofTime = publishedAt === null ? [] : (byTime.get(publishedAt) ?? []);
    const ofSound = sound === null ? [] : (bySound.get(sound) ?? []);
    return new Set([
      ...ofTime.filter(
        (item) =>
          (sound !== null && item.sound === sound) || (title !== UNTITLED && item.title === title),
      ),
      // A feed of nothing but the latest news always gives it the same name and address.
      ...(keepsItems ? ofSound.filter((item) => item.title === title) : []),
    ]);
  };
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
  const [stored, listed] = [traitsOf(storedItems), traitsOf(listedItems)];
  const likeStored = createFinder(stored, keepsItems);
  const likeListed = createFinder(listed, keepsItems);
  return listed.flatMap((item) => {
    const [old, ...others] = likeStored(item);
    const isClear = old && others.length === 0 && likeListed(old).size === 1;
    if (!isClear || isStored.has(item.key) || isListed.has(old.key)) return [];
    return { from: old.key, to: item.key };
  });
}
