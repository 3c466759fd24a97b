// The host's own requests. They obey the same name rules as the browser's.
import { SCHEME } from './addresses';
import { ClientRequest, type ClientRequestOptions } from './clientRequest';
import { isUnknownName } from './hostNames';
import { answerScheme } from './schemeServer';
import { findSites } from './sites';

export async function fetchAsHost(input: string | Request, init?: RequestInit): Promise<Response> {
  const request = new Request(input, init);
  const { protocol, hostname } = new URL(request.url);
  if (protocol === `${SCHEME}:`) return answerScheme(request);
  if (isUnknownName(hostname)) throw new TypeError('net::ERR_NAME_NOT_RESOLVED');
  const sites = await findSites();
  if (!sites) return fetch(request);
  const { fetchFromSites } = await import('./siteRequests');
  return fetchFromSites(sites, request);
}

export const net = {
  fetch: fetchAsHost,
  request: (options: ClientRequestOptions): ClientRequest => new ClientRequest(options),
  isOnline: (): boolean => true,
};
