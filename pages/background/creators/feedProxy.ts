// Some networks cannot reach the video site. The product's server reads its feeds for them.
import { deployment } from '../../../src/settings/serversAndAddresses';

const LIMIT_MS = 30_000;

interface FeedFacts {
  readonly finalUrl: string;
  readonly etag: string | null;
  readonly lastModified: string | null;
}

/**
 * The status tells the two apart: a feed that hasn't changed carries no bytes, so callers must
 * check for 200 before reading them.
 */
export type ProxiedFeed =
  | (FeedFacts & { readonly status: 304 })
  | (FeedFacts & {
      readonly status: 200;
      readonly bytes: Uint8Array;
      readonly contentType: string;
    });

export interface FeedProxyDeps {
  readonly fetch: typeof fetch;
  readonly token: () => Promise<string | null>;
  readonly address?: string;
  readonly timeoutMs?: number;
}

/** Undefined when nobody is signed in, and when the feed cannot be had. */
export async function fetchFeedViaProxy(
  deps: FeedProxyDeps,
  url: string,
  { etag, lastModified }: { readonly etag?: string; readonly lastModified?: string } = {},
): Promise<ProxiedFeed | undefined> {
  const { address = `${deployment.apiUrl}/feed/v1/fetch`, timeoutMs = LIMIT_MS } = deps;
  // A token that cannot be read is treated like no token, and no request is made.
  const token = await deps.token().catch(() => null);
  if (!token) return undefined;
  try {
    // Plain text without headers of its own keeps this a simple cross-origin request, for which
    // browsers send no preflight. That is why the token travels in the body. JSON.stringify leaves
    // out an etag or lastModified that is undefined.
    const response = await deps.fetch(address, {
      method: 'POST',
      headers: { 'Content-Type': 'text/plain;charset=UTF-8' },
      body: JSON.stringify({ token, url, etag, lastModified }),
      signal: AbortSignal.timeout(timeoutMs),
    });
    // The status is that of the server's answer, while the X-Feed headers describe the feed behind
    // it. Without X-Feed-Url the address that was asked for stands.
    const { status, headers } = response;
    const facts: FeedFacts = {
      finalUrl: headers.get('X-Feed-Url') ?? url,
      etag: headers.get('X-Feed-Etag'),
      lastModified: headers.get('X-Feed-Last-Modified'),
    };
    if (status === 304) return { status, ...facts };
    if (status !== 200) return undefined;
    const contentType =
      headers.get('X-Feed-Content-Type') ?? headers.get('Content-Type') ?? 'application/xml';
    // Reading the body stays inside the try and under the same time limit, so an answer cut off
    // halfway gives undefined. The bytes are left undecoded for the caller.
    return { status, ...facts, bytes: new Uint8Array(await response.arrayBuffer()), contentType };
  } catch {
    return undefined;
  }
}
