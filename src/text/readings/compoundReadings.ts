import { isNumber, type Token } from '../token';
import rows from './compoundReadings.generated.json';
import { createTokenEdit, type Fix } from './fix';

/**
 * By the surface of the first token: lines of two surfaces, their two readings and the two new
 * ones. tools/dictionary/compoundReadings.ts makes them.
 */
const COMPOUND_READINGS: ReadonlyMap<string, string> = new Map(Object.entries(rows));

function findNewReadings(first: Token, second: Token): readonly string[] | undefined {
  const compounds = COMPOUND_READINGS.get(first.surface);
  if (!compounds) return undefined;
  const key = `${first.surface}\t${second.surface}\t${first.reading}\t${second.reading}\t`;
  const at = compounds.startsWith(key) ? 0 : compounds.indexOf(`\n${key}`) + 1;
  if (at === 0 && !compounds.startsWith(key)) return undefined;
  const end = compounds.indexOf('\n', at);
  return compounds.slice(at + key.length, end < 0 ? undefined : end).split('\t');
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
