import { isNumber } from '../token';
import rows from './compoundReadings.generated.json';
import { createTokenEdit, type Fix } from './fix';

type NewReadings = readonly [first: string, second: string];

const readRows = () =>
  new Map(
    rows.map((row): [string, NewReadings] => {
      const [surface1, surface2, reading1, reading2, new1 = '', new2 = ''] = row.split('\t');
      return [`${surface1}\t${surface2}\t${reading1}\t${reading2}`, [new1, new2]];
    }),
  );

let table: ReadonlyMap<string, NewReadings> | undefined;

/**
 * Dictionary compounds that the analyser cuts in two and then misreads: 唐 とう + 揚げ あげ is
 * からあげ. The rows come from tools/compoundReadings.ts.
 */
export const fixCompoundReadings: Fix = (tokens) => {
  table ??= readRows();
  const edit = createTokenEdit(tokens);
  for (let at = 0; at + 1 < tokens.length; at++) {
    const [first, second] = [tokens[at], tokens[at + 1]];
    const key = `${first?.surface}\t${second?.surface}\t${first?.reading}\t${second?.reading}`;
    const readings = table.get(key);
    if (!readings || isNumber(tokens[at - 1])) continue;
    edit.setReading(at, readings[0]);
    edit.setReading(at + 1, readings[1]);
    at++;
  }
  return edit.result();
};
