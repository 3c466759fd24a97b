import type { ReaderSource } from '../../../../src/reader/records';

export const SIDEBAR_SORTS = {
  manual: '手动（拖动排序）',
  recent: '最近更新',
  unread: '未读多的在上',
  name: '名称',
} as const;

export type SidebarSort = keyof typeof SIDEBAR_SORTS;

/** Until the learner chooses another one. */
export const FIRST_SORT: SidebarSort = 'manual';

export type ArrangedSource = Pick<ReaderSource, 'key' | 'title' | 'unread'>;

export function sortSources<Source extends ArrangedSource>(
  sources: readonly Source[],
  {
    sort,
    place,
  }: {
    readonly sort: string;
    readonly place: Readonly<Record<string, { readonly at: number }>>;
  },
): readonly Source[] {
  const at = ({ key }: Source) => place[key]?.at ?? Number.MAX_SAFE_INTEGER;
  switch (sort) {
    case 'name':
      return sources.toSorted((a, b) => a.title.localeCompare(b.title, 'ja'));
    case 'unread':
      return sources.toSorted((a, b) => b.unread - a.unread);
    case 'manual':
      return sources.toSorted((a, b) => at(a) - at(b));
    default:
      return sources;
  }
}
