// no-i18n: Japanese grammar
import type { Rule } from '../checks';

/** A rule as its category's file writes it: the id is put together from the category and its key. */
export type RuleBody = Omit<Rule, 'id' | 'cat'>;

type Forms = Readonly<Record<string, string>>;

/** One spoken stem with each ending, beside the full stem with the same: ちゃった is てしまった. */
export const inflect = (spoken: string, full: string, endings: readonly string[]): Forms =>
  Object.fromEntries(endings.map((ending) => [spoken + ending, full + ending]));

/** Several spoken forms of one standard form. */
export const spellings = (full: string, spoken: readonly string[]): Forms =>
  Object.fromEntries(spoken.map((form) => [form, full]));

/** A pattern that finds exactly the keys of a map, the longest first. */
export const anyOf = (...maps: readonly Forms[]) =>
  `(?:${maps
    .flatMap((map) => Object.keys(map))
    .sort((a, b) => b.length - a.length)
    .join('|')})`;
