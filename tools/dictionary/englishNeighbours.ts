// What an English word means beside certain others: english/neighbours.txt and the phrases of verbs.
import { isPerson, readLines, withPeople } from './englishWords';

/** Senses with the neighbours that call for them. */
type Neighbours = Readonly<Record<string, readonly string[]>>;

/** What may follow a verb and change its meaning; a thing may stand before it: "turn it down". */
const PARTICLES = new Set(
  'up out off down away back over through around round apart along aside ahead together'.split(' '),
);
/** They mostly belong to what follows: "sit in the back". */
const PLACES = new Set(['in', 'on']);
const PREPOSITIONS = new Set(
  'after for with at into of about across by forward upon against from'.split(' '),
);
const TO = new Set(['to']);
/** "What do you do for a living?" */
const EMPTY_VERBS = new Set('be come do get go have make'.split(' '));

/** "Clear one's throat", "face the music": what begins so belongs to the verb. */
const OBJECTS = new Set("a an it no one's oneself some the".split(' '));
/** "Take part", "go to bed", but a "call centre" calls nobody. */
const TAKING = new Set(
  'bring catch come do get give go have hold keep lose make take tell'.split(' '),
);
/** Phrases with them are written for each. */
const PERSONS = new Set('me you him her us them my your his their our'.split(' '));

/** "Cut it" is mostly no phrase, and "down the drain" has no verb. */
const isVerbPhrase = (verb: string, rest: readonly string[]) =>
  rest.join(' ') !== 'it' &&
  !PARTICLES.has(verb) &&
  (OBJECTS.has(rest[0] ?? '') || (TAKING.has(verb) && !PERSONS.has(rest[0] ?? '')));

/** The neighbours that tell a phrase of the verb. */
function neighboursOf(verb: string, rest: readonly string[]): readonly string[] {
  const [particle = '', ...others] = rest;
  const after = rest.join(' ');
  if (PARTICLES.has(particle)) {
    return others.length > 0 ? [`~ ${after}`] : [`~ ${after}`, `~ + ${after}`, `~ * ${after} |`];
  }
  if (PLACES.has(after)) return [`~ ${after} |`, `~ + ${after} |`, `~ ${after} here`];
  return PREPOSITIONS.has(after) && !EMPTY_VERBS.has(verb) ? [`~ ${after}`] : [];
}

/** "（turn down）拒绝" of "turn": what a verb means in its phrases. */
function phrasesOf(phrases: ReadonlyMap<string, readonly string[]>) {
  const verbs = new Map<string, Neighbours>();
  for (const [phrase, glosses] of phrases) {
    const [verb = '', ...rest] = phrase.split(' ');
    const isPhrasal = rest.every((each) =>
      [PARTICLES, PLACES, PREPOSITIONS, TO].some((words) => words.has(each)),
    );
    // "Hold up a bank" goes on from "hold up".
    const shorter = `${verb} ${rest.find((each) => !isPerson(each))}`;
    const isLonger = !PARTICLES.has(verb) && phrase !== shorter && phrases.has(shorter);
    const neighbours = isPhrasal
      ? neighboursOf(verb, rest)
      : isLonger || isVerbPhrase(verb, rest)
        ? withPeople(`~ ${rest.join(' ')}`)
        : [];
    // "Back off" has a verb, "down with" has none.
    if (neighbours.length === 0 || (PARTICLES.has(verb) && !/^(?:back|round)$/.test(verb)))
      continue;
    const shown = phrase.replace(/ (?:an?|the|one's)$/, '');
    const sense = `v. （${shown}）${glosses.slice(0, 3).join('，')}`;
    verbs.set(verb, { ...verbs.get(verb), [sense]: neighbours });
  }
  return verbs;
}

/** "v. （turn down）拒绝" */
const isOfPhrase = (sense: string) => /（[a-z]/.test(sense);

/** `line n. 队: wait in ~, checkout`: what the word means beside others; ~ is the word itself. */
export function readNeighbours(
  phrases: ReadonlyMap<string, readonly string[]>,
): ReadonlyMap<string, Neighbours> {
  const words = phrasesOf(phrases);
  for (const line of readLines('neighbours.txt').toReversed()) {
    const [, word = '', sense = '', list = ''] = line.match(/^(\S+) (\S+ .+?): (.+)$/) ?? [];
    // Two rows may name the same sense.
    const { [sense]: known = [], ...rest } = words.get(word) ?? {};
    const neighbours = [...new Set([...list.split(', '), ...known])];
    // "Turn the radio down" need not be said twice.
    const others = Object.entries(rest).filter(
      ([other, its]) => !isOfPhrase(other) || !its.every((each) => neighbours.includes(each)),
    );
    words.set(word, { [sense]: neighbours, ...Object.fromEntries(others) });
  }
  return words;
}

/** Marks a line that holds a name and nothing else. */
export const NAME = '（人名）';

const partOfSpeech = (sense: string) =>
  sense.slice(0, sense.indexOf(' ')).replace(/^v[ti]\./, 'v.');

/** "A record profit": beside others a word may be another part of speech. */
export function withNeighbours(senses: readonly string[], neighbours: Neighbours = {}) {
  const t = [...senses];
  const h: Record<string, readonly string[]> = {};
  for (const [sense, words] of Object.entries(neighbours)) {
    const isKnown = t.some(
      (each) => partOfSpeech(each) === partOfSpeech(sense) && !each.endsWith(NAME),
    );
    // Phrases belong to verbs only.
    if (!isKnown && isOfPhrase(sense)) continue;
    if (!isKnown) t.push(sense);
    h[sense] = words;
  }
  return { t, h };
}
