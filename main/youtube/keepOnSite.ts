import type { WebContents } from 'electron';
import { webAllowed } from './allowedAddresses';

/** Keeps a page on the site: other addresses go to `openOutside`. */
export function keepOnSite(page: WebContents, openOutside: (address: string) => void): void {
  page.setWindowOpenHandler(({ url }) => {
    openOutside(url);
    return { action: 'deny' };
  });
  // Whoever leaves the site is not asked whether he means it.
  page.on('will-prevent-unload', (event) => event.preventDefault());
  page.on('will-navigate', (event) => {
    if (webAllowed(event.url)) return;
    event.preventDefault();
    openOutside(event.url);
  });
  page.on('will-redirect', (event) => {
    if (!event.isMainFrame || webAllowed(event.url)) return;
    event.preventDefault();
    openOutside(event.url);
  });
}
