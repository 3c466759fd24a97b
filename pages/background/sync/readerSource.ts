import type { Bridge } from '../../../src/bridge/channels';
import { isRecord } from '../../../src/outsideData/checks';
import type { SyncRow, SyncRowChange } from '../../../src/reader/records';
import { subscriptionKinds } from './kinds/syncedSubscriptions';
import { type ItemRef, syncKeyOf } from './syncApi';
import { SUBSCRIPTIONS_UNREADABLE } from './syncErrors';
import type { SyncSource } from './syncSource';

/** What the reader's database holds for the account, each with the check of a received value. */
const KINDS: ReadonlyMap<string, (value: unknown) => boolean> = new Map(
  Object.entries({
    ...subscriptionKinds,
    // Those of `SETTINGS_RECORDS`.
    reader_settings: isRecord,
    /** Expressions that the learner has mastered. */
    known: isRecord,
  }),
);

/** In one call. The host writes them in one go, and answers nobody else until it is done. */
const MOST_CHANGES = 500;

const isReaderKind = ({ kind }: { readonly kind: string }) => KINDS.has(kind);

/** Adds the items that the host keeps in the reader's database. */
export function createReaderSyncSource(
  local: SyncSource,
  reader: Pick<Bridge['reader'], 'syncRead' | 'syncApply' | 'syncRound' | 'startSyncRound'>,
): SyncSource {
  async function readRows() {
    const rows: SyncRow[] = [];
    for (let next: string | null = null; ; ) {
      const page = await reader.syncRead(next);
      rows.push(...page.rows);
      next = page.next;
      if (next === null) return rows;
    }
  }

  async function readValues() {
    const rows = (await readRows()).map((row) => [syncKeyOf(row), row.value] as const);
    const values = new Map<string, unknown>(rows);
    return (item: ItemRef) => values.get(syncKeyOf(item));
  }

  return {
    ...local,
    async read() {
      const reading = await local.read();
      try {
        const last = await reader.syncRound();
        const rows = await readRows();
        return {
          ...reading,
          kinds: [...reading.kinds, ...KINDS.keys()],
          entries: [...reading.entries, ...rows],
          rounds: { kinds: [...KINDS.keys()], last, start: reader.startSyncRound },
        };
      } catch (error) {
        // Without the reader's database the rest still travels.
        console.warn('[Tessaline] 阅读数据库读不出来，这次不同步它：', error);
        return { ...reading, problem: SUBSCRIPTIONS_UNREADABLE };
      }
    },
    valid: (kind, value) => KINDS.get(kind)?.(value) ?? local.valid(kind, value),
    outgoing: (kind, value) => (isReaderKind({ kind }) ? value : local.outgoing(kind, value)),
    async apply(changes) {
      const settled = await local.apply(changes.filter((change) => !isReaderKind(change)));
      const own = changes.filter(isReaderKind);
      if (own.length === 0) return settled;
      const before = await readValues();
      const fitting = own.filter((change) => change.isCurrent(before(change)));
      const rows = fitting.map(({ kind, key, value }) => ({ kind, key, value }) as SyncRowChange);
      for (let at = 0; at < rows.length; at += MOST_CHANGES) {
        await reader.syncApply(rows.slice(at, at + MOST_CHANGES));
      }
      const after = await readValues();
      return [
        ...settled,
        ...fitting.map(({ kind, key }) => ({ kind, key, value: after({ kind, key }) })),
      ];
    },
  };
}
