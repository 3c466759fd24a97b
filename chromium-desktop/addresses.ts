// Chromium neither opens nor fetches addresses of the application's own scheme. A loopback server
// stands in for it: `app://ui/x` is `http://ui.localhost/x` to the browser. Host code never sees
// the second form; it is turned where messages and addresses cross.

export const SCHEME = 'app';
const DOMAIN = '.localhost';

const HOST_SIDE = /\bapp:\/\/([a-z0-9-]+)(?=[/?#"'\\\s]|$)/g;
const BROWSER_SIDE = /\bhttp:\/\/([a-z0-9-]+)\.localhost(?=[/?#"'\\\s]|$)/g;
const FILE_ADDRESS = /\bapp:\/\/([a-z0-9-]+)(?=\/[^"'\\\s])/g;

/** The names the loopback server answers to, as the browser sends them: without a port. */
const SERVED_HOST = /^([a-z0-9-]+)\.localhost$/;

/** For the flag that leads these names to the server. */
export const SERVED_NAMES = `*${DOMAIN}`;

export const servedHost = (header: string | undefined): string | undefined =>
  header?.match(SERVED_HOST)?.[1];

/** An address that the browser shall open. */
export const toBrowserAddress = (address: string): string =>
  address.replace(HOST_SIDE, `http://$1${DOMAIN}`);

/** An address, or a whole message, that comes from the browser. */
export const fromBrowser = (text: string): string => text.replace(BROWSER_SIDE, 'app://$1');

/**
 * A message for a page. Addresses on the page's own host stay as they are, because pages compare
 * them; files on other hosts must be ready to load. One without a path names a sender, not a file.
 */
export const toPage = (text: string, pageAddress: string): string => {
  const own = pageAddress.match(/^app:\/\/([a-z0-9-]+)/)?.[1];
  return text.replace(FILE_ADDRESS, (address: string, host: string) =>
    host === own ? address : `http://${host}${DOMAIN}`,
  );
};
