/*
 * Sends a path to the account, the privacy page, the notices or the settings by how it begins, so
 * a query after the name doesn't matter; unknown paths end in the general settings.
 */
import type { Bridge } from '../../../src/bridge/channels';
import { deployment } from '../../../src/settings/serversAndAddresses';

/** Shows what stands under one of the application's own addresses, which the host asks for. */
export function openOwnAddress(
  path: string,
  deps: {
    readonly bridge: Pick<Bridge, 'noAccount' | 'openNotices' | 'openPage'>;
    readonly openAccount: () => void;
    readonly openSettings: (place: 'general' | 'read') => void;
  },
): void {
  const { bridge, openAccount } = deps;
  if (path.startsWith('/account.html')) {
    // Without accounts the path is dropped here and doesn't fall through to the settings.
    if (!bridge.noAccount) openAccount();
  } else if (path.startsWith('/privacy')) bridge.openPage(`${deployment.siteUrl}/privacy`);
  else if (path.startsWith('/THIRD_PARTY_NOTICES')) {
    bridge.openNotices().catch((error) => console.warn('[Tessaline] 许可声明打不开：', error));
  } else deps.openSettings(path.startsWith('/translate.html') ? 'read' : 'general');
}
