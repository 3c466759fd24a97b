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
