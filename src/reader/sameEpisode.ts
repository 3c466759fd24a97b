import type { ReaderItem } from './records';

// Every device computes the same keys, because the account sync compares them.

/** Services that count downloads by standing in front of the real address. */
const MEASURED = new RegExp(
  `^https?://(?:(?:${[
    String.raw`dts\.podtrac\.com/redirect\.\w+/`,
    String.raw`(?:www\.)?podtrac\.com/pts/redirect\.\w+/`,
    String.raw`(?:chrt\.fm|chtbl\.com)/track/[^/]+/`,
    String.raw`(?:op3\.dev|pdst\.fm)/e/`,
    String.raw`op3\.dev/e,[^/]*/`,
    String.raw`media\.blubrry\.com/[^/]+/`,
    String.raw`mgln\.ai/e/[^/]+/`,
    String.raw`arttrk\.com/p/[^/]+/`,
  ].join('|')})(?:https?://)?)+`,
  'i',
);

/** Where a sound really lies, however it is reached. */
export const soundPlace = (audioUrl: string): string =>
  audioUrl.replace(MEASURED, 'https://').replace(/^https?:/i, '');

export interface ItemIdentity {
  readonly guid?: string | null;
  readonly audioUrl?: string | null;
  readonly link?: string | null;
  readonly title?: string | null;
  readonly publishedAt?: number | null;
}

export function itemKeyOf(sourceKey: string, item: ItemIdentity): string {
  if (item.guid) return `${sourceKey}#${item.guid}`;
  const audio = item.audioUrl?.replace(MEASURED, 'https://').replace(/\?.*$/s, '');
  const locator = audio || item.link || item.title || '';
  return `${sourceKey}#${locator}@${item.publishedAt ?? 0}`;
}

type Named = Pick<ReaderItem, 'key' | 'title' | 'audioUrl'>;

/** Some feeds give each new bulletin the id of the one before, so its key alone doesn't tell. */
export const isSameItem = (one: Named, other: Named): boolean =>
  one.key === other.key && (one.title === other.title || one.audioUrl === other.audioUrl);
