import type { SignedInUser } from '../account';
import type { NewRowsReader } from './newRows';
import {
  type CloudItem,
  type ItemRef,
  type PushedRow,
  type SyncApi,
  SyncHttpError,
  syncKeyOf,
} from './syncApi';
import { syncHash } from './syncHash';
import type { SyncMeta } from './syncMeta';
import type { SyncChange, SyncEntry, SyncSource } from './syncSource';

/** An item of this machine with the form that may leave it. */
interface LocalItem extends SyncEntry {
  readonly form: unknown;
  /** Undefined when all of the item stays here. */
  readonly hash: string | undefined;
}

interface ExchangeDeps {
  readonly user: SignedInUser;
  readonly meta: SyncMeta;
  readonly source: SyncSource;
  readonly api: SyncApi;
  readonly newRows: NewRowsReader;
  readonly entries: readonly SyncEntry[];
  readonly kinds: readonly string[];
  /** When the entries were read, in milliseconds. */
  readonly readAt: number;
  /** When items that are gone now were deleted at the earliest, in milliseconds. */
  readonly deletedAt: number;
  /** Ends the run when this data is no longer the signed-in user's. */
  readonly checkOwner: () => Promise<void>;
  readonly store: () => Promise<void>;
  /** For the steps of long work. */
  readonly storeNowAndThen: () => Promise<void>;
}

/** One run's traffic with the account. `meta` only ever tells what both sides really hold. */
export interface Exchange {
  /** What this machine would send. */
  changes(): readonly PushedRow[];
  /** Takes the account's settings over, whatever this machine has. */
  adoptSettings(): Promise<void>;
  /** Answers the rows in whose place the server keeps its own. */
  push(): Promise<readonly PushedRow[]>;
  /** Why some rows stay on this machine: the server takes the others, but never these. */
  refusal(): SyncHttpError | null;
  settleRefused(refused: readonly PushedRow[]): Promise<void>;
  /** Takes in what is new in the account. */
  pull(): Promise<void>;
  pullSettings(): Promise<void>;
}

const ROWS_AT_ONCE = 200;
/** With more of them it isn't the rows that are wrong. */
const MOST_UNFIT = 50;

const isoOf = (ms: number) => new Date(ms).toISOString();
/** Of half a character or the zero sign the table would make another key. Such items stay here. */
const hasStorableKey = ({ key }: ItemRef) => key.isWellFormed() && !key.includes('\u0000');
/** However often they are sent again: something in them is invalid or too large. */
const areRowsUnfit = (error: unknown): error is SyncHttpError =>
  error instanceof SyncHttpError && [400, 413, 422].includes(error.status);
const kindOf = (id: string) => id.slice(0, id.indexOf('\u0000'));
const keyOf = (id: string) => id.slice(id.indexOf('\u0000') + 1);

function batchesOf(rows: readonly PushedRow[]): (readonly PushedRow[])[] {
  // The switches go first: they decide what the server takes.
  const switches = rows.filter(({ kind }) => kind === 'prefs');
  const others = rows.filter(({ kind }) => kind !== 'prefs');
  const batches = [switches];
  for (let start = 0; start < others.length; start += ROWS_AT_ONCE) {
    batches.push(others.slice(start, start + ROWS_AT_ONCE));
  }
  return batches.filter((batch) => batch.length > 0);
}

