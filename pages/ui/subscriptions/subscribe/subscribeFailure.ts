/*
 * Sorts the errors of subscribing into three kinds and words them for the learner.
 * classifySubscribeFailure reads the error, and its result is later given to subscribeFailureText,
 * with the feed's address where a more exact reason is wanted.
 */
import { parseSourcesFull } from '../../../../src/account/limitsFromServer';
import { messageOf } from '../../../../src/outsideData/messageOf';
import { podcastPlatformOf } from '../../../../src/reader/podcastPlatforms';
import { BLOCKED_HOST_TEXT, isBlockedFeedHost } from './blockedFeedHosts';

/** Why a subscription failed: the list is full, the feed answered with an error, or anything else. */
export type SubscribeFailure = { readonly full: number } | { readonly http: number } | 'retry';

export const isFull = (failure: SubscribeFailure): failure is { readonly full: number } =>
  typeof failure === 'object' && 'full' in failure;

/** The error status of a feed that a refusal names. */
function httpStatusOf(error: unknown): number | null {
  const text = messageOf(error);
  // Takes the first number from 400 to 599 that has no further digit beside it.
  const status = text.match(/(?<!\d)[45]\d\d(?!\d)/)?.[0];
  return status === undefined ? null : Number(status);
}

export function classifySubscribeFailure(error: unknown): SubscribeFailure {
  // Must come before the search for a status: a limit of 500 in "sources-full:500" would otherwise
  // be taken for HTTP 500.
  const full = parseSourcesFull(error);
  if (full !== undefined) return { full };
  const http = httpStatusOf(error);
  return http === null ? 'retry' : { http };
}

export function subscribeFailureText(failure: SubscribeFailure, feedUrl?: string): string {
  if (isFull(failure)) return `订阅已满 ${failure.full} 个，先退订几个再订`;
  const isRefused = failure === 'retry' || failure.http === 401 || failure.http === 403;
  const isClosed = isRefused && podcastPlatformOf(feedUrl)?.key === 'xiaoyuzhou';
  // Comes before the text for closed feeds, so a blocked host wins if both fit. A feed that
  // answered with a status was reached, so this is left to 'retry'.
  if (failure === 'retry' && isBlockedFeedHost(feedUrl)) return `没订上：${BLOCKED_HOST_TEXT}`;
  if (isClosed) return '没订上：小宇宙不让第三方直接读这档的源';
  return failure === 'retry' ? '没订上，再试一次' : `没订上：源回了 ${failure.http}`;
}
