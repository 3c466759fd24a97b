import type { ItemKind, SourceKind } from '../../../src/reader/records';
import type { IconName } from '../kit';

const [HEARD, SEEN, READ] = ['headphones', 'video', 'cues'] as const;

const ICONS: Readonly<Record<ItemKind | SourceKind, IconName>> = {
  episode: HEARD,
  podcast: HEARD,
  video: SEEN,
  youtube: SEEN,
  article: READ,
  site: READ,
};

/** The sign of what is heard, seen or read. */
export const kindIcon = (kind: ItemKind | SourceKind): IconName => ICONS[kind];

/** The same beside what a search has found. */
export const foundIcon = (kind: ItemKind): IconName =>
  kind === 'article' ? 'file' : kindIcon(kind);

/** On the cover of a subscription in the sidebar. */
export const COVER_BADGES = {
  podcast: HEARD,
  youtube: 'play',
  site: 'web',
} as const satisfies Readonly<Record<SourceKind, IconName>>;
