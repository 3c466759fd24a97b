// A word with what the tagger says about it.
import type { Tags } from '../englishTagger';

/** Noun, verb, adjective, adverb. */
export type Kind = 'n' | 'v' | 'a' | 'r';

/** The tags that matter, the telling ones first. */
const TAGS = [
  'Auxiliary',
  'Modal',
  'Copula',
  'Gerund',
  'PastTense',
  'Verb',
  'Adjective',
  'Adverb',
  'Particle',
  'Preposition',
  'Conjunction',
  'Expression',
  'Possessive',
  'Pronoun',
  'Determiner',
  'Plural',
  'ProperNoun',
  'Noun',
  'Value',
];

export interface Word {
  readonly text: string;
  readonly tags: Tags;
}

/** Stands for the word where there is none. */
export const END = 'END';

export function tagOf(word: Word | undefined): string {
  if (!word) return END;
  if (/^t?here$/.test(word.text)) return 'Adverb';
  return TAGS.find((tag) => word.tags.has(tag)) ?? '-';
}
