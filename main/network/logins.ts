// Private feeds may have a name and a password in their address. They travel as a header, and to the
// feed's own host only.

type Headers = Readonly<Record<string, string>>;

export function takeLogin(address: string): { url: string; login: string | undefined } {
  const url = new URL(address);
  const { username, password } = url;
  if (!username && !password) return { url: url.href, login: undefined };
  url.username = '';
  url.password = '';
  const text = `${decodeURIComponent(username)}:${decodeURIComponent(password)}`;
  return { url: url.href, login: `Basic ${Buffer.from(text).toString('base64')}` };
}

/** The same address with the name and password of another one. */
export function withLoginOf(address: string, owner: string): string {
  const [url, { username, password }] = [new URL(address), new URL(owner)];
  url.username = username;
  url.password = password;
  return url.href;
}

/** The same server, or its encrypted door. */
export function isSameHost(from: string, to: string): boolean {
  const [old, next] = [new URL(from), new URL(to)];
  const isUpgrade = old.protocol === 'http:' && next.protocol === 'https:';
  return (
    old.origin === next.origin ||
    (isUpgrade && old.hostname === next.hostname && old.port === '' && next.port === '')
  );
}

/** Meant for one host only. */
const SECRET_HEADERS: readonly string[] = ['authorization', 'cookie'];

export const withoutSecrets = (headers: Headers): Headers =>
  Object.fromEntries(
    Object.entries(headers).filter(([name]) => !SECRET_HEADERS.includes(name.toLowerCase())),
  );

/**
 * Episodes and transcripts of a private feed need its login too. Redirects may carry it along, so it
 * is taken off again elsewhere. `feeds` are the addresses of the subscriptions.
 */
export function fitLogin(headers: Headers, url: string, feeds: readonly string[]): Headers {
  const logins = feeds.filter((feed) => feed.includes('@')).map(takeLogin);
  const own = logins.find(({ url: feed, login }) => login && isSameHost(feed, url))?.login;
  const [name, present] =
    Object.entries(headers).find(([name]) => name.toLowerCase() === 'authorization') ?? [];
  if (!name) return own ? { ...headers, Authorization: own } : headers;
  const isStray = present !== own && logins.some(({ login }) => login === present);
  if (!isStray) return headers;
  const { [name]: _, ...others } = headers;
  return own ? { ...others, Authorization: own } : others;
}
