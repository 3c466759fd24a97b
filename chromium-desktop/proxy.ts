// The way to the network that the user's environment names, as the browser reads it there.
import type { Dispatcher } from 'undici';

const { env } = process;
const named = (name: string) => env[name] || env[name.toUpperCase()] || '';

/** This machine itself is never asked for by way of a proxy. */
const OWN = /^(?:(?:.+\.)?localhost|127\..+|\[::1\])$/;

/** Names such as "example.org" mean what lies below them, too. */
const directNames = () =>
  named('no_proxy')
    .split(',')
    .map((name) => name.trim().replace(/^\*?\./, ''))
    .filter(Boolean);

const isDirect = (host: string) =>
  directNames().some((name) => name === '*' || `.${host}`.endsWith(`.${name}`));

/** People also write "127.0.0.1:7890", or which side looks names up ("socks5h"). */
const parseProxy = (text: string) =>
  URL.parse(text.includes('://') ? text.replace(/^socks5h/, 'socks5') : `http://${text}`);

/** Nothing for what is reached without one, as all is where a server plays the sites of others. */
export function findProxy(address: string): URL | undefined {
  const { protocol, hostname } = new URL(address);
  if (env.TESSALINE_CHROMIUM_SITES || OWN.test(hostname) || isDirect(hostname)) return undefined;
  const proxy = named(protocol === 'https:' ? 'https_proxy' : 'http_proxy') || named('all_proxy');
  return (proxy && parseProxy(proxy)) || undefined;
}

/** For a browser: on most systems and desktops it would ask their settings, and nothing else. */
export function userProxyFlags(): readonly string[] {
  const ways = ['http', 'https'].flatMap((scheme) => {
    const proxy = findProxy(`${scheme}://site.example`);
    return proxy ? [`${scheme}=${proxy.protocol}//${proxy.host}`] : [];
  });
  if (ways.length === 0) return [];
  const direct = directNames().flatMap((name) => [name, `.${name}`]);
  return [`--proxy-server=${ways.join(';')}`, `--proxy-bypass-list=${direct.join(';')}`];
}

const agents = new Map<string, Promise<Dispatcher>>();

/** The built-in `fetch`, but by way of the user's proxy. */
export async function fetchByProxy(input: string | URL | Request, init?: RequestInit) {
  const request = new Request(input, init);
  const proxy = findProxy(request.url)?.href;
  if (!proxy) return fetch(request);
  const agent =
    agents.get(proxy) ?? import('./requests').then(({ ProxyAgent }) => new ProxyAgent(proxy));
  agents.set(proxy, agent);
  return fetch(request, { dispatcher: await agent } as RequestInit);
}
