import { parseJson } from '../../../src/outsideData/parseJson';
import { CHARTS_KEPT_MS } from '../../../src/reader/podcastCharts';
import {
  ALSO_SEARCHED,
  FIRST_STOREFRONT,
  storefrontOf,
} from '../../../src/reader/podcastCountries';
import type { DirectoryShow, PodcastGenre } from '../../../src/reader/records';
import { SEARCHES_KEPT_MS } from '../../../src/reader/searchLimitsAndPauses';
import { type HostGate, textOf, type Web } from '../../network';
import {
  appleGenresUrl,
  appleIdOf,
  appleLookupUrl,
  appleSearchUrl,
  appleShowUrl,
  appleTopUrl,
  mergeDirectoryShows,
  parseAppleGenres,
  parseAppleLookup,
  parseAppleSearch,
  parseAppleTop,
  rankGenres,
} from './appleDirectory';
import {
  matchXiaoyuzhouShow,
  parseXiaoyuzhouPage,
  waysToName,
  xiaoyuzhouSearchTerm,
} from './xiaoyuzhou';

/** Countries without a chart answer 400. */
const NOT_THERE: readonly number[] = [400, 404];
/** The directory throttles with a bare 403, and goes on as long as it is asked. */
const THROTTLED = 403;
const THROTTLE_PAUSE_MS = 300_000;

export interface PodcastDirectory {
  /**
   * `isWide` also searches China. Where the directory can't be reached nothing is found, unless `mustReach`
   * asks for an error.
   */
  searchShows(
    term: string,
    country?: string,
    isWide?: boolean,
    mustReach?: boolean,
  ): Promise<readonly DirectoryShow[]>;
  /** Fails where the directory can't be reached. */
  topShows(country?: string, genreId?: string): Promise<readonly DirectoryShow[]>;
  /** The genres that are heard most come first. */
  podcastGenres(country?: string): Promise<readonly PodcastGenre[]>;
  /** The feed behind a show's page in the directory; null when it has none. */
  resolveApple(address: string): Promise<string | null>;
  /** The feed of the same show as on this page of the Chinese platform. */
  feedForXiaoyuzhou(address: string): Promise<string | null>;
}

const OUT_OF_REACH = 'The podcast directory is out of reach';

export interface PodcastDirectoryDeps {
  readonly web: Pick<Web, 'get'>;
  readonly gate: HostGate;
  readonly now: () => number;
  readonly studyLang: () => string;
}

export function createPodcastDirectory({
  web,
  gate,
  now,
  studyLang,
}: PodcastDirectoryDeps): PodcastDirectory {
  const cache = new Map<string, { readonly at: number; readonly value: Promise<unknown> }>();

  /** Null and empty answers are not kept. */
  function remembered<T>(key: string, load: () => Promise<T>, ttlMs = CHARTS_KEPT_MS) {
    const known = cache.get(key);
    if (known && Math.abs(now() - known.at) < ttlMs) return known.value as Promise<T | null>;
    const value = load().catch(() => null);
    const entry = { at: now(), value };
    cache.set(key, entry);
    void value.then((result) => {
      const isEmpty = result === null || (Array.isArray(result) && result.length === 0);
      if (isEmpty && cache.get(key) === entry) cache.delete(key);
    });
    return value;
  }

  async function loadPage(address: string): Promise<string> {
    const reply = await web.get(address);
    if (reply.status >= 400) throw new Error(String(reply.status));
    return textOf(reply);
  }

  /** Null where the directory has nothing under this address. */
  async function askIfThere(address: string): Promise<string | null> {
    const { status, bytes } = await web.get(address);
    if (status === THROTTLED) gate.pause(address, THROTTLE_PAUSE_MS);
    if (NOT_THERE.includes(status)) return null;
    if (status >= 400) throw new Error(String(status));
    const answer = Buffer.from(bytes).toString();
    // A network that wants a login first answers with its own page.
    if (!parseJson(answer)) throw new Error('The directory answered with something else');
    return answer;
  }

  async function ask(address: string): Promise<string> {
    const answer = await askIfThere(address);
    if (answer === null) throw new Error('The directory knows no such address');
    return answer;
  }

  const askForShows = async (address: string): Promise<DirectoryShow[]> =>
    parseAppleSearch(await ask(address));

  const searchRegion = (term: string, country: string) =>
    askForShows(appleSearchUrl(term, country));

  const chart = (country?: string, genreId?: string) =>
    remembered(`top:${country ?? ''}:${genreId ?? ''}`, async () => {
      const top = await askIfThere(appleTopUrl(undefined, country, genreId));
      const ids = top === null ? [] : parseAppleTop(top);
      return ids.length === 0
        ? []
        : mergeDirectoryShows(parseAppleLookup(await ask(appleLookupUrl(ids, country)), ids));
    });

  /** Where the language studied is spoken, and in China. */
  async function searchTwice(term: string): Promise<DirectoryShow[]> {
    const regions = new Set([storefrontOf(studyLang()) ?? FIRST_STOREFRONT, ALSO_SEARCHED]);
    const found = await Promise.all(
      [...regions].map((region) =>
        remembered(`search:${region}:${term}`, () => searchRegion(term, region), SEARCHES_KEPT_MS),
      ),
    );
    return mergeDirectoryShows(...found.map((shows) => shows ?? []));
  }

  return {
    async searchShows(typed, country = FIRST_STOREFRONT, isWide = false, mustReach = false) {
      const term = typed.trim();
      if (!term) return [];
      const regions = [country, ...(isWide && country !== ALSO_SEARCHED ? [ALSO_SEARCHED] : [])];
      const search = async () => {
        const found: (readonly DirectoryShow[] | null)[] = [];
        for (const region of regions)
          found.push(await searchRegion(term, region).catch(() => null));
        const shows = mergeDirectoryShows(...found.map((some) => some ?? []));
        return shows.length === 0 && found.includes(null) ? null : shows;
      };
      const key = `search:${isWide ? 'wide:' : ''}${country}:${term}`;
      const shows = await remembered(key, search, SEARCHES_KEPT_MS);
      if (shows === null && mustReach) throw new Error(OUT_OF_REACH);
      return shows ?? [];
    },

    async topShows(country, genreId) {
      const shows = await chart(country, genreId);
      if (shows === null) throw new Error(OUT_OF_REACH);
      return shows;
    },

    async podcastGenres(country) {
      const genres = await remembered(`genres:${country ?? ''}`, async () =>
        parseAppleGenres(await ask(appleGenresUrl(country))),
      );
      return genres ? rankGenres(genres, (await chart(country)) ?? []) : [];
    },

    async resolveApple(address) {
      const id = appleIdOf(address);
      if (!id) return address;
      const [show] = await askForShows(appleShowUrl(id));
      return show?.feedUrl ?? null;
    },

    async feedForXiaoyuzhou(address) {
      const show = await remembered(
        `xyz:${address}`,
        async () => parseXiaoyuzhouPage(await loadPage(address)),
        SEARCHES_KEPT_MS,
      );
      if (!show) return null;
      for (const named of waysToName(show)) {
        const found = matchXiaoyuzhouShow(named, await searchTwice(xiaoyuzhouSearchTerm(named)));
        if (found) return found.feedUrl;
      }
      return null;
    },
  };
}
