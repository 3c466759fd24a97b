// Loaded by packaged builds only: the package looks for an installation as soon as it is asked.
import { readFileSync } from 'node:fs';
import electronUpdater, { type AppUpdater, type NsisUpdater } from 'electron-updater';
import type { InstallerUpdater } from './installerUpdater';

type SigningUpdater = Pick<NsisUpdater, 'verifyUpdateCodeSignature'>;

const canCheckInstallers = (updater: object): updater is SigningUpdater =>
  'verifyUpdateCodeSignature' in updater;

/** Where no publisher is named, the package installs whatever was downloaded, without a question. */
function namesPublisher(configFile: string): boolean {
  try {
    return /^publisherName:/m.test(readFileSync(configFile, 'utf8'));
  } catch {
    return false;
  }
}

/** `configFile` comes with each installation. */
export function createElectronUpdater(configFile: string): InstallerUpdater {
  const updater: AppUpdater = electronUpdater.autoUpdater;
  const asksBeforeInstalling = canCheckInstallers(updater) && namesPublisher(configFile);
  return {
    asksBeforeInstalling,
    start({ feed, isAutomatic, checkInstaller, events }) {
      updater.logger = {
        info: (line) => console.log('[Tessaline] 更新', line),
        warn: (line) => console.warn('[Tessaline] 更新', line),
        error: (line) => console.warn('[Tessaline] 更新', line),
      };
      updater.setFeedURL({ provider: 'generic', url: feed, useMultipleRangeRequest: false });
      updater.autoDownload = isAutomatic;
      updater.autoInstallOnAppQuit = isAutomatic;
      updater.disableWebInstaller = true;
      if (canCheckInstallers(updater)) {
        updater.verifyUpdateCodeSignature = (_publishers, file) => checkInstaller(file);
      }
      updater.on('checking-for-update', events.checking);
      updater.on('update-not-available', ({ version }) => events.notAvailable(version));
      updater.on('update-available', ({ version }) => events.available(version));
      updater.on('download-progress', ({ percent }) => events.progress(percent));
      updater.on('update-downloaded', ({ version }) => events.downloaded(version));
      updater.on('error', events.failed);
    },
    check() {
      // Its `error` event has told whatever these raise.
      updater.checkForUpdates().then(
        (found) => found?.downloadPromise?.catch(() => {}),
        () => {},
      );
    },
    quitAndInstall: () => updater.quitAndInstall(),
  };
}
