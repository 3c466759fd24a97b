// Guesses a language in Latin script by its small words.
import { LATIN_LANGUAGES } from './functionWords';
import { hasOtherThanLatin, sampleOf } from './languageByLetters';

/** Addresses and labels that stand in texts of any language. */
const NOISE = [
  /(?:https?:\/\/|www\.)\S+/gi,
  /@[\p{L}\p{N}_.-]+/gu,
  /\b(?:eng?|zh|cn|jp|ja|kr|ko|es|fr|de|pt|ar|vi|th|id|ms)\s*sub(?:title)?s?\b/gi,
  /\b(?:official|mv|hd|4k|ep\s*\d+|s\d+e\d+|shorts?)\b/gi,
];

/**
 * A space takes the place of each hit, so that the words around it don't grow together. Labels
 * must go before counting: the "EN" of "EN sub" would otherwise score as the Dutch word "en".
 */
const withoutNoise = (text: string) =>
  NOISE.reduce((rest, noise) => rest.replace(noise, ' '), text);
const wordsOf = (text: string): readonly string[] =>
  text.toLowerCase().match(/\p{Script=Latin}+/gu) ?? [];

const LEAST_WORDS = 3;
/** A word in the title counts as much as two in the description. */
const TITLE_WEIGHT = 2;

/**
 * Candidates are bare codes. "The best of the city" with en and fr: "the", "of", "the" give
 * English 3 hits, 2 of them distinct, and a score of 6; French has 0, so the answer is "en".
 */
export function guessLatinLang(
  candidates: ReadonlySet<string>,
  title: string,
  desc: string,
): string | null {
  const possible = [...LATIN_LANGUAGES].filter(([lang]) => candidates.has(lang));
  const sample = sampleOf(desc);
  if (possible.length === 0 || hasOtherThanLatin(`${title}\n${sample}`)) return null;
  const [name, about] = [withoutNoise(title), withoutNoise(sample)];
  const [nameWords, aboutWords] = [wordsOf(name), wordsOf(about)];
  if (nameWords.length + aboutWords.length < LEAST_WORDS) return null;

  const scores = possible.map(([lang, { words, diacritics }]) => {
    const isHit = (word: string) => words.has(word);
    const [inName, inAbout] = [nameWords.filter(isHit), aboutWords.filter(isHit)];
    const distinct = new Set([...inName, ...inAbout]).size;
    const countMarks = (text: string) => (diacritics && text.match(diacritics)?.length) || 0;
    // An accented letter gives 1 point in the title and 0.5 in the description, up to 4 in all,
    // and nothing unless a listed word was found too.
    const marks = 0.5 * (TITLE_WEIGHT * countMarks(name) + countMarks(about));
    const bonus = distinct > 0 ? Math.min(4, marks) : 0;
    return { lang, distinct, score: TITLE_WEIGHT * inName.length + inAbout.length + bonus };
  });
  const [best, second] = scores.toSorted((a, b) => b.score - a.score);
  if (!best || best.distinct < 2 || best.score < 3) return null;
  const rival = second?.score ?? 0;
  // 6 against 4 is clear; 3 against 2 leads by too little, and 10 against 8 fails the ratio.
  const isClear = rival === 0 || (best.score >= 1.5 * rival && best.score - rival >= 2);
  return isClear ? best.lang : null;
}
