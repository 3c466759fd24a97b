// Keys that every device computes alike, because the account sync compares them. They are never
// fetched, and a change here would orphan what is stored under the old ones.

/** A feed's address in one fixed form. */
export function feedUrlKey(address: string): string {
  const url = URL.parse(/^[a-z][a-z\d+.-]*:\/\//i.test(address) ? address : `http://${address}`);
  if (!url) return address;
  url.protocol = 'https:';
  const parameters = url.search
    .slice(1)
    .split('&')
    .map((text) => ({ text, name: text.split('=', 1)[0] ?? '' }))
    .filter(({ text, name }) => text !== '' && !/^utm_/i.test(name))
    .sort((a, b) => (a.name < b.name ? -1 : a.name > b.name ? 1 : 0))
    .map(({ text }) => text);
  const query = parameters.length > 0 ? `?${parameters.join('&')}` : '';
  return `https://${url.host}${decodePath(url.pathname).replace(/\/$/, '')}${query}`;
}

/** Signs with a meaning of their own, such as an escaped "/", stay escaped. */
function decodePath(path: string): string {
  try {
    return decodeURI(path);
  } catch {
    return path;
  }
}

/** `guid` is the one that the feed declares for the whole show: it stays when the show moves. */
export const sourceKeyOf = (firstUrl: string, podcastGuid?: string | null): string =>
  podcastGuid ? `podcast:${podcastGuid}` : `rss:${feedUrlKey(firstUrl)}`;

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
