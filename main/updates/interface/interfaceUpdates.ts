import { dirname, join } from 'node:path';
import { BrowserWindow } from 'electron';
import { messageOf } from '../../../src/outsideData/messageOf';
import { deployment } from '../../../src/settings/serversAndAddresses';
import type { Host, HostFamily } from '../../host';
import { fetchKnown } from '../../network';
import { alsoCheckOnDemand } from '../application';
import { createHotUi, type HotUi } from './downloadedInterface';
import { createInterfaceTrial } from './interfaceTrial';
import { startHotUi } from './lookForInterfaces';
import { hotUiIdle } from './takeOverWhenIdle';
import { shellIdOf } from './treeHashes';

/** None while the installation shows its own pages and looks for no others. */
let shown: HotUi | null = null;

/** Where a page file's content lies: nothing for the installation's own, null for nowhere. */
export const interfaceFile = (path: string): string | null | undefined => shown?.fileFor(path);

/** Shown after the version; null for the installation's own pages. */
export const interfaceLabel = (): string | null => shown?.label() ?? null;

function openHotUi({ userData, uiDir, scripts, platform, log }: Host, testFeed?: string) {
  const tell = (line: string) => void log(`[界面更新] ${line}`);
  try {
    const hotUi = createHotUi({
      dir: join(userData, 'hot-ui'),
      builtinDir: uiDir,
      shell: shellIdOf(dirname(dirname(scripts.bridgeScript)), platform),
      baseUrl: testFeed ?? `${deployment.updateUrl}/desktop/ui/`,
      publicKey: deployment.updatePublicKey,
      fetch: fetchKnown,
      log: tell,
    });
    hotUi.boot();
    return hotUi;
  } catch (error) {
    // no-i18n: a line of the log
    tell(`起不来，用自带界面：${messageOf(error)}`);
    return null;
  }
}

/** Updates of the pages alone, which need no installer. */
export const interfaceUpdates: HostFamily = {
  name: 'interface updates',
  start(host) {
    const { mode, env, backgroundPage, window } = host;
    const testFeed = mode.dev ? env.TESSALINE_HOT_UI_URL : undefined;
    if (mode.dev && !testFeed) return undefined;
    const hotUi = openHotUi(host, testFeed);
    if (!hotUi) return undefined;
    shown = hotUi;
    const schedule = startHotUi({
      hotUi,
      dev: mode.dev,
      applyNow: mode.dev && env.TESSALINE_HOT_UI_APPLY === 'now',
      isIdle: () => hotUiIdle(window(), BrowserWindow.getAllWindows()),
      reload() {
        backgroundPage.restart();
        // The view of the video site closes with the page that it lies over.
        window()?.webContents.reloadIgnoringCache();
      },
    });
    alsoCheckOnDemand(schedule.check);
    const trial = createInterfaceTrial({ hotUi, backgroundPage });
    return {
      onWindow: ({ webContents }) => trial.follow(webContents),
      onQuit() {
        schedule.close();
        trial.quit();
      },
    };
  },
};
