import { katakanaToHiragana } from '../kana';

/** Short Chinese glosses by lemma, or by `lemma|reading` where they depend on the reading. */
export type GlossTable = Readonly<Record<string, readonly string[]>>;

export function glossesFor(
  table: GlossTable | null | undefined,
  lemma: string,
  reading: string,
): readonly string[] {
  const find = (key: string) => (table && Object.hasOwn(table, key) ? table[key] : undefined);
  return find(`${lemma}|${katakanaToHiragana(reading)}`) ?? find(lemma) ?? [];
}
