import { messageOf } from '../../src/outsideData/messageOf';
import { isPrivateFeed } from '../../src/reader/privateFeeds';
import type { FeedMeta } from '../../src/reader/records';
import { deployment } from '../../src/settings/serversAndAddresses';
import type { WebBody } from '../../src/textEncoding';
import { SITE_ANSWER_BYTES, SITE_ANSWER_MS } from './siteLimits';
import { backoffOf, type HostGate } from './sitePauses';
import type { WebFetch } from './webFetch';

const USER_AGENT = `Mozilla/5.0 (compatible; Tessaline/0.1; +${deployment.siteUrl})`;

export interface FetchReply extends WebBody {
  /** Where redirects led. */
  readonly url: string;
  /** The address to ask from now on: the one asked for, unless it moved for good. */
  readonly keptUrl: string;
  readonly status: number;
  readonly headers: Headers;
}

type Fields = Readonly<Record<string, string>>;

/** No answer came: no connection, or none in time. */
export class Unreachable extends Error {
  override readonly name = 'Unreachable';
}

/** The site asked to be left alone for a while. */
export class HostPaused extends Error {
  override readonly name = 'HostPaused';
  constructor() {
    super('网站让稍后再来');
  }
}

export interface Web {
  /** Answers with any status; who asks judges it. */
  get(address: string, headers?: Fields): Promise<FetchReply>;
  /** The same for feeds, which the product's server fetches where they can't be reached. */
  getFeed(address: string, headers?: Fields): Promise<FetchReply>;
}

export interface WebDeps {
  readonly fetch: WebFetch;
  readonly gate: HostGate;
  readonly now: () => number;
  /** Null when the product's server could not help either. */
  readonly relay?: (address: string, headers: Fields) => Promise<FetchReply | null>;
}

export async function readBody(
  body: ReadableStream<Uint8Array> | null,
  most = SITE_ANSWER_BYTES,
): Promise<Uint8Array> {
  const chunks: Uint8Array[] = [];
  let total = 0;
  // Leaving the loop early also ends the transfer.
  for await (const chunk of body ?? []) {
    total += chunk.length;
    if (total > most) throw new Error('太大了');
    chunks.push(chunk);
  }
  return Buffer.concat(chunks);
}

export function createWeb({ fetch, gate, now, relay }: WebDeps): Web {
  function requireOpen(address: string) {
    if (gate.paused(address)) throw new HostPaused();
  }

  async function get(address: string, headers: Fields): Promise<FetchReply> {
    if (!/^https?:\/\//i.test(address)) throw new Error('只能抓 http(s) 地址');
    requireOpen(address);
    const response = await fetch(address, {
      headers: { 'user-agent': USER_AGENT, ...headers },
      signal: AbortSignal.timeout(SITE_ANSWER_MS),
      onRedirect: requireOpen,
    }).catch((error: unknown) => {
      throw error instanceof HostPaused ? error : new Unreachable(messageOf(error));
    });
    const { status, url, keptUrl, body } = response;
    const pauseMs = backoffOf(status, response.headers.get('retry-after'), now());
    if (pauseMs !== null) gate.pause(url, pauseMs);
    const contentType = response.headers.get('content-type') ?? '';
    const bytes = await readBody(body);
    return { url, keptUrl, status, contentType, bytes, headers: response.headers };
  }

  return {
    get,
    async getFeed(address, headers = {}) {
      try {
        return await get(address, headers);
      } catch (error) {
        // The address of a private feed is a credential.
        const canHelp = error instanceof Unreachable && relay && !isPrivateFeed(address);
        const reply = canHelp ? await relay(address, headers) : null;
        if (!reply) throw error;
        console.info('[Tessaline] 订阅源直连不通，改由服务器转发');
        return reply;
      }
    },
  };
}

export function metaOf({ headers }: Pick<FetchReply, 'headers'>): FeedMeta {
  const etag = headers.get('etag');
  const lastModified = headers.get('last-modified');
  return { ...(etag && { etag }), ...(lastModified && { lastModified }) };
}
