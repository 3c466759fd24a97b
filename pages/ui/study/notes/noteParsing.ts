// How the explanations of expressions are written, taken apart for the screen.

const KANA = /[ぁ-ゖゝゞァ-ヺー]/;
const JAPANESE = /[ぁ-ゖゝゞァ-ヺー一-\u9fff々]/;

export const linesOf = (text: string): readonly string[] =>
  text.split('\n').filter((line) => line.trim() !== '');

/** The meaning in one line, and what there is to say beyond it. */
export function splitNoteHead(meaning: string): {
  readonly head: string;
  readonly rest: readonly string[];
} {
  const lines = linesOf(meaning);
  // A line that ends with a colon introduces the next one.
  const told = lines.findIndex((line) => !/[：:]\s*$/.test(line));
  const at = Math.max(0, told);
  return {
    head: (lines[at] ?? '').replace(/^・\s*/, ''),
    rest: lines.filter((_, index) => index !== at),
  };
}

/** A standard form without its remarks; empty where nothing Japanese is left. */
export function standardFormText(form: string): string {
  const bare = form.replace(/（[^）]*）/g, '').trim();
  return JAPANESE.test(bare) ? bare : '';
}

/** Japanese with a Chinese remark in parentheses after it. Either may be missing. */
export function splitGloss(
  text: string,
  isJapanese = KANA.test(text),
): { readonly japanese: string; readonly chinese: string } {
  const at = text.indexOf('（');
  if (at >= 0) return { japanese: text.slice(0, at), chinese: text.slice(at) };
  return isJapanese ? { japanese: text, chinese: '' } : { japanese: '', chinese: text };
}

/** Examples are separated by "；"; each may have its translation after "＝". */
export const examplesOf = (text: string) =>
  text
    .split('；')
    .filter((example) => example.trim() !== '')
    .map((example) => {
      const [said = '', ...meaning] = example.split('＝');
      return { said: said.trim(), meaning: meaning.join('＝').trim() };
    });

/** Kana, led and joined by kanji: "食べ続ける". */
const JAPANESE_RUN =
  /(?<![ぁ-ゖゝゞァ-ヺー])[一-\u9fff々]*[ぁ-ゖゝゞァ-ヺー]+(?:[一-\u9fff々]+[ぁ-ゖゝゞァ-ヺー]+)*/g;

/** Cuts a Chinese text where Japanese is quoted in it. */
export function japaneseRuns(
  text: string,
): readonly { readonly text: string; readonly isJapanese: boolean }[] {
  const runs: { text: string; isJapanese: boolean }[] = [];
  let at = 0;
  for (const { 0: quoted, index } of text.matchAll(JAPANESE_RUN)) {
    runs.push({ text: text.slice(at, index), isJapanese: false });
    runs.push({ text: quoted, isJapanese: true });
    at = index + quoted.length;
  }
  runs.push({ text: text.slice(at), isJapanese: false });
  return runs.filter((run) => run.text !== '');
}
