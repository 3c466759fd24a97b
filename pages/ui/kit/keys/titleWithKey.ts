import { isForeignUi, localize, uiLang } from '../../../../src/i18n';

/** A tooltip with its shortcut, in the interface language: "暂停（空格）", "Pause (Space)". */
export function titleWithKey(label: string, key?: string): string {
  if (!key) return label;
  const [name, keyName] = [localize(label), localize(key)];
  const isWide = !isForeignUi() || uiLang() === 'ja';
  return isWide ? `${name}（${keyName}）` : `${name} (${keyName})`;
}
