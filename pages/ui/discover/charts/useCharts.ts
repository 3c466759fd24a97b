import { useState } from 'react';
import type { ListedShow, PodcastGenre } from '../../../../src/reader/records';
import { TYPING_PAUSE_MS } from '../../../../src/reader/searchLimitsAndPauses';
import { sellsTranscripts } from '../../../../src/reader/sellsTranscripts';
import { useLoaded, useRetried, useWhenOnline } from '../../kit';
import { useShowTools } from '../../shows';

/** The genres of a country's podcasts; none until they are known. */
export function useGenres(country: string): readonly PodcastGenre[] {
  const { reader } = useShowTools();
  const { value: genres } = useRetried(
    async () => {
      const found = await reader.podcastGenres(country);
      return found.length > 0 ? found : null;
    },
    [reader, country],
    '[Tessaline] 播客类别没取到：',
  );
  // Without them there is one list of everything.
  return genres ?? [];
}

interface ChartChoice {
  readonly country: string;
  /** Words to look for; empty for the chart. */
  readonly words: string;
  /** Null for all genres. */
  readonly genre: string | null;
}

interface Directory {
  readonly shows: readonly ListedShow[];
  readonly hasFailed: boolean;
}

/** The chart of a country, or what its directory finds. Null while it is loading. */
export function useDirectory({ country, words, genre }: ChartChoice): Directory | null {
  const { reader } = useShowTools();
  const [tries, setTries] = useState(0);
  const choice = JSON.stringify([country, words, words ? null : genre, tries]);
  const loaded = useLoaded(
    async () => {
      async function load() {
        if (words) return reader.searchShows(words, country, false, true);
        const chart = await reader.topShows(country, genre ?? undefined);
        return chart.filter(({ title, feedUrl }) => !sellsTranscripts({ title, feedUrl }));
      }
      const shows = await load().catch(() => null);
      return { choice, shows: shows ?? [], hasFailed: shows === null };
    },
    [reader, choice, country, words, genre],
    { waitMs: words ? TYPING_PAUSE_MS.podcasts : 0 },
  );
  useWhenOnline(loaded?.shows.length === 0, () => setTries((count) => count + 1));
  return loaded?.choice === choice ? loaded : null;
}
