import { isNumber, type Token } from '../token';
import rows from './compoundReadings.generated.json';
import { createTokenEdit, type Fix } from './replaceTokens';

/**
 * By the surface of the first token: lines of two surfaces, their two readings and the two new
 * ones. tools/dictionary/compoundReadings.ts makes them.
 */
const COMPOUND_READINGS: ReadonlyMap<string, string> = new Map(Object.entries(rows));

type Compound = readonly string[];
const met = new Map<string, ReadonlyMap<string, readonly Compound[]>>();

/** The compounds that begin with the token, by the surface of the second one. */
function compoundsFrom(first: string): ReadonlyMap<string, readonly Compound[]> | undefined {
  const known = met.get(first);
  const text = known ? undefined : COMPOUND_READINGS.get(first);
  if (!text) return known;
  const compounds = Map.groupBy(
    text.split('\n').map((row) => row.split('\t')),
    ([, second = '']) => second,
  );
  met.set(first, compounds);
  return compounds;
}

function findNewReadings(first: Token, second: Token): readonly string[] | undefined {
  return compoundsFrom(first.surface)
    ?.get(second.surface)
    ?.find(([, , reading1, reading2]) => reading1 === first.reading && reading2 === second.reading)
    ?.slice(4);
}

/** Compounds that the analyser cuts in two and then misreads: 唐 とう + 揚げ あげ is からあげ. */
export const fixCompoundReadings: Fix = (tokens) => {
  const edit = createTokenEdit(tokens);
  for (let at = 0; at + 1 < tokens.length; at++) {
    const readings = findNewReadings(tokens[at] as Token, tokens[at + 1] as Token);
    if (!readings || isNumber(tokens[at - 1])) continue;
    edit.setReading(at, readings[0] ?? '');
    edit.setReading(at + 1, readings[1] ?? '');
    at++;
  }
  return edit.result();
};
