// Half-width katakana and kana whose voice marks are characters of their own: ﾊﾟﾝ, か + ゛. The
// dictionary knows neither, so the analysis reads パン and が, and the words get their spelling back.
import type { Token } from './token';

const FOLDED = /[｡-ﾟ][ﾞﾟ]?|[ぁ-ヺ][ﾞﾟ\u3099\u309a]/g;
const needsFolding = (text: string) => /[｡-ﾟ\u3099\u309a]/.test(text);

export const foldKana = (text: string) =>
  needsFolding(text) ? text.replace(FOLDED, (kana) => kana.normalize('NFKC')) : text;

/** Whether a letter and its mark stand at `at`, which are one character when folded. */
const isPair = (text: string, at: number) =>
  /[ﾞﾟ\u3099\u309a]/.test(text.charAt(at + 1)) && foldKana(text.slice(at, at + 2)).length === 1;

/** Gives the tokens of the folded text the surfaces that the text itself has. */
export function unfoldTokens(tokens: readonly Token[], text: string): readonly Token[] {
  if (!needsFolding(text)) return tokens;
  let at = 0;
  return tokens.map((token) => {
    const start = at;
    for (let left = token.surface.length; left > 0; left--) at += isPair(text, at) ? 2 : 1;
    const surface = text.slice(start, at);
    return surface === token.surface ? token : { ...token, surface };
  });
}
