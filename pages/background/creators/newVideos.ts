// What the followed channels have published lately, and how far the user has seen it.

import pLimit from 'p-limit';
import { isRecord } from '../../../src/outsideData/checks';
import { isPauseOn } from '../../../src/state/pause';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { sharedRun } from '../../../src/state/sharedRun';
import { CHANNEL_ID } from '../../../src/youtube/address';
import type { SignedInUser } from '../account';
import { PAUSE_MS } from './channelsAskedEvery';
import type { Creator, CreatorsAnswer } from './creators';
import { type CreatorVideo, creatorFeedUpdates } from './publishedSince';

interface NewVideosState {
  /** When the channels were last looked at; 0 for never. */
  readonly checkedAt: number;
  /** The newest publish time that was seen, by channel. */
  readonly latest: Readonly<Record<string, number>>;
  /**
   * The last received first, at most MOST_ITEMS. markNow relies on this order when it takes the
   * first item's time as the newest.
   */
  readonly items: readonly CreatorVideo[];
}

export interface NewVideosView {
  readonly items: readonly CreatorVideo[];
  /** Everything received up to this time has been seen. */
  readonly seenThrough: number;
  /**
   * Left out when no channel has a mark of its own.
   */
  readonly seenByChannel?: Readonly<Record<string, number>>;
}

export interface NewVideos {
  /** At most once an hour. */
  refresh(): Promise<void>;
  list(): Promise<NewVideosView>;
  /** Marks what was received up to a time as seen, in one channel or everywhere. */
  mark(through: number, channelId?: string): Promise<void>;
}

export interface NewVideosDeps {
  readonly session: () => Promise<Pick<SignedInUser, 'userId' | 'token'> | null>;
  readonly subscriptions: () => Promise<CreatorsAnswer>;
  readonly store: {
    get(key: string): Promise<unknown>;
    set(key: string, value: unknown): Promise<void>;
  };
  readonly now: () => number;
  /** The text of a channel's feed, when it can be had. */
  readonly rss: (channelId: string, token: string) => Promise<string | undefined>;
}

const MOST_ITEMS = 40;
const MOST_AT_ONCE = 3;
const CHANGED = 'creatorUpdatesChanged';

/**
 * The user is part of all three keys, so accounts on one device don't see each other's items or
 * marks.
 */
const stateKey = (userId: string) => `creatorUpdates:v1:${userId}`;
const seenKey = (userId: string) => `creatorUpdates:seen:v1:${userId}`;
const seenByChannelKey = (userId: string) => `creatorUpdates:seenByChannel:v1:${userId}`;

const readNumber = (value: unknown) => (typeof value === 'number' ? value : 0);

/**
 * Drops single entries that aren't numbers and keeps the others.
 */
function readTimes(value: unknown): Record<string, number> {
  if (!isRecord(value)) return {};
  const times = Object.entries(value).filter(
    (entry): entry is [string, number] => typeof entry[1] === 'number',
  );
  return Object.fromEntries(times);
}

function isVideo(value: unknown): value is CreatorVideo {
  if (!isRecord(value)) return false;
  const { channelId, videoId, title, publishedAt, receivedAt } = value;
  return (
    [channelId, videoId, title].every((text) => typeof text === 'string') &&
    [publishedAt, receivedAt].every((time) => typeof time === 'number')
  );
}

/**
 * Stored data may be absent or damaged. Nothing usable reads as never checked, with no items, and
 * the next refresh builds the state again.
 */
function readState(value: unknown): NewVideosState {
  const { checkedAt, latest, items } = isRecord(value) ? value : {};
  return {
    checkedAt: readNumber(checkedAt),
    latest: readTimes(latest),
    items: Array.isArray(items) ? items.filter(isVideo) : [],
  };
}

