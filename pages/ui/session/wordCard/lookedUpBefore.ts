import { formatClock } from '../../../../src/core/minutesAndSeconds';
import { type LookupSpot, recordLookup, savedWordId } from '../../../../src/saved';
import { localizeEpisodeTitle } from '../../../../src/text/annotation';
import type { WordDraft } from './japaneseCard';

/** The card tells of lookups from this one on. */
const FIRST_TOLD = 2;

export interface SeenBefore {
  /** What the card tells about earlier lookups. */
  readonly seen: { readonly count: number; readonly last?: string };
  readonly lastSpot: LookupSpot | null;
}

/** Counts a lookup. Answers nothing the first time, and where the count could not be kept. */
export async function countLookup(
  word: WordDraft & { readonly lang?: string },
  here: Omit<LookupSpot, 'at'>,
): Promise<SeenBefore | undefined> {
  try {
    const id = savedWordId(word.lemma, word.reading);
    const { count, last } = await recordLookup({ id, ...word }, here);
    if (count < FIRST_TOLD) return undefined;
    const isPlace = last !== null && last.platform !== 'web' && last.ms >= 0;
    if (!isPlace) return { seen: { count }, lastSpot: null };
    const isHere = last.platform === here.platform && last.episodeId === here.episodeId;
    const title = isHere ? '' : `${localizeEpisodeTitle(last.title)} · `;
    return { seen: { count, last: title + formatClock(last.ms) }, lastSpot: last };
  } catch (error) {
    console.warn('[Tessaline] 查词记录没有存上：', error);
    return undefined;
  }
}
