/*
 * Gathers what cards need to know about covers and episodes into one object, which they reach
 * through a React context. Colours come from a batch loader that is read as an external store, and
 * counts from a map that a serial queue fills. The hooks read what is known while rendering;
 * missing colours are requested in an effect, and counts only after a pause. As the object
 * outlives single cards, a card drawn again finds earlier results at once.
 */
import { createContext, useContext, useEffect, useSyncExternalStore } from 'react';
import type { Bridge } from '../../../src/bridge/channels';
import type { Hsl } from '../../../src/reader/records';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { useLoaded } from '../kit';
import { analyseInSteps } from './analyseInSteps';
import { type BatchLoader, createBatchLoader } from './batchLoader';
import { cardColor } from './cardColor';
import type { LastQuotes } from './useQuotes';

/** What cards learn about their covers and episodes, once in the life of the page. */
export interface CardFacts {
  readonly colors: BatchLoader<Hsl>;
  readonly points: PointCounts;
  readonly lastQuotes: LastQuotes;
}

interface PointCounts {
  find(itemKey: string): number | undefined;
  /** Counts one episode at a time. Answers nothing where it is no longer wanted by then. */
  count(itemKey: string, lang: string, isWanted: () => boolean): Promise<number | undefined>;
}

export const createCardFacts = (
  reader: Pick<Bridge['reader'], 'colors' | 'transcriptLines'>,
): CardFacts => ({
  colors: createBatchLoader(async (urls) => {
    const colors = Object.entries(await reader.colors(urls));
    // Covers without a colour are left out, and the loader then holds null for them instead of
    // undefined.
    return new Map(colors.flatMap(([url, color]) => (color ? [[url, color]] : [])));
  }),
  points: createPointCounts(reader),
  lastQuotes: { current: null },
});

function createPointCounts(reader: Pick<Bridge['reader'], 'transcriptLines'>): PointCounts {
  const counts = new Map<string, number>();
  // One queue for all episodes, so that many cards appearing together don't analyse their
  // transcripts side by side.
  const inTurn = createSerialQueue();

  async function countNow(itemKey: string, lang: string): Promise<number> {
    const lines = await reader.transcriptLines(itemKey);
    // The index serves as id, so lines with the same text stay apart.
    const loose = lines.map(({ text }, index) => ({ id: String(index), text, lang }));
    let count = 0;
    for await (const { byId } of analyseInSteps(loose)) {
      for (const { hits } of byId.values()) count += hits.length;
    }
    return count;
  }

  return {
    find: (itemKey) => counts.get(itemKey),
    count: (itemKey, lang, isWanted) =>
      inTurn(async () => {
        // Asked when its turn comes, as the card may be gone by then. A count that has begun isn't
        // stopped, and its result is kept.
        if (!isWanted()) return undefined;
        // An earlier turn may have counted the same episode, so the map is read again here. A
        // count of 0 is kept too, while a failed one throws before anything is stored.
        const count = counts.get(itemKey) ?? (await countNow(itemKey, lang));
        counts.set(itemKey, count);
        return count;
      }),
  };
}

/** Without it, cards are plain. */
export const CardFactsContext = createContext<CardFacts | null>(null);

/**
 * A subscribe function for cards without a provider. It stands outside the hook to stay the same
 * function, or React would subscribe anew after each render.
 */
const nothing = () => () => undefined;

/** The ground of a card, by its cover and the name of its show. */
export function useCardTint(image: string | null | undefined, name: string): string | undefined {
  const colors = useContext(CardFactsContext)?.colors;
  // Undefined means not known yet and leaves the card without a tint. Null means no image or no
  // colour found, and goes on to cardColor with the name.
  const known = useSyncExternalStore(colors?.subscribe ?? nothing, () =>
    image ? colors?.get(image) : null,
  );
  useEffect(() => {
    if (image) colors?.request([image]);
  }, [colors, image]);
  return known === undefined ? undefined : cardColor(known, name);
}

function watchHidden(listener: () => void) {
  document.addEventListener('visibilitychange', listener);
  return () => document.removeEventListener('visibilitychange', listener);
}

/** Cards that only pass by start nothing. */
const LINGER_MS = 300;

/** How many colloquial expressions an episode holds; 0 until that is known. */
export function usePointCount(itemKey: string, lang: string, isEnabled: boolean): number {
  const points = useContext(CardFactsContext)?.points;
  const known = points?.find(itemKey);
  const isHidden = useSyncExternalStore(watchHidden, () => document.hidden);
  // Part of the dependencies below, so hiding the page calls off a waiting count and showing it
  // again starts a new one.
  const isWanted = isEnabled && known === undefined && !isHidden;
  const counted = useLoaded(
    async (isShown) => (isWanted ? points?.count(itemKey, lang, isShown) : undefined),
    [points, itemKey, lang, isWanted],
    { of: itemKey, waitMs: LINGER_MS, problem: '[Tessaline] 数口语点失败：' },
  );
  // Filling the map redraws nothing; the loaded value does. On that render the map has the count,
  // isWanted turns false, and known carries the number on.
  return known ?? counted ?? 0;
}
