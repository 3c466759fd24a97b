// The notation in which the built-in rules are written.
import type { Rule } from '../rulesDocument';

/** A rule as its category's file writes it: the id is put together from the category and its key. */
export type RuleBody = Omit<Rule, 'id' | 'cat'>;

/** Spoken forms and the standard form of each. */
export type Forms = Readonly<Record<string, string>>;

const wordsOf = (text: string) => text.split(/\s+/).filter(Boolean);

/** A pattern that finds any of the blank-separated alternatives, which are patterns themselves. */
export const oneOf = (alternatives: string) => `(?:${wordsOf(alternatives).join('|')})`;

/** One row for each standard form, followed by its spoken forms. */
export const table = (rows: string): Forms =>
  Object.fromEntries(
    rows.split('\n').flatMap((row) => {
      const [full = '', ...spoken] = wordsOf(row);
      return spoken.map((form) => [form, full]);
    }),
  );

/** Every form with each ending: ちゃう and ちゃった beside てしまう and てしまった. */
export const inflect = (stems: Forms, endings: string): Forms =>
  Object.fromEntries(
    Object.entries(stems).flatMap(([spoken, full]) =>
      wordsOf(endings).map((ending) => [spoken + ending, full + ending]),
    ),
  );

/**
 * One rule for each word of a family, so that each has a note of its own. The rows are those of
 * `table`; a word with several lines inflects.
 */
export const perWord = <Name extends string>(
  words: Readonly<Record<Name, string>>,
  body: Partial<RuleBody> = {},
  frame = (pattern: string) => pattern,
): Readonly<Record<Name, RuleBody>> =>
  Object.fromEntries(
    Object.entries<string>(words).map(([name, rows]) => {
      const map = table(rows);
      return [name, { ...body, re: frame(anyOf(map)), map, groupBy: 'to' }];
    }),
  ) as Record<Name, RuleBody>;

/** A pattern that finds exactly the spoken forms, the longest first. */
export const anyOf = (...forms: readonly Forms[]) =>
  `(?:${forms
    .flatMap((map) => Object.keys(map))
    .sort((a, b) => b.length - a.length)
    .join('|')})`;
