import { hasKanji } from './kana';

/** One analysed word of a Japanese line. Plain data: it crosses threads and is stored as it is. */
export interface Token {
  readonly surface: string;
  /** Hiragana; empty for words the dictionary does not know. */
  readonly reading: string;
  readonly lemma: string;
  /** The analyser's part of speech: `名詞`, `動詞`, `助詞`, `記号` … */
  readonly pos: string;
  /** Part of speech and its sub-levels: `名詞-固有名詞-地域-国`. */
  readonly posDetail: string;
  /** The conjugated form: `基本形`, `連用タ接続` … */
  readonly conj?: string;
}

/** A reading of a surface that the dictionary offers; a lower cost is likelier. */
export interface Candidate extends Token {
  readonly cost: number;
}

/** Every dictionary entry with exactly this surface. */
export type FindCandidates = (surface: string) => readonly Candidate[];

export const textOfTokens = (tokens: readonly Pick<Token, 'surface'>[]): string =>
  tokens.map(({ surface }) => surface).join('');

/** Whether the token or word is there and its part of speech begins with one of the given ones. */
export function isPos(
  token: Pick<Token, 'posDetail'> | undefined,
  ...prefixes: readonly string[]
): boolean {
  if (!token) return false;
  // Asked a hundred times for each word of a line: a loop is much faster than `some`.
  for (const prefix of prefixes) if (token.posDetail.startsWith(prefix)) return true;
  return false;
}

/** Subtitles leave a blank where others put a comma. */
export const isPause = (token: Pick<Token, 'surface'> | undefined): boolean =>
  /^[、\s]$/.test(token?.surface ?? '');

export const isNumber = (token: Pick<Token, 'posDetail'> | undefined): boolean =>
  token?.posDetail.startsWith('名詞-数') ?? false;

export const isCounter = (token: Pick<Token, 'posDetail'> | undefined): boolean =>
  token?.posDetail.startsWith('名詞-接尾-助数詞') ?? false;

/** 目 for a め that the analyser knows as an eye: phrases and their rows are written so. */
export const usualSpelling = (token: Token): string =>
  isPos(token, '名詞') && hasKanji(token.lemma) && !hasKanji(token.surface)
    ? token.lemma
    : token.surface;
