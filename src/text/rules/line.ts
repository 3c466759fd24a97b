// no-i18n: Japanese grammar
import { isPos, type Token } from '../token';

/** Half open, in UTF-16 code units of the line text. */
export interface Span {
  readonly start: number;
  readonly end: number;
}

/** A tokenized line with the place of each token in its text. */
export interface Line {
  readonly text: string;
  readonly tokens: readonly Token[];
  readonly starts: readonly number[];
}

/** `isPos` as a plain question: as a type guard its "no" would mean that there is no token. */
export const hasPos: (token: Token | undefined, ...prefixes: readonly string[]) => boolean = isPos;

export const overlaps = (a: Span, b: Span) => a.start < b.end && b.start < a.end;

/** Places in a line that are spoken for. Asking costs the length of the span, however many there are. */
export interface Coverage {
  add(span: Span): void;
  overlaps(span: Span): boolean;
}

export function createCoverage(spans: readonly Span[] = []): Coverage {
  const covered = new Set<number>();
  const add = ({ start, end }: Span) => {
    for (let at = start; at < end; at++) covered.add(at);
  };
  spans.forEach(add);
  return {
    add,
    overlaps({ start, end }) {
      if (covered.size === 0) return false;
      for (let at = start; at < end; at++) if (covered.has(at)) return true;
      return false;
    },
  };
}

export const isBlank = (token: Token | undefined) =>
  token === undefined || hasPos(token, '記号-空白') || token.surface.trim() === '';

export const isSymbol = (token: Token) => hasPos(token, '記号', '補助記号');

export const isPredicate = (token: Token) => hasPos(token, '動詞', '形容詞', '助動詞');

/**
 * Finds the tokens in the cue's text, which may hold blanks the analyser never saw. When they do
 * not fit it, the line is the tokens' own text.
 */
export function layoutLine(tokens: readonly Token[], cueText: string): Line {
  const found = cueText === '' ? undefined : findStarts(tokens, cueText);
  if (found) return { text: cueText, tokens, starts: found };
  let text = '';
  const starts = tokens.map((token) => {
    const start = text.length;
    text += token.surface;
    return start;
  });
  return { text, tokens, starts };
}

function findStarts(tokens: readonly Token[], text: string): number[] | undefined {
  const starts: number[] = [];
  let end = 0;
  for (const { surface } of tokens) {
    const start = text.indexOf(surface, end);
    if (start < 0 || text.slice(end, start).trim() !== '') return undefined;
    starts.push(start);
    end = start + surface.length;
  }
  return starts;
}

export function tokenSpan({ tokens, starts }: Line, index: number): Span {
  const start = starts[index] ?? 0;
  return { start, end: start + (tokens[index]?.surface.length ?? 0) };
}

/** The index of the last token that begins at the offset or before it, or -1. */
function lastStartAt({ starts }: Line, offset: number): number {
  let [low, high] = [0, starts.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((starts[middle] ?? 0) > offset) high = middle;
    else low = middle + 1;
  }
  return low - 1;
}

/** The index of the token that holds the offset, or -1 between tokens and past the end. */
export function tokenAtOffset(line: Line, offset: number): number {
  const index = lastStartAt(line, offset);
  return index >= 0 && offset < tokenSpan(line, index).end ? index : -1;
}

/** Indices of the tokens that overlap the span. */
export function tokensIn(line: Line, span: Span): number[] {
  const inside: number[] = [];
  for (
    let index = Math.max(0, lastStartAt(line, span.start));
    index < line.tokens.length;
    index++
  ) {
    if ((line.starts[index] ?? 0) >= span.end) break;
    if (overlaps(tokenSpan(line, index), span)) inside.push(index);
  }
  return inside;
}

const OPENING = /^[（(]$/;
const CLOSING = /^[）)]$/;

/** From `index` on, the first token that is neither blank nor part of a bracketed group. */
export function nextContentToken({ tokens }: Line, index: number, step: 1 | -1): Token | undefined {
  const [enters, leaves] = step === 1 ? [OPENING, CLOSING] : [CLOSING, OPENING];
  for (let at = index; at >= 0 && at < tokens.length; at += step) {
    const token = tokens[at];
    if (!token || isBlank(token)) continue;
    if (!enters.test(token.surface)) return token;
    const end = groupEnd(tokens, at, step, enters, leaves);
    if (end === undefined) return token;
    at = end;
  }
  return undefined;
}

function groupEnd(
  tokens: readonly Token[],
  from: number,
  step: 1 | -1,
  enters: RegExp,
  leaves: RegExp,
): number | undefined {
  let depth = 0;
  for (let at = from; at >= 0 && at < tokens.length; at += step) {
    const surface = tokens[at]?.surface ?? '';
    if (enters.test(surface)) depth++;
    else if (leaves.test(surface) && --depth === 0) return at;
  }
  return undefined;
}

/** Every match of a global pattern that is not empty, one after another. `matchAll` would copy the pattern each time. */
export function spansOf(pattern: RegExp, text: string): Span[] {
  const spans: Span[] = [];
  pattern.lastIndex = 0;
  for (let match = pattern.exec(text); match; match = pattern.exec(text)) {
    if (match[0]) spans.push({ start: match.index, end: pattern.lastIndex });
    else pattern.lastIndex++;
  }
  return spans;
}
