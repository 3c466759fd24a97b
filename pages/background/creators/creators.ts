// The channels that a user follows. Each is an item of the account, so that every device has them.

import { isRecord } from '../../../src/outsideData/checks';
import { sourceKeyOf } from '../../../src/reader/sameSubscription';
import { SUBSCRIPTIONS_ALLOWED } from '../../../src/reader/subscriptionsAllowed';
import { channelFeedUrl } from '../../../src/youtube/address';
import type { SignedInUser } from '../account';
import { type CloudItem, type SyncApi, SyncHttpError, syncKeyOf } from '../sync';

export interface Creator {
  readonly channelId: string;
  readonly title: string;
  /** Milliseconds since the epoch. */
  readonly addedAt: number;
}

export interface CreatorsView {
  readonly ok: true;
  /** The newest one first. */
  readonly mine: readonly Creator[];
  /** How many subscriptions of any kind the account may have, and has. */
  readonly limit: number;
  readonly used: number;
}

export type CreatorsAnswer =
  | CreatorsView
  | { readonly ok: false; readonly reason: 'signed-out' | 'network' }
  | { readonly ok: false; readonly reason: 'full'; readonly limit: number };

export interface Creators {
  /** An answer of the last minute will do, unless `fresh`. */
  list(options?: { readonly fresh?: boolean }): Promise<CreatorsAnswer>;
  add(channelId: string, title: string): Promise<CreatorsAnswer>;
  remove(channelId: string): Promise<CreatorsAnswer>;
  /** Follows a channel again that was removed since this page started. */
  undo(channelId: string): Promise<CreatorsAnswer>;
}

const KIND = 'source';
const LIST_STAYS_MS = 60_000;

/**
 * The key comes from the feed address alone, so one channel has one item for the account. Adding a
 * channel after its removal therefore overwrites the deleted item instead of making a second one.
 */
const keyOf = (channelId: string) => sourceKeyOf(channelFeedUrl(channelId));

/**
 * Reads an item back into a channel. Undefined means a source of another kind or a value without a
 * usable address; viewOf leaves such items out of `mine` but still counts them in `used`.
 */
function sourceCreatorOf({ value }: Pick<CloudItem, 'value'>): Creator | undefined {
  if (!isRecord(value) || value.kind !== 'youtube' || typeof value.url !== 'string') {
    return undefined;
  }
  // URL.parse answers null for a malformed address where the constructor would throw, so one bad
  // item doesn't spoil the whole list.
  const channelId = URL.parse(value.url)?.searchParams.get('channel_id');
  if (!channelId) return undefined;
  const { title, addedAt } = value;
  return {
    channelId,
    title: title === undefined || title === null ? '' : String(title),
    addedAt: typeof addedAt === 'number' ? addedAt : 0,
  };
}

type Sources = Map<string, Pick<CloudItem, 'value' | 'deleted'>>;

