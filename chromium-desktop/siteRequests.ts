// Requests of Node that reach the sites which a server on this machine plays.
import { isIP } from 'node:net';
import { Agent, buildConnector } from 'undici';
import type { Sites } from './sites';

/** Connects to the sites where they are covered, and to the network for all other names. */
function siteConnector(sites: Sites): buildConnector.connector {
  const toNetwork = buildConnector({});
  const toSites = buildConnector({ ca: sites.info.certificate });
  return (options, callback) => {
    const { hostname, protocol } = options;
    if (!sites.covers(hostname)) return toNetwork(options, callback);
    const connect = async () => {
      const [address] = await sites.resolve(hostname);
      if (!address) throw new Error(`getaddrinfo ENOTFOUND ${hostname}`);
      const port = Number(options.port || (protocol === 'https:' ? 443 : 80));
      const place = sites.placeOf(address, port);
      const servername = isIP(hostname) ? undefined : hostname;
      const there = { ...options, servername, hostname: place.host, port: String(place.port) };
      toSites(there, callback);
    };
    connect().catch((error: Error) => callback(error, null));
  };
}

const agents = new WeakMap<Sites, Agent>();

/** The built-in `fetch`, but for this way of connecting. */
export function fetchFromSites(sites: Sites, request: Request | string, init?: RequestInit) {
  const dispatcher = agents.get(sites) ?? new Agent({ connect: siteConnector(sites) });
  agents.set(sites, dispatcher);
  return fetch(request, { ...init, dispatcher } as RequestInit);
}
