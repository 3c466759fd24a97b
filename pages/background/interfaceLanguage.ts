import { resolveUiLang, setUiLang, shownUiLang } from '../../src/i18n';
import { syncShimUiLang } from '../../src/i18n/dom';
import type { Settings } from '../../src/settings/defaultSettings';
import { loadSettings, watchSettings } from '../../src/settings/settingsStore';
import { followValue } from '../../src/state/followValue';
import { storageItem } from '../../src/storage/storageItem';

/** This page shows nothing, but mails, documents and addresses come in the user's language. */
export function followUiLang(): void {
  syncShimUiLang({ loadSettings, watchSettings });
  const apply = ({ uiLang }: Settings) => setUiLang(shownUiLang(resolveUiLang(uiLang)));
  followValue({ load: loadSettings, watch: watchSettings }, apply);
}

const legacyItem = storageItem<boolean>('local:uiLangLegacy', { fallback: false });

/** Two generations of the application have each settled the language once. */
const GUARDS = [
  ['local:uiLangSettled', '[Tessaline] 老用户语言保护失败：'],
  ['local:desktopUiLangSettled', '[Tessaline] 桌面老用户语言保护失败：'],
] as const;

async function settle(
  item: { getValue(): Promise<boolean>; setValue(value: boolean): Promise<void> },
  isUpdate: boolean,
) {
  if (await item.getValue()) return;
  if (isUpdate && !resolveUiLang('auto').startsWith('zh')) await legacyItem.setValue(true);
  await item.setValue(true);
}

/**
 * Whoever used the application when it spoke only Chinese keeps that, whatever the system speaks.
 * Everyone else gets the system's language.
 */
export function settleUiLangOnce(): void {
  for (const [name, warning] of GUARDS) {
    const item = storageItem<boolean>(name, { fallback: false });
    browser.runtime.onInstalled.addListener(({ reason }) => {
      settle(item, reason === 'update').catch((error: unknown) => console.warn(warning, error));
    });
  }
}
