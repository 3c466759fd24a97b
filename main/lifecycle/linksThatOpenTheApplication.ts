import type { App } from 'electron';
import { FEED_URL } from '../../src/reader/feedSchemes';
import type { HandOver } from './openedFromOutside';

/** Addresses that the system gives to an installed application. */
export const SCHEMES = ['tessaline', 'feed', 'podcast'];

/** Takes what the system and further starts of the application hand to the running one. */
export function registerSystemHandOvers(
  app: App,
  deps: {
    readonly handOver: HandOver;
    readonly toFront: () => void;
    /** The user asked for the application while it runs. */
    readonly reopen: () => void;
  },
): void {
  const { handOver, toFront, reopen } = deps;
  app.on('open-file', (event, path) => {
    event.preventDefault();
    handOver.openFromSystem([path]);
  });
  app.on('open-url', (event, url) => {
    event.preventDefault();
    if (!FEED_URL.test(url)) return handOver.authFromSystem(url);
    handOver.feedFromSystem(url);
    toFront();
  });
  app.on('second-instance', (_event, argv, folder) => {
    // The page comes forward by itself once it has accepted a sign-in return.
    if (!handOver.takeCommandLine(argv, folder).signIn) reopen();
  });
  app.on('activate', reopen);
  if (app.isPackaged) for (const scheme of SCHEMES) app.setAsDefaultProtocolClient(scheme);
}
