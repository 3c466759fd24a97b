// The podcast directory's interface: what is asked, and what its answers say.

import { isRecord } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';
import { CHART_LENGTH } from '../../../src/reader/podcastCharts';
import { FIRST_STOREFRONT } from '../../../src/reader/podcastCountries';
import type { DirectoryShow, PodcastGenre } from '../../../src/reader/records';
import { MOST_DIRECTORY_HITS } from '../../../src/reader/searchLimitsAndPauses';

const API = 'https://itunes.apple.com';
const PAGE_HOST = /^(?:podcasts|itunes)\.apple\.com$/i;
const PODCASTS_GENRE = '26';

/** The show's number in the address of its page. */
export function appleIdOf(address: string): string | null {
  const url = URL.parse(address);
  if (!url || !/^https?:$/.test(url.protocol) || !PAGE_HOST.test(url.hostname)) return null;
  const behindHost = url.href.slice(url.origin.length);
  return [...behindHost.matchAll(/\bid(\d+)/g)].at(-1)?.[1] ?? null;
}

export function appleSearchUrl(term: string, country: string): string {
  const query = new URLSearchParams({
    media: 'podcast',
    entity: 'podcast',
    country,
    // The directory knows no other languages than this and English.
    ...(country === 'jp' && { lang: 'ja_jp' }),
    limit: String(MOST_DIRECTORY_HITS),
    term,
  });
  return `${API}/search?${query}`;
}

export const appleShowUrl = (id: string): string => `${API}/lookup?id=${id}&entity=podcast`;

export const appleLookupUrl = (ids: readonly string[], country = FIRST_STOREFRONT): string =>
  `${API}/lookup?${new URLSearchParams({ id: ids.join(','), country })}`;

export const appleTopUrl = (
  limit = CHART_LENGTH,
  country = FIRST_STOREFRONT,
  genre?: string,
): string =>
  `${API}/${country}/rss/toppodcasts/limit=${Math.min(limit, CHART_LENGTH)}${
    genre ? `/genre=${genre}` : ''
  }/json`;

export const appleGenresUrl = (country = FIRST_STOREFRONT): string =>
  `${API}/WebObjects/MZStoreServices.woa/ws/genres?id=${PODCASTS_GENRE}&cc=${country}`;

const textOr = <Other>(value: unknown, other: Other): string | Other =>
  typeof value === 'string' ? value : other;

const pictureOf = (value: unknown): string | null =>
  typeof value === 'string' && /^https?:/i.test(value) ? value : null;

/** Shows that only the directory itself can play have no feed and are left out. */
function readShow(result: unknown): readonly DirectoryShow[] {
  if (!isRecord(result)) return [];
  const { collectionName: title, feedUrl, collectionId, genreIds } = result;
  if (typeof title !== 'string' || typeof feedUrl !== 'string' || !title || !feedUrl) return [];
  return [
    {
      title,
      author: textOr(result.artistName, ''),
      imageUrl: pictureOf(result.artworkUrl600) ?? pictureOf(result.artworkUrl100),
      feedUrl,
      total: typeof result.trackCount === 'number' ? result.trackCount : 0,
      genre: textOr(result.primaryGenreName, ''),
      ...(Array.isArray(genreIds) && { genreIds: genreIds.map(String) }),
      ...(collectionId !== undefined && { appleId: String(collectionId) }),
    },
  ];
}

function readResults(text: string): readonly unknown[] {
  const reply = parseJson(text);
  // No question asks for more, and the page would freeze over tens of thousands.
  return isRecord(reply) && Array.isArray(reply.results)
    ? reply.results.slice(0, CHART_LENGTH)
    : [];
}

export const parseAppleSearch = (text: string): DirectoryShow[] =>
  readResults(text).flatMap(readShow);

/** The found shows in the order of the numbers that were asked for. */
export function parseAppleLookup(text: string, ids: readonly string[]): DirectoryShow[] {
  const shows = new Map(parseAppleSearch(text).map((show) => [show.appleId, show]));
  return ids.flatMap((id) => shows.get(id) ?? []);
}

/** The chart holds numbers only, in its order. */
export function parseAppleTop(text: string): string[] {
  const reply = parseJson(text);
  const feed = isRecord(reply) && isRecord(reply.feed) ? reply.feed : {};
  // A chart of one show is no list.
  return [feed.entry].flat().flatMap((entry) => {
    const id = isRecord(entry) && isRecord(entry.id) ? entry.id : {};
    const number = isRecord(id.attributes) ? id.attributes['im:id'] : undefined;
    return typeof number === 'string' ? [number] : [];
  });
}

export function parseAppleGenres(text: string): PodcastGenre[] {
  const reply = parseJson(text);
  const all = isRecord(reply) ? reply[PODCASTS_GENRE] : undefined;
  const genres = isRecord(all) && isRecord(all.subgenres) ? all.subgenres : {};
  return Object.entries(genres).flatMap(([key, genre]) =>
    isRecord(genre) && typeof genre.name === 'string' && genre.name
      ? [{ id: textOr(genre.id, key), name: genre.name }]
      : [],
  );
}

/** The genres with the most shows in the chart come first. */
export function rankGenres(
  genres: readonly PodcastGenre[],
  top: readonly DirectoryShow[],
): PodcastGenre[] {
  const count = ({ id }: PodcastGenre) => top.filter((show) => show.genreIds?.includes(id)).length;
  return genres
    .map((genre) => ({ genre, count: count(genre) }))
    .sort((a, b) => b.count - a.count)
    .map(({ genre }) => genre);
}

/** The first of several results for the same feed stays. */
export function mergeDirectoryShows(...groups: readonly (readonly DirectoryShow[])[]) {
  const shows = new Map<string, DirectoryShow>();
  for (const show of groups.flat()) {
    const address = show.feedUrl.trim().toLowerCase().replace(/\/+$/, '');
    if (address && !shows.has(address)) shows.set(address, show);
  }
  return [...shows.values()];
}
