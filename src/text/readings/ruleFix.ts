import { isCounter, isNumber, isPos, type Token } from '../token';
import { type Fix, textAfter, textAround, textBefore, tokenFix } from './fix';

type Condition = (tokens: readonly Token[], at: number) => boolean;

/** Re-reads one word by the words around it. */
export interface ReadingRule {
  readonly surface: string;
  /** The readings the rule may replace. */
  readonly from: readonly string[];
  readonly to: string;
  readonly when: Condition;
}

/** Of several rules for a word the first that fits wins. */
export function ruleFix(...rules: readonly ReadingRule[]): Fix {
  const bySurface = Map.groupBy(rules, ({ surface }) => surface);
  return tokenFix((tokens, at) => {
    const { surface, reading } = tokens[at] as Token;
    const rule = bySurface
      .get(surface)
      ?.find(({ from, when }) => from.includes(reading) && when(tokens, at));
    return rule && rule.to !== reading ? { ...(tokens[at] as Token), reading: rule.to } : undefined;
  });
}

/** The word itself is tagged so. */
export const is =
  (...pos: readonly string[]): Condition =>
  (tokens, at) =>
    isPos(tokens[at], ...pos);

export const follows =
  (...pos: readonly string[]): Condition =>
  (tokens, at) =>
    isPos(tokens[at - 1], ...pos);

export const precedes =
  (...pos: readonly string[]): Condition =>
  (tokens, at) =>
    isPos(tokens[at + 1], ...pos);

/** Whether exactly one of these words comes next: で and not です. */
export function next(words: string): Condition {
  const surfaces = new Set(words.split(' '));
  return (tokens, at) => surfaces.has(tokens[at + 1]?.surface ?? '');
}

/** No part of a longer word; 今日 and the like don't make one. */
export const isApart: Condition = (tokens, at) =>
  !isPos(tokens[at - 1], '名詞', '接頭詞') || isPos(tokens[at - 1], '名詞-副詞可能');

/** 二つ上, 5歳下 */
export const followsAmount: Condition = (tokens, at) => {
  const previous = tokens[at - 1];
  return (
    isPos(tokens[at], '名詞-接尾') &&
    (isPos(previous, '名詞-代名詞') ||
      isCounter(previous) ||
      /^[一二三四五六七八九十幾]+つ$/.test(previous?.surface ?? '') ||
      (isPos(previous, '名詞') && isNumber(tokens[at - 2])))
  );
};

/** この後, 食べた後; but 五年後, and 後に大統領になる is のち. */
export const isAfterwards: Condition = (tokens, at) => {
  const [previous, next] = [tokens[at - 1], tokens[at + 1]];
  if (isPos(tokens[at], '接頭詞') && !isNumber(next)) return false;
  const isLater = !previous && next?.surface === 'に' && isPos(tokens[at + 2], '名詞');
  return !isLater && (!isPos(previous, '名詞') || isPos(previous, '名詞-代名詞'));
};

function patternCondition(pattern: string): Condition {
  const [left = '', right] = pattern.split('～');
  if (right === undefined) {
    const topic = new RegExp(pattern);
    return (tokens, at) => topic.test(textAround(tokens, at));
  }
  const before = new RegExp(`(?:${left})$`);
  const after = new RegExp(`^(?:${right})`);
  return (tokens, at) => after.test(textAfter(tokens, at)) && before.test(textBefore(tokens, at));
}

/** Reads a table of rules, in which conditions stand as `${functions}`. */
export function readRules(
  texts: TemplateStringsArray,
  ...parts: readonly (string | Condition)[]
): readonly ReadingRule[] {
  const named = new Map(
    parts.flatMap((part, at) => (typeof part === 'string' ? [] : [[`condition ${at}`, part]])),
  );
  const table = String.raw(
    texts,
    ...parts.map((part, at) => (typeof part === 'string' ? part : `condition ${at}`)),
  );
  return table
    .trim()
    .split('\n')
    .flatMap((row) => {
      const [surfaces = '', from = '', to = '', ...where] = row
        .split('/')
        .map((part) => part.trim());
      const conditions = where.map((each) => named.get(each) ?? patternCondition(each));
      return surfaces.split(' ').map((surface) => ({
        surface,
        from: from.split(' '),
        to,
        when: (tokens, at) => conditions.every((condition) => condition(tokens, at)),
      }));
    });
}
