import { convertText } from './converters';
import type { UiLang } from './interfaceLanguages';

/** An interface text with `{name}` places, and what stands there. */
export interface Sentence {
  readonly text: string;
  readonly values: Readonly<Record<string, string | number>>;
}

/** Converts the text alone: names of films and people stay as they are. */
export function convertSentence(lang: UiLang, { text, values }: Sentence): string {
  const fill = (from: string, isMeant: (value: string | number) => boolean) =>
    from.replace(/\{(\w+)\}/g, (place, name: string) => {
      const value = Object.hasOwn(values, name) ? values[name] : undefined;
      return value !== undefined && isMeant(value) ? String(value) : place;
    });
  // Other languages have a text for one and another for many.
  const counted = lang === 'zh-Hant' ? text : fill(text, (value) => typeof value === 'number');
  return fill(convertText(lang, counted), () => true);
}
