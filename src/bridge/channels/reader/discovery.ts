import type {
  BrowsePage,
  BrowseReply,
  FeedPreview,
  Hsl,
  ImportReport,
  ListedShow,
  PodcastGenre,
  StoredItem,
} from '../../../reader/records';
import { call, event } from '../../channel';

export const discovery = {
  preview: call<[typed: string, options?: { readonly background?: boolean }], FeedPreview>(
    'reader:preview',
  ),
  browse: call<[typed: string], BrowseReply>('reader:browse'),
  browseMore: call<[feedUrl: string], BrowsePage>('reader:browseMore'),
  /** Keeps an episode of a show that is not subscribed to, so that it can be played. */
  adoptEpisode: call<[feedUrl: string, audioUrl: string], StoredItem | null>('reader:adoptEpisode'),
  /** The main colour of each cover, by its address. */
  colors: call<[imageUrls: readonly string[]], Readonly<Record<string, Hsl | null>>>(
    'reader:colors',
  ),
  /** A drawing (SVG) that no page loads itself, as a `data:` address; null where there is none to show. */
  drawing: call<[address: string], string | null>('reader:drawing'),
  searchShows: call<
    [words: string, country?: string, isWide?: boolean, mustReach?: boolean],
    readonly ListedShow[]
  >('reader:searchShows'),
  topShows: call<[country?: string, genreId?: string], readonly ListedShow[]>('reader:topShows'),
  podcastGenres: call<[country?: string], readonly PodcastGenre[]>('reader:podcastGenres'),
  /** Asks for the file; null when none was chosen. */
  importOpml: call<[], ImportReport | null>('reader:importOpml'),
  importOpmlFile: call<[path: string], ImportReport>('reader:importOpmlFile'),
  /** Null where the system has no podcasts of its own. */
  importApple: call<[], ImportReport | null>('reader:importApple'),
  onImport: event<[progress: { readonly done: number; readonly total: number }]>('reader:import'),
};