export function createExchange(deps: ExchangeDeps): Exchange {
  const { user, meta, source, api, checkOwner, store } = deps;
  // A change that cannot be sent keeps its time, also when the items have been compared by now.
  const { known, deleted, checkedAt } = meta;
  const kinds = new Set(deps.kinds);
  /** Refused items whose copy on the server wins. */
  const yielding = new Set<string>();
  let unfit = 0;
  let refusal: SyncHttpError | null = null;

  const hashOf = (kind: string, value: unknown) => {
    const form = value === undefined ? undefined : source.outgoing(kind, value);
    return form === undefined ? undefined : syncHash(form);
  };
  const localItem = (entry: SyncEntry): LocalItem => {
    const form = source.outgoing(entry.kind, entry.value);
    return { ...entry, form, hash: form === undefined ? undefined : syncHash(form) };
  };
  const items = new Map(
    deps.entries
      .filter((entry) => kinds.has(entry.kind) && hasStorableKey(entry))
      .map((entry) => [syncKeyOf(entry), localItem(entry)]),
  );

  const serverTime = (at: number) => (at > 0 ? at + user.aheadMs : at);

  /** When a changed item was changed, by the server's clock. */
  function changeTime({ kind, key, at }: SyncEntry): number {
    if (source.hasPositions(kind)) return at;
    // What the account had at the last check was unchanged then, whatever the item itself says.
    const wasChecked = known[syncKeyOf({ kind, key })] !== undefined;
    // It can bear the time of another machine, whose clock was ahead.
    return serverTime(Math.min(wasChecked ? Math.max(at, checkedAt) : at, deps.readAt));
  }

  function changes(): PushedRow[] {
    const rows: PushedRow[] = [];
    for (const [id, item] of items) {
      const { kind, key, form, hash } = item;
      if (hash === undefined) delete known[id];
      else if (hash !== known[id]) {
        const updated_at = isoOf(changeTime(item));
        rows.push({ kind, key, value: form, updated_at, deleted: false });
      }
    }
    for (const id of Object.keys(known)) {
      if (items.has(id) || !kinds.has(kindOf(id))) continue;
      deleted[id] ??= deps.deletedAt;
      rows.push({
        kind: kindOf(id),
        key: keyOf(id),
        value: {},
        updated_at: isoOf(serverTime(deleted[id])),
        deleted: true,
      });
    }
    return rows;
  }

  /** Both sides hold the same now. */
  function settle(id: string, hash: string | undefined) {
    if (hash === undefined) delete known[id];
    else known[id] = hash;
    delete deleted[id];
  }

  /** One unfit row stops its batch. So the halves go by themselves, until it stands alone. */
  function withoutUnfit(batch: readonly PushedRow[], error: SyncHttpError) {
    if (batch.length > 1) {
      const half = Math.ceil(batch.length / 2);
      return [batch.slice(0, half), batch.slice(half)];
    }
    if (++unfit > MOST_UNFIT) throw error;
    refusal = error;
    return [];
  }

  async function send(rows: readonly PushedRow[]): Promise<PushedRow[]> {
    const refused: PushedRow[] = [];
    const batches = batchesOf(rows);
    for (let batch = batches.shift(); batch; batch = batches.shift()) {
      await checkOwner();
      let stored: ReadonlySet<string>;
      try {
        stored = await api.push(user.token, user.userId, batch);
      } catch (error) {
        if (!areRowsUnfit(error)) throw error;
        batches.unshift(...withoutUnfit(batch, error));
        continue;
      }
      for (const row of batch) {
        const id = syncKeyOf(row);
        if (stored.has(id)) settle(id, row.deleted ? undefined : items.get(id)?.hash);
        else refused.push(row);
      }
      await deps.storeNowAndThen();
    }
    return refused;
  }

  /** Whether our change was made on top of the server's copy, whatever the clocks say. */
  function isBasedOn(theirs: CloudItem, ours: PushedRow): boolean {
    const { cursor, kinds: read } = meta.place;
    const isSeen = !(Date.parse(theirs.synced_at) > Date.parse(cursor ?? ''));
    const id = syncKeyOf(ours);
    if (!theirs.deleted) return isSeen && hashOf(theirs.kind, theirs.value) === known[id];
    // It was made anew after the deletion had arrived here, unless nobody ever changed it.
    const wasMade = (items.get(id)?.at ?? 0) > 0;
    return wasMade && isSeen && cursor !== null && read.includes(theirs.kind);
  }

  const changeOf = (row: ItemRef, value: unknown): SyncChange => {
    const judged = items.get(syncKeyOf(row))?.hash;
    return {
      kind: row.kind,
      key: row.key,
      value,
      isCurrent: (local) => hashOf(row.kind, local) === judged,
    };
  };

  async function apply(wanted: readonly SyncChange[]) {
    if (wanted.length === 0) return;
    meta.incoming = Object.fromEntries(
      wanted.map((change) => {
        const { kind, value } = change;
        return [syncKeyOf(change), (value !== null && hashOf(kind, value)) || ''];
      }),
    );
    await store();
    for (const { kind, key, value } of await source.apply(wanted)) {
      const id = syncKeyOf({ kind, key });
      const item = value === undefined ? undefined : localItem({ kind, key, value, at: 0 });
      if (item) items.set(id, item);
      else items.delete(id);
      // What was stored, not what came: receiving is never a change of ours.
      settle(id, item?.hash);
    }
    meta.incoming = {};
  }

  /** A run broke off while it stored something. What stands here now tells how far it came. */
  function settleBroken() {
    for (const [id, hash] of Object.entries(meta.incoming)) {
      if (!kinds.has(kindOf(id))) continue;
      if ((items.get(id)?.hash ?? '') === hash) settle(id, hash || undefined);
      delete meta.incoming[id];
    }
  }
  settleBroken();

  function isOurNewer(row: CloudItem): boolean {
    const id = syncKeyOf(row);
    if (yielding.has(id)) return false;
    const local = items.get(id);
    const theirTime = Date.parse(row.updated_at);
    if (local) return local.hash !== known[id] && changeTime(local) > theirTime;
    return deleted[id] !== undefined && serverTime(deleted[id]) > theirTime;
  }

  async function merge(rows: readonly CloudItem[]) {
    const wanted: SyncChange[] = [];
    for (const row of rows) {
      const id = syncKeyOf(row);
      if (!kinds.has(row.kind) || isOurNewer(row)) continue;
      const local = items.get(id);
      if (row.deleted) {
        if (local) wanted.push(changeOf(row, null));
        else settle(id, undefined);
        continue;
      }
      const hash = source.valid(row.kind, row.value) ? hashOf(row.kind, row.value) : undefined;
      if (hash === undefined) continue;
      if (local?.hash === hash) settle(id, hash);
      else wanted.push(changeOf(row, row.value));
    }
    await apply(wanted);
  }

  return {
    changes,

    async adoptSettings() {
      await checkOwner();
      await source.saveGuestSettings();
      const [row] = await api.pull(user.token, null, ['settings']);
      if (row && (row.deleted || source.valid('settings', row.value))) {
        await apply([{ ...row, value: row.deleted ? null : row.value, isCurrent: () => true }]);
      }
      meta.adopted = true;
      await store();
    },

    push: () => send(changes()),
    refusal: () => refusal,

    async settleRefused(refused) {
      const found = await api.fetch(user.token, refused);
      const theirs = new Map(found.map((row) => [syncKeyOf(row), row]));
      const again: PushedRow[] = [];
      for (const ours of refused) {
        const id = syncKeyOf(ours);
        const row = theirs.get(id);
        if (row && isBasedOn(row, ours)) {
          again.push({ ...ours, updated_at: isoOf(Date.parse(row.updated_at) + 1) });
          theirs.delete(id);
        } else {
          yielding.add(id);
          delete deleted[id];
          if (!row && ours.deleted) delete known[id];
        }
      }
      await send(again);
      await merge([...theirs.values()]);
      await store();
    },

    async pull() {
      const { rows, place } = await deps.newRows.read(user.token, meta.place, deps.kinds);
      await merge(rows);
      meta.place = place;
      await store();
    },

    async pullSettings() {
      await merge(await api.pull(user.token, null, ['settings']));
      await store();
    },
  };
}
