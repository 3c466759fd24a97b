import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { app, dialog, ipcMain } from 'electron';
import { app as channels, type UpdateState } from '../../../src/bridge/channels/app';
import { isRecord } from '../../../src/outsideData/checks';
import { deployment } from '../../../src/settings/serversAndAddresses';
import { createAnswer, createHear } from '../../bridge/hostChannels';
import type { KvStore } from '../../data/kv';
import type { HostFamily } from '../../host';
import { fetchKnown } from '../../network';
import { alsoCheckOnDemand, checkForUpdatesNow } from './checkNow';
import { askMoveToApplications } from './moveToApplications';
import { startUpdater, type Updater } from './updater';

/** Updates of the whole application, in packaged builds. */
export const updates: HostFamily = {
  name: 'updates',
  start({ kv, platform, resourceDir, tellApp, log }) {
    let current: UpdateState | null = null;
    let updater: Updater | undefined;

    function report(state: UpdateState) {
      if (state.kind === 'ready' && state.notes) rememberNotes(kv, state.notes);
      current = currentAfter(current, state);
      tellApp(channels.onUpdateState, state);
    }

    async function start() {
      const { createElectronUpdater } = await import('./downloadAndInstall');
      const configFile = join(resourceDir, 'app-update.yml');
      const installer = createElectronUpdater(configFile);
      // Windows downloads nothing that can't be checked: a found version would stay at 0 % for ever.
      const canCheck = platform !== 'win32' || installer.asksBeforeInstalling;
      updater = startUpdater(report, {
        platform,
        installer,
        version: app.getVersion(),
        canUpdateItself: canCheck && existsSync(configFile),
        updateUrl: deployment.updateUrl,
        publicKey: deployment.updatePublicKey,
        fetch: fetchKnown,
      });
      alsoCheckOnDemand(updater.check);
      app.on('browser-window-focus', updater.onFocus);
    }
    if (app.isPackaged) start().catch((error) => log(`更新没启动：${error}`));

    const hear = createHear(ipcMain);
    createAnswer(ipcMain)(channels.updateCurrent, [], () => current);
    hear(channels.checkUpdate, [], checkForUpdatesNow);
    hear(channels.installUpdate, [], () => updater?.install());
    let isMoveOffered = false;
    // With the first state of the menu, the page has told which language the question is for.
    hear(channels.setMenu, [isRecord], () => {
      if (isMoveOffered) return;
      isMoveOffered = true;
      askMoveToApplications({ app, platform, dialog, kv }).catch((error) =>
        log(`移动应用的询问出错：${error}`),
      );
    });
    return { onQuit: () => updater?.close() };
  },
};

/** For the first start of the new version. */
function rememberNotes(kv: KvStore, notes: string) {
  try {
    kv.set('local', { updatedNotes: notes });
  } catch (error) {
    // The update counts for more than what is said about it.
    console.warn('[Tessaline] 新版本的说明没存上：', error);
  }
}

/** What a page that loads late must know. */
function currentAfter(current: UpdateState | null, state: UpdateState): UpdateState | null {
  switch (state.kind) {
    case 'downloading':
    case 'ready':
    case 'installing':
      return state;
    case 'failed':
      return current?.kind === 'ready' ? current : null;
    default:
      return current;
  }
}
