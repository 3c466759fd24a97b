/*
 * Connects the requests about followed channels with the two services that answer them: one keeps
 * the list of channels, the other their new videos. Fields are checked in the table of requests,
 * so the functions below can rely on ids and times.
 */
import { fromOwnInterface, unchecked } from '../../../src/background/request';
import { truncate } from '../../../src/core/truncate';
import { isText, isWholeWithin, optional } from '../../../src/outsideData/checks';
import { CHANNEL_ID } from '../../../src/youtube/address';
import { type Answers, answersTo } from '../routeMessages';
import type { Creators } from './creators';
import type { NewVideos } from './newVideos';

const LONGEST_TITLE = 200;

const isChannelId = (value: unknown): value is string => isText(value) && CHANNEL_ID.test(value);
/**
 * Zero is refused too, so a mark can't be set to no time at all.
 */
const isTime = (value: unknown): value is number =>
  isWholeWithin(value, 1, Number.MAX_SAFE_INTEGER);

/** Only the browser extension asks. */
const creatorRequests = {
  list: fromOwnInterface('CREATORS_LIST', { fresh: unchecked<true | undefined>() }),
  add: fromOwnInterface('CREATORS_ADD', { channelId: isChannelId, title: isText }),
  remove: fromOwnInterface('CREATORS_REMOVE', { channelId: isChannelId }),
  undo: fromOwnInterface('CREATORS_UNDO', { channelId: isChannelId }),
  updates: fromOwnInterface('CREATORS_UPDATES', { refresh: unchecked<true | undefined>() }),
  markSeen: fromOwnInterface('CREATORS_UPDATES_SEEN', {
    through: isTime,
    channelId: optional(isChannelId),
  }),
};

export const creatorAnswers = (creators: Creators, updates: NewVideos): Answers =>
  answersTo(creatorRequests, {
    list: ({ fresh }) => creators.list({ fresh: fresh === true }),
    // Text can hold half of a surrogate pair, for instance where a cut went through an emoji.
    // `toWellFormed` puts U+FFFD in its place.
    add: ({ channelId, title }) =>
      creators.add(channelId, truncate(title, LONGEST_TITLE).toWellFormed()),
    remove: ({ channelId }) => creators.remove(channelId),
    undo: ({ channelId }) => creators.undo(channelId),
    updates({ refresh }) {
      // Not awaited: the page gets at once what is known now, and finds the new videos when it
      // asks again. A failed refresh changes nothing about this answer.
      if (refresh) void updates.refresh().catch(() => undefined);
      return updates.list();
    },
    markSeen: ({ through, channelId }) => updates.mark(through, channelId),
  });
