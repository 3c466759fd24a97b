import { isRecord } from '../../../../src/outsideData/checks';
import { isOnDomain } from '../../../../src/reader/podcastPlatforms';
import { deployment } from '../../../../src/settings/serversAndAddresses';

const TIMEOUT_MS = 10_000;
const HOST_NAME = /^[a-z0-9-]+(?:\.[a-z0-9-]+)+$/i;

export const BLOCKED_HOST_TEXT = '这个节目的服务器在你所在的网络可能无法访问';

/** Hosts of feeds that some networks can't reach. */
let blocked: readonly string[] = [];

export const isBlockedFeedHost = (address: string | null | undefined): boolean =>
  Boolean(address) && blocked.some((host) => isOnDomain(address ?? '', host));

/** Asks the product's server for the present list. Without an answer the old one stays. */
export async function loadBlockedFeedHosts(
  ask: typeof fetch = (...request) => fetch(...request),
): Promise<void> {
  try {
    const response = await ask(`${deployment.apiUrl}/feed/v1/hosts`, {
      signal: AbortSignal.timeout(TIMEOUT_MS),
    });
    const reply: unknown = response.ok ? await response.json() : null;
    if (!isRecord(reply) || reply.v !== 1 || !Array.isArray(reply.blocked)) return;
    const hosts = reply.blocked.filter(
      (host): host is string => typeof host === 'string' && HOST_NAME.test(host),
    );
    if (hosts.length > 0) blocked = [...new Set(hosts.map((host) => host.toLowerCase()))];
  } catch {
    // The server can't be reached either.
  }
}
