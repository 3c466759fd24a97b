import type { Preparation } from '../../prep';
import type { ReaderStore } from '../../readerStore';
import type { ReaderService } from '.';

export type Unsubscribe = (
  sourceKey: string,
  options?: { readonly exceptOpen: boolean },
) => Promise<void>;

/** Ends a subscription. What was downloaded and written down of it goes, too, begun or not. */
export const createUnsubscribe =
  ({
    store,
    preparation,
    service,
  }: {
    readonly store: Pick<ReaderStore, 'sourceTaskKeys'>;
    readonly preparation: Pick<Preparation, 'removeFiles'>;
    readonly service: Pick<ReaderService, 'unsubscribe'>;
  }): Unsubscribe =>
  async (sourceKey, options) => {
    await preparation.removeFiles(store.sourceTaskKeys(sourceKey), options);
    await service.unsubscribe(sourceKey);
  };
