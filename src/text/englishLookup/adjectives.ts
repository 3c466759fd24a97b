// The first of several adjectives: "a fine, thick piece", "a cold, wet day".
import { tagOf, type Word } from './taggedWord';

const LETTERS: Readonly<Record<string, string>> = {
  Adverb: 'R',
  Determiner: 'D',
  Noun: 'N',
  Plural: 'S',
  Possessive: 'D',
  Preposition: 'P',
};

/** Poor: "he has a cold, poor thing". */
const NO_QUALITY = /^(?:poor|dear)$/;

function letterOf({ text, tags }: Word, tag: string): string {
  if (/^(?:and|but|or)$/.test(text)) return '&';
  if (NO_QUALITY.test(text)) return '-';
  if (tags.has('Adjective')) return 'A';
  if (/\w(?:ed|ing)$/.test(text)) return 'V';
  // A stormy night, a family.
  if (/\w(?:[^aeiou]y|ful|ish|less|ous)$/.test(text) && tag === 'Noun') return 'Q';
  return LETTERS[tag] ?? '-';
}

/**
 * More adjectives and their thing. But "flinging flowers" does something, and in "a cold, sore throat
 * and fever" things are listed.
 */
const OTHERS = /^.,(?:R*(?:[AQ]|V(?!S)),?&?)+[NQSV]+(?![NS]|&[NS](?:[,|]|$))/;
/** "In short, good people", "of brass, ivory and white stone", "go far, old boy". */
const NO_PLACE = /(?:^|[,|])P.$|[NS],.$|[^AD,][^ANQV]$/;

/** `marks` are those behind each word. */
export function isFirstOfAdjectives(
  words: readonly Word[],
  at: number,
  marks: readonly string[],
): boolean {
  const letters = words.map((word) => letterOf(word, tagOf(word)));
  const shape = (from: number, to: number) =>
    letters
      .slice(from, to)
      .map(
        (letter, place) =>
          letter + (marks[from + place] ?? '').replace(/[\s-]+/g, '').replace(/[^,]+/, '|'),
      )
      .join('');
  return OTHERS.test(shape(at, words.length)) && !NO_PLACE.test(shape(0, at) + letters[at]);
}
