import { katakanaToHiragana } from '../kana';

/** Short Chinese glosses by lemma, or by `lemma|reading` where they depend on the reading. */
export type GlossTable = ReadonlyMap<string, readonly string[]>;

export function glossesFor(
  table: GlossTable | null | undefined,
  lemma: string,
  reading: string,
): readonly string[] {
  return table?.get(`${lemma}|${katakanaToHiragana(reading)}`) ?? table?.get(lemma) ?? [];
}
