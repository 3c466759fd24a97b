const JAPANESE = /[\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Han}]/u;

/** Kana or kanji: Chinese counts as well. */
export const hasJapanese = (text: string): boolean => JAPANESE.test(text);
