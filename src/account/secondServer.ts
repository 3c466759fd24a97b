import { deployment } from '../settings/serversAndAddresses';
import { withTimeout } from '../state/withTimeout';

type Fetch = typeof fetch;

/** Sends like `fetch`. */
export interface MirroredFetch extends Fetch {
  usingMirror(): boolean;
}

/** A first server that keeps silent for so long is asked for a sign of life. */
const SILENCE_MS = 5000;
const SIGN_OF_LIFE_MS = 5000;

const withoutSlash = (base: string) => base.replace(/\/+$/, '');

function addressOf(input: Parameters<Fetch>[0]): string {
  if (typeof input === 'string') return input;
  return input instanceof URL ? input.href : input.url;
}

async function readdress(request: Request, address: string): Promise<Request> {
  const { method, headers, signal } = request;
  const body = await request.arrayBuffer();
  return new Request(address, { method, headers, signal, ...(body.byteLength > 0 && { body }) });
}

/**
 * Whether a web page stands in for a server's answer. Networks that want a sign-in of their own send
 * one for every address, and say that all is well.
 */
export const isForeignPage = ({ ok, headers }: Response): boolean =>
  ok && /^text\/html\b/i.test(headers.get('content-type') ?? '');

/**
 * Falls back to a second server once the first cannot be reached at all, and stays with it for the
 * life of the page. Requests to other addresses pass through.
 */
export function withMirror(
  primaryBase: string,
  mirrorBase: string,
  request: Fetch = (input, init) => fetch(input, init),
): MirroredFetch {
  const primary = withoutSlash(primaryBase);
  const mirror = withoutSlash(mirrorBase);
  let isMirrored = false;

  async function reach(...sent: Parameters<Fetch>): Promise<Response> {
    const response = await request(...sent);
    if (isForeignPage(response)) throw new TypeError('A web page answered in place of the server');
    return response;
  }

  /**
   * Whether the first server answers anything at all. One that is only slow may have taken the
   * request already, and some can be made only once.
   */
  const isAlive = () =>
    withTimeout(
      request(`${primary}/auth/v1/health`, { mode: 'no-cors' }),
      SIGN_OF_LIFE_MS,
      'sign of life',
    ).then(
      () => true,
      () => false,
    );

  async function send(...[input, init]: Parameters<Fetch>): Promise<Response> {
    const address = addressOf(input);
    const path = address.slice(primary.length);
    const isOurs = address.startsWith(primary) && /^($|[/?#])/.test(path);
    if (!isOurs) return request(input, init);

    // A body can be sent once only, so the mirror gets a copy.
    const copy = input instanceof Request ? input.clone() : null;
    const sendToMirror = async () =>
      reach(copy ? await readdress(copy, mirror + path) : mirror + path, init);
    if (isMirrored) return sendToMirror();
    const signal = init?.signal ?? copy?.signal;
    const silence = new AbortController();
    const timer = setTimeout(async () => {
      if (!(await isAlive())) silence.abort();
    }, SILENCE_MS);
    try {
      const either = AbortSignal.any([silence.signal, ...(signal ? [signal] : [])]);
      return await reach(input, { ...init, signal: either });
    } catch (error) {
      if (signal?.aborted) throw error;
      const response = await sendToMirror().catch(() => {
        throw error;
      });
      isMirrored = true;
      return response;
    } finally {
      clearTimeout(timer);
    }
  }

  return Object.assign(send, { usingMirror: () => isMirrored });
}

/** The hosted service that keeps accounts and their synced items. */
export interface HostedBackend {
  readonly url: string;
  /** Public: it names the client and opens nothing by itself. */
  readonly anonKey: string;
  readonly fetch: Fetch;
}

export const HOSTED_BACKEND = {
  url: deployment.backendUrl,
  anonKey: deployment.backendAnonKey,
  fetch: withMirror(deployment.backendUrl, deployment.backendMirrorUrl),
} satisfies HostedBackend;

/**
 * Without such a service there are no accounts: everybody counts as signed in, and what needs an
 * account's token stays off.
 */
export const hasAccounts = ({ url }: Pick<HostedBackend, 'url'> = HOSTED_BACKEND): boolean =>
  url !== '';
