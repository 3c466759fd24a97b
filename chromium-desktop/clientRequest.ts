// `net.request`: a request of the host whose redirects the caller handles himself.
import { EventEmitter } from 'node:events';
import { Readable } from 'node:stream';
import { type HostResponse, sendHostRequest } from './hostRequest';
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

/** So much of an answer arrives before anybody reads it. */
const AHEAD_BYTES = 512 * 1024;

/** Who closes it only stops reading: the request goes on until it is aborted. */
function toStream(body: ReadableStream<Uint8Array>): Readable {
  // The queue is measured in bytes through `size`. Without it each chunk would count as one, and
  // the mark would allow 524288 chunks instead of 512 KiB.
  const ahead = { highWaterMark: AHEAD_BYTES, size: (chunk: Uint8Array) => chunk.length };
  const reader = body.pipeThrough(new TransformStream(undefined, undefined, ahead)).getReader();
  return new Readable({
    read() {
      reader.read().then(
        ({ done, value }) => this.push(done ? null : value),
        (error: Error) => this.destroy(error),
      );
    },
  });
}

/**
 * An answer without a body becomes an empty stream that ends at once, so a listener can read both
 * kinds alike.
 */
const toMessage = ({ status, statusText, headers, body }: HostResponse) =>
  Object.assign(body ? toStream(body) : Readable.from([]), {
    statusCode: status,
    statusMessage: statusText,
    headers: Object.fromEntries(headers),
  });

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
    // Whatever `#send` throws ends up here, also what a listener of `response` or `redirect`
    // throws, since `emit` calls listeners synchronously. The signal tells an abort by the caller
    // from a failure.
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
    // A redirect status without a `location`, or another status with one, such as 201, is handed
    // out as an ordinary response.
    if (location === undefined || ![301, 302, 303, 307, 308].includes(response.status)) {
      this.emit('response', toMessage(response));
      return;
    }
    await response.body?.cancel();
    // The location may be relative: `../b` seen from the path `/a/c/d` leads to `/a/b`.
    const next = new URL(location, url).href;
    // A 303 turns every method into GET, while 301 and 302 do so only for POST. So a PUT answered
    // by 302 stays PUT, and a POST answered by 307 stays POST.
    const isGetNow = response.status === 303 || (response.status < 303 && method === 'POST');
    this.emit('redirect', response.status, isGetNow ? 'GET' : method, next, {});
    // Nothing is followed here, so after `redirect` the request ends through the catch in `end`:
    // with `error`, or with `abort` if a listener has aborted it meanwhile.
    throw new Error('Redirect was cancelled');
  }
}
