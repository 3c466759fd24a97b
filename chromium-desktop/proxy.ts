// The way to the network that the user's environment names, as the browser reads it there.
const { env } = process;
const named = (name: string) => env[name] || env[name.toUpperCase()];

/** This machine itself is never asked for by way of a proxy. */
const OWN = /^(?:(?:.+\.)?localhost|127\..+|\[::1\])$/;

/** Names such as "example.org" mean what lies below them, too. */
function isDirect(host: string): boolean {
  const names = (named('no_proxy') ?? '')
    .split(',')
    .map((name) => name.trim().replace(/^\*?\./, ''));
  return names.some((name) => name === '*' || (name !== '' && `.${host}`.endsWith(`.${name}`)));
}

/** Nothing for what is reached without one, as all is where a server plays the sites of others. */
export function findProxy(address: string): URL | undefined {
  const { protocol, hostname } = new URL(address);
  if (env.TESSALINE_CHROMIUM_SITES || OWN.test(hostname) || isDirect(hostname)) return undefined;
  const proxy = named(protocol === 'https:' ? 'https_proxy' : 'http_proxy') || named('all_proxy');
  return proxy ? new URL(proxy.includes('://') ? proxy : `http://${proxy}`) : undefined;
}
