import type { EnglishEntry } from './dictionary';
import { straightQuotes } from './words';

const listOf = (words: string) => new Set(words.split(' '));

/** "The cut" is a thing. "Her" and "that" may also stand before a verb: let her cut it. */
const DETERMINERS = listOf('a an the my your his our their its whose every each another some any');
const SUBJECTS = listOf(
  "i you he she it we they who i'll you'll he'll she'll it'll we'll they'll i'd you'd he'd she'd " +
    "we'd they'd will would can could shall should may might must don't doesn't didn't won't " +
    "wouldn't can't couldn't shouldn't let's",
);
const TURNS = listOf('turn turns turned turning');

const isVerb = (line: string) => /^(?:v|vt|vi|aux)\./.test(line);
const isAdverb = (line: string) => line.startsWith('adv.');
const isNamed = (line: string) => /^(?:n|adj|num)\./.test(line);

function wantedAfter(word: string, usual = ''): ((line: string) => boolean) | undefined {
  if (DETERMINERS.has(word)) return isNamed;
  // Adverbs may stand there too: they even saw it.
  if (SUBJECTS.has(word)) return isNamed(usual) ? isVerb : undefined;
  return TURNS.has(word) ? isAdverb : undefined;
}

/**
 * The entry's senses, one for each part of speech. The word before decides what comes first where
 * it leaves no doubt: "the saw" is a tool, "turn left" a direction.
 */
export function englishSenses({ t }: EnglishEntry, wordBefore = ''): string[][] {
  const isWanted = wantedAfter(straightQuotes(wordBefore.toLowerCase()), t[0]);
  const first = isWanted ? t.filter(isWanted) : [];
  return [...first, ...t.filter((line) => !first.includes(line))].map((line) => [line]);
}
