// Serves the application's own scheme to the browser from a loopback server.
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import type { ReadableStream } from 'node:stream/web';
import { SCHEME, servedHost } from './addresses';

type SchemeHandler = (request: Request) => Response | Promise<Response>;

/** Answers a page that must wait for the host, in the middle of its script. Both are encoded. */
type QuestionHandler = (question: string) => string;

export const QUESTION_PATH = '/.desktop/ask/';
/** An empty page on the application's own host, for windows that have nothing to show yet. */
export const BLANK_PATH = '/.desktop/blank';

let handler: SchemeHandler | undefined;
const questions = new Map<string, QuestionHandler>();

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

/** Lets one page ask under a key that only it knows. */
export function answerQuestions(key: string, answer: QuestionHandler): () => void {
  questions.set(key, answer);
  return () => questions.delete(key);
}

/** Asks in the name of the page that has the key. */
export function askHost(key: string, question: string): string {
  const answer = questions.get(key);
  if (!answer) throw new Error('Nobody answers this page');
  return answer(question);
}

async function readBody(request: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk as Buffer);
  return Buffer.concat(chunks).toString();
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
    const answer = askHost(path.slice(QUESTION_PATH.length), await readBody(incoming));
    outgoing.writeHead(200, { 'content-type': 'application/json' }).end(answer);
    return;
  }
  if (path === BLANK_PATH) {
    return void outgoing.writeHead(200, { 'content-type': 'text/html' }).end('<!doctype html>');
  }
  const gone = new AbortController();
  outgoing.once('close', () => gone.abort());
  const response = await answerScheme(toRequest(incoming, host, gone.signal));
  // The scheme itself is never cached, and a film need not be written to disk a second time.
  outgoing.writeHead(response.status, {
    'cache-control': 'no-store',
    ...Object.fromEntries(response.headers),
  });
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
