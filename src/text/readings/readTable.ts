import type { Condition } from './conditions';
import { textAround, textBefore, textFrom } from './replaceTokens';

function patternCondition(pattern: string): Condition {
  // Keyboards write one or the other.
  const [left = '', right] = pattern.split(/[～\u301c]/);
  if (right === undefined) {
    const topic = new RegExp(pattern);
    return (tokens, at) => topic.test(textAround(tokens, at));
  }
  const before = new RegExp(`(?:${left})$`);
  const after = new RegExp(`^(?:${right})`);
  return (tokens, at, end = at + 1) =>
    after.test(textFrom(tokens, end)) && before.test(textBefore(tokens, at));
}

interface Row {
  readonly cells: readonly string[];
  readonly when: Condition;
}

/**
 * Reads a table. Its rows are `word / … / where`, and # begins a remark. Where a row holds is a pattern
 * in which ～ stands for the word, a pattern without ～ for anything in the line, or a `${condition}` that
 * asks for grammar. Of several conditions all must hold.
 *
 * All rows of a word stand together, and the first that fits wins.
 *
 * @param width How many cells come before the conditions.
 */
export const readTable =
  (width: number) =>
  (texts: TemplateStringsArray, ...parts: readonly (string | Condition)[]): readonly Row[] => {
    const conditions = new Map<string, Condition>();
    const filled = parts.map((part, at) => {
      if (typeof part === 'string') return part;
      conditions.set(`condition ${at}`, part);
      return `condition ${at}`;
    });
    const lines = String.raw(texts, ...filled).split('\n');
    return lines
      .filter((line) => line && !line.startsWith('#'))
      .map((line) => {
        const cells = line.split('/').map((cell) => cell.trim());
        const all = cells
          .slice(width)
          .map((where) => conditions.get(where) ?? patternCondition(where));
        const when: Condition = (...word) => all.every((condition) => condition(...word));
        return { cells: cells.slice(0, width), when };
      });
  };

interface Reading {
  readonly word: string;
  readonly from: readonly string[];
  readonly to: string;
  /** The base form that the word has then, where it is another one. */
  readonly toLemma?: string;
  readonly when: Condition;
}

/**
 * Reads a table of `words / the dictionary's readings / the one that the word has / where`. A row that
 * keeps a reading saves it from those below.
 */
export const readReadings = (...table: Parameters<ReturnType<typeof readTable>>) =>
  readTable(3)(...table).flatMap(({ cells, when }): readonly Reading[] => {
    const [words = '', from = '', result = ''] = cells;
    const [to = '', toLemma] = result.split(' ');
    return words.split(' ').map((word) => ({ word, from: from.split(' '), to, toLemma, when }));
  });
