// Everything that feeds, pages and directories make the host load goes through here.
export { textOf } from '../../src/textEncoding';
export { siteOf } from './addresses';
export { allowedOrigin, type GuardedSession, guard, guardedSession } from './guard';
export { relayAsFetched } from './relayFeed';
export { SITE_ANSWER_MS } from './siteLimits';
export { createHostGate, type HostGate, hostOf } from './sitePauses';
export {
  createWeb,
  type FetchReply,
  HostPaused,
  metaOf,
  readBody,
  Unreachable,
  type Web,
} from './web';
export {
  createWebFetch,
  type Fetched,
  fetchKnown,
  type PlainFetch,
  type WebFetch,
  type WebInit,
} from './webFetch';
