import { FEED_URL } from '../../src/reader/feedSchemes';

/** Opens an address that a page asked for, where it belongs. */
export function createOpenPage(deps: {
  readonly openExternal: (address: string) => Promise<void>;
  /** A screen of the application page: path, query and fragment. */
  readonly route: (path: string) => void;
  readonly openFeed: (link: string) => void;
}): (url: string) => void {
  return (url) => {
    const address = URL.parse(url);
    if (address?.protocol === 'http:' || address?.protocol === 'https:') {
      deps.openExternal(address.href).catch((error) => {
        console.warn('[Tessaline] 系统浏览器没打开：', error);
      });
    } else if (address && FEED_URL.test(address.protocol)) {
      deps.openFeed(url);
    } else if (address?.protocol === 'app:' && address.host === 'ui') {
      deps.route(address.pathname + address.search + address.hash);
    } else {
      console.warn('[Tessaline] 拦下了打不开的地址：', address?.protocol ?? '无效地址');
    }
  };
}
