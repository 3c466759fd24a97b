import type { SyncFlags } from '../../../src/account/accountStatus';
import type { HostedBackend } from '../../../src/account/secondServer';
import { isRecord } from '../../../src/outsideData/checks';
import { SYNC_UNAVAILABLE, SYNC_UNREACHABLE, syncRefusedText } from './syncErrors';
import { SERVER_BEGINS_WITHIN_MS, SERVER_TAKES_MS } from './whenToSync';

/** A failed call of the hosted table. Status 0: no answer at all. */
export class SyncHttpError extends Error {
  override name = 'SyncHttpError';
  constructor(
    message: string,
    readonly status: number,
  ) {
    super(message);
  }
}

export interface ItemRef {
  readonly kind: string;
  readonly key: string;
}

/** Times are ISO 8601. */
export interface PushedRow extends ItemRef {
  /** Empty for a deleted item. */
  readonly value: unknown;
  readonly updated_at: string;
  readonly deleted: boolean;
}

export interface CloudItem extends PushedRow {
  /** When the server stored it, by its own clock. */
  readonly synced_at: string;
}

/** Names an item in the records of the sync. */
export const syncKeyOf = ({ kind, key }: ItemRef): string => `${kind}\u0000${key}`;

export interface SyncApi {
  /** Answers the items that were stored: the server keeps a newer one of its own. */
  push(token: string, userId: string, rows: readonly PushedRow[]): Promise<ReadonlySet<string>>;
  /** Everything that was stored after a time, or at all. */
  pull(token: string, since: string | null, kinds: readonly string[]): Promise<CloudItem[]>;
  fetch(token: string, refs: readonly ItemRef[]): Promise<CloudItem[]>;
  /** Deletes all items of a kind for good. */
  purge(token: string, kind: string): Promise<void>;
  flags(token: string): Promise<SyncFlags>;
}

const PAGE = 1000;
const KEYS_AT_ONCE = 50;
/** Servers refuse long addresses, and a key can hold the address of a feed. */
const LONGEST_KEYS = 4000;
/** Both pass by themselves. Who isn't signed in any more doesn't sync. */
const PASSING: readonly number[] = [401, 429];
const COLUMNS = 'kind,key,value,updated_at,deleted,synced_at';

function failureOf(status: number): SyncHttpError {
  if (status >= 500 || PASSING.includes(status)) return new SyncHttpError(SYNC_UNAVAILABLE, status);
  return new SyncHttpError(syncRefusedText(status), status);
}

const isCloudItem = (row: unknown): row is CloudItem =>
  isRecord(row) &&
  [row.kind, row.key, row.updated_at, row.synced_at].every((text) => typeof text === 'string');

const quoted = (key: string) => `"${key.replace(/["\\]/g, '\\$&')}"`;

/** Lists of keys that fit into one address. */
function keyLists(refs: readonly ItemRef[]): string[][] {
  const lists: string[][] = [];
  let length = 0;
  for (const { key } of refs) {
    const list = lists.at(-1);
    length += encodeURIComponent(key).length;
    if (list && list.length < KEYS_AT_ONCE && length <= LONGEST_KEYS) list.push(quoted(key));
    else {
      lists.push([quoted(key)]);
      length = encodeURIComponent(key).length;
    }
  }
  return lists;
}

/** The table's database refuses half a character and the zero sign, and with them the whole batch. */
const storable = (_member: string, value: unknown) =>
  typeof value === 'string' ? value.toWellFormed().replaceAll('\u0000', '') : value;

