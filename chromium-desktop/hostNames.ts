// What names mean to the host's own requests.
import { lookup } from 'node:dns/promises';
import { isIP } from 'node:net';
import { resolverRules } from './commandLine';
import { findSites } from './sites';

/** Rules such as "MAP *.example.org ~NOTFOUND" make a name unknown. */
export function isUnknownName(host: string): boolean {
  return resolverRules()
    .split(',')
    .some((rule) => {
      const [, pattern] = rule.trim().match(/^MAP (\S+) ~NOTFOUND$/i) ?? [];
      if (!pattern) return false;
      return pattern.startsWith('*') ? host.endsWith(pattern.slice(1)) : host === pattern;
    });
}

async function lookUp(host: string): Promise<readonly string[]> {
  if (isIP(host)) return [host];
  const addresses = isUnknownName(host) ? [] : await askNameServer(host);
  if (addresses.length === 0) throw new Error('net::ERR_NAME_NOT_RESOLVED');
  return addresses;
}

async function askNameServer(host: string): Promise<readonly string[]> {
  const sites = await findSites();
  if (sites?.covers(host)) return sites.resolve(host);
  const found = await lookup(host, { all: true }).catch(() => []);
  return found.map(({ address }) => address);
}

const held = new Map<string, { readonly addresses: Promise<readonly string[]>; uses: number }>();

/** While a request holds the name, everyone gets the answer that the request will connect to. */
export const resolveName = (host: string): Promise<readonly string[]> =>
  held.get(host)?.addresses ?? lookUp(host);

/**
 * Fixes what a name means from the question whether it is allowed until the connection stands, so
 * that nothing else can be connected to than was allowed.
 */
export function holdName(host: string): {
  readonly addresses: Promise<readonly string[]>;
  release(): void;
} {
  const name = held.get(host) ?? { addresses: lookUp(host), uses: 0 };
  // Whoever needs the addresses hears of the failure.
  name.addresses.catch(() => undefined);
  name.uses += 1;
  held.set(host, name);
  return {
    addresses: name.addresses,
    release() {
      name.uses -= 1;
      if (name.uses === 0) held.delete(host);
    },
  };
}
