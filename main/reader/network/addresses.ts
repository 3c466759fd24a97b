// Which addresses are those of strangers on the internet, and which lead to this machine or its
// networks.
import ipaddr from 'ipaddr.js';

export function isHttp(address: string): boolean {
  const protocol = URL.parse(address)?.protocol;
  return protocol === 'http:' || protocol === 'https:';
}

const IPV6_PUBLIC = ipaddr.IPv6.parseCIDR('2000::/3');
/** Networks without IPv4 write the addresses of the others behind this prefix. */
const IPV6_TRANSLATED = ipaddr.IPv6.parseCIDR('64:ff9b::/96');
/** Proxy tools in "fake IP" mode resolve every name to an address from here. */
const FAKE_IP = ipaddr.IPv4.parseCIDR('198.18.0.0/15');

function isPublicIp(text: string): boolean {
  if (!ipaddr.isValid(text)) return false;
  const ip = ipaddr.process(text);
  // The classifier takes whatever has no other use for public, also "::127.0.0.1".
  return ip.range() === 'unicast' && (ip instanceof ipaddr.IPv4 || ip.match(IPV6_PUBLIC));
}

/** Whether a name may resolve or connect to this. */
function resolvedOk(text: string): boolean {
  if (!ipaddr.isValid(text)) return false;
  const ip = ipaddr.process(text);
  if (ip instanceof ipaddr.IPv4) return isPublicIp(text) || ip.match(FAKE_IP);
  if (!ip.match(IPV6_TRANSLATED)) return isPublicIp(text);
  return isPublicIp(new ipaddr.IPv4(ip.toByteArray().slice(12)).toString());
}

/** A connection through a proxy ends at the proxy, often on this machine. */
export const badResponseIp = (ip: string, isProxied: boolean): boolean =>
  !isProxied && ip !== '' && !resolvedOk(ip);

const LOCAL_NAME = /^(?:.*\.)?(?:localhost|local|internal|intranet|lan|home\.arpa)$/i;

export interface AddressLookup {
  /** The addresses of a name; none when it has none. */
  readonly resolve: (host: string) => Promise<readonly string[]>;
  readonly proxied: (address: string) => Promise<boolean>;
  /** Passes unchecked: a server on the developer's own machine. */
  readonly allowOrigin: string | undefined;
}

/** Whether something that strangers wrote may make us load this address. */
export async function allowedUrl(address: string, lookup: AddressLookup): Promise<boolean> {
  if (!isHttp(address)) return false;
  const { origin, hostname } = new URL(address);
  if (lookup.allowOrigin !== undefined && origin === lookup.allowOrigin) return true;
  const host = hostname.replace(/^\[|\]$/g, '').replace(/\.$/, '');
  if (ipaddr.isValid(host)) return isPublicIp(host);
  if (!host.includes('.') || LOCAL_NAME.test(host)) return false;
  const isProxied = await lookup.proxied(address);
  const ips = await lookup.resolve(host).catch(() => []);
  return (isProxied || ips.length > 0) && ips.every(resolvedOk);
}

/** For the log: feeds may carry a credential anywhere behind the host. */
export const siteOf = (address: string): string => URL.parse(address)?.host || '?';
