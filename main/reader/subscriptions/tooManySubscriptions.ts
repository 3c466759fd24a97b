import type { ReaderPolicy } from '../../../src/reader/records';
import type { ReaderStore } from '../../readerStore';

/** Podcasts, channels and sites count alike; what was merely tried doesn't. */
export const isLimitReached = (
  store: Pick<ReaderStore, 'sourceCount'>,
  { sourcesLimit }: Pick<ReaderPolicy, 'sourcesLimit'>,
): boolean => store.sourceCount() >= sourcesLimit;

/** A new subscription would pass the limit. Only the message crosses the bridge. */
export class SourcesFull extends Error {
  override readonly name = 'SourcesFull';
  constructor(readonly limit: number) {
    super(`sources-full:${limit}`);
  }
}
