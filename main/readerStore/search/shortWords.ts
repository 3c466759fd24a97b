import type { Database, SqlRow, SqlValue, Statement } from '../../data/database';

/**
 * Patterns that find a text whatever its capitals. The database itself folds Latin letters without
 * accents only.
 */
function patternsOf(words: string): string[] {
  const lower = words.toLowerCase();
  const [first = '', ...rest] = lower;
  const spellings = [words, lower, lower.toUpperCase(), first.toUpperCase() + rest.join('')];
  const folded = (text: string) => text.replace(/[A-Z]/g, (letter) => letter.toLowerCase());
  return [...new Set(spellings.map(folded))].map((text) => `%${text.replace(/[\\%_]/g, '\\$&')}%`);
}

/**
 * A query for texts that hold some words, without the index. `sql` gets the condition on a column;
 * its own values follow the patterns.
 */
export function createWordQuery(
  db: Database,
  sql: (holds: (column: string) => string) => string,
): (words: string, ...values: SqlValue[]) => SqlRow[] {
  const prepared = new Map<number, Statement>();

  function statementFor(patterns: readonly string[]): Statement {
    const known = prepared.get(patterns.length);
    if (known) return known;
    const holds = (column: string) =>
      `(${patterns.map((_, at) => `${column} like ?${at + 1} escape '\\'`).join(' or ')})`;
    const statement = db.prepare(sql(holds));
    prepared.set(patterns.length, statement);
    return statement;
  }

  return (words, ...values) => {
    const patterns = patternsOf(words);
    return statementFor(patterns).all(...patterns, ...values);
  };
}
