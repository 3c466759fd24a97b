// Which entry is meant where several share a form: the lookup takes the first of the common ones.
import { readAnalyserWords } from './ipadic';
import type { RawEntry } from './jmdict';

export const RARE = 20_000;
/** A word that is usually written in kana is likelier meant by its kana than one that is not. */
export const KANA_BONUS = 10_000;

/** Costs of spellings by form and reading; unknown ones count as rare. */
export function spellingCosts() {
  const costs = new Map<string, number>();
  for (const word of readAnalyserWords()) {
    if (word.lemma !== '*' && word.lemma !== word.surface) continue;
    if (word.kind === '固有名詞') continue;
    for (const key of [word.surface, `${word.surface}|${word.reading}`]) {
      costs.set(key, Math.min(word.cost, costs.get(key) ?? Number.POSITIVE_INFINITY));
    }
  }
  return (spelling: string, kana: string) =>
    costs.get(`${spelling}|${toKatakana(kana)}`) ??
    (spelling === kana ? costs.get(kana) : undefined) ??
    RARE;
}
export type SpellingCost = ReturnType<typeof spellingCosts>;

const toKatakana = (text: string) =>
  text.replace(/[ぁ-ゖ]/g, (kana) => String.fromCharCode(kana.charCodeAt(0) + 0x60));

/** Where two common entries share kanji, the usual reading goes first: 甘い is あまい, not うまい. */
export function likeliestFirst(
  found: readonly { readonly entry: RawEntry; readonly cost: number }[],
  costOf: SpellingCost,
): RawEntry[] {
  const ranked = found.map(({ entry, cost }) => ({ entry, rank: cost }));
  const byKanji = new Map<string, typeof ranked>();
  for (const item of ranked) {
    if (!item.entry[4]) continue;
    for (const kanji of item.entry[0]) {
      const sharers = byKanji.get(kanji);
      if (sharers) sharers.push(item);
      else byKanji.set(kanji, [item]);
    }
  }
  for (const [kanji, sharers] of byKanji) {
    const costIn = ({ entry }: (typeof ranked)[number]) =>
      Math.min(...entry[1].map((kana) => costOf(kanji, kana)));
    const usual = sharers.reduce((best, item) => (costIn(item) < costIn(best) ? item : best));
    const first = Math.min(...sharers.map((item) => item.rank));
    if (usual.rank > first) usual.rank = first - 1;
  }
  return ranked.sort((a, b) => a.rank - b.rank).map(({ entry }) => entry);
}
