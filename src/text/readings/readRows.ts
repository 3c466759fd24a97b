import type { Condition } from './conditions';
import { textAfter, textAround, textBefore } from './fix';

interface Row {
  readonly word: string;
  readonly from: readonly string[];
  readonly to: string;
  /** The base form that the word has then, where it is another one. */
  readonly toLemma?: string;
  readonly when: Condition;
}

function patternCondition(pattern: string): Condition {
  const [left = '', right] = pattern.split('～');
  if (right === undefined) {
    const topic = new RegExp(pattern);
    return (tokens, at) => topic.test(textAround(tokens, at));
  }
  const before = new RegExp(`(?:${left})$`);
  const after = new RegExp(`^(?:${right})`);
  return (tokens, at) => after.test(textAfter(tokens, at)) && before.test(textBefore(tokens, at));
}

/**
 * Reads a table of readings. Its rows are `words / the dictionary's readings / the one that the word
 * has / where`: ～ stands for the word in the text around it, a pattern without ～ may be anywhere in the
 * line, and what asks for grammar stands there as `${condition}`. Of several conditions all must hold.
 *
 * All rows of a word stand together, and the first that fits wins: one that keeps a reading saves it
 * from those below.
 */
export function readRows(
  texts: TemplateStringsArray,
  ...parts: readonly (string | Condition)[]
): readonly Row[] {
  const conditions = new Map<string, Condition>();
  const filled = parts.map((part, at) => {
    if (typeof part === 'string') return part;
    conditions.set(`condition ${at}`, part);
    return `condition ${at}`;
  });
  const lines = String.raw(texts, ...filled)
    .trim()
    .split('\n');
  return lines.flatMap((line) => {
    const [words = '', from = '', result = '', ...where] = line
      .split('/')
      .map((part) => part.trim());
    const [to = '', toLemma] = result.split(' ');
    const all = where.map((each) => conditions.get(each) ?? patternCondition(each));
    const when: Condition = (tokens, at) => all.every((condition) => condition(tokens, at));
    return words.split(' ').map((word) => ({ word, from: from.split(' '), to, toLemma, when }));
  });
}
