import { type Candidate, type FindCandidates, type Token, textOfTokens } from '../token';

/**
 * Rewrites readings that the dictionary gives but the context does not want. A fix never changes
 * a token or list in place, and answers the very same list when it finds nothing to change.
 */
export type Fix = (tokens: readonly Token[], findCandidates: FindCandidates) => readonly Token[];

/** What takes the place of a token; the tokens are those of the list as it came in. */
type Replace<Result> = (
  tokens: readonly Token[],
  at: number,
  findCandidates: FindCandidates,
) => Result | undefined;

/** The fix that replaces single tokens. */
export function tokenFix(replace: Replace<Token>): Fix {
  return (tokens, findCandidates) => {
    let fixed: Token[] | undefined;
    for (let at = 0; at < tokens.length; at++) {
      const replaced = replace(tokens, at, findCandidates);
      if (!replaced) continue;
      fixed ??= [...tokens];
      fixed[at] = replaced;
    }
    return fixed ?? tokens;
  };
}

/** The fix that cuts the line anew: the parts take the place of `length` tokens. */
export function recut(
  replace: Replace<{ readonly length: number; readonly parts: readonly Token[] }>,
): Fix {
  return (tokens, findCandidates) => {
    let output: Token[] | undefined;
    for (let at = 0; at < tokens.length; ) {
      const found = replace(tokens, at, findCandidates);
      if (found) output ??= tokens.slice(0, at);
      output?.push(...(found?.parts ?? [tokens[at] as Token]));
      at += found?.length ?? 1;
    }
    return output ?? tokens;
  };
}

const NEAR = 40;

/** The text up to a token, and from one on: all of the line, unless that is very long. */
export const textBefore = (tokens: readonly Token[], at: number) =>
  textOfTokens(tokens.slice(Math.max(0, at - NEAR), at));
export const textFrom = (tokens: readonly Token[], at: number) =>
  textOfTokens(tokens.slice(at, at + NEAR));
export const textAround = (tokens: readonly Token[], at: number) =>
  textOfTokens(tokens.slice(Math.max(0, at - NEAR), at + NEAR));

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
