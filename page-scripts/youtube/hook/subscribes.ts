/*
 * Watches for the site's subscribe request and posts the channel's id once the request has
 * succeeded. The id is taken from the request's body, which may be text or bytes.
 */
import { isRecord } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';
import { CHANNEL_ID } from '../../../src/youtube/address';
import { postToCs } from '../hookMessages';
import type { RequestListener } from './pageRequests';

/**
 * The path must end there or go on with a query or fragment.
 */
const SUBSCRIBE = /\/youtubei\/v1\/subscription\/subscribe(?:[?#]|$)/;

function asText(body: unknown): string {
  if (typeof body === 'string') return body;
  // A body of another kind becomes empty text and so yields no id.
  const isBytes = body instanceof ArrayBuffer || ArrayBuffer.isView(body);
  return isBytes ? new TextDecoder().decode(body as ArrayBuffer) : '';
}

function extractSubscribeChannelId(body: unknown): string | null {
  const text = asText(body);
  // The cheap text search spares parsing bodies that can't hold the list.
  const request = text.includes('channelIds') ? parseJson(text) : null;
  const ids = isRecord(request) && Array.isArray(request.channelIds) ? request.channelIds : [];
  return ids.find((id) => typeof id === 'string' && CHANNEL_ID.test(id)) ?? null;
}

/** Tells when the viewer has subscribed to a channel on the site. */
export const subscribeListener: RequestListener = {
  isWanted: (address) => SUBSCRIBE.test(address),
  async hear({ requestBody }) {
    const channelId = extractSubscribeChannelId(await requestBody());
    if (channelId) postToCs({ type: 'YT_SUBSCRIBE', channelId });
  },
};
