// Loaded by packaged builds only: the package looks for an installation as soon as it is asked.
import { readFileSync } from 'node:fs';
import electronUpdater, { type AppUpdater, type NsisUpdater } from 'electron-updater';

/** Finds, downloads and installs whole builds. */
export interface InstallerUpdater {
  /** Whether `checkInstaller` is asked before anything is installed. */
  readonly asksBeforeInstalling: boolean;
  /** Once, before everything else. */
  start(options: InstallerUpdaterOptions): void;
  /** Asks the feed. Whatever comes of it, failures too, arrives as an event. */
  check(): void;
  /** Ends the application, replaces it and starts it again. */
  quitAndInstall(): void;
}

export interface InstallerUpdaterOptions {
  /** The folder with the channel file and the builds. */
  readonly feed: string;
  /** Downloads what it finds, and installs it when the application quits. */
  readonly isAutomatic: boolean;
  /** Answers null when the downloaded file may be installed, else the reason. */
  readonly checkInstaller: (file: string) => Promise<string | null>;
  readonly events: InstallerEvents;
}

export interface InstallerEvents {
  checking(): void;
  /** `version` is the feed's. */
  notAvailable(version: string): void;
  available(version: string): void;
  progress(percent: number): void;
  downloaded(version: string): void;
  failed(error: unknown): void;
}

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
