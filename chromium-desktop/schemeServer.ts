// Serves the application's own scheme to the browser from a loopback server.
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import type { ReadableStream } from 'node:stream/web';
import { SCHEME, servedHost } from './addresses';

type SchemeHandler = (request: Request) => Response | Promise<Response>;

/** What one page may ask of the host beside its messages. All of it is packed. */
export interface PageDesk {
  /** Answers a page that waits in the middle of its script. */
  answer(question: string): string;
  /** Hands out a message that is too large for the usual way, once. */
  takeParcel(id: string): Uint8Array | undefined;
  receiveParcel(parcel: Uint8Array<ArrayBuffer>): void;
}

export const QUESTION_PATH = '/.desktop/ask/';
export const PARCEL_PATH = '/.desktop/parcel/';
/** An empty page on the application's own host, for windows that have nothing to show yet. */
export const BLANK_PATH = '/.desktop/blank';
/** At night it would flash up white. */
const BLANK_PAGE = '<!doctype html><meta name="color-scheme" content="light dark">';

/** The scheme itself is never cached, and a film need not be written to disk a second time. */
const NOT_CACHED = { 'cache-control': 'no-store' };

let handler: SchemeHandler | undefined;
const desks = new Map<string, PageDesk>();

const requireOwnScheme = (scheme: string) => {
  if (scheme !== SCHEME) throw new Error(`Only the scheme "${SCHEME}" can be served here`);
};

export const protocol = {
  /** The loopback addresses have all the privileges a scheme can ask for. */
  registerSchemesAsPrivileged(schemes: readonly { readonly scheme: string }[]) {
    for (const { scheme } of schemes) requireOwnScheme(scheme);
  },
  handle(scheme: string, answer: SchemeHandler) {
    requireOwnScheme(scheme);
    if (handler) throw new Error(`The scheme "${scheme}" is served already`);
    handler = answer;
  },
  unhandle(scheme: string) {
    requireOwnScheme(scheme);
    handler = undefined;
  },
  isProtocolHandled: (scheme: string) => scheme === SCHEME && handler !== undefined,
};

/** Answers one address of the own scheme, for pages and for the host's own requests. */
export const answerScheme = async (request: Request): Promise<Response> =>
  handler ? handler(request) : new Response('not found', { status: 404 });

/** Serves one page under a key that only it knows. */
export function openDesk(key: string, desk: PageDesk): () => void {
  desks.set(key, desk);
  return () => desks.delete(key);
}

/** Undefined when the page is gone. */
export const askHost = (key: string, question: string): string | undefined =>
  desks.get(key)?.answer(question);

async function readBody(request: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk as Buffer);
  return Buffer.concat(chunks);
}

function toRequest(incoming: IncomingMessage, host: string, signal: AbortSignal): Request {
  const headers = new Headers();
  for (const [name, value] of Object.entries(incoming.headers)) {
    if (value !== undefined && name !== 'host') headers.set(name, String(value));
  }
  const method = incoming.method ?? 'GET';
  const hasBody = method !== 'GET' && method !== 'HEAD';
  return new Request(`${SCHEME}://${host}${incoming.url}`, {
    method,
    headers,
    signal,
    ...(hasBody ? { body: Readable.toWeb(incoming) as RequestInit['body'], duplex: 'half' } : {}),
  });
}

async function serve(incoming: IncomingMessage, outgoing: ServerResponse): Promise<void> {
  // Another browser on this machine that is led here sends the port along, and is refused.
  const host = servedHost(incoming.headers.host);
  if (!host) return void outgoing.writeHead(403).end();
  const path = incoming.url ?? '/';
  if (path.startsWith(QUESTION_PATH)) {
    const question = (await readBody(incoming)).toString();
    const answer = askHost(path.slice(QUESTION_PATH.length), question);
    return void outgoing.writeHead(answer === undefined ? 404 : 200).end(answer);
  }
  if (path.startsWith(PARCEL_PATH)) {
    const [key = '', id = ''] = path.slice(PARCEL_PATH.length).split('/');
    const desk = desks.get(key);
    if (incoming.method === 'POST') desk?.receiveParcel(new Uint8Array(await readBody(incoming)));
    return void outgoing.writeHead(desk ? 200 : 404, NOT_CACHED).end(desk?.takeParcel(id));
  }
  if (path === BLANK_PATH) {
    return void outgoing.writeHead(200, { 'content-type': 'text/html' }).end(BLANK_PAGE);
  }
  const gone = new AbortController();
  outgoing.once('close', () => gone.abort());
  const response = await answerScheme(toRequest(incoming, host, gone.signal));
  outgoing.writeHead(response.status, { ...NOT_CACHED, ...Object.fromEntries(response.headers) });
  if (!response.body || incoming.method === 'HEAD') return void outgoing.end();
  await pipeline(Readable.fromWeb(response.body as ReadableStream), outgoing);
}

let port: Promise<number> | undefined;

/** Starts the server at the first call. */
export function schemeServerPort(): Promise<number> {
  port ??= new Promise((resolve, reject) => {
    const server = createServer((incoming, outgoing) => {
      serve(incoming, outgoing).catch((error: unknown) => {
        // A page that seeks or closes breaks off its requests all the time.
        if (!outgoing.destroyed) console.error(`Could not serve ${incoming.url}:`, error);
        outgoing.destroy();
      });
    });
    server.keepAliveTimeout = 60_000;
    server.once('error', reject);
    server.listen(0, '127.0.0.1', () => resolve((server.address() as AddressInfo).port));
    server.unref();
  });
  return port;
}
