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

/** The name or number that an address leads to. */
const hostOf = (address: string) =>
  new URL(address).hostname.replace(/^\[|\]$/g, '').replace(/\.$/, '');

/** Whether a name or number may be somebody else's, before any name is looked up. */
const isForeign = (host: string) =>
  ipaddr.isValid(host) ? isPublicIp(host) : host.includes('.') && !LOCAL_NAME.test(host);

/** Whether something that strangers wrote may make us load this address. */
export async function allowedUrl(address: string, lookup: AddressLookup): Promise<boolean> {
  if (!isHttp(address)) return false;
  if (lookup.allowOrigin !== undefined && new URL(address).origin === lookup.allowOrigin)
    return true;
  const host = hostOf(address);
  if (!isForeign(host)) return false;
  if (ipaddr.isValid(host)) return true;
  const isProxied = await lookup.proxied(address);
  const ips = await lookup.resolve(host).catch(() => []);
  return (isProxied || ips.length > 0) && ips.every(resolvedOk);
}

/** What filters on the learner's network answer for sites that they block. */
const BLOCKED_IPS: readonly string[] = ['0.0.0.0', '127.0.0.1', '::', '::1'];

/**
 * Whether others may be asked to load this address: what lies in the learner's own network is nobody
 * else's business. A name that is unknown or blocked here may well be known elsewhere.
 */
export async function mayTellOthers(
  address: string,
  resolve: AddressLookup['resolve'],
): Promise<boolean> {
  if (!isHttp(address) || !isForeign(hostOf(address))) return false;
  const ips = await resolve(hostOf(address)).catch(() => []);
  return ips.every((ip) => resolvedOk(ip) || BLOCKED_IPS.includes(ip));
}

/** For the log: feeds may carry a credential anywhere behind the host. */
export const siteOf = (address: string): string => URL.parse(address)?.host || '?';
