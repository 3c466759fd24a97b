// Tests, and machines without internet, have a server that answers for the sites of others:
// `TESSALINE_CHROMIUM_SITES=http://127.0.0.1:4880` names it. Pages and the host's own requests then
// come to it under the real names, https too. It tells by itself which names it answers for.
import { isIP } from 'node:net';
import { userProxyFlags } from './proxy';

export interface SitesInfo {
  /** Patterns as the browser's name rules have them: "*", "*.example", "feeds.site.example". */
  readonly names: readonly string[];
  /** Signs the certificates of all its sites. */
  readonly certificate: string;
  /** For the browser, which is told to trust a key. */
  readonly keyHash: string;
}

interface Place {
  readonly host: string;
  readonly port: number;
}

export interface Sites {
  readonly info: SitesInfo;
  /** Whether the server answers for this name; all others belong to the network. */
  covers(name: string): boolean;
  /** What a name server would answer; nothing for a name that does not exist. */
  resolve(name: string): Promise<readonly string[]>;
  /** Where to connect to in order to reach an address that `resolve` gave. */
  placeOf(address: string, port: number): Place;
}

/** Each site has an address of this block, which leads nowhere outside. */
const PRETENDED = /^198\.1[89]\./;

const isMatch = (pattern: string, name: string) =>
  pattern.startsWith('*') ? name.endsWith(pattern.slice(1)) : name === pattern;

async function readJson(address: string): Promise<unknown> {
  return (await fetch(address)).json();
}

async function openSites(address: string): Promise<Sites> {
  const { hostname, port } = new URL(address);
  const door: Place = { host: hostname, port: Number(port) };
  const info = (await readJson(address)) as SitesInfo;
  return {
    info,
    covers: (name) =>
      isIP(name)
        ? PRETENDED.test(name)
        : name !== 'localhost' && info.names.some((pattern) => isMatch(pattern, name)),
    resolve: async (name) =>
      isIP(name) ? [name] : ((await readJson(`${address}/addresses/${name}`)) as string[]),
    placeOf: (host, port) => (PRETENDED.test(host) ? door : { host, port }),
  };
}

const opened = new Map<string, Promise<Sites>>();

/** The server that plays the sites of others, when there is one. */
export function findSites(
  address = process.env.TESSALINE_CHROMIUM_SITES,
): Promise<Sites> | undefined {
  if (!address) return undefined;
  const sites = opened.get(address) ?? openSites(address);
  opened.set(address, sites);
  return sites;
}

/** For Electron itself, which comes there by way of a proxy. */
export async function sitesProxyFlags(address: string): Promise<readonly string[]> {
  const sites = await findSites(address);
  const keyHash = sites?.info.keyHash;
  return [
    `--proxy-pac-url=${address}/proxy.pac`,
    `--ignore-certificate-errors-spki-list=${keyHash}`,
  ];
}

/** What the browser must be told to go there: rules for names, and flags. */
export async function siteRules(): Promise<{ rules: string[]; flags: readonly string[] }> {
  const info = (await findSites())?.info;
  if (!info) return { rules: [], flags: userProxyFlags() };
  const door = new URL(process.env.TESSALINE_CHROMIUM_SITES ?? '').host;
  return {
    rules: [
      ...info.names.map((name) => `MAP ${name} ${door}`),
      'EXCLUDE localhost',
      'EXCLUDE 127.0.0.1',
    ],
    // The rules are for names that the browser looks up itself.
    flags: [`--ignore-certificate-errors-spki-list=${info.keyHash}`, '--no-proxy-server'],
  };
}
