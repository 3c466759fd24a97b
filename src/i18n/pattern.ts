// Keys with places in them: "{n} 分钟前", "自动暂停：{s}".
import type { PluralValue } from './localeTable';

export const PLACEHOLDER = /\{([ns]\d*)\}/g;
const NUMBER = /[+\-\u2212]?[0-9]+(?:\.[0-9]+)?/y;

export interface Pattern {
  readonly names: readonly string[];
  /** The text before, between and after the places. */
  readonly literals: readonly string[];
  /** The longest literal: a text without it cannot match. */
  readonly anchor: string;
  readonly literalLength: number;
  /** "不是{s}": little more than its places, so that names and sentences fit it by chance. */
  readonly isSlight: boolean;
  readonly value: string | PluralValue;
}

export const isNumberName = (name: string) => name.startsWith('n');

/** Undefined for a key without places. */
export function compilePattern(key: string, value: string | PluralValue): Pattern | undefined {
  if (!key.includes('{')) return undefined;
  const pieces = key.split(PLACEHOLDER);
  if (pieces.length === 1) return undefined;
  const literals = pieces.filter((_, index) => index % 2 === 0);
  const fixed = literals.join('');
  return {
    names: pieces.filter((_, index) => index % 2 === 1),
    literals,
    anchor: literals.reduce((longest, part) => (part.length > longest.length ? part : longest), ''),
    literalLength: fixed.length,
    isSlight: /^[\u3400-\u9fff]{1,4}$/.test(fixed),
    value,
  };
}

/** The end of the longest number from `from` to at most `limit`, or -1. */
function endOfNumber(text: string, from: number, limit: number): number {
  NUMBER.lastIndex = from;
  return NUMBER.test(text.slice(0, limit)) ? NUMBER.lastIndex : -1;
}

/**
 * What each place takes, from the left: a text as little and a number as much as the rest allows.
 * One regular expression per key would do the same, but compiling them takes longer than all this.
 */
export function capture(
  pattern: Pattern,
  text: string,
  place = 0,
  from = pattern.literals[0]?.length ?? 0,
): readonly string[] | undefined {
  const { names, literals } = pattern;
  const name = names[place];
  if (name === undefined) return from === text.length ? [] : undefined;
  const isNumber = isNumberName(name);
  const next = literals[place + 1] ?? '';
  const isLast = place === names.length - 1;

  /** Where this place may end after `end`, in the order in which to try. */
  function nextEnd(end: number): number {
    if (isNumber) return endOfNumber(text, from, end === from ? text.length : end - 1);
    return isLast ? text.length - next.length : text.indexOf(next, end + 1);
  }

  let end = from;
  for (;;) {
    const candidate = nextEnd(end);
    const isBehind = isNumber ? candidate <= from : candidate <= end;
    if (isBehind) return undefined;
    end = candidate;
    const rest = text.startsWith(next, end)
      ? capture(pattern, text, place + 1, end + next.length)
      : undefined;
    if (rest) return [text.slice(from, end), ...rest];
  }
}

/** Marks of the first and the last character, for texts that have any. */
const edgesOf = (start: string, end: string) => [
  start && `${start.charAt(0)}…`,
  end && `…${end.charAt(end.length - 1)}`,
];

/** Picks the few patterns that can fit a text, those with the most literal text first. */
export function indexPatterns(patterns: readonly Pattern[]): (text: string) => readonly Pattern[] {
  const inOrder = [...patterns].sort((a, b) => b.literalLength - a.literalLength);
  const ranks = new Map(inOrder.map((pattern, rank) => [pattern, rank]));
  const byEdge = Map.groupBy(inOrder, ({ literals }) => {
    const edges = edgesOf(literals[0] ?? '', literals.at(-1) ?? '');
    return edges.find(Boolean) ?? '';
  });
  return (text) =>
    [...edgesOf(text, text), '']
      .flatMap((edge) => byEdge.get(edge) ?? [])
      .filter(({ anchor, literals }) => text.startsWith(literals[0] ?? '') && text.includes(anchor))
      .sort((a, b) => (ranks.get(a) ?? 0) - (ranks.get(b) ?? 0));
}
