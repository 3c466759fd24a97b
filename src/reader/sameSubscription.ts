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
