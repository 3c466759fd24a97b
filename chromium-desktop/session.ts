// Browser sessions: what their pages may do and where they keep their data.
import { EventEmitter } from 'node:events';
import { isIPv6 } from 'node:net';
import { join } from 'node:path';
import { toBrowserAddress } from './addresses';
import { appPaths } from './appPaths';
import type { DevToolsSession } from './devtools';
import { createDownloads } from './downloads';
import { createEvent } from './events';
import { resolveName } from './hostNames';
import { fetchAsHost } from './net';
import { findProxy } from './proxy';
import { createRequestHooks, type RequestHooks } from './webRequest';

interface PermissionDetails {
  readonly requestingUrl: string;
  readonly isMainFrame: boolean;
  readonly mediaTypes?: readonly string[];
}
type PermissionRequestHandler = (
  page: null,
  permission: string,
  answer: (isGranted: boolean) => void,
  details: PermissionDetails,
) => void;

/** The browser's name for each permission, and how the framework asks for it. */
const PERMISSIONS = [
  { name: 'microphone', permission: 'media', mediaTypes: ['audio'] },
  { name: 'camera', permission: 'media', mediaTypes: ['video'] },
  { name: 'clipboard-read', permission: 'clipboard-read' },
  { name: 'clipboard-write', permission: 'clipboard-sanitized-write' },
  { name: 'notifications', permission: 'notifications' },
  { name: 'geolocation', permission: 'geolocation' },
] as const;

/** Sites of others ask for more, and the browser would ask the user in its own way. */
const MORE_PERMISSIONS = [
  { name: 'midi', permission: 'midi' },
  { name: 'display-capture', permission: 'display-capture' },
  { name: 'idle-detection', permission: 'idle-detection' },
  { name: 'window-management', permission: 'window-management' },
  { name: 'pointer-lock', permission: 'pointerLock' },
  { name: 'keyboard-lock', permission: 'keyboardLock' },
  { name: 'local-fonts', permission: 'unknown' },
  { name: 'persistent-storage', permission: 'unknown' },
  { name: 'local-network-access', permission: 'unknown' },
  { name: 'local-network', permission: 'unknown' },
  { name: 'loopback-network', permission: 'unknown' },
] as const;

export class Session extends EventEmitter {
  readonly #partition: string;
  readonly hooks: RequestHooks = createRequestHooks();
  #answerPermission: PermissionRequestHandler | null = null;

  constructor(partition: string) {
    super();
    this.#partition = partition;
  }

  /** Pages of other sessions show the sites of others. */
  get isForeign(): boolean {
    return this.#partition !== '';
  }

  /** Each session is a browser of its own, with its own folder. */
  get folder(): string {
    const userData = appPaths.get('userData');
    return this.isForeign ? join(userData, 'Partitions', this.#partition) : userData;
  }

  /**
   * The browser cannot ask the host when a page wants something. So the host is asked about
   * everything beforehand; without a handler everything is granted, as the framework does.
   */
  settlePermissions(browser: DevToolsSession, address: string): void {
    // Nobody could say where the files of a site should go, and the host wants none.
    if (this.isForeign) browser.tell('Browser.setDownloadBehavior', { behavior: 'deny' });
    // The sites of others come and go, so there the answers hold for every page.
    const origin = this.isForeign ? {} : { origin: new URL(toBrowserAddress(address)).origin };
    const asked = this.isForeign ? [...PERMISSIONS, ...MORE_PERMISSIONS] : PERMISSIONS;
    for (const { name, permission, ...details } of asked) {
      const settle = (isGranted: boolean) =>
        browser.tell('Browser.setPermission', {
          ...origin,
          permission: { name },
          setting: isGranted ? 'granted' : 'denied',
        });
      const request = { requestingUrl: address, isMainFrame: true, ...details };
      if (this.#answerPermission) this.#answerPermission(null, permission, settle, request);
      else settle(true);
    }
  }

  /** Asks the host at the moment of the wish. Whoever does not answer at once has refused. */
  grants(permission: string, requestingUrl: string): boolean {
    let isGranted = this.#answerPermission === null;
    const settle = (answer: boolean) => {
      isGranted = answer;
    };
    this.#answerPermission?.(null, permission, settle, { requestingUrl, isMainFrame: true });
    return isGranted;
  }

  setPermissionRequestHandler(handler: PermissionRequestHandler | null): void {
    this.#answerPermission = handler;
  }

  /** Checks follow from the answers to the requests. */
  setPermissionCheckHandler(_handler: unknown): void {}

  readonly webRequest = {
    onBeforeRequest: this.hooks.before.set,
    onBeforeSendHeaders: this.hooks.send.set,
    onHeadersReceived: this.hooks.headers.set,
    onResponseStarted: this.hooks.started.set,
  };

  async resolveHost(host: string) {
    const addresses = await resolveName(host);
    const endpoints = addresses.map((address) => ({
      address,
      family: isIPv6(address) ? 'ipv6' : 'ipv4',
    }));
    return { endpoints };
  }

  async resolveProxy(url: string): Promise<string> {
    const proxy = findProxy(url);
    return proxy ? `PROXY ${proxy.host}` : 'DIRECT';
  }

  readonly #downloads = createDownloads(this.hooks, (item) =>
    this.emit('will-download', createEvent({}), item, null),
  );
  downloadURL = this.#downloads.downloadURL;
  createInterruptedDownload = this.#downloads.createInterruptedDownload;

  /** The browser writes its storage by itself, at the latest when it closes. */
  flushStorageData(): void {}
  readonly cookies = { flushStore: async (): Promise<void> => {} };

  fetch = fetchAsHost;
}

const sessions = new Map<string, Session>();

export const session = {
  defaultSession: new Session(''),
  fromPartition(partition: string): Session {
    if (partition === '') return session.defaultSession;
    const name = partition.replace(/^persist:/, '');
    const known = sessions.get(name) ?? new Session(name);
    sessions.set(name, known);
    return known;
  },
};
