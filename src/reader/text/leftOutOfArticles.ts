// Lines of an extracted article that are certainly no sentences.

const COPYRIGHT_MAX = 80;
/** Lines at the head and at the tail where short labels go. */
const EDGE_LINES = 3;
const SHORT_LINE = 12;

const DATE = String.raw`(?:\d{4}[年/.-] ?\d{1,2}[月/.-] ?\d{1,2}日?|\d{1,2}月\d{1,2}日)`;
const WEEKDAY = String.raw`(?:\s*[(（][^()（）]{1,3}[)）])?`;
const TIME = String.raw`(?:\s+\d{1,2}[時:]\d{1,2}分?(?::\d{2})?)?`;
const DATE_LINE = new RegExp(`^${DATE}${WEEKDAY}${TIME}(?:\\s+\\S{1,20})*$`);

// no-i18n: what sites write around their articles
const LABELS = [
  ...['続きを読む', 'もっと見る', '関連記事', '関連リンク', '関連コンテンツ'],
  ...['この記事のタイトルとurlをコピーする', 'シェア', 'ツイート', '広告', 'スポンサーリンク'],
  ...['タグ', 'カテゴリ', 'カテゴリー', '前の記事', '次の記事'],
  ...['トップへ戻る', 'トップページへ戻る', 'ページの先頭へ'],
  ...['pr', 'share', 'tweet', 'advertisement', 'read more', 'related'],
];
/** How much may follow a label, such as "Share this article". */
const LABEL_TAIL = 15;
const SCRIPTS = [
  /\p{Script=Han}/u,
  /\p{Script=Hiragana}/u,
  /[\p{Script=Katakana}ー]/u,
  /[\p{L}\p{N}]/u,
];
/** With an opening mark as well, the strokes are quotation marks: "Премьера «Брата»". */
const BREADCRUMB = /^[^。！？!?«‹]{0,30}[>＞›»][^。！？!?«‹]{0,30}$/u;

const URL_LINE = /^(?:\S{1,12}[:：]\s*)?(?:https?:\/\/|www\.)\S+$/i;
/** A whole sentence with the word may well be about it: "Copyright ends after 70 years." */
const COPYRIGHT =
  /©|\(c\)\s*\d|\bcopyright(?: \d|\b.*[^.!?"”]$|$)|all rights reserved|無断(?:転載|複製|転用)[をは]?(?:禁|お断り)/i;

const HAN_OR_KANA = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u;
/** The last sign of a sentence, with what may close after it. */
const SENTENCE_END = /[。！？!?….।؟۔」』][\s"'”“’‘»«)）\]]*$/u;

export const endsSentence = (text: string): boolean => SENTENCE_END.test(text);

/** "シェアハウス" and "Previously" merely begin with the letters of a label. */
function goesOn(label: string, rest: string): boolean {
  const scriptOf = (sign = '') => SCRIPTS.findIndex((script) => script.test(sign));
  const next = scriptOf(rest[0]);
  return next >= 0 && next === scriptOf(label.at(-1));
}

const isLabel = (line: string) =>
  LABELS.some((label) => {
    if (!line.toLowerCase().startsWith(label)) return false;
    const rest = line.slice(label.length);
    return /^\s*[:：]/.test(rest) || (rest.length <= LABEL_TAIL && !goesOn(label, rest));
  });

const isNavigation = (line: string) =>
  !endsSentence(line) && (DATE_LINE.test(line) || isLabel(line) || BREADCRUMB.test(line));

/** One decision for each line: true keeps it. */
export function keepLines(lines: readonly string[], title: string): boolean[] {
  const hasScript = lines.map((line) => HAN_OR_KANA.test(line));
  const isInScript = hasScript.filter(Boolean).length * 2 >= lines.length;

  return lines.map((line, at) => {
    if (line === title || isNavigation(line) || URL_LINE.test(line)) return false;
    if (isInScript && !hasScript[at]) return false;
    if (line.length <= COPYRIGHT_MAX && COPYRIGHT.test(line)) return false;
    const isAtEdge = at < EDGE_LINES || at >= lines.length - EDGE_LINES;
    return !isAtEdge || line.length >= SHORT_LINE || endsSentence(line);
  });
}

export function dropJunkLines(lines: readonly string[], title = ''): string[] {
  const keep = keepLines(lines, title);
  return lines.filter((_, at) => keep[at]);
}
