import { type Session, session } from 'electron';
import { abortableFetch } from './abortableFetch';
import { allowedUrl, badResponseIp, mayTellOthers, siteOf } from './addresses';
import { fitLogin } from './logins';
import { createWebFetch, type WebFetch } from './webFetch';

const WEB_URLS = ['http://*/*', 'https://*/*'];

type RequestType = 'media' | 'image';

export interface Guard {
  check(address: string): Promise<boolean>;
  /**
   * Whether an answer came from this machine or its networks: a name may mean something else by the time
   * of the connection.
   */
  isFromInside(answer: { readonly url: string }): boolean;
}

/** A server on this machine that a developer allows. */
export const allowedOrigin = (host: {
  readonly mode: { readonly dev: boolean };
  readonly env: NodeJS.ProcessEnv;
}): string | undefined => (host.mode.dev ? host.env.TESSALINE_READER_ALLOW : undefined);

const resolverOf = (session: Session) => async (host: string) =>
  (await session.resolveHost(host)).endpoints.map((endpoint) => endpoint.address);

/** Checks every request of a session, and every redirect of it again; or only some types. */
export function guard(
  session: Session,
  allowOrigin: string | undefined,
  only?: readonly RequestType[],
): Guard {
  /** Whether a site (host and port) was last reached through a proxy. */
  const viaProxy = new Map<string, boolean>();
  const check = (address: string) =>
    allowedUrl(address, {
      allowOrigin,
      resolve: resolverOf(session),
      async proxied(url) {
        const isProxied = (await session.resolveProxy(url)).trim() !== 'DIRECT';
        viaProxy.set(siteOf(url), isProxied);
        return isProxied;
      },
    });

  const filter = { urls: WEB_URLS, ...(only && { types: [...only] }) };
  session.webRequest.onBeforeRequest(filter, ({ url }, answer) => {
    check(url)
      .catch(() => false)
      .then((isAllowed) => {
        if (!isAllowed) console.warn('[Tessaline] 拦下了不能访问的地址：', siteOf(url));
        answer({ cancel: !isAllowed });
      });
  });
  return {
    check,
    isFromInside(answer) {
      const { url, ip = '' }: { url: string; ip?: string } = answer;
      const isProxied = viaProxy.get(siteOf(url)) ?? false;
      if (URL.parse(url)?.origin === allowOrigin || !badResponseIp(ip, isProxied)) return false;
      console.warn('[Tessaline] 连到了不能访问的地址，中止：', siteOf(url));
      return true;
    },
  };
}

export interface GuardedSession {
  readonly ses: Session;
  readonly fetch: WebFetch;
  readonly check: Guard['check'];
  /** Whether a server elsewhere may be asked to load an address that can't be reached from here. */
  mayTellOthers(address: string): Promise<boolean>;
}

/** The session for everything that feeds, pages and directories make the host load. */
export function guardedSession(deps: {
  readonly allowOrigin: string | undefined;
  readonly onBadAddress: (address: string) => void;
  /** Where the subscriptions are fetched from; some addresses hold a login. */
  readonly feeds: () => readonly string[];
}): GuardedSession {
  const { allowOrigin, onBadAddress, feeds } = deps;
  const ses = session.fromPartition('reader');
  const { check, isFromInside } = guard(ses, allowOrigin);
  const { fetch, abortSite } = abortableFetch(createWebFetch(ses));

  ses.webRequest.onBeforeSendHeaders({ urls: WEB_URLS }, ({ url, requestHeaders }, answer) => {
    answer({ requestHeaders: fitLogin(requestHeaders, url, feeds()) });
  });

  ses.webRequest.onResponseStarted({ urls: WEB_URLS }, (details) => {
    if (!isFromInside(details)) return;
    abortSite(details.url, new Error('连到了内网地址'));
    onBadAddress(details.url);
  });
  const resolve = resolverOf(ses);
  return { ses, fetch, check, mayTellOthers: (address) => mayTellOthers(address, resolve) };
}
