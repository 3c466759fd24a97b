/** Rows under each of their words, in their order. */
export function groupByWord<Row>(
  rows: readonly Row[],
  wordsOf: (row: Row) => readonly string[],
): ReadonlyMap<string, readonly Row[]> {
  const grouped = new Map<string, Row[]>();
  for (const row of rows) {
    for (const word of wordsOf(row)) {
      const known = grouped.get(word);
      if (known) known.push(row);
      else grouped.set(word, [row]);
    }
  }
  return grouped;
}
