// Half-width katakana and kana whose voice marks are characters of their own: ﾊﾟﾝ, か + ゛. The
// dictionary knows neither, so the analysis reads パン and が, and the words get their spelling back.
import { foldKanji } from './foldKanji';
import type { Token } from './token';

const FOLDED = /[｡-ﾟ][ﾞﾟ]?|[ぁ-ヺ][ﾞﾟ\u3099\u309a]/g;
const needsFolding = (text: string) => /[｡-ﾟ\u3099\u309a]/.test(text);

export const foldKana = (text: string) =>
  needsFolding(text) ? text.replace(FOLDED, (kana) => kana.normalize('NFKC')) : text;

/** The letters of a text as they are read: ﾊﾟ is one. */
export const splitKana = (text: string): readonly string[] =>
  text.match(new RegExp(`${FOLDED.source}|.`, 'gsu')) ?? [];

/** How many letters of the text became the one at `at`: two for か and its mark, and for 𠮟, now 叱. */
const lengthAt = (text: string, at: number) =>
  foldKanji(foldKana(text.slice(at, at + 2))).length === 1 && at + 1 < text.length ? 2 : 1;

/** Gives the tokens of `folded` the surfaces that the text itself has. */
export function unfoldTokens(tokens: readonly Token[], folded: string, text: string) {
  if (folded === text) return tokens;
  let at = 0;
  return tokens.map((token) => {
    const start = at;
    for (let left = token.surface.length; left > 0; left--) at += lengthAt(text, at);
    const surface = text.slice(start, at);
    return surface === token.surface ? token : { ...token, surface };
  });
}
