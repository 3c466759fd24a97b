// The host's own requests. They obey the same name rules as the browser's.
import { SCHEME } from './addresses';
import { ClientRequest, type ClientRequestOptions } from './clientRequest';
import { isUnknownName } from './hostNames';
import { readHeader } from './hostRequest';
import { fetchByProxy } from './proxy';
import { answerScheme } from './schemeServer';
import { findSites } from './sites';

/**
 * The framework copies the headers where no promise hears of an error: letters that don't fit one byte
 * end in its dialog, and whoever asked waits until his own time limit.
 */
function asFramework(response: Response, signal: AbortSignal): Response | Promise<never> {
  try {
    for (const [name, value] of response.headers) new Headers({ [name]: readHeader(value) });
    return response;
  } catch (error) {
    setImmediate(() => {
      throw error;
    });
    return new Promise((_, reject) => {
      signal.addEventListener('abort', () => reject(signal.reason), { once: true });
    });
  }
}

export async function fetchAsHost(input: string | Request, init?: RequestInit): Promise<Response> {
  const request = new Request(input, init);
  const { protocol, hostname } = new URL(request.url);
  if (protocol === `${SCHEME}:`) return answerScheme(request);
  if (isUnknownName(hostname)) throw new TypeError('net::ERR_NAME_NOT_RESOLVED');
  const sites = await findSites();
  if (!sites) return asFramework(await fetchByProxy(request), request.signal);
  const { fetchFromSites } = await import('./siteRequests');
  return asFramework(await fetchFromSites(sites, request), request.signal);
}

export const net = {
  fetch: fetchAsHost,
  request: (options: ClientRequestOptions): ClientRequest => new ClientRequest(options),
  isOnline: (): boolean => true,
};
