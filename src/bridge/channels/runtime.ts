/*
 * Carries one page's request to the other page; the answer comes back under the id of the
 * delivery.
 */
import { call, lastingEvent, send } from '../channel';
import type { RuntimeDelivery, RuntimeResult } from '../relayedRequests';

export const runtime = {
  send: call<[body?: string], RuntimeResult>('runtime:send'),
  reply: send<[id: number, body?: string]>('runtime:reply'),
  onMessage: lastingEvent<[delivery: RuntimeDelivery]>('runtime:message'),
  onStarted: lastingEvent('runtime:started'),
};
