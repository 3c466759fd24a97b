import { resolveUiLang } from '../../src/i18n';
import { storageItem } from '../../src/storage/storageItem';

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
