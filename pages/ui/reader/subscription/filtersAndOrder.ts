import type { ReaderItem } from '../../../../src/reader/records';

// The choices above the episodes or articles of a subscription, what each of them shows, and in which order.

export type EpisodeFilter = 'all' | 'fresh' | 'saved';

export const FILTER_NAMES: Readonly<Record<EpisodeFilter, string>> = {
  all: '全部',
  fresh: '没学过',
  saved: '有收藏',
};

function passesFilter(
  filter: EpisodeFilter,
  { positionSec, finishedAt }: Pick<ReaderItem, 'positionSec' | 'finishedAt'>,
  hasSavedLines: boolean,
): boolean {
  switch (filter) {
    case 'all':
      return true;
    case 'fresh':
      return positionSec <= 0 && finishedAt === null;
    case 'saved':
      return hasSavedLines;
  }
}

/** What the list of a subscription shows. Its `items` come with the newest first, and stay so. */
export const shownInList = (
  items: readonly ReaderItem[],
  filter: EpisodeFilter,
  hasSavedLines: (item: ReaderItem) => boolean,
): readonly ReaderItem[] =>
  filter === 'all'
    ? items
    : items.filter((item) => passesFilter(filter, item, hasSavedLines(item)));