export function createSyncApi(backend: HostedBackend): SyncApi {
  const base = `${backend.url.replace(/\/+$/, '')}/rest/v1`;

  async function request(
    token: string,
    path: string,
    query: Readonly<Record<string, string>>,
    init: { method?: string; headers?: Record<string, string>; body?: string } = {},
  ): Promise<unknown> {
    let response: Response;
    let text: string;
    const silence = new AbortController();
    const timer = init.method
      ? undefined
      : setTimeout(() => silence.abort(), SERVER_BEGINS_WITHIN_MS);
    try {
      response = await backend.fetch(`${base}${path}?${new URLSearchParams(query)}`, {
        ...init,
        headers: {
          apikey: backend.anonKey,
          Authorization: `Bearer ${token}`,
          'Content-Type': 'application/json',
          ...init.headers,
        },
        signal: AbortSignal.any([AbortSignal.timeout(SERVER_TAKES_MS), silence.signal]),
      });
      clearTimeout(timer);
      text = await response.text();
    } catch {
      clearTimeout(timer);
      throw new SyncHttpError(SYNC_UNREACHABLE, 0);
    }
    if (!response.ok) throw failureOf(response.status);
    try {
      return text === '' ? null : JSON.parse(text);
    } catch {
      throw failureOf(500); // it was cut on its way
    }
  }

  /** Whatever else comes would pass for an empty account. */
  async function requestRows(...args: Parameters<typeof request>): Promise<unknown[]> {
    const rows = await request(...args);
    if (!Array.isArray(rows)) throw failureOf(500);
    return rows;
  }

  const readItems = async (token: string, query: Readonly<Record<string, string>>) =>
    (await requestRows(token, '/items', { select: COLUMNS, ...query })).filter(isCloudItem);

  return {
    async push(token, userId, rows) {
      if (rows.length === 0) return new Set();
      const stored = await requestRows(
        token,
        '/items',
        { on_conflict: 'user_id,kind,key', select: 'kind,key' },
        {
          method: 'POST',
          headers: { Prefer: 'resolution=merge-duplicates,return=representation' },
          body: JSON.stringify(
            rows.map((row) => ({ user_id: userId, ...row })),
            storable,
          ),
        },
      );
      return new Set(stored.map((row) => syncKeyOf(row as ItemRef)));
    },

    async pull(token, since, kinds) {
      const found = new Map<string, CloudItem>();
      let after = since;
      let offset = 0;
      for (;;) {
        const page = await readItems(token, {
          kind: `in.(${kinds.join(',')})`,
          order: 'synced_at.asc,kind.asc,key.asc',
          limit: String(PAGE),
          offset: String(offset),
          ...(after !== null && { synced_at: `gt.${after}` }),
        });
        // Whoever answers overlooks which rows were asked for, and would do so without end. A last
        // page may well hold nothing but known ones.
        const isNew = (row: CloudItem) => found.get(syncKeyOf(row))?.synced_at !== row.synced_at;
        if (page.length >= PAGE && !page.some(isNew)) throw failureOf(500);
        for (const row of page) {
          found.delete(syncKeyOf(row)); // one that changed meanwhile stands where it stands now
          found.set(syncKeyOf(row), row);
        }
        if (page.length < PAGE) return [...found.values()];
        // An item that changes meanwhile moves to the end, and counted pages would then skip
        // another one. So the next page begins at a time, with the items of the last time again.
        const last = page.at(-1)?.synced_at;
        const earlier = page.findLast(({ synced_at }) => synced_at !== last)?.synced_at;
        offset = earlier === undefined ? offset + PAGE : 0;
        after = earlier ?? after;
      }
    },

    async fetch(token, refs) {
      const found: CloudItem[] = [];
      for (const [kind, ofKind] of Map.groupBy(refs, (ref) => ref.kind)) {
        for (const keys of keyLists(ofKind)) {
          const query = { kind: `eq.${kind}`, key: `in.(${keys.join(',')})` };
          found.push(...(await readItems(token, query)));
        }
      }
      return found;
    },

    async purge(token, kind) {
      const headers = { Prefer: 'return=minimal' };
      await request(token, '/items', { kind: `eq.${kind}` }, { method: 'DELETE', headers });
    },

    async flags(token) {
      const rows = await request(token, '/sync_flags', { select: 'name,enabled' });
      const isOn = (name: string) => {
        const row = Array.isArray(rows) ? rows.find((entry) => entry?.name === name) : undefined;
        return typeof row?.enabled === 'boolean' ? row.enabled : true;
      };
      return { line_youtube: isOn('line_youtube'), line_netflix: isOn('line_netflix') };
    },
  };
}
