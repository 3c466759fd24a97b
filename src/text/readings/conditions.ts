// What a row of a table of readings can ask about the words around its own.
import { isCounter, isNumber, isPos, type Token } from '../token';

/** Asks about the word at `at`; `end` is where the next one begins, if it is not right behind. */
export type Condition = (tokens: readonly Token[], at: number, end?: number) => boolean;

export const not =
  (condition: Condition): Condition =>
  (...word) =>
    !condition(...word);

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
  (tokens, at, end = at + 1) =>
    isPos(tokens[end], ...pos);

/** A conjugated form, or the beginning of its name: 連用形, 連用. */
export const followsForm =
  (form: string): Condition =>
  (tokens, at) =>
    tokens[at - 1]?.conj?.startsWith(form) ?? false;

/** Whether exactly one of these words comes next: で and not です. */
export function next(words: string): Condition {
  const surfaces = new Set(words.split(' '));
  return (tokens, at, end = at + 1) => surfaces.has(tokens[end]?.surface ?? '');
}

/** Nothing but a mark stands before. */
export const isFirst: Condition = (tokens, at) => !tokens[at - 1] || isPos(tokens[at - 1], '記号');

/** Nothing but a mark comes next. */
export const isLast: Condition = (tokens, at, end = at + 1) =>
  !tokens[end] || isPos(tokens[end], '記号');

/** This form of the word, and no other. */
export const isWritten =
  (surface: string): Condition =>
  (tokens, at) =>
    tokens[at]?.surface === surface;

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

/** この後, 食べた後; but 五年後 and 後半. */
export const isAfterwards: Condition = (tokens, at) => {
  if (isPos(tokens[at], '接頭詞') && !isNumber(tokens[at + 1])) return false;
  return !isPos(tokens[at - 1], '名詞') || isPos(tokens[at - 1], '名詞-代名詞');
};
