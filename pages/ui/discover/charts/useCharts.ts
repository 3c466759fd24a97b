import { useEffect, useState } from 'react';
import type { ListedShow, PodcastGenre } from '../../../../src/reader/records';
import { useShowTools } from '../../shows';
import { isNoPromoteShow } from '../../subscriptions';

const SEARCH_DEBOUNCE_MS = 350;

/** The genres of a country's podcasts; none until they are known. */
export function useGenres(country: string): readonly PodcastGenre[] {
  const { reader } = useShowTools();
  const [loaded, setLoaded] = useState<{ country: string; genres: readonly PodcastGenre[] }>();
  useEffect(() => {
    let isCurrent = true;
    reader.podcastGenres(country).then(
      (genres) => isCurrent && setLoaded({ country, genres }),
      // Without them there is one list of everything.
      () => undefined,
    );
    return () => {
      isCurrent = false;
    };
  }, [reader, country]);
  return loaded?.country === country ? loaded.genres : [];
}

interface ChartChoice {
  readonly country: string;
  /** Words to look for; empty for the chart. */
  readonly words: string;
  /** Null for all genres. */
  readonly genre: string | null;
}

/** The chart of a country, or what its directory finds. Null while it is loading. */
export function useDirectory({ country, words, genre }: ChartChoice): readonly ListedShow[] | null {
  const { reader } = useShowTools();
  const [tries, setTries] = useState(0);
  const choice = JSON.stringify([country, words, words ? null : genre, tries]);
  const [loaded, setLoaded] = useState<{ choice: string; shows: readonly ListedShow[] }>();
  const isEmpty = loaded?.shows.length === 0;
  useEffect(() => {
    if (!isEmpty) return undefined;
    const tryAgain = () => setTries((count) => count + 1);
    window.addEventListener('online', tryAgain);
    return () => window.removeEventListener('online', tryAgain);
  }, [isEmpty]);

  useEffect(() => {
    let isCurrent = true;
    async function load() {
      if (words) return reader.searchShows(words, country);
      const chart = await reader.topShows(country, genre ?? undefined);
      return chart.filter(({ title, feedUrl }) => !isNoPromoteShow({ title, feedUrl }));
    }
    const timer = setTimeout(
      async () => {
        const shows = await load().catch(() => []);
        if (isCurrent) setLoaded({ choice, shows });
      },
      words ? SEARCH_DEBOUNCE_MS : 0,
    );
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [reader, choice, country, words, genre]);
  return loaded?.choice === choice ? loaded.shows : null;
}