export function createCreatorsService(deps: {
  readonly api: Pick<SyncApi, 'pull' | 'push'>;
  readonly session: () => Promise<SignedInUser | null>;
  /** How many subscriptions the account may have. */
  readonly policy: (token: string) => Promise<number | undefined>;
  readonly now: () => number;
}): Creators {
  const { api, now } = deps;
  // Filled by remove and read by undo. It keeps the title and the first addedAt, which the deleted
  // item in the account no longer holds.
  const removed = new Map<string, Creator>();
  // The last result of askLimit. Changes reuse it, while a list that isn't answered from `last`
  // asks again.
  let limit: number | undefined;
  let last:
    | { readonly userId: string; readonly at: number; readonly view: CreatorsView }
    | undefined;

  // A failed request, a fraction, zero or a negative number all end in SUBSCRIPTIONS_ALLOWED, so
  // this doesn't reject and the limit is a positive whole number whenever the policy gives one.
  async function askLimit(token: string): Promise<number> {
    const allowed = await deps.policy(token).catch(() => undefined);
    limit =
      Number.isInteger(allowed) && Number(allowed) > 0 ? Number(allowed) : SUBSCRIPTIONS_ALLOWED;
    return limit;
  }

  // Deleted items stay in the map. The callers tell them apart by `deleted`.
  async function pull({ token }: SignedInUser): Promise<Sources> {
    const items = await api.pull(token, null, [KIND]);
    return new Map(items.filter(({ kind }) => kind === KIND).map((item) => [item.key, item]));
  }

  // `used` counts sources of any kind that aren't deleted, `mine` only the channels among them.
  // With two channels, one other source and one deleted item, `mine` has 2 entries and `used` is
  // 3.
  function viewOf(sources: Sources, allowed: number): CreatorsView {
    const present = [...sources.values()].filter(({ deleted }) => !deleted);
    const mine = present
      .map(sourceCreatorOf)
      .filter((creator) => creator !== undefined)
      .sort((one, other) => other.addedAt - one.addedAt);
    return { ok: true, mine, limit: allowed, used: present.length };
  }

  // Compares with false because a key that isn't in the map gives undefined. Neither that nor a
  // deleted item counts as followed.
  const isFollowed = (sources: Sources, channelId: string) =>
    sources.get(keyOf(channelId))?.deleted === false;

  // Pushes one item and turns the outcome into an answer. It throws when the push throws, and
  // `answer` makes a reason of that.
  async function write(
    { token, userId, aheadMs }: SignedInUser,
    sources: Sources,
    { channelId, title, addedAt }: Creator,
    deleted: boolean,
  ): Promise<CreatorsAnswer> {
    // `changing` has filled `limit` by the time this runs; the fallback satisfies the type.
    const allowed = limit ?? SUBSCRIPTIONS_ALLOWED;
    const url = channelFeedUrl(channelId);
    // A deletion sends an empty value, so address and title go from the account. The time of
    // change is shifted by the session's aheadMs, whereas addedAt is sent as it was given.
    const item = {
      kind: KIND,
      key: keyOf(channelId),
      value: deleted ? {} : { kind: 'youtube', url, title, addedAt },
      updated_at: new Date(now() + aheadMs).toISOString(),
      deleted,
    };
    // The push answers with the keys it took. Setting the item in the pulled map brings the view
    // up to date without a second pull.
    if ((await api.push(token, userId, [item])).has(syncKeyOf(item))) {
      return viewOf(sources.set(item.key, item), allowed);
    }
    // The item wasn't taken. For an addition that is reported as a full account; a deletion needs
    // no room, so it is reported as a network failure.
    return deleted
      ? { ok: false, reason: 'network' }
      : { ok: false, reason: 'full', limit: allowed };
  }

  // The common frame of all four methods: finds the user, runs the work, remembers a good view and
  // turns whatever is thrown into a reason. The promises given to callers therefore don't reject.
  async function answer(
    run: (user: SignedInUser) => Promise<CreatorsAnswer>,
  ): Promise<CreatorsAnswer> {
    try {
      const user = await deps.session();
      if (!user) return { ok: false, reason: 'signed-out' };
      const result = await run(user);
      // A view served from memory comes back as the same object and must not get a new time.
      // Otherwise a list asked for every 50 seconds would never be pulled again.
      if (result.ok && result !== last?.view)
        last = { userId: user.userId, at: now(), view: result };
      return result;
    } catch (error) {
      const isRefused = error instanceof SyncHttpError && error.status === 401;
      return { ok: false, reason: isRefused ? 'signed-out' : 'network' };
    }
  }

  /** Changes what is followed now; `change` answers nothing when there is nothing to change. */
  const changing = (
    change: (
      user: SignedInUser,
      sources: Sources,
      allowed: number,
    ) => Promise<CreatorsAnswer | undefined>,
  ) =>
    answer(async (user) => {
      // Forgotten before anything is sent. If the change then fails midway, the next list pulls
      // instead of showing what may no longer hold. A good result is stored again by `answer`.
      last = undefined;
      const sources = await pull(user);
      const allowed = limit ?? (await askLimit(user.token));
      return (await change(user, sources, allowed)) ?? viewOf(sources, allowed);
    });

  return {
    list: ({ fresh = false } = {}) =>
      answer(async (user) => {
        // The absolute difference covers a clock that was set back: with a view from 100,000 and a
        // clock now at 30,000, the distance is 70,000 and the view is too old.
        const isRecent = last?.userId === user.userId && Math.abs(now() - last.at) < LIST_STAYS_MS;
        if (last && isRecent && !fresh) return last.view;
        const [sources, allowed] = await Promise.all([pull(user), askLimit(user.token)]);
        return viewOf(sources, allowed);
      }),

    add: (channelId, title) =>
      changing(async (user, sources, allowed) => {
        // Comes before the limit, so adding a followed channel to a full account answers with the
        // list and not with 'full'.
        if (isFollowed(sources, channelId)) return undefined;
        if (viewOf(sources, allowed).used >= allowed) {
          return { ok: false, reason: 'full', limit: allowed };
        }
        return write(user, sources, { channelId, title, addedAt: now() }, false);
      }),

    remove: (channelId) =>
      changing(async (user, sources) => {
        const item = sources.get(keyOf(channelId));
        const creator = item && !item.deleted && sourceCreatorOf(item);
        if (!creator) return undefined;
        // Remembered before the write. Should the write fail, undo finds the channel still
        // followed and changes nothing.
        removed.set(channelId, creator);
        return write(user, sources, creator, true);
      }),

    undo: (channelId) =>
      changing(async (user, sources) => {
        const creator = removed.get(channelId);
        if (!creator || isFollowed(sources, channelId)) return undefined;
        // The remembered addedAt is written again, so the channel returns to its old place in the
        // list. The entry is dropped only after success, which lets a failed undo be repeated.
        const result = await write(user, sources, creator, false);
        if (result.ok) removed.delete(channelId);
        return result;
      }),
  };
}
