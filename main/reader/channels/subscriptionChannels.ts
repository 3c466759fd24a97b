/*
 * Answers the requests that list, add, remove and refresh subscriptions, and those that keep the
 * switches of each source. The subscriptions themselves live in the store and the service, the
 * switches in a store of their own, and the list joins the two by the source's key. Adding and
 * removing ask for a sync once the work has succeeded.
 */
import { readReaderPolicy } from '../../../src/account/limitsFromServer';
import { reader as channels } from '../../../src/bridge/channels/reader';
import { isRecord, isText, optional } from '../../../src/outsideData/checks';
import type { ReaderPolicy } from '../../../src/reader/records';
import type { Answer } from '../../bridge/hostChannels';
import type { Preparation } from '../../prep';
import type { ReaderStore } from '../../readerStore';
import type { ReaderService, SubscriptionSwitchStore } from '../subscriptions';

const isPolicy = (value: unknown): value is ReaderPolicy => readReaderPolicy(value) !== undefined;

export function answerSubscriptions(
  answer: Answer,
  deps: {
    readonly store: Pick<ReaderStore, 'sources'>;
    readonly service: Pick<ReaderService, 'subscribe' | 'refresh' | 'setPolicy'>;
    readonly switches: SubscriptionSwitchStore;
    readonly preparation: Pick<Preparation, 'trim'>;
    readonly removeSource: (sourceKey: string) => Promise<void>;
    readonly afterRefresh: () => void;
    readonly syncSoon: () => void;
    readonly changed: () => void;
  },
): void {
  const { store, service, switches, preparation, removeSource, syncSoon } = deps;

  // The comparison turns a switch that was never set into false, so the page gets a boolean for
  // each source.
  answer(channels.sources, [], () =>
    store.sources().map((source) => ({ ...source, keep1: switches.of(source.key).keep1 === true })),
  );
  answer(channels.subscribe, [isText], async (address) => {
    const key = await service.subscribe(address);
    syncSoon();
    return key;
  });
  answer(channels.unsubscribe, [isText], async (key) => {
    // The switches go only after the source: if its removal fails, they stay and no sync is asked
    // for.
    await removeSource(key);
    switches.remove(key);
    syncSoon();
  });
  let refreshes = 0;
  answer(channels.refresh, [optional(isText)], async (key?) => {
    refreshes += 1;
    // Counts down after a failure too, or the count would never come back to 0. Two overlapping
    // refreshes take it through 1, 2, 1 and 0, and only the last step leads to `afterRefresh`.
    await service.refresh(key).finally(() => {
      refreshes -= 1;
    });
    // Sources that are asked for together would each have episodes and articles prepared.
    if (refreshes === 0) deps.afterRefresh();
  });
  answer(channels.setPolicy, [isPolicy], (policy) => {
    // Read again so that the service gets the result of the reading, not the object as it was
    // sent.
    const known = readReaderPolicy(policy);
    if (known) service.setPolicy(known);
  });
  answer(channels.sourcePref, [isText], switches.of);
  answer(channels.saveSourcePref, [isText, isRecord], (key, patch) => {
    switches.save(key, patch);
    // The presence of the field counts, not its value: switching it off also has to update the
    // lists.
    if (!('keep1' in patch)) return;
    deps.changed();
    void preparation.trim();
  });
}
