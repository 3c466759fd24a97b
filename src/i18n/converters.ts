import type { UiLang } from './interfaceLanguages';

export type Converter = (text: string) => string;

const converters = new Map<UiLang, Converter>();

export function registerConverter(lang: UiLang, convert: Converter) {
  converters.set(lang, convert);
}

/** `text` in `lang`, or unchanged as long as that language's tables are not in. */
export function convertText(lang: UiLang, text: string): string {
  return lang === 'zh-Hans' ? text : (converters.get(lang)?.(text) ?? text);
}
