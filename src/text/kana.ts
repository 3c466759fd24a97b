// Japanese scripts, by UTF-16 code unit.

const KATAKANA_TO_HIRAGANA = 0x60;

/** Hiragana for every letter from ァ to ヶ; ー and all else stay. */
export const katakanaToHiragana = (text: string) =>
  text.replace(/[ァ-ヶ]/g, (letter) =>
    String.fromCharCode(letter.charCodeAt(0) - KATAKANA_TO_HIRAGANA),
  );

export const isKatakana = (text: string) => /^[ァ-ヶー]+$/.test(text);

export const isHiragana = (text: string) => /^[ぁ-ゖゝゞー]+$/.test(text);

export const isKanaText = (text: string) => /^[ぁ-ゖゝゞァ-ヺー]+$/.test(text);

export const hasKanji = (text: string) => /[一-\u9fff々]/.test(text);

export function commonPrefixLength(a: string, b: string): number {
  const most = Math.min(a.length, b.length);
  let length = 0;
  while (length < most && a[length] === b[length]) length++;
  return length;
}
