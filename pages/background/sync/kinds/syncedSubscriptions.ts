import { isOneOf, isRecord } from '../../../../src/outsideData/checks';

const isTimeOrNull = (value: unknown) => value === null || Number.isFinite(value);

/** What the account holds of subscriptions. Answers whether a received value may be stored here. */
export const subscriptionKinds = {
  source(value: unknown): boolean {
    if (!isRecord(value)) return false;
    const { kind, url, title, addedAt } = value;
    return (
      isOneOf(['podcast', 'site', 'youtube'], kind) &&
      typeof url === 'string' &&
      /^https?:\/\//i.test(url) &&
      typeof title === 'string' &&
      Number.isFinite(addedAt)
    );
  },
  /** How far the learner is in an episode. */
  reader_progress(value: unknown): boolean {
    if (!isRecord(value)) return false;
    const { positionSec, durationSec, readAt, finishedAt } = value;
    return (
      Number.isFinite(positionSec) &&
      Number.isFinite(readAt) &&
      isTimeOrNull(durationSec) &&
      isTimeOrNull(finishedAt)
    );
  },
};
