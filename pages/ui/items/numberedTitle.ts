import type { ReaderItem } from '../../../src/reader/records';

/** The title with the number that the feed gives, unless it begins with one. */
export const numberedTitle = ({ episode, title }: Pick<ReaderItem, 'episode' | 'title'>): string =>
  episode === null || title.startsWith('#') ? title : `#${episode} ${title}`;

/** "#12" at the beginning of a podcast's title. */
export const episodeNumberOf = (title: string): string | undefined => /^#\d+/.exec(title)?.[0];
