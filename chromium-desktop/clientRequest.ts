// `net.request`: a request of the host whose redirects the caller handles himself.
import { EventEmitter } from 'node:events';
import { Readable } from 'node:stream';
import type { ReadableStream } from 'node:stream/web';
import { sendHostRequest } from './hostRequest';
import type { Session } from './session';

export interface ClientRequestOptions {
  readonly url: string;
  readonly method?: string;
  readonly headers?: Readonly<Record<string, string>>;
  readonly session: Session;
  /** The other ways are not offered. */
  readonly redirect: 'manual';
  readonly cache?: 'no-store';
}

interface NetResponse {
  readonly status: number;
  readonly statusText: string;
  readonly headers: { entries(): Iterable<[string, string]> };
  readonly body: unknown;
}

function toMessage({ status, statusText, headers, body }: NetResponse) {
  const stream = body ? Readable.fromWeb(body as ReadableStream) : Readable.from([]);
  return Object.assign(stream, {
    statusCode: status,
    statusMessage: statusText,
    headers: Object.fromEntries(headers.entries()),
  });
}

export class ClientRequest extends EventEmitter {
  readonly #options: ClientRequestOptions;
  readonly #abort = new AbortController();

  constructor(options: ClientRequestOptions) {
    super();
    this.#options = options;
  }

  abort(): void {
    this.#abort.abort();
  }

  end(body?: string | Uint8Array): this {
    this.#send(body).catch((error: unknown) => {
      if (this.#abort.signal.aborted) this.emit('abort');
      else this.emit('error', error);
    });
    return this;
  }

  async #send(body: string | Uint8Array | undefined) {
    const { url, method = 'GET', headers = {}, session } = this.#options;
    const request = { url, method, headers, body, signal: this.#abort.signal };
    const response = await sendHostRequest(request, session.hooks);
    const location = response.headers.get('location');
    const isRedirect = [301, 302, 303, 307, 308].includes(response.status) && location !== null;
    if (!isRedirect) {
      this.emit('response', toMessage(response));
      return;
    }
    await response.body?.cancel();
    const next = new URL(location, url).href;
    const isGetNow = response.status === 303 || (response.status < 303 && method === 'POST');
    this.emit('redirect', response.status, isGetNow ? 'GET' : method, next, {});
    throw new Error('Redirect was cancelled');
  }
}
