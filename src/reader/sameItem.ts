import type { ReaderItem } from './records';

type Named = Pick<ReaderItem, 'key' | 'title' | 'audioUrl'>;

/** Some feeds give each new bulletin the id of the one before, so its key alone doesn't tell. */
export const isSameItem = (one: Named, other: Named): boolean =>
  one.key === other.key && (one.title === other.title || one.audioUrl === other.audioUrl);
