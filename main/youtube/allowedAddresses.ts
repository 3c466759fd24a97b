// Where the view of the video site may go, and what may leave it.
import { youtubeWatchId } from '../../src/youtube/address';
import { ACCOUNT_COUNTRIES, ACCOUNT_HOSTS, HOME, SITE_DOMAINS } from '../../src/youtube/siteNames';

const SITE_HOST = new URL(HOME).host;

const isUnder = (host: string, domain: string) => host === domain || host.endsWith(`.${domain}`);

function isAccountHost(host: string): boolean {
  const country = host.match(/^accounts\.google\.(.+)$/)?.[1];
  return ACCOUNT_HOSTS.includes(host) || (country !== undefined && ACCOUNT_COUNTRIES.has(country));
}

/** The site and the pages that sign in to it; all others belong into the system's browser. */
export function webAllowed(address: string): boolean {
  const url = URL.parse(address);
  if (url?.protocol !== 'https:' || url.port || url.username || url.password) return false;
  return SITE_DOMAINS.some((domain) => isUnder(url.host, domain)) || isAccountHost(url.host);
}

/** The address of a page of the site itself. */
export function youtubeUrl(address: string): URL | null {
  const url = URL.parse(address);
  return url?.host === SITE_HOST ? url : null;
}

export function watchIdOf(address: string): string | null {
  const url = youtubeUrl(address);
  return url && youtubeWatchId(url.pathname, url.search);
}

const shortsIdOf = (address: string): string | null =>
  youtubeUrl(address)?.pathname.match(/^\/shorts\/([\w-]+)/)?.[1] ?? null;

/** A page to go back to: no video, and no sign-in page, which leads nowhere. */
export function browsable(address: string): boolean {
  const url = youtubeUrl(address);
  return url !== null && !watchIdOf(address) && !/^\/shorts(?:\/|$)/.test(url.pathname);
}

/** Only web addresses are ever handed to the system. */
export function externalUrl(address: string): string | null {
  const url = URL.parse(address);
  return url?.protocol === 'http:' || url?.protocol === 'https:' ? url.href : null;
}

const PLAYER_PERMISSIONS = ['mediaKeySystem', 'fullscreen'];

export function playerPermission(permission: string, address: string): boolean {
  const url = URL.parse(address);
  const [domain = ''] = SITE_DOMAINS;
  return (
    PLAYER_PERMISSIONS.includes(permission) &&
    url?.protocol === 'https:' &&
    isUnder(url.hostname, domain)
  );
}

/** What the site plays as an endless list becomes one plain video; null when it is one already. */
export function plainWatchUrl(address: string): string | null {
  const short = shortsIdOf(address);
  if (short) return `${HOME}watch?v=${short}`;
  const url = watchIdOf(address) ? youtubeUrl(address) : null;
  if (!url?.searchParams.has('list')) return null;
  for (const name of ['list', 'index', 'start_radio']) url.searchParams.delete(name);
  return url.href;
}

const GESTURE_MS = 5000;
const OUTSIDE_GAP_MS = 1000;

export interface OutsideGate {
  /** The learner has clicked or pressed a key. */
  input(): void;
  /** One address for each gesture, and never two at once. */
  pass(): boolean;
}

export function createOutsideGate(now: () => number = Date.now): OutsideGate {
  let gestureAt = Number.NEGATIVE_INFINITY;
  let openedAt = Number.NEGATIVE_INFINITY;
  return {
    input() {
      gestureAt = now();
    },
    pass() {
      const at = now();
      if (at - gestureAt > GESTURE_MS || at - openedAt < OUTSIDE_GAP_MS) return false;
      gestureAt = Number.NEGATIVE_INFINITY;
      openedAt = at;
      return true;
    },
  };
}