export function createNewVideos(deps: NewVideosDeps): NewVideos {
  const { session, store, now } = deps;
  // Marking and dropMarks both read the marks by channel, change them and write them back. Running
  // them in turn keeps one from overwriting the other's result.
  const inTurn = createSerialQueue();

  const stateOf = async (userId: string) => readState(await store.get(stateKey(userId)));
  const userIdNow = async () => (await session())?.userId;
  const tellChange = () => store.set(CHANGED, now());

  /** From when on a channel's videos are news. */
  function baselineOf({ checkedAt, latest }: NewVideosState, creator: Creator) {
    const known = latest[creator.channelId];
    if (known !== undefined) return known;
    // A channel followed since the last check starts at the moment it was followed: with checkedAt
    // 1000 and addedAt 1500, a video from 1600 is news and one from 1400 is not. For other unknown
    // channels, and on the first check of all, undefined makes this look record a baseline without
    // reporting old videos.
    return checkedAt > 0 && creator.addedAt >= checkedAt ? creator.addedAt : undefined;
  }

  /** Looks at a few channels at a time. One that fails is asked again the next time. */
  async function lookAt(creators: readonly Creator[], before: NewVideosState, token: string) {
    // Built anew from the channels followed now, so the times of channels no longer followed fall
    // away when this is stored.
    const latest: Record<string, number> = {};
    const found: CreatorVideo[] = [];
    await pLimit(MOST_AT_ONCE).map(creators, async (creator) => {
      const { channelId } = creator;
      const known = before.latest[channelId];
      // Carried over before the request. If the feed fails or cannot be read, the old baseline
      // remains and the videos in between are still found later.
      if (known !== undefined) latest[channelId] = known;
      try {
        const text = await deps.rss(channelId, token);
        const baseline = baselineOf(before, creator);
        const news =
          text === undefined ? null : creatorFeedUpdates(text, channelId, baseline, now());
        if (!news) return;
        latest[channelId] = news.latest;
        found.push(...news.items);
      } catch {
        // One channel's failure doesn't stop the others.
      }
    });
    return { latest, found };
  }

  /** Forgets how far channels were seen that are followed no more. */
  async function dropMarks(userId: string, followed: ReadonlySet<string>): Promise<boolean> {
    // Answers whether anything was dropped, and writes only in that case.
    const marks = readTimes(await store.get(seenByChannelKey(userId)));
    const kept = Object.entries(marks).filter(([channelId]) => followed.has(channelId));
    if (kept.length === Object.keys(marks).length) return false;
    await store.set(seenByChannelKey(userId), Object.fromEntries(kept));
    return true;
  }

  async function refreshOnce() {
    const user = await session();
    if (!user) return;
    const { userId, token } = user;
    const before = await stateOf(userId);
    // Taken before the feeds are read. A channel followed while they are being read then has an
    // addedAt no earlier than checkedAt, and the next run takes it as newly followed.
    const checkedAt = now();
    if (isPauseOn(before.checkedAt + PAUSE_MS, PAUSE_MS, checkedAt)) return;
    const followed = await deps.subscriptions();
    // Nothing is stored here, so checkedAt stays old and the next call may try again. The user is
    // compared because the subscriptions look up the session themselves and could belong to
    // another account after a switch.
    if (!followed.ok || (await userIdNow()) !== userId) return;

    const creators = followed.mine.filter(({ channelId }) => CHANNEL_ID.test(channelId));
    const ids = new Set(creators.map(({ channelId }) => channelId));
    const { latest, found } = await lookAt(creators, before, token);
    // Reading the feeds takes time, in which the account may have changed.
    if ((await userIdNow()) !== userId) return;
    // Items of channels no longer followed go. Videos found in one feed share their receivedAt, so
    // the publish time decides among them.
    const items = [...found, ...before.items.filter(({ channelId }) => ids.has(channelId))]
      .sort((a, b) => b.receivedAt - a.receivedAt || b.publishedAt - a.publishedAt)
      .slice(0, MOST_ITEMS);
    await store.set(stateKey(userId), { checkedAt, latest, items });
    // Only this short step takes a turn in the queue. With the whole refresh in it, marking would
    // wait for the network.
    const hasDropped = await inTurn(() => dropMarks(userId, ids));
    // A differing count without finds means that items went away with their channel, which also
    // changes what is shown.
    if (found.length > 0 || items.length !== before.items.length || hasDropped) await tellChange();
  }

  async function markNow(through: number, channelId: string | undefined) {
    const userId = await userIdNow();
    if (!userId) return;
    const { items } = await stateOf(userId);
    const seen = readNumber(await store.get(seenKey(userId)));
    if (channelId === undefined) {
      // A mark only moves forward, and not past the newest item, or videos still to come would
      // count as seen. With a mark of 100 and the newest item at 300, 200 is stored while 50 and
      // 400 are ignored. Without items no positive time is accepted.
      if (through <= seen || through > (items[0]?.receivedAt ?? 0)) return;
      await store.set(seenKey(userId), through);
    } else {
      if (!CHANNEL_ID.test(channelId)) return;
      const marks = readTimes(await store.get(seenByChannelKey(userId)));
      const received = items.filter((item) => item.channelId === channelId);
      // The 0 stands in for a channel without items, where Math.max alone would give minus
      // infinity.
      const newest = Math.max(0, ...received.map(({ receivedAt }) => receivedAt));
      // A channel's mark has to exceed the general one too, since a lower one would add nothing.
      if (through <= Math.max(seen, marks[channelId] ?? 0) || through > newest) return;
      await store.set(seenByChannelKey(userId), { ...marks, [channelId]: through });
    }
    await tellChange();
  }

  return {
    refresh: sharedRun(refreshOnce),
    async list() {
      const userId = await userIdNow();
      if (!userId) return { items: [], seenThrough: 0 };
      const [{ items }, seen, byChannel] = await Promise.all([
        stateOf(userId),
        store.get(seenKey(userId)),
        store.get(seenByChannelKey(userId)),
      ]);
      // The three reads belong to the user found at the start. If another has signed in meanwhile,
      // an empty view is better than somebody else's videos.
      if ((await userIdNow()) !== userId) return { items: [], seenThrough: 0 };
      const seenByChannel = readTimes(byChannel);
      return {
        items,
        seenThrough: readNumber(seen),
        ...(Object.keys(seenByChannel).length > 0 && { seenByChannel }),
      };
    },
    mark: (through, channelId) => inTurn(() => markNow(through, channelId)),
  };
}
