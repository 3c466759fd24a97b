import { formatDuration } from '../../../src/core/clock';
import type { ItemKind, ReaderItem } from '../../../src/reader/records';
import { articleMinutesLabel, minutesLabel } from '../items';
import type { IconName } from '../kit';

const ICONS: Readonly<Record<ItemKind, IconName>> = {
  article: 'cues',
  video: 'video',
  episode: 'headphones',
};
export const kindIcon = (kind: ItemKind): IconName => ICONS[kind];

type Length = Pick<ReaderItem, 'kind' | 'title' | 'durationSec' | 'articleChars'>;

/** In words, for cards without a picture. */
export function lengthText(item: Length): string {
  const { kind, durationSec } = item;
  if (kind === 'article') return articleMinutesLabel(item);
  return durationSec ? minutesLabel(durationSec) : '';
}

/** In short, for the corner of a picture. */
export function lengthBadge(item: Length): string {
  const { kind, durationSec } = item;
  if (kind === 'article') return articleMinutesLabel(item).replace(/^约 /, '');
  return durationSec ? formatDuration(durationSec) : '';
}

/** From 0 to 1; null where it has hardly begun, or hardly anything is left. */
export function shownProgress({
  positionSec,
  durationSec,
  finishedAt,
}: Pick<ReaderItem, 'positionSec' | 'durationSec' | 'finishedAt'>): number | null {
  const share = durationSec && finishedAt === null ? positionSec / durationSec : 0;
  return share > 0.02 && share < 0.98 ? share : null;
}
