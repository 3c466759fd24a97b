/*
 * Builds the room for finding new material: three list pages without parameters and a page for a
 * single show. The list pages are constants, while the show page is made on each call because it
 * holds on to a shared place.
 */
import type { Page, Room } from '../frame';
import { MaterialLang } from '../kit';
import { PodcastCharts } from './charts/PodcastCharts';
import { ChannelDirectory } from './lists/ChannelDirectory';
import { StreamingTitles } from './lists/StreamingTitles';
import { ShowPage, type ShowPlace } from './show/ShowPage';

const podcastsPage: Page<'podcasts'> = {
  name: 'podcasts',
  topBar: true,
  render: () => <PodcastCharts />,
};

const channelsPage: Page<'channels'> = {
  name: 'channels',
  topBar: true,
  render: () => <ChannelDirectory />,
};

const netflixPage: Page<'netflix'> = {
  name: 'netflix',
  topBar: true,
  render: () => <StreamingTitles />,
};

/** Shows that are not subscribed to yet, and where to find them. */
export function discoverRoom(): Room {
  // Made once per room and handed to each show page, so what is put there outlives the page that
  // is remounted for another show.
  const place: { current: ShowPlace | null } = { current: null };
  const showPage: Page<'show'> = {
    name: 'show',
    topBar: true,
    // Each feed address makes a page of its own, and the same address is the React key below, so
    // state inside ShowPage doesn't pass from one show to another.
    keyOf: ({ feedUrl }) => `show:${feedUrl}`,
    render: (show) => (
      <MaterialLang value={show.lang ?? null}>
        <ShowPage key={show.feedUrl} show={show} place={place} />
      </MaterialLang>
    ),
  };
  return { pages: [showPage, podcastsPage, channelsPage, netflixPage] };
}
