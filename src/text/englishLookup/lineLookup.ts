// Looks a word up as it is used in its line. Loads the tagger, which is large.
import type { EnglishDict } from './englishDictionary';
import type { ExampleReader } from './exampleLines';
import { withPhraseSenses } from './phraseSenses';
import type { PhraseUse } from './phraseUse';
import { canBeFormOf, orderSenses, scoreSenses } from './senseOrder';
import { type EnglishResult, findBase, lookupEnglish } from './wordForms';
import { wordUseIn } from './wordUse';

/** A word in its line. */
export interface LinePlace {
  readonly text: string;
  readonly start: number;
}

/** A sense that an inflected form can't have. */
const IMPOSSIBLE = 20;

/** "使惊奇" needs somebody: "you were amazing" amazes nobody. */
const NEEDS_OBJECT = /^(?:vt\.|v\. 使)/;

export function lookupInLine(
  dict: EnglishDict,
  word: string,
  { text, start }: LinePlace,
  likenessesOf: ExampleReader = () => new Map(),
  phrases: readonly PhraseUse[] = [],
): EnglishResult | undefined {
  // In a line of capitals US may be us, and nobody looks like a name.
  const isLoud = text === text.toUpperCase();
  const written = isLoud ? word.toLowerCase() : word;
  const found = lookupEnglish(dict, written);
  const use = found && wordUseIn(isLoud ? text.toLowerCase() : text, start);
  if (!use) return found;

  // "Inherited" is an adjective and a form of "inherit": the line tells which.
  // But "to saw" has nothing of "see".
  const isInfinitive = use.tags.has('PastTense') && use.around.includes(' to ~ ');
  const base = found.via === 'word' && !isInfinitive ? findBase(dict, found.headword) : undefined;
  const results = base ? [found, base] : [found];
  const isQuality =
    written.endsWith('ing') && found.entry.t[0]?.startsWith('adj.') && !use.hasObject;
  const scores = scoreSenses(
    results.flatMap(({ entry }) => entry.t),
    use,
  );
  const ordered = results.map((result, at) => {
    const { headword, via } = result;
    const entry = withPhraseSenses(headword, result.entry, phrases);
    const place = at === 0 ? 0 : found.entry.t.length;
    const own = entry.t.map((sense, index) => {
      const isPossible =
        (via === 'word' && !/['’]s$/.test(written)) ||
        (canBeFormOf(sense, written.toLowerCase(), use) &&
          !(isQuality && NEEDS_OBJECT.test(sense)));
      return (scores[place + index] ?? 0) - (isPossible ? 0 : IMPOSSIBLE);
    });
    return {
      result,
      ...orderSenses(
        headword,
        entry,
        own,
        use,
        likenessesOf(headword, result.entry.h, text, start),
      ),
    };
  });
  const [best] = ordered.sort((a, b) => b.score - a.score);
  return best && { ...best.result, entry: best.entry };
}
