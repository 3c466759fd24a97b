// Which English sense of a Japanese word says the same as a Chinese word?
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { gunzipSync } from 'node:zlib';
import { glossesOf, readCedict } from './cedict';

type Sense = readonly string[];

const dictionary = fileURLToPath(new URL('../../dict/en-zh.json.gz', import.meta.url));

/**
 * A gloss made up of these alone, such as "to get off", has no words and no roots left, so it can
 * score only when it is looked up as a whole.
 */
const EMPTY_WORDS = new Set(
  (
    'a an the of to in on at for by with from as or and be is are was it its one ones oneself ' +
    "someone somebody something sb sth thing things person people who which that this one's his " +
    'her their your esp eg etc ie usu do does not up out off into over have has get make'
  ).split(' '),
);

/**
 * Only the innermost brackets go: "a (b (c) d)" loses just "(c)". The space put in their place
 * keeps the words on either side apart.
 */
const withoutNotes = (text: string) => text.replace(/[（(][^（）()]*[）)]/g, ' ').trim();

const wordsOf = (text: string): string[] =>
  (text.toLowerCase().match(/[a-z][a-z'-]*/g) ?? []).filter((word) => !EMPTY_WORDS.has(word));

/**
 * "hoping", "hopes" and "hope" all become "hop"; "carries" first becomes "carri" and then "carry",
 * so that it meets "carry" itself.
 */
const rootsOf = (text: string): string[] =>
  wordsOf(text).map((word) => word.replace(/(?:ing|ed|es|e|s)$/, '').replace(/ie?$/, 'y'));

/** How much it tells that two texts share one of their parts: the rarer, the more. */
function weightsOf(texts: Iterable<Iterable<string>>): (part: string) => number {
  const counts = new Map<string, number>();
  let all = 0;
  for (const parts of texts) {
    all++;
    for (const part of new Set(parts)) counts.set(part, (counts.get(part) ?? 0) + 1);
  }
  // Of 1000 texts, a part found in 7 weighs ln(1000 / 10), about 4.6. The 3 keeps a part that was
  // never met finite and stops very rare ones from outweighing the rest.
  return (part) => Math.log(all / ((counts.get(part) ?? 0) + 3));
}

/** What English words are in Chinese, by our own dictionary. */
function readTranslations(): ReadonlyMap<string, readonly string[]> {
  const { entries } = JSON.parse(gunzipSync(readFileSync(dictionary)).toString()) as {
    entries: Record<string, { readonly t: readonly string[] }>;
  };
  // "n. 车牌，牌照" gives 车牌 and 牌照. Notes go before the split, so a comma inside brackets doesn't cut
  // a translation in two.
  return new Map(
    Object.entries(entries).map(([word, { t }]) => [
      word,
      t.flatMap((text) => withoutNotes(text.replace(/^[a-z.]+ /, '')).split(/[；，,]\s*/)),
    ]),
  );
}

export interface SenseMatcher {
  /**
   * The place of the sense that says it best, if any does.
   *
   * @param beside What the nouns are in English that the word goes with: hair for 髪を伸ばす.
   * @param isUsual The word mostly means this, as it mostly has its first sense.
   */
  find(
    chinese: string,
    senses: readonly Sense[],
    beside: Sense,
    isUsual: boolean,
  ): number | undefined;
}

/**
 * Reads both dictionaries and weighs their parts once; each later search uses these same tables,
 * so one matcher should serve many words.
 */
export async function senseMatcher(): Promise<SenseMatcher> {
  const translations = readTranslations();
  const characterWeight = weightsOf(Array.from(translations.values(), (texts) => texts.join('')));
  const explained = new Map<string, string[]>();
  for (const row of await readCedict()) {
    explained.set(row[1], [...(explained.get(row[1]) ?? []), ...glossesOf(row)]);
  }
  const rootWeight = weightsOf(Array.from(explained.values(), (texts) => rootsOf(texts.join(' '))));

  /** 中途离开 is 中途 and 离开. */
  function partsOf(chinese: string): readonly string[] {
    if (!chinese) return [];
    let end = chinese.length;
    // Takes the longest known beginning. A single character is taken even if it is unknown, so the
    // rest gets shorter with each call and the recursion ends.
    while (end > 1 && !explained.has(chinese.slice(0, end))) end--;
    return [chinese.slice(0, end), ...partsOf(chinese.slice(end))];
  }

  /** The English words that explain it, and how well. */
  function rootsFor(chinese: string): ReadonlyMap<string, number> {
    const roots = new Map<string, number>();
    const parts = partsOf(chinese);
    for (const part of parts) {
      const share = parts.length === 1 ? 1 : part.length > 1 ? 0.8 : 0.5;
      for (const [place, text] of (explained.get(part) ?? []).entries()) {
        const found = rootsOf(withoutNotes(text));
        // The third gloss of a word known as a whole, with four roots, gives each of them 1 / 1.2
        // / 2, about 0.42. Without roots the division yields Infinity, but then the loop below has
        // nothing to store.
        const weight = share / (1 + place / 10) / Math.sqrt(found.length);
        for (const root of found) roots.set(root, Math.max(weight, roots.get(root) ?? 0));
      }
    }
    return roots;
  }

  // The weight of the shared characters as a part of all: 1 for the same characters in whatever
  // order, a third for 车牌 and 牌照 if all three weigh alike.
  function likeness(one: string, other: string): number {
    const sum = (characters: ReadonlySet<string>) =>
      [...characters].reduce((total, each) => total + characterWeight(each), 0);
    const [first, second] = [new Set(one), new Set(other)];
    return sum(first.intersection(second)) / sum(first.union(second));
  }

  function scoreOf(chinese: string, roots: ReadonlyMap<string, number>, gloss: string): number {
    const text = withoutNotes(gloss).toLowerCase();
    const words = wordsOf(text);
    const likest = (english: string) =>
      Math.max(0, ...(translations.get(english) ?? []).map((each) => likeness(chinese, each)));
    const whole = likest(text.replace(/^(?:to be|to|an?|the) /, ''));
    const part = Math.max(0, ...words.map(likest)) / Math.sqrt(words.length || 1);
    const found = new Set(rootsOf(text));
    const shared = [...found].map((root) => (roots.get(root) ?? 0) * rootWeight(root));
    const overlap = shared.reduce((total, each) => total + each, 0) / Math.sqrt(found.size || 1);
    // A gloss that matches as a whole beats one that matches by a single word; shared roots add a
    // little to either.
    return Math.max(1.2 * whole, 0.8 * part) + overlap / 8;
  }

  return {
    find(text, senses, beside, isUsual) {
      // With a first sense at 0.3 and a second at 0.55, the first wins if usual (0.6) and loses
      // otherwise (0.375).
      const [least, leadOfFirst] = isUsual ? [0.5, 2] : [0.35, 1.25];
      const chinese = withoutNotes(text).replaceAll('…', '');
      const roots = rootsFor(chinese);
      const nouns = new Set(rootsOf(withoutNotes(beside.join(' '))));
      const ranked = senses
        .map((glosses, at) => {
          const scores = glosses.map(
            (gloss, place) => scoreOf(chinese, roots, gloss) / (1 + place / 7),
          );
          const named = new Set(rootsOf(glosses.join(' '))).intersection(nouns).size;
          // One shared noun adds 0.45, two add 0.6, and four or more add 0.9.
          const score = Math.max(...scores) + (named && Math.min(0.9, 0.3 + named * 0.15));
          return { at, score: at === 0 ? score * leadOfFirst : score };
        })
        .sort((a, b) => b.score - a.score);
      const [best] = ranked;
      // The place may be 0, so callers must compare with undefined. Without senses there is no
      // best one either.
      return best && best.score > least ? best.at : undefined;
    },
  };
}
