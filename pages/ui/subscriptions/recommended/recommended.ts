// What home and the discovery pages know about shows that are recommended.

import { storefrontOf } from '../../../../src/reader/podcastCountries';
import type { SourceKind } from '../../../../src/reader/records';
import { studyLangSetting } from '../../../../src/settings/studyLang';

interface PromotedShow {
  readonly channelId?: string;
  readonly title: string;
  readonly feedUrl?: string;
}

/** Shows that sell their transcripts are never recommended. */
const NO_PROMOTE: {
  readonly channelIds: readonly string[];
  readonly series: readonly { readonly title: RegExp; readonly feed: RegExp }[];
} = { channelIds: [], series: [] };

export function isNoPromoteShow({ channelId = '', title, feedUrl = '' }: PromotedShow): boolean {
  const isOf = ({ title: ofTitle, feed }: (typeof NO_PROMOTE.series)[number]) =>
    ofTitle.test(title) || feed.test(feedUrl.trim());
  return NO_PROMOTE.channelIds.includes(channelId) || NO_PROMOTE.series.some(isOf);
}

/** The picture of an item, unless it is a site's own again. */
export const itemImageOf = ({
  kind,
  image,
  showImage,
}: {
  readonly kind: SourceKind;
  readonly image?: string | null;
  readonly showImage?: string | null;
}): string | null => (image && (kind !== 'site' || image !== showImage) ? image : null);

const COUNT_UNITS = { podcast: '集', youtube: '个视频', site: '篇' } as const;

export const showMetaLabel = ({
  genre,
  total,
  kind,
}: {
  readonly genre?: string;
  readonly total: number;
  readonly kind: SourceKind;
}): string => [genre, total > 0 && `${total} ${COUNT_UNITS[kind]}`].filter(Boolean).join(' · ');

/** Why something is recommended, and where from. */
export const whyLabel = ({
  why = '',
  where = '',
}: {
  readonly why?: string;
  readonly where?: string;
}): string => (why && where ? `${where} · ${why}` : why);

export { storefrontOf };

/** In the place of what a search of the podcast directory found. */
export const DIRECTORY_UNREACHABLE = '连不上服务器，检查网络后重试';

/** The country whose directory is searched for new shows. */
export const studiedStorefront = (): string | undefined =>
  storefrontOf(studyLangSetting()) ?? undefined;
