// How far an episode was heard, where two machines tell of different places.
import { isRecord } from '../../../src/outsideData/checks';
import type { CloudItem, ItemRef, PushedRow } from './syncApi';

export const isPlace = ({ kind }: ItemRef): boolean => kind === 'reader_progress';

/** In seconds: 0 where it was only opened or marked as read, -1 where unread. */
const placeOf = ({ value, deleted }: Pick<PushedRow, 'value' | 'deleted'>) =>
  isRecord(value) && !deleted ? Number(value.positionSec) : -1;

/**
 * Where two machines went on with an episode and neither knew of the other, the place further on
 * stays. Only who knows it goes back, or marks the episode as unread.
 */
export const isOurPlaceFurther = (theirs: CloudItem, ours: PushedRow): boolean =>
  isPlace(ours) && placeOf(ours) > placeOf(theirs);
