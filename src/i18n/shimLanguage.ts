import { isUiLang, LOCALE_TAGS, type UiLangSetting } from '.';

let setting: UiLangSetting = 'auto';

/** Keeps the runtime's copy of the interface-language setting. */
export function setShimUiLang(value: UiLangSetting): void {
  setting = value;
}

/** The tag of the chosen interface language; without a choice, what the browser engine speaks. */
export function getUILanguage(): string {
  if (isUiLang(setting)) return LOCALE_TAGS[setting];
  return globalThis.navigator?.language || 'zh-CN';
}
