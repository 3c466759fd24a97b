import type { WebPreferences } from 'electron';

export interface OwnPageScripts {
  readonly bridgeScript: string;
  /** Switches that the bridge script reads. */
  readonly pageArgs: readonly string[];
}

/** Our own pages get the bridge and nothing else of the host, and keep working while hidden. */
export const ownPage = ({ bridgeScript, pageArgs }: OwnPageScripts): WebPreferences => ({
  preload: bridgeScript,
  additionalArguments: [...pageArgs],
  sandbox: true,
  contextIsolation: true,
  nodeIntegration: false,
  backgroundThrottling: false,
});
