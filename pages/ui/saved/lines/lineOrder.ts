// In which order the saved lines stand, and the kinds of casual speech above them.
import type { SavedLine } from '../../../../src/saved';
import type { LineAnnotations } from '../../../../src/text/annotation';

/** One row of the list: the head of an episode, or a line of it. */
export type SavedRow =
  | { readonly kind: 'head'; readonly title: string; readonly lines: readonly SavedLine[] }
  | { readonly kind: 'line'; readonly line: SavedLine };

/** Lines under the titles of their episodes, in the order in which they come. */
export function savedListRows(lines: readonly SavedLine[]): readonly SavedRow[] {
  return [...Map.groupBy(lines, ({ title }) => title)].flatMap(([title, ofTitle]): SavedRow[] => [
    { kind: 'head', title, lines: ofTitle },
    ...ofTitle.map((line) => ({ kind: 'line' as const, line })),
  ]);
}

export const savedRowKey = (row: SavedRow): string =>
  row.kind === 'head' ? `h:${row.title}` : row.line.id;

export interface LineCategory {
  readonly id: string;
  readonly label: string;
  /** How many lines have such an expression. */
  readonly count: number;
}

/** The kinds of casual speech in the lines, as they appear. */
export function lineCategories(
  lines: readonly SavedLine[],
  { byId }: LineAnnotations,
): readonly LineCategory[] {
  const categories = new Map<string, LineCategory>();
  for (const { id: lineId } of lines) {
    const ofLine = new Map(byId.get(lineId)?.hits.map((hit) => [hit.cat, hit.catShort]));
    for (const [id, label] of ofLine) {
      categories.set(id, { id, label, count: (categories.get(id)?.count ?? 0) + 1 });
    }
  }
  return [...categories.values()];
}
