import { reader as channels } from '../../../src/bridge/channels/reader';
import { isFlag, isNumber, isRecord, isText } from '../../../src/outsideData/checks';
import type { SyncRowChange } from '../../../src/reader/records';
import type { Answer } from '../../bridge/hostChannels';
import type { ReaderStore } from '../../readerStore';
import type { ReaderService } from '../subscriptions';

const isTextOrNull = (value: unknown): value is string | null => value === null || isText(value);

const isSyncRowChange = (value: unknown): value is SyncRowChange =>
  isRecord(value) &&
  typeof value.kind === 'string' &&
  typeof value.key === 'string' &&
  (value.value === null || isRecord(value.value));

const areSyncRowChanges = (value: unknown): value is readonly SyncRowChange[] =>
  Array.isArray(value) && value.every(isSyncRowChange);

/** Settings, known phrases, and what the account sync takes and brings. */
export function answerSynced(
  answer: Answer,
  deps: {
    readonly store: Pick<
      ReaderStore,
      | 'setting'
      | 'saveSetting'
      | 'known'
      | 'setKnown'
      | 'syncRead'
      | 'syncApply'
      | 'syncRound'
      | 'startSyncRound'
      | 'flush'
    >;
    readonly syncSoon: () => void;
    readonly removeSource: (
      sourceKey: string,
      options: { readonly exceptOpen: boolean },
    ) => Promise<void>;
    readonly service: Pick<ReaderService, 'refresh'>;
    readonly changed: () => void;
  },
): void {
  const { store, syncSoon, removeSource, service, changed } = deps;

  answer(channels.setting, [isText], store.setting);
  answer(channels.saveSetting, [isText, isRecord], (name, fields) => {
    store.saveSetting(name, { ...store.setting(name), ...fields });
    syncSoon();
    // Episodes may have to be transcribed anew.
    if ('transcribeLanguage' in fields) changed();
  });
  answer(channels.known, [], store.known);
  answer(channels.setKnown, [isText, isFlag], (key, isKnown) => {
    store.setKnown(key, isKnown);
    syncSoon();
  });
  answer(channels.syncRound, [], store.syncRound);
  answer(channels.startSyncRound, [isNumber], store.startSyncRound);
  answer(channels.syncRead, [isTextOrNull], store.syncRead);
  answer(channels.syncApply, [areSyncRowChanges], async (changes) => {
    const { added, removed } = await store.syncApply(changes);
    // Whoever unsubscribed on another machine may have left an episode open on this one.
    for (const key of removed) await removeSource(key, { exceptOpen: true });
    // The sync will remember them as gone. After a power cut they would look like new ones.
    if (removed.length > 0) store.flush();
    for (const key of added) void service.refresh(key);
    changed();
  });
}
