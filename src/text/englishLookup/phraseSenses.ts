// What a verb means with its particle in a line: 拒绝 in "turned down the offer".
import type { EnglishEntry } from './englishDictionary';
import type { PhraseUse } from './phraseUse';

const MOST_GLOSSES = 3;

const glossesIn = (sense: string) => sense.slice(sense.indexOf(' ') + 1).split('；');
const markOf = (sense: string) => sense.slice(0, sense.indexOf(' '));

/** "（turn down）拒绝"; of what "turn" means alone the entry says so already: "vi. 转". */
function senseOf({ t }: EnglishEntry, use: PhraseUse): string | undefined {
  const { phrase, senses, isPlain, isVerb } = use;
  const known = isPlain && t.find((line) => glossesIn(line).includes(senses[0] ?? ''));
  if (known) return `${markOf(known)} ${senses[0]}`;
  if (!t.some((line) => line.startsWith('v')) || (isPlain && !isVerb)) return undefined;
  return `v. （${phrase}）${senses.slice(0, isPlain ? 1 : MOST_GLOSSES).join('，')}`;
}

const OWNER = '(?:my|your|his|her|its|our|their)';

/**
 * "Come up with" has the "come up" of its line, and "keep your voice down" the "keep down". But who
 * turns down the job turns it down.
 */
function isPartOfPhrase({ h = {} }: EnglishEntry, { phrase, words, isPlain }: PhraseUse): boolean {
  const [verb = ''] = phrase.split(' ');
  const rest = words.slice(1).join(' ');
  return Object.keys(h).some((sense) => {
    const longer = sense.match(/（([a-z' ]+)）/)?.[1] ?? '';
    const isLonger =
      longer.startsWith(`${verb} `) &&
      longer.split(' ').length > 2 &&
      !/^ (?:an?|the) /.test(longer.replace(phrase, ''));
    const written = longer.slice(verb.length + 1).replace("one's", OWNER);
    return !isPlain && isLonger && new RegExp(`^${written}(?: |$)`).test(rest);
  });
}

/** The entry for the line, whose very words call for what the verb means with the particle there. */
export function withPhraseSenses(
  word: string,
  entry: EnglishEntry,
  phrases: readonly PhraseUse[],
): EnglishEntry {
  // "Fell for her": the phrase is one of "fall", not of who fells trees.
  const uses = phrases.filter(({ phrase }) => phrase.startsWith(`${word} `));
  if (uses.length === 0) return entry;
  const isJudged = (gloss: string) => uses.some(({ phrase }) => gloss.startsWith(`（${phrase}）`));
  const meant = uses.flatMap((use): [string, readonly string[]][] => {
    const sense = isPartOfPhrase(entry, use) ? undefined : senseOf(entry, use);
    return sense ? [[sense, [`~ ${use.words.slice(1).join(' ')}`]]] : [];
  });
  const others = Object.entries(entry.h ?? {}).filter(
    ([sense]) => !glossesIn(sense).some(isJudged) && !meant.some(([own]) => own === sense),
  );
  const t = entry.t.map((line) => {
    const own = glossesIn(line).filter((gloss) => !isJudged(gloss));
    return own.length > 0 ? `${markOf(line)} ${own.join('；')}` : line;
  });
  return { ...entry, t, h: Object.fromEntries([...meant, ...others]) };
}
