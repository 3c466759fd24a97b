/*
 * Starts the account side of the main process: it puts an encrypting store over the key-value
 * store and answers the vault channels from it. Both the vault and the scopes take
 * servicePage.isSender as their test of who is calling.
 */
import { ipcMain } from 'electron';
import { vault } from '../src/bridge/channels/vault';
import { trackCipher } from './cryptKey';
import { withDevLogin } from './devLogin';
import type { HostFamily } from './host';
import { createSecureStore, registerVaultIpc, systemCipher } from './secureStore';

/** The secrets of the signed-in account, and the change from one account to another. */
export const accounts: HostFamily = {
  name: 'accounts',
  start({ mode, kv, scopes, servicePage, tellApp }) {
    const cipher = trackCipher(systemCipher).cipher;
    // A failed write is told to the page by this event, besides rejecting the call.
    const store = createSecureStore(kv, cipher, () => tellApp(vault.onFailed));
    registerVaultIpc(ipcMain, mode.skipLogin ? withDevLogin(store) : store, servicePage.isSender);
    scopes.register(ipcMain, servicePage.isSender);
    if (mode.skipLogin) kv.set('local', { accountStatus: { state: 'signed-in' } });
  },
};
