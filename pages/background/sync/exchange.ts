import type { SignedInUser } from '../account';
import { isMergedByMember, mergeMembers } from './joinChangedFields';
import type { NewRowsReader } from './newRows';
import { isPlace } from './placeOnTwoMachines';
import {
  type CloudItem,
  type ItemRef,
  type PushedRow,
  type SyncApi,
  SyncHttpError,
  syncKeyOf,
} from './syncApi';
import { TOO_MANY_SUBSCRIPTIONS } from './syncErrors';
import { syncHash } from './syncHash';
import type { SyncMeta } from './syncMeta';
import type { SyncChange, SyncEntry, SyncSource } from './syncSource';
import { whichChangeWins } from './whichChangeWins';

/** What may leave this machine of an item. */
interface OutgoingForm {
  readonly form: unknown;
  /** Undefined when all of the item stays here. */
  readonly hash: string | undefined;
}

interface LocalItem extends SyncEntry, OutgoingForm {}

interface ExchangeDeps {
  readonly user: SignedInUser;
  readonly meta: SyncMeta;
  readonly source: SyncSource;
  readonly api: SyncApi;
  readonly newRows: NewRowsReader;
  readonly entries: readonly SyncEntry[];
  readonly kinds: readonly string[];
  /** Of these only deletions are sent. */
  readonly withheld?: readonly string[];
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
  /**
   * Takes the account's settings over, whatever this machine has. In the user's own data only they
   * can have changed any, since they signed in: those stay.
   */
  adoptSettings(isOwnData: boolean): Promise<void>;
  /** Answers the rows in whose place the server keeps its own. */
  push(): Promise<readonly PushedRow[]>;
  /** Why some rows stay on this machine: the server takes the others, but never these. */
  refusal(): Error | null;
  settleRefused(refused: readonly PushedRow[]): Promise<void>;
  /** Takes in what is new in the account. */
  pull(): Promise<void>;
  pullSettings(): Promise<void>;
}

const NOTHING: OutgoingForm = { form: undefined, hash: undefined };

const ROWS_AT_ONCE = 200;
/** With more of them it isn't the rows that are wrong. */
const MOST_UNFIT = 50;

const isoOf = (ms: number) => new Date(ms).toISOString();
/**
 * The account's table changes a key with a lone surrogate or a NUL in it, and would never find the item
 * again. Such items aren't sent.
 */
const hasStorableKey = ({ key }: ItemRef) => key.isWellFormed() && !key.includes('\u0000');
/** However often they are sent again: something in them is invalid or too large. */
const areRowsUnfit = (error: unknown): error is SyncHttpError =>
  error instanceof SyncHttpError && [400, 413, 422].includes(error.status);
