// no-i18n: Japanese prefixes
import { katakanaToHiragana } from './kana';

/** Short Chinese glosses by lemma, or by `lemma|reading` where they depend on the reading. */
export type GlossTable = ReadonlyMap<string, readonly string[]>;

export function glossesFor(
  table: GlossTable | null | undefined,
  lemma: string,
  reading: string,
): readonly string[] {
  if (!table) return [];
  // ハンコ is はんこ, and お便り are 便り.
  const plain = lemma.replace(/^[おご](?=.*[一-\u9fff々])/, '');
  const spelling = [lemma, katakanaToHiragana(lemma), plain].find((each) => table.has(each)) ?? '';
  return table.get(`${lemma}|${katakanaToHiragana(reading)}`) ?? table.get(spelling) ?? [];
}
