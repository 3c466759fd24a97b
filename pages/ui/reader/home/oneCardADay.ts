import { localDay } from '../../../../src/core/days';
import type { ReaderItem } from '../../../../src/reader/records';
import type { CardItem } from '../../cards';

/** Of each source and day only the first item, which says how many others it stands for. */
export function collapseSameDay(items: readonly ReaderItem[]): readonly CardItem[] {
  const more = new Map<string, number>();
  const idOf = ({ sourceKey, publishedAt }: ReaderItem) =>
    publishedAt === null || !Number.isFinite(publishedAt)
      ? null
      : `${localDay(new Date(publishedAt))} ${sourceKey}`;
  const kept = items.flatMap((item) => {
    const id = idOf(item);
    const others = id === null ? undefined : more.get(id);
    if (id !== null) more.set(id, others === undefined ? 0 : others + 1);
    return others === undefined ? [{ item, id }] : [];
  });
  return kept.map(({ item, id }) => ({ ...item, more: id === null ? 0 : (more.get(id) ?? 0) }));
}
