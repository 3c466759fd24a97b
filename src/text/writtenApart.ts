// no-i18n: Japanese grammar
// Children's books and first textbooks leave a blank between phrases: ねむって しまいました. It says where a
// phrase begins, and nothing else: subtitles have blanks for commas, too, and those are pauses.
import { type Token, textOfTokens } from './token';

/** Stands for such a blank while a line is analysed. */
export const GAP = '\u2009';

/** The part of speech of such a blank, which no pause has. */
const GAP_POS = '記号-空白-分かち書き';

const LETTER = 'ぁ-ヺー一-\\u9fff々0-9０-９';
const BLANK = new RegExp(`(?<=[${LETTER}])[ \u3000]+(?=[${LETTER}「『])`, 'g');
/** What a phrase ends in that goes on: nobody pauses behind わたしは, nor in the middle of 食べて しまう. */
const GOES_ON = new RegExp(
  `[をがにはもでとへの][ \u3000]+(?=[${LETTER}「『])|` +
    '[てで][ \u3000]+(?=い[るたまなて]|しま|しちゃ|く[るだれ]|き[たま]|お[いくけ]|み[るたまよ]|あげ|もら|ほし)',
);
const LONGEST_PHRASE = 12;

function isWrittenApart(text: string): boolean {
  const isKana = !/[一-\u9fff]/.test(text);
  return (
    (isKana || GOES_ON.test(text)) &&
    text.split(/[\s、。！？!?「」『』]+/).every((phrase) => phrase.length <= LONGEST_PHRASE)
  );
}

/** The text with a mark for each blank between two phrases, letter for letter. */
export const foldGaps = (text: string) =>
  /[ \u3000]/.test(text) && isWrittenApart(text)
    ? text.replace(BLANK, (blanks) => GAP.repeat(blanks.length))
    : text;

export const isGap = (token: Pick<Token, 'posDetail'> | undefined): boolean =>
  token?.posDetail === GAP_POS;

const gapOf = (surface: string): Token => ({
  surface,
  reading: '',
  lemma: surface,
  pos: '記号',
  posDetail: GAP_POS,
});

/** Puts the marks back between the words of a text that was analysed without them. */
export function withGaps(tokens: readonly Token[], text: string): readonly Token[] {
  if (!text.includes(GAP)) return tokens;
  const opened: Token[] = [];
  let at = 0;
  for (const token of tokens) {
    const start = at;
    while (text[at] === GAP) at++;
    if (at > start) opened.push(gapOf(text.slice(start, at)));
    const from = at;
    for (let left = token.surface.length; left > 0; at++) if (text[at] !== GAP) left--;
    const surface = text.slice(from, at);
    opened.push(surface === token.surface ? token : { ...token, surface });
  }
  return opened;
}

/** A piece of a line: its place, and the indices of its tokens. */
interface Piece {
  readonly start: number;
  readonly end: number;
  readonly text: string;
  readonly tokens: readonly number[];
}

export interface ClosedLine {
  readonly tokens: readonly Token[];
  readonly text: string;
  /** The piece where it stands in the line as it is written. */
  reopen<T extends Piece>(piece: T): T;
}

/** The line without gaps: what まって いる says is explained as that of まっている is. */
export function closeLine(tokens: readonly Token[], text: string): ClosedLine {
  if (!tokens.some(isGap) || textOfTokens(tokens) !== text) {
    return { tokens, text, reopen: (piece) => piece };
  }
  const closed: Token[] = [];
  const indices: number[] = [];
  const places: number[] = [];
  let at = 0;
  for (const [index, token] of tokens.entries()) {
    if (!isGap(token)) {
      closed.push(token);
      indices.push(index);
      for (let letter = 0; letter < token.surface.length; letter++) places.push(at + letter);
    }
    at += token.surface.length;
  }
  return {
    tokens: closed,
    text: places.map((place) => text[place] ?? '').join(''),
    reopen(piece) {
      const start = places[piece.start] ?? 0;
      const end = (places[piece.end - 1] ?? 0) + 1;
      const own = piece.tokens.map((index) => indices[index] ?? 0);
      return { ...piece, start, end, text: text.slice(start, end), tokens: own };
    },
  };
}
