import type { FeedMeta } from '../../src/reader/records';
import { deployment } from '../../src/settings/serversAndAddresses';
import type { FetchReply } from './web';
import type { PlainFetch } from './webFetch';

export type RelayReply = FeedMeta & { readonly finalUrl: string } & (
    | { readonly status: 304 }
    | {
        readonly status: 200;
        readonly bytes: Uint8Array<ArrayBuffer>;
        readonly contentType: string;
      }
  );

interface RelayDeps {
  /** Whether the server may hear of this address. */
  readonly mayTell: (address: string) => Promise<boolean>;
  /** The signed-in user's access token. */
  readonly token: () => Promise<string>;
  readonly fetch: PlainFetch;
  readonly url?: string;
  readonly timeoutMs?: number;
}

const TIMEOUT_MS = 30_000;

/** Asks the product's server for a feed that can't be reached from here. Null for any failure. */
export async function relayFeed(
  {
    mayTell,
    token,
    fetch,
    url = `${deployment.apiUrl}/feed/v1/fetch`,
    timeoutMs = TIMEOUT_MS,
  }: RelayDeps,
  address: string,
  cond: FeedMeta,
): Promise<RelayReply | null> {
  try {
    const accessToken = (await mayTell(address)) && (await token());
    if (!accessToken) return null;
    const response = await fetch(url, {
      method: 'POST',
      headers: { 'Content-Type': 'text/plain;charset=UTF-8' },
      body: JSON.stringify({ token: accessToken, url: address, ...cond }),
      signal: AbortSignal.timeout(timeoutMs),
    });
    const { status, headers } = response;
    const etag = headers.get('x-feed-etag');
    const lastModified = headers.get('x-feed-last-modified');
    const facts = {
      finalUrl: headers.get('x-feed-url') ?? address,
      ...(etag !== null && { etag }),
      ...(lastModified !== null && { lastModified }),
    };
    if (status === 304) return { status, ...facts };
    if (status !== 200) return null;
    const bytes = new Uint8Array(await response.arrayBuffer());
    const contentType =
      headers.get('x-feed-content-type') ?? headers.get('content-type') ?? 'application/xml';
    return { status, ...facts, bytes, contentType };
  } catch {
    return null;
  }
}

/** The same as an answer of the feed's own server. */
export const relayAsFetched =
  (deps: RelayDeps) =>
  async (
    address: string,
    headers: Readonly<Record<string, string>>,
  ): Promise<FetchReply | null> => {
    const { 'if-none-match': etag, 'if-modified-since': lastModified } = headers;
    const asked = { ...(etag && { etag }), ...(lastModified && { lastModified }) };
    const reply = await relayFeed(deps, address, asked);
    if (!reply) return null;
    const isSame = reply.status === 304;
    return {
      url: reply.finalUrl,
      keptUrl: address,
      status: reply.status,
      contentType: isSame ? '' : reply.contentType,
      bytes: isSame ? new Uint8Array() : reply.bytes,
      headers: new Headers({
        ...(reply.etag && { etag: reply.etag }),
        ...(reply.lastModified && { 'last-modified': reply.lastModified }),
        ...(!isSame && { 'content-type': reply.contentType }),
      }),
    };
  };
