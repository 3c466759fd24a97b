// Looks a word up as it is used in its line. Loads the tagger, which is large.
import type { EnglishDict } from './dictionary';
import { canBeFormOf, orderSenses, scoreSenses } from './senseOrder';
import { type EnglishResult, findBase, lookupEnglish } from './words';
import { wordUseIn } from './wordUse';

/** A word in its line. */
export interface LinePlace {
  readonly text: string;
  readonly start: number;
}

/** A sense that an inflected form can't have. */
const IMPOSSIBLE = 8;

export function lookupInLine(
  dict: EnglishDict,
  word: string,
  { text, start }: LinePlace,
): EnglishResult | undefined {
  // In a line of capitals US may be us, and nobody looks like a name.
  const isLoud = text === text.toUpperCase();
  const written = isLoud ? word.toLowerCase() : word;
  const found = lookupEnglish(dict, written);
  const use = found && wordUseIn(isLoud ? text.toLowerCase() : text, start);
  if (!use) return found;

  // "Inherited" is an adjective and a form of "inherit": the line tells which.
  const base = found.via === 'word' ? findBase(dict, found.headword) : undefined;
  const senses = [found, ...(base ? [base] : [])].flatMap((result) =>
    result.entry.t.map((sense) => ({
      result,
      sense,
      isPossible: result.via === 'word' || canBeFormOf(sense, written.toLowerCase(), use),
    })),
  );
  const scores = scoreSenses(
    senses.map(({ sense }) => sense),
    use,
  ).map((score, at) => score - (senses[at]?.isPossible ? 0 : IMPOSSIBLE));
  const chosen = senses[scores.indexOf(Math.max(...scores))]?.result ?? found;
  const own = scores.filter((_, at) => senses[at]?.result === chosen);
  return { ...chosen, entry: orderSenses(chosen.headword, chosen.entry, own, use) };
}
