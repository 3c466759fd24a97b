// The application page's way to the dictionary, which the service page keeps.
import { callBackground } from '../../background/callBackground';
import { hasKanji, isHiragana } from '../kana';
import { bestKana, type JmdictEntry, type LookupQuery } from './jmdict';

/** One entry or null for each query, in their order. */
export async function lookupMany(
  queries: readonly LookupQuery[],
  send = callBackground,
): Promise<readonly (JmdictEntry | null)[]> {
  const found = await send({ type: 'LOOKUP_MANY', queries });
  if (!Array.isArray(found)) throw new Error('后台没有回应');
  return found;
}

export const lookupOne = async (
  query: LookupQuery,
  send = callBackground,
): Promise<JmdictEntry | null> => (await lookupMany([query], send))[0] ?? null;

/** The reading of a word's dictionary form; empty where only the dictionary could tell it. */
export function lookupReadingOf(
  { surface, lemma, reading }: { surface: string; lemma: string; reading: string },
  entry?: JmdictEntry | null,
): string {
  if (entry) {
    // 嘘 reads うそ, although many write ウソ.
    const kana = hasKanji(surface)
      ? entry.kana.toSorted((a, b) => Number(isHiragana(b)) - Number(isHiragana(a)))
      : entry.kana;
    return bestKana({ kana }, reading) ?? '';
  }
  return hasKanji(surface) && lemma === surface ? reading : '';
}
