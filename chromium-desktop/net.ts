// The host's own requests. They obey the same name rules as the browser's.
import { SCHEME } from './addresses';
import { resolverRules } from './commandLine';
import { answerScheme } from './schemeServer';

/** Rules such as "MAP *.example.org ~NOTFOUND" make a name unknown. */
function isUnknown(host: string): boolean {
  return resolverRules()
    .split(',')
    .some((rule) => {
      const [, pattern] = rule.trim().match(/^MAP (\S+) ~NOTFOUND$/i) ?? [];
      if (!pattern) return false;
      return pattern.startsWith('*') ? host.endsWith(pattern.slice(1)) : host === pattern;
    });
}

export async function fetchAsHost(input: string | Request, init?: RequestInit): Promise<Response> {
  const request = new Request(input, init);
  const { protocol, hostname } = new URL(request.url);
  if (protocol === `${SCHEME}:`) return answerScheme(request);
  if (isUnknown(hostname)) throw new TypeError('net::ERR_NAME_NOT_RESOLVED');
  return fetch(request);
}

export const net = {
  fetch: fetchAsHost,
  isOnline: (): boolean => true,
};
