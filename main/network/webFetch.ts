import { Readable } from 'node:stream';
import { type IncomingMessage, net, type Session, session } from 'electron';
import { isPrivateFeed } from '../../src/reader/privateFeeds';
import { hasNoBody } from './abortableFetch';
import { isSameHost, takeLogin, withLoginOf, withoutSecrets } from './logins';

/** An answer that knows where it came from. */
export interface Fetched extends Response {
  /** The address behind all redirects. */
  readonly url: string;
  /** The address to ask from now on: the one asked for, or where it moved to for good. */
  readonly keptUrl: string;
}

export interface WebInit {
  readonly method?: string;
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string | Uint8Array<ArrayBuffer>;
  readonly signal?: AbortSignal;
  /** Told where each redirect leads. */
  readonly onRedirect?: (url: string) => void;
}

export type WebFetch = (address: string, init?: WebInit) => Promise<Fetched>;

/** For who doesn't care where redirects lead. */
export type PlainFetch = (address: string, init: WebInit) => Promise<Response>;

const MOST_REDIRECTS = 20;
const MOVED_FOR_GOOD: readonly number[] = [301, 308];

interface Hop {
  readonly url: string;
  readonly method: string;
  readonly headers: Readonly<Record<string, string>>;
  readonly body: WebInit['body'];
}

interface Redirect {
  readonly status: number;
  readonly method: string;
  readonly url: string;
}

/** What is not allowed in a header turns up in those of badly made servers. */
const headerText = (text: string) => text.replace(/[^\t\x20-\x7e\x80-\xff]/g, '?');

function toResponse(message: IncomingMessage): Response {
  const { statusCode: status, statusMessage } = message;
  const stream = message as unknown as Readable;
  const isEmpty = hasNoBody(status);
  if (isEmpty) stream.resume();
  const headers = Object.entries(message.headers).map(([name, value]): [string, string] => [
    name,
    headerText([value].flat().join(', ')),
  ]);
  const body = isEmpty ? null : (Readable.toWeb(stream) as ReadableStream);
  return new Response(body, { status, statusText: headerText(statusMessage), headers });
}

function send(ses: Session, hop: Hop, signal: AbortSignal): Promise<IncomingMessage | Redirect> {
  return new Promise((resolve, reject) => {
    signal.throwIfAborted();
    const { url, method, headers, body } = hop;
    const request = net.request({
      url,
      method,
      headers,
      session: ses,
      redirect: 'manual',
      // Whoever asks keeps what a copy is recognised by, and wants to hear of changes.
      cache: 'no-store',
    });
    const abort = () => {
      request.abort();
      reject(signal.reason);
    };
    const stopListening = () => signal.removeEventListener('abort', abort);
    signal.addEventListener('abort', abort, { once: true });
    request.on('redirect', (status, nextMethod, nextUrl) => {
      stopListening();
      resolve({ status, method: nextMethod, url: nextUrl });
    });
    request.on('response', (message) => {
      const stream = message as unknown as Readable;
      stream.once('close', () => {
        stopListening();
        // An answer that is closed early keeps its connection otherwise, and each server has only six.
        if (!stream.readableEnded) request.abort();
      });
      resolve(message);
    });
    // A redirect that is not followed at once also ends as an error; it was answered by then.
    request.on('error', (error) => {
      stopListening();
      reject(error);
    });
    request.end(body as Buffer | undefined);
  });
}

/**
 * Requests of a session. The framework's own `fetch` refuses a name and password in an address, does
 * not tell where redirects led, would carry secret headers to other hosts, and raises an error that
 * nobody can catch when an answer's headers hold letters of other scripts.
 */
export const createWebFetch =
  (ses: Session): WebFetch =>
  async (address, init = {}) => {
    const signal = init.signal ?? new AbortController().signal;
    const first = takeLogin(address);
    let hop: Hop = {
      url: first.url,
      method: init.method ?? 'GET',
      headers: { ...(first.login && { authorization: first.login }), ...init.headers },
      body: init.body,
    };
    let keptUrl = address;
    let movedForGood = true;
    for (let count = 0; count <= MOST_REDIRECTS; count++) {
      const answer = await send(ses, hop, signal);
      if (!('url' in answer)) {
        const place = { url: { value: hop.url }, keptUrl: { value: keptUrl } };
        return Object.defineProperties(toResponse(answer), place) as Fetched;
      }
      const next = takeLogin(answer.url);
      init.onRedirect?.(next.url);
      const isSame = isSameHost(hop.url, next.url);
      // An address that was signed for this one request soon ends.
      const isSigned = isPrivateFeed(next.url) && !isPrivateFeed(keptUrl);
      movedForGood &&= MOVED_FOR_GOOD.includes(answer.status) && !isSigned;
      if (movedForGood) keptUrl = isSame ? withLoginOf(next.url, keptUrl) : next.url;
      hop = {
        url: next.url,
        method: answer.method,
        headers: isSame ? hop.headers : withoutSecrets(hop.headers),
        body: answer.method === hop.method ? hop.body : undefined,
      };
    }
    throw new Error('net::ERR_TOO_MANY_REDIRECTS');
  };

/** Requests to the product's own servers, and to others that it names itself. */
export const fetchKnown: WebFetch = (address, init) =>
  createWebFetch(session.defaultSession)(address, init);
