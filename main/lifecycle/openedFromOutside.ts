import { realpathSync, statSync } from 'node:fs';
import { join, resolve } from 'node:path';
import type { WebContents } from 'electron';
import { readAuthCallbackUrl } from '../../src/account/authReturn';
import { type AuthReturn, app as channels } from '../../src/bridge/channels/app';
import { fs } from '../../src/bridge/channels/fs';
import { tellPage } from '../bridge/hostChannels';
import { authUrlsIn, feedUrlsIn, isOwnLink, isUrlArg } from './authCallback';

/** Files, feed links and sign-in returns from outside, kept until the application page can take them. */
export interface HandOver {
  openFromSystem(paths: readonly string[]): void;
  feedFromSystem(link: string): void;
  authFromSystem(url: string): void;
  /** Takes everything from a command line; tells whether a sign-in return was among it. */
  takeCommandLine(argv: readonly string[], folder: string): { readonly signIn: boolean };
  /** To be called when the page can receive. */
  flush(): void;
  /** What the page has taken and can't open yet. */
  keep(things: readonly string[]): void;
  /** Files and links that are still to be opened. */
  waiting(): readonly string[];
}

export function createHandOver(deps: {
  /** The application page once it has loaded, and while it stays. */
  readonly page: () => WebContents | null;
  readonly withNearbySubs: (paths: readonly string[]) => Promise<readonly string[]>;
  /** A file that the user opened through the system counts as granted. */
  readonly grant: (path: string) => Promise<void>;
  readonly showWindow: () => void;
}): HandOver {
  let kept: readonly string[] = [];
  const paths: string[] = [];
  let feeds: string[] = [];
  let signIns: AuthReturn[] = [];
  let sendingPaths = false;

  async function flushPaths() {
    // One round at a time keeps the order, however long a folder takes to read.
    if (sendingPaths) return;
    sendingPaths = true;
    try {
      while (deps.page() && paths.length > 0) {
        const given = [...paths];
        const files = await deps.withNearbySubs(given);
        await Promise.all(files.map(deps.grant));
        const page = deps.page();
        // The page may go meanwhile: then they wait for the next one.
        if (!page) return;
        paths.splice(0, given.length);
        tellPage(page, fs.onOpen, files);
        deps.showWindow();
      }
    } finally {
      sendingPaths = false;
    }
  }

  function flushLinks() {
    const page = deps.page();
    if (!page) return;
    for (const result of signIns) tellPage(page, channels.onAuthReturn, result);
    for (const link of feeds) tellPage(page, channels.onOpenFeed, link);
    signIns = [];
    feeds = [];
  }

  const handOver: HandOver = {
    openFromSystem(opened) {
      paths.push(...opened);
      void flushPaths();
    },
    feedFromSystem(link) {
      feeds.push(link);
      flushLinks();
    },
    authFromSystem(url) {
      const result = readAuthCallbackUrl(url);
      if (!result) {
        console.warn('[Tessaline] 拦下了不认识的回跳地址');
        return;
      }
      signIns.push(result);
      flushLinks();
    },
    takeCommandLine(argv, folder) {
      const signInUrls = authUrlsIn(argv);
      handOver.openFromSystem(pathsIn(argv, folder));
      for (const link of feedUrlsIn(argv)) handOver.feedFromSystem(link);
      for (const url of signInUrls) handOver.authFromSystem(url);
      return { signIn: signInUrls.length > 0 };
    },
    flush() {
      void flushPaths();
      flushLinks();
    },
    keep(things) {
      kept = things;
    },
    waiting: () => [...kept, ...paths, ...feeds],
  };
  return handOver;
}

/**
 * The files named on a command line; `folder` is where it was typed. "Re:Start.mkv" is one too, but no
 * link: "feed:x/../../home/…" would open a file of the learner to whoever wrote it.
 */
function pathsIn(argv: readonly string[], folder: string): string[] {
  return argv
    .slice(1)
    .filter((item) => !item.startsWith('-') && !isOwnLink(item))
    .map((item) => resolve(folder, item))
    .filter((path) => isFile(path) && !isHostScript(path));
}

/** For the next start: the switches, what the framework needs to find the host, and what waits. */
export function nextCommandLine(
  argv: readonly string[],
  folder: string,
  waiting: readonly string[],
): string[] {
  const end = argv.indexOf('--');
  const kept = argv
    .slice(1, end < 0 ? undefined : end)
    .filter((item) => !isUrlArg(item) && pathsIn(['', item], folder).length === 0);
  // On Windows the framework refuses to start when anything follows a link that has no "--" before it.
  return waiting.length > 0 ? [...kept, '--', ...waiting] : kept;
}

function isFile(path: string): boolean {
  try {
    return statSync(path).isFile();
  } catch {
    return false;
  }
}

/** Unpacked, the program is the framework and the first item the host itself. */
function isHostScript(path: string): boolean {
  return realpathSync(path) === join(import.meta.dirname, 'index.js');
}
