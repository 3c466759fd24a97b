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
