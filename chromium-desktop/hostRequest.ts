// One request of the host itself, without its redirects: the session's hooks are asked first.
import { isIP, isIPv6 } from 'node:net';
import { takeConnection, untilEnd } from './connections';
import { holdName } from './hostNames';
import { findProxy } from './proxy';
import { findSites } from './sites';
import type { RequestDetails, RequestHooks } from './webRequest';

/**
 * The signal covers the whole exchange: it stops the fetch and also goes along with the body that
 * is handed out.
 */
export interface HostRequest {
  readonly url: string;
  readonly method: string;
  readonly headers: Readonly<Record<string, string>>;
  readonly body: string | Uint8Array | undefined;
  readonly signal: AbortSignal;
}

/**
 * Header names are in lower case, as fetch lists them, so look them up as 'etag' or
 * 'content-length'.
 */
export interface HostResponse {
  readonly status: number;
  readonly statusText: string;
  readonly headers: ReadonlyMap<string, string>;
  readonly body: ReadableStream<Uint8Array> | null;
}

/** The browser reads headers as UTF-8, where Node makes a letter of each byte. */
export const readHeader = (value: string): string => Buffer.from(value, 'latin1').toString();

/** The browser's words for what goes wrong with connections. */
const ERRORS: Readonly<Record<string, string>> = {
  ECONNREFUSED: 'ERR_CONNECTION_REFUSED',
  ECONNRESET: 'ERR_CONNECTION_RESET',
  EHOSTUNREACH: 'ERR_ADDRESS_UNREACHABLE',
  ENETUNREACH: 'ERR_INTERNET_DISCONNECTED',
  ETIMEDOUT: 'ERR_CONNECTION_TIMED_OUT',
  UND_ERR_CONNECT_TIMEOUT: 'ERR_CONNECTION_TIMED_OUT',
  UND_ERR_SOCKET: 'ERR_CONNECTION_CLOSED',
};

function toNetError(error: unknown): Error {
  // Fetch wraps the real reason in `cause`. A refused connection has the code ECONNREFUSED there
  // and becomes net::ERR_CONNECTION_REFUSED; codes that aren't listed become net::ERR_FAILED.
  const cause = error instanceof Error ? (error.cause ?? error) : error;
  const { code } = cause as { code?: string };
  return new Error(`net::${ERRORS[code ?? ''] ?? 'ERR_FAILED'}`, { cause: error });
}

/** Connects to these addresses and no others, whatever the name means by then. */
async function connectTo(addresses: readonly string[]) {
  const [{ Agent, buildConnector }, sites] = await Promise.all([import('./requests'), findSites()]);
  const endpoints = addresses.map((address) => ({ address, family: isIPv6(address) ? 6 : 4 }));
  const toNetwork = buildConnector({
    autoSelectFamily: true,
    // Takes the place of the system's lookup: whatever name is asked for, the answer is the list
    // fixed beforehand.
    lookup: (_host, _options, answer) => answer(null, endpoints),
  });
  const [first = ''] = addresses;
  return new Agent({
    connect(options, callback) {
      const { hostname, protocol } = options;
      const port = Number(options.port || (protocol === 'https:' ? 443 : 80));
      // Only the first address decides whether the connection goes to one of the sites.
      const place = sites?.placeOf(first, port);
      // An address of the network is its own place.
      if (!sites || !place || place.host === first) return toNetwork(options, callback);
      const toSites = buildConnector({ ca: sites.info.certificate });
      // The connection goes to another host, so the certificate must still be checked against the
      // name that was asked for. An IP address can't be sent as a server name, hence undefined.
      const servername = isIP(hostname) ? undefined : hostname;
      toSites({ ...options, servername, hostname: place.host, port: String(place.port) }, callback);
    },
  });
}

async function connectBy(proxy: URL) {
  const { ProxyAgent } = await import('./requests');
  return new ProxyAgent(proxy.href);
}

/**
 * One id joins the hook calls of one request. Each redirect that a caller follows is a request of
 * its own and gets the next id.
 */
let lastId = 0;

export async function sendHostRequest(
  request: HostRequest,
  hooks: RequestHooks,
): Promise<HostResponse> {
  const { url, method, signal } = request;
  lastId += 1;
  const details: RequestDetails = {
    id: lastId,
    url,
    method,
    resourceType: 'other',
    referrer: '',
    timestamp: Date.now(),
  };
  // A URL keeps the brackets of an IPv6 host, "[::1]", which the lookup wouldn't know as an
  // address; it gets "::1". The name is held before the hooks are asked, so a hook that resolves
  // it sees the addresses used below.
  const name = holdName(new URL(url).hostname.replace(/^\[|\]$/g, ''));
  try {
    const answer = await hooks.before.ask(details);
    if (answer?.cancel) throw new Error('net::ERR_BLOCKED_BY_CLIENT');
    const proxy = findProxy(url);
    // A proxy looks names up by itself, and knows some that this machine doesn't.
    const addresses = proxy ? [] : await name.addresses;
    // Headers that a hook returns replace the request's own entirely; they are not merged.
    const sent = await hooks.send.ask({ ...details, requestHeaders: request.headers });
    const headers = (sent?.requestHeaders ?? request.headers) as Record<string, string>;
    // Taken only after the hooks have agreed, so a blocked request uses none. It is given back
    // when the fetch fails, at once when the answer has no body, and otherwise through untilEnd.
    const giveBack = await takeConnection(hooks, url, signal);
    const agent = await (proxy ? connectBy(proxy) : connectTo(addresses));
    const { fetch } = await import('./requests');
    const response = await fetch(url, {
      method,
      headers,
      body: request.body,
      signal,
      redirect: 'manual',
      dispatcher: agent,
    })
      .catch((error: unknown) => {
        giveBack();
        // An abort is passed on as it is, so that callers can tell it from a network error.
        throw signal.aborted ? error : toNetError(error);
      })
      // The connection ends with the answer.
      .finally(() => void agent.close());
    hooks.started.tell({
      ...details,
      fromCache: false,
      statusCode: response.status,
      statusLine: `HTTP/1.1 ${response.status} ${response.statusText}`,
      ip: addresses[0] ?? '',
    });
    const { status, statusText, body } = response;
    if (!body) giveBack();
    return {
      status,
      statusText,
      headers: new Map([...response.headers].map(([key, value]) => [key, readHeader(value)])),
      body: body && untilEnd(body as ReadableStream<Uint8Array>, signal, giveBack),
    };
  } finally {
    // By now the connection stands or has failed, so the name may mean something else again. A
    // blocked request lets go of it here too.
    name.release();
  }
}
