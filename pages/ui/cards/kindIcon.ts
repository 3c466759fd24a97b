/*
 * Gives the icon name for each kind of item; a kind without one fails the type check.
 */
import type { ItemKind } from '../../../src/reader/records';
import type { IconName } from '../kit';

const ICONS: Readonly<Record<ItemKind, IconName>> = {
  article: 'cues',
  video: 'video',
  episode: 'headphones',
};
export const kindIcon = (kind: ItemKind): IconName => ICONS[kind];
