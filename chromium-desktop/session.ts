// The browser session: what its pages may do, and saving what they keep.
import { toBrowserAddress } from './addresses';
import type { DevToolsSession } from './devtools';

interface RequestDetails {
  readonly requestingUrl: string;
  readonly isMainFrame: boolean;
  readonly mediaTypes?: readonly string[];
}
type PermissionRequestHandler = (
  page: null,
  permission: string,
  answer: (isGranted: boolean) => void,
  details: RequestDetails,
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

let requestHandler: PermissionRequestHandler | null = null;

/**
 * The browser cannot ask the host when a page wants something. So the host is asked about
 * everything beforehand; without a handler everything is granted, as the framework does.
 */
export function settlePermissions(browser: DevToolsSession, address: string): void {
  const { origin } = new URL(toBrowserAddress(address));
  for (const { name, permission, ...details } of PERMISSIONS) {
    const settle = (isGranted: boolean) =>
      browser.tell('Browser.setPermission', {
        origin,
        permission: { name },
        setting: isGranted ? 'granted' : 'denied',
      });
    if (!requestHandler) settle(true);
    else {
      const request = { requestingUrl: address, isMainFrame: true, ...details };
      requestHandler(null, permission, settle, request);
    }
  }
}

const defaultSession = {
  setPermissionRequestHandler(handler: PermissionRequestHandler | null) {
    requestHandler = handler;
  },
  /** Checks follow from the answers to the requests. */
  setPermissionCheckHandler: (_handler: unknown) => {},
  /** The browser writes its storage by itself, at the latest when it closes. */
  flushStorageData: () => {},
  cookies: { flushStore: async () => {} },
};

export const session = { defaultSession };
