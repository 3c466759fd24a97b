import type { BrowserWindow, Session } from 'electron';
import type { EventChannel } from '../src/bridge/channel';
import type { GlobalKeyId } from '../src/keys/whatGlobalKeysDo';
import type { OpenData } from './account/openData';
import type { Log } from './lifecycle/fileLog';
import type { HandOver } from './lifecycle/openedFromOutside';
import type { RunMode } from './lifecycle/runMode';
import type { BackgroundPageHost } from './windows/backgroundPage';
import type { OwnPageScripts } from './windows/rightsOfOwnPages';
import type { WindowChrome } from './windows/titleBars';
import type { ChildWindow } from './windows/whatPagesMayOpen';

/** What the host lends to its families. */
export interface Host extends OpenData {
  readonly mode: RunMode;
  readonly platform: NodeJS.Platform;
  readonly env: NodeJS.ProcessEnv;
  /** The folder of everything that this machine keeps. */
  readonly userData: string;
  /** The built pages. */
  readonly uiDir: string;
  /** The built worker threads. */
  readonly threadDir: string;
  /** What comes with the application and is no page: the project's folder in unpacked builds. */
  readonly resourceDir: string;
  readonly scripts: OwnPageScripts;
  readonly log: Log;
  readonly chrome: WindowChrome;
  readonly backgroundPage: BackgroundPageHost;
  readonly handOver: HandOver;
  /** The windows that the application page may open, by frame name; a family adds its own. */
  readonly childWindows: Map<string, ChildWindow>;
  /** The global shortcuts that the host carries out itself; the page hears of all others. */
  readonly globalKeyActions: Map<GlobalKeyId, () => void>;
  /** The application window. */
  window(): BrowserWindow | null;
  /** Tells the application page; nobody hears it while there is none. */
  tellApp<Args extends readonly unknown[]>(
    channel: EventChannel<Args, boolean>,
    ...args: Args
  ): void;
  /** Brings the application window to the front. */
  toFront(): void;
  isQuitting(): boolean;
}

/** One subject of the host: its channels, its windows, its work. */
export interface HostFamily {
  /** For the log. */
  readonly name: string;
  /** Runs once, before the application window opens. */
  start(host: Host): StartedFamily | undefined;
}

export interface StartedFamily {
  /** Browser sessions of its own, whose storage must be written before the end. */
  readonly sessions?: readonly Session[];
  /** The application window has opened, and begins to load its page. */
  onWindow?(window: BrowserWindow): void;
  /** The application is about to quit: stop what is under way. The windows still stand. */
  onQuit?(): void;
  /** The windows are gone: let go of files, workers and databases. */
  close?(): void;
}
