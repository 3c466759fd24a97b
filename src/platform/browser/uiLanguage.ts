let setting = 'auto';

/** Keeps the runtime's copy of the interface-language setting, `auto` included. */
export function setShimUiLang(value: string): void {
  setting = value;
}

/** The tag of the chosen interface language; without a choice, what the browser engine speaks. */
export function getUILanguage(): string {
  if (setting === 'auto') return globalThis.navigator?.language || 'zh-CN';
  const { language, region } = new Intl.Locale(setting).maximize();
  return `${language}-${region}`;
}
