// The interface language of a page. The host keeps its own (`main/uiLang.ts`).

import { convertText } from './converters';
import { colonOf, LOCALE_TAGS, type UiLang } from './interfaceLanguages';
import { convertSentence, type Sentence } from './sentenceWithNames';

let current: UiLang = 'zh-Hans';
const listeners = new Set<(lang: UiLang) => void>();

export const uiLang = (): UiLang => current;

/** Returns its undo. */
export function onUiLangChange(listener: (lang: UiLang) => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

export function setUiLang(lang: UiLang) {
  if (lang === current) return;
  current = lang;
  for (const listener of listeners) {
    try {
      listener(lang);
    } catch (error) {
      console.warn('[Tessaline] uiLang:', error);
    }
  }
}

/** Neither kind of Chinese. */
export const isForeignUi = (lang: UiLang = current) => lang !== 'zh-Hans' && lang !== 'zh-Hant';

export const uiLocale = () => LOCALE_TAGS[current];

export const uiColon = () => colonOf(uiLocale());

export const localize = (text: string) => convertText(current, text);

/** For texts that a Traditional Chinese interface shows in Simplified Chinese too. */
export const localizeForeign = (text: string) => (isForeignUi() ? localize(text) : text);

/** What `localizeWith` made, by how it reads: the names in it must not be converted with it. */
const sentences = new Map<string, Sentence>();
const SENTENCES_MAX = 4000;

/** Converts the text and fills its `{name}` places with values that stay as they are. */
export function localizeWith(text: string, values: Sentence['values']): string {
  const sentence = { text, values };
  const shown = convertSentence(current, sentence);
  sentences.delete(shown);
  const [oldest] = sentences.keys();
  if (oldest !== undefined && sentences.size >= SENTENCES_MAX) sentences.delete(oldest);
  sentences.set(shown, sentence);
  return shown;
}

/** Interface text that stands on a page, in `lang`. It may have come from `localizeWith`. */
export function localizeShown(lang: UiLang, shown: string): string {
  const sentence = sentences.get(shown);
  return sentence ? convertSentence(lang, sentence) : convertText(lang, shown);
}
