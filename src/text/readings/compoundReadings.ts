import { isNumber, type Token } from '../token';
import rows from './compoundReadings.generated.json';
import { createTokenEdit, type Fix } from './fix';

interface Compound {
  readonly readings: readonly [first: string, second: string];
  readonly newReadings: readonly [first: string, second: string];
}

/** By the surface of the first token, then by that of the second. */
function readTable() {
  const table = new Map<string, Map<string, Compound[]>>();
  for (const row of rows) {
    const [first = '', second = '', reading1 = '', reading2 = '', new1 = '', new2 = ''] =
      row.split('\t');
    const bySecond = table.get(first) ?? new Map<string, Compound[]>();
    const compounds = bySecond.get(second) ?? [];
    compounds.push({ readings: [reading1, reading2], newReadings: [new1, new2] });
    table.set(first, bySecond.set(second, compounds));
  }
  return table;
}

let table: ReturnType<typeof readTable> | undefined;

/**
 * Dictionary compounds that the analyser cuts in two and then misreads: 唐 とう + 揚げ あげ is
 * からあげ. The rows come from tools/dictionary/compoundReadings.ts.
 */
export const fixCompoundReadings: Fix = (tokens) => {
  table ??= readTable();
  const edit = createTokenEdit(tokens);
  for (let at = 0; at + 1 < tokens.length; at++) {
    const [first, second] = [tokens[at] as Token, tokens[at + 1] as Token];
    const found = table
      .get(first.surface)
      ?.get(second.surface)
      ?.find(({ readings }) => readings[0] === first.reading && readings[1] === second.reading);
    if (!found || isNumber(tokens[at - 1])) continue;
    edit.setReading(at, found.newReadings[0]);
    edit.setReading(at + 1, found.newReadings[1]);
    at++;
  }
  return edit.result();
};
