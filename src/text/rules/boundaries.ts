// no-i18n: Japanese grammar
// Whether a match sits on the tokens as its rule asks.
import { commonPrefixLength, isKanaText } from '../kana';
import type { Token } from '../token';
import type { CompiledGuard } from './compile';
import {
  hasPos,
  isBlank,
  isPredicate,
  isSymbol,
  type Line,
  nextContentToken,
  type Span,
  tokenAtOffset,
  tokenSpan,
  tokensIn,
} from './line';
import type { RuleUnit } from './rulesDocument';

/**
 * Each condition that the guard gives must hold; without a guard anything passes. Most look at the
 * token in which the match begins, and a match that begins in none fails.
 */
export function guardOk(guard: CompiledGuard | undefined, line: Line, span: Span): boolean {
  if (!guard) return true;
  const index = tokenAtOffset(line, span.start);
  const token = line.tokens[index];
  if (!token) return false;
  // Above 0, the match begins in the middle of a token.
  const intoToken = span.start - tokenSpan(line, index).start;

  if (guard.xpos && !hasPos(token, ...guard.xpos)) return false;
  if (guard.xposNot && hasPos(token, ...guard.xposNot)) return false;
  if (guard.xposHas && !guard.xposHas.some((part) => token.posDetail.includes(part))) return false;
  if (guard.tokenStart && intoToken > 0) return false;
  if (guard.tokenText && !guard.tokenText.includes(token.surface)) return false;
  if (guard.lemmaRe && !guard.lemmaRe.test(token.lemma)) return false;
  // The match may begin with the token or in its ending, but not within the part it shares with
  // its lemma. For 食べ of 食べる that part is 2 long, so a start 1 letter in is refused; for 行か of 行く
  // it is 1, and the same start passes.
  if (
    guard.outsideStem &&
    intoToken > 0 &&
    intoToken < commonPrefixLength(token.surface, token.lemma)
  ) {
    return false;
  }
  // Looks at the whole line, wherever the match is.
  if (guard.textNot?.test(line.text)) return false;
  // If the match begins inside a token, the front of that token is what precedes it.
  return (
    previousOk(guard, intoToken > 0 ? token : nextContentToken(line, index - 1, -1)) &&
    nextOk(guard, line, span.end)
  );
}

function previousOk(guard: CompiledGuard, previous: Token | undefined): boolean {
  if (guard.prevXpos && !hasPos(previous, ...guard.prevXpos)) return false;
  if (guard.prevXposNot && hasPos(previous, ...guard.prevXposNot)) return false;
  if (guard.prevConj) {
    // Forms are compared by their beginning: 連用 accepts both 連用形 and 連用タ接続. With nothing before
    // the match, this condition fails, while prevLemmaNot passes.
    const conj = previous?.conj ?? '';
    if (!previous || !guard.prevConj.some((form) => conj.startsWith(form))) return false;
  }
  return !(previous && guard.prevLemmaNot?.test(previous.lemma));
}

function nextOk(guard: CompiledGuard, line: Line, end: number): boolean {
  if (!guard.nextXpos && !guard.nextLemmaNot) return true;
  const index = tokenAtOffset(line, end);
  // A match that ends inside a token is followed by the rest of that same token; otherwise the
  // search for content starts at the token behind it.
  const next =
    index >= 0 && tokenSpan(line, index).start === end
      ? nextContentToken(line, index, 1)
      : line.tokens[index];
  if (guard.nextXpos && !hasPos(next, ...guard.nextXpos)) return false;
  return !(next && guard.nextLemmaNot?.test(next.lemma));
}

/** How much of a conjugated word stays the same; a word without an ending keeps one letter free. */
const stemLength = ({ surface, lemma }: Token) =>
  Math.max(0, Math.min(commonPrefixLength(surface, lemma), lemma.length - 1));

/** Tokens too uncertain to hold a match back: unknown words, single kana, names in hiragana. */
function isLooseToken(token: Token, before: Token | undefined): boolean {
  if (isSymbol(token)) return false;
  if (token.reading === '') return true;
  if (token.surface.length === 1 && isKanaText(token.surface) && !isPredicate(token)) return true;
  if (hasPos(token, '名詞-固有名詞') && /[ぁ-ん]/.test(token.surface)) return true;
  // A conjunction right behind another word is doubtful, as one belongs at the start of a clause.
  return hasPos(token, '接続詞') && before !== undefined && !isBlank(before) && !isSymbol(before);
}

const isFunctionToken = (token: Token) =>
  hasPos(token, '助詞', '助動詞', '接尾') || /非自立|接尾/.test(token.posDetail);

const isShortKana = (token: Token) =>
  token.surface.length <= 2 && isKanaText(token.surface) && !isPredicate(token);

/**
 * Asks each token that the match touches, so one that doesn't fit refuses the whole match. Blanks,
 * symbols and loose tokens never do.
 */
export function unitOk(unit: RuleUnit, line: Line, span: Span): boolean {
  if (unit === 'any') return true;
  return tokensIn(line, span).every((index) => {
    const token = line.tokens[index];
    if (!token || isBlank(token) || isSymbol(token)) return true;
    if (isLooseToken(token, line.tokens[index - 1])) return true;
    const place = tokenSpan(line, index);
    return unit === 'ending'
      ? fitsEnding(token, place, span)
      : fitsWord(token, place, span, unit === 'prefix');
  });
}

function fitsEnding(token: Token, place: Span, span: Span): boolean {
  if (isFunctionToken(token) || isShortKana(token)) return true;
  // The match may not begin within the stem and must reach its end. 食べる has a stem of 2: a match
  // from 0 to 1 or one starting at 1 fails, one from 0 to 2 or from 2 on passes.
  if (isPredicate(token)) {
    const stemEnd = place.start + stemLength(token);
    return !(span.start > place.start && span.start < stemEnd) && span.end >= stemEnd;
  }
  // Any other word has to open the match and lie wholly in it.
  return place.start === span.start && place.end <= span.end;
}

function fitsWord(token: Token, place: Span, span: Span, isPrefix: boolean): boolean {
  if (place.start < span.start) return false;
  if (place.end <= span.end) return true;
  // From here on the token sticks out behind the match, and this is how many of its letters are
  // covered.
  const inside = span.end - place.start;
  // Three kinds may stick out: the first token of a prefix match or a set phrase, a predicate
  // whose stem is covered, and an adverb of which only に is left, as when ほんま is found in ほんまに.
  return (
    (place.start === span.start && (isPrefix || token.posDetail.includes('連語'))) ||
    (isPredicate(token) && inside >= stemLength(token)) ||
    (hasPos(token, '副詞') && token.surface.slice(inside) === 'に')
  );
}
