import type { Bridge } from '../bridge/channels';
import type { PageBrowser } from './browser';

declare global {
  /** The way to the host, put there by the bridge script before the page's own scripts run. */
  const tessaline: Bridge;
  const browser: PageBrowser;
  function defineBackground(main: () => void): { readonly main: () => void };
  function defineContentScript<T>(definition: T): T;
}