/** The server has nothing newer in place of the subscription, but already as many as it takes. */
const isOneTooMany = ({ kind, deleted, updated_at }: PushedRow, theirs: CloudItem | undefined) =>
  kind === 'source' &&
  !deleted &&
  !(theirs && Date.parse(theirs.updated_at) >= Date.parse(updated_at));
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
  const { user, meta, source, api, withheld = [], checkOwner, store } = deps;
  const { known, copies, deleted } = meta;
  const kinds = new Set(deps.kinds);
  /** Refused items whose copy on the server wins. */
  const yielding = new Set<string>();
  /** Merged records, with a time at which the server takes them in place of its own. */
  const merged = new Map<string, number>();
  /** Records that the user changed while they were merged. The next run sends them. */
  const postponed = new Set<string>();
  let unfit = 0;
  let refusal: Error | null = null;

  const outgoing = (kind: string, value: unknown): OutgoingForm => {
    const form = value === undefined ? undefined : source.outgoing(kind, value);
    return { form, hash: form === undefined ? undefined : syncHash(form) };
  };
  const hashOf = (kind: string, value: unknown) => outgoing(kind, value).hash;
  const localItem = (entry: SyncEntry): LocalItem => ({
    ...entry,
    ...outgoing(entry.kind, entry.value),
  });
  const items = new Map(
    deps.entries
      .filter((entry) => kinds.has(entry.kind) && hasStorableKey(entry))
      .map((entry) => [syncKeyOf(entry), localItem(entry)]),
  );
  const { serverTime, changeTime, isOurLater, isBasedOn, isFurther } = whichChangeWins({
    aheadMs: user.aheadMs,
    meta,
    readAt: deps.readAt,
    hasPositions: source.hasPositions,
    itemOf: (id) => items.get(id),
    hashOf,
  });
  const isOurNewer = (row: CloudItem) => !yielding.has(syncKeyOf(row)) && isOurLater(row);

  function changes(): PushedRow[] {
    const rows: PushedRow[] = [];
    for (const [id, item] of items) {
      const { kind, key, form, hash } = item;
      const isHeld = postponed.has(id) || withheld.includes(kind);
      if (hash === undefined) delete known[id];
      else if (hash !== known[id] && !isHeld) {
        const updated_at = isoOf(Math.max(changeTime(item), merged.get(id) ?? 0));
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
  function settle(id: string, { form, hash }: OutgoingForm = NOTHING) {
    if (hash === undefined) delete known[id];
    else known[id] = hash;
    if (isMergedByMember(id)) copies[id] = form;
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
        if (stored.has(id)) settle(id, row.deleted ? undefined : items.get(id));
        else refused.push(row);
      }
      await deps.storeNowAndThen();
    }
    return refused;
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
      settle(id, item);
    }
    meta.incoming = {};
  }

  /** A run broke off while it stored something. What stands here now tells how far it came. */
  function settleBroken() {
    for (const [id, hash] of Object.entries(meta.incoming)) {
      if (!kinds.has(kindOf(id))) continue;
      const item = items.get(id);
      if ((item?.hash ?? '') === hash) settle(id, item);
      delete meta.incoming[id];
    }
  }
  settleBroken();

  // Earlier versions kept no copies. Of what was never exchanged, everything was made here.
  for (const [id, { form, hash }] of items) {
    if (!isMergedByMember(id)) continue;
    if (known[id] === undefined) copies[id] = {};
    else if (hash === known[id]) copies[id] = form;
  }

  /** Both sides have changed other members of a record. Ours have yet to be sent. */
  async function mergeRecord(row: CloudItem, ours: LocalItem) {
    const id = syncKeyOf(row);
    const theirs = outgoing(row.kind, row.value);
    const versions = { before: copies[id], ours: ours.form, theirs: theirs.form };
    const value = mergeMembers(versions, isOurNewer(row));
    const hash = syncHash(value);
    if (hash !== ours.hash) {
      await checkOwner();
      const [stored] = await source.apply([changeOf(row, value)]);
      if (!stored) return void postponed.add(id);
      items.set(id, localItem({ ...ours, value: stored.value }));
    }
    settle(id, hash === theirs.hash ? items.get(id) : theirs);
    merged.set(id, Date.parse(row.updated_at) + 1);
  }

  /** Whether only its changed members are to be sent. */
  function isChangedRecord(item: LocalItem): boolean {
    const id = syncKeyOf(item);
    return isMergedByMember(id) && copies[id] !== undefined && item.hash !== known[id];
  }

  async function merge(rows: readonly CloudItem[]) {
    const wanted: SyncChange[] = [];
    for (const row of rows) {
      const id = syncKeyOf(row);
      if (!kinds.has(row.kind)) continue;
      const local = items.get(id);
      const isUsable = !row.deleted && source.valid(row.kind, row.value);
      if (isUsable && local && isChangedRecord(local)) await mergeRecord(row, local);
      else if (isOurNewer(row)) continue;
      else if (row.deleted) {
        if (local) wanted.push(changeOf(row, null));
        else settle(id);
      } else if (isUsable) {
        const { hash } = outgoing(row.kind, row.value);
        if (hash === undefined) continue;
        if (local?.hash === hash) settle(id, local);
        else wanted.push(changeOf(row, row.value));
      }
    }
    await apply(wanted);
  }

  return {
    changes,

    async adoptSettings(isOwnData) {
      await checkOwner();
      await source.saveGuestSettings();
      const rows = await api.pull(user.token, null, ['settings']);
      const [row] = rows;
      if (isOwnData) await merge(rows);
      else if (row && (row.deleted || source.valid('settings', row.value))) {
        await apply([{ ...row, value: row.deleted ? null : row.value, isCurrent: () => true }]);
      }
      meta.adopted = true;
      await store();
    },

    async push() {
      const records = [...items.values()].filter(isChangedRecord);
      if (records.length > 0) await merge(await api.fetch(user.token, records));
      const rows = changes();
      // No time tells which place is right: where the account has one, the two are compared.
      const places = rows.filter(isPlace);
      const theirs = places.length > 0 ? await api.fetch(user.token, places) : [];
      const compared = new Set(theirs.map(syncKeyOf));
      const isCompared = (row: PushedRow) => compared.has(syncKeyOf(row));
      const refused = await send(rows.filter((row) => !isCompared(row)));
      return [...refused, ...rows.filter(isCompared)];
    },
    refusal: () => refusal,

    async settleRefused(refused) {
      const found = await api.fetch(user.token, refused);
      const theirs = new Map(found.map((row) => [syncKeyOf(row), row]));
      const again: PushedRow[] = [];
      let isFull = false;
      for (const ours of refused) {
        const id = syncKeyOf(ours);
        const row = theirs.get(id);
        if (isOneTooMany(ours, row)) {
          isFull = true;
          theirs.delete(id);
        } else if (row && (isBasedOn(row, ours) || isFurther(row, ours))) {
          const at = Math.max(Date.parse(ours.updated_at), Date.parse(row.updated_at) + 1);
          again.push({ ...ours, updated_at: isoOf(at) });
          theirs.delete(id);
        } else {
          yielding.add(id);
          delete deleted[id];
          if (!row && ours.deleted) delete known[id];
        }
      }
      isFull ||= (await send(again)).some((ours) => isOneTooMany(ours, undefined));
      if (isFull) refusal = new Error(TOO_MANY_SUBSCRIPTIONS);
      await merge([...theirs.values()]);
      await send(changes().filter((row) => merged.has(syncKeyOf(row))));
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
