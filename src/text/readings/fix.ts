import type { Candidate, FindCandidates, Token } from '../token';

/**
 * Rewrites readings that the dictionary gives but the context does not want. A fix never changes
 * a token or list in place, and answers the very same list when it finds nothing to change.
 */
export type Fix = (tokens: readonly Token[], findCandidates: FindCandidates) => readonly Token[];

/** The fix that replaces single tokens; each is judged by the list as it came in. */
export function tokenFix(
  replace: (tokens: readonly Token[], at: number) => Token | undefined,
): Fix {
  return (tokens) => {
    let fixed: Token[] | undefined;
    for (let at = 0; at < tokens.length; at++) {
      const replaced = replace(tokens, at);
      if (!replaced) continue;
      fixed ??= [...tokens];
      fixed[at] = replaced;
    }
    return fixed ?? tokens;
  };
}

const NEAR = 40;

const textOf = (tokens: readonly Token[]) => tokens.map(({ surface }) => surface).join('');

/** The text up to a token, and from behind it on: all of the line, unless that is very long. */
export const textBefore = (tokens: readonly Token[], at: number) =>
  textOf(tokens.slice(Math.max(0, at - NEAR), at));
export const textAfter = (tokens: readonly Token[], at: number) =>
  textOf(tokens.slice(at + 1, at + NEAR));
export const textAround = (tokens: readonly Token[], at: number) =>
  textOf(tokens.slice(Math.max(0, at - NEAR), at + NEAR));

/** A list that is copied at its first change only. */
export function createTokenEdit(tokens: readonly Token[]) {
  let edited: Token[] | undefined;
  return {
    get: (at: number) => (edited ?? tokens)[at],
    setReading(at: number, reading: string) {
      const token = (edited ?? tokens)[at];
      if (!token || token.reading === reading) return;
      edited ??= [...tokens];
      edited[at] = { ...token, reading };
    },
    result: (): readonly Token[] => edited ?? tokens,
  };
}

/** The likeliest entry, as a plain token. */
export const cheapest = (candidates: readonly Candidate[]): Token | undefined => {
  const [first, ...others] = candidates;
  if (!first) return undefined;
  const { cost, ...token } = others.reduce(
    (best, candidate) => (candidate.cost < best.cost ? candidate : best),
    first,
  );
  return token;
};
