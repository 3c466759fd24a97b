// Whose the "up" and "down" of a line are: a verb's, also over its object, or those of a way.

import { lazy } from '../../state/lazy';
import places from './places.generated.json';

const listOf = (words: string) => new Set(words.split(' '));

const THE = listOf('the my your his her its our their this that these those');
const A = listOf('a an some any every another both all no');
const isDeterminer = (word = '') => THE.has(word) || A.has(word);

/** They stand alone behind an object: "tear the place apart". */
const FREE = listOf('apart aside away back out together');
/** What follows may be theirs: "put the book on the table". */
const BOUND = listOf('around down in off on over through up');
/** Before them nothing belongs to the particle. */
const NEXT = listOf(
  'after again and as at because before but by for from if in now on or please right so then ' +
    'to today tomorrow tonight until when while with',
);
/** "After the break up" has no verb before its noun. */
const NO_VERB = listOf(
  'about after all and at before but by during for from in into is of on or over since that the ' +
    'to was until what when where with without',
);
/** "Take the day off", "find a way out", "have a bad back". */
const NO_OBJECT = listOf(
  'bad bare sore stiff day days evening month morning night nights time way week weekend year ' +
    'monday tuesday wednesday thursday friday saturday sunday',
);

const OWN_ADVERBS = new Set(['inside out', 'right away', 'straight away', 'upside down']);

/** "He fell for her right away", "turn the box upside down": nothing fell away or is turned down. */
export const isOwnAdverb = (before = '', particle = '') => OWN_ADVERBS.has(`${before} ${particle}`);

const CAUSING = /^(?:h[ae]|hear|help|let|ma[dk]e|saw|see|watch)/;

/** Says whether a mark stands behind a word, or nothing. */
export type IsMarked = (at: number) => boolean;

/** The verb whose particle stands behind its object: "put" in "put the gun down". */
export function verbBeforeObject(
  written: readonly string[],
  particle: number,
  isMarked: IsMarked,
): number | undefined {
  const words = written.map((word) => word.toLowerCase());
  const word = words[particle] ?? '';
  const isLast = isMarked(particle) || NEXT.has(words[particle + 1] ?? '');
  if (!FREE.has(word) && !(BOUND.has(word) && isLast)) return undefined;
  if (words[particle + 1] === 'of' || NO_OBJECT.has(words[particle - 1] ?? '')) return undefined;
  if (isOwnAdverb(words[particle - 1], word)) return undefined;
  // "Get this wrapped up", "found his car abandoned out by the lake".
  if (/\w{4}ed$/.test(words[particle - 1] ?? '')) return undefined;
  const isName = /^\p{Lu}\p{Ll}/u.test(written[particle - 1] ?? '');
  const first = isName
    ? particle - 1
    : [particle - 2, particle - 3].find((at) => isDeterminer(words[at]));
  const verb = first === undefined ? -1 : first - 1;
  // "Let her children grow up."
  if (particle - verb > 3 && CAUSING.test(words[verb] ?? '')) return undefined;
  const isWhole = words.slice(verb, particle).every((_, at) => !isMarked(verb + at));
  return verb >= 0 && isWhole && !NO_VERB.has(words[verb] ?? '') ? verb : undefined;
}

/** "The gun down": nobody is gunned down here. */
export const hasObjectBefore = (words: readonly string[], particle: number, isMarked: IsMarked) =>
  THE.has(words[particle - 2] ?? '') && verbBeforeObject(words, particle, isMarked) !== undefined;

const OWNER = /^(?:an?|any|no|the|my|your|his|her|its|our|their)$/;
/** "A far from easy task." */
const LINKED = /^(?:close|due|far|next|prior|used)$/;

/** "A deal with him", "a comb through her hair": that is no verb with its preposition. */
export function isThingBefore(words: readonly string[], preposition: number): boolean {
  if (preposition < 2) return false;
  const [before = '', thing = '', after = '', next] = words
    .slice(preposition - 2, preposition + 2)
    .map((word) => word.toLowerCase());
  if (!OWNER.test(before) || LINKED.test(thing) || thing.includes("'")) return false;
  return (
    thing === 'bit' ||
    /^(?:about|after|at|for|from|into|to|with)$/.test(after) ||
    (/^(?:in|on)$/.test(after) && THE.has(before)) ||
    (/^(?:around|down|in|off|on|over|round|through|up)$/.test(after) && isDeterminer(next))
  );
}

/** "Put it on the table", "put him on antibiotics": nothing is put on. */
export function hasOwnObject(
  words: readonly string[],
  preposition: number,
  isMarked: IsMarked,
): boolean {
  const word = words[preposition]?.toLowerCase() ?? '';
  const next = words[preposition + 1]?.toLowerCase() ?? '';
  // "Turn it down a bit."
  if (/^a (?:bit|little|notch|touch)$/i.test(`${next} ${words[preposition + 2] ?? ''}`))
    return false;
  if (/^(?:around|down|over|through)$/.test(word)) return isDeterminer(next);
  if (word === 'up') return THE.has(next);
  const isAlone =
    isMarked(preposition) ||
    NEXT.has(next) ||
    /^(?:already|first|later|too|yesterday|\w+ly)$/.test(next);
  return /^(?:in|off|on)$/.test(word) && next !== '' && !isAlone;
}

const ways = lazy(() => listOf(places.ways));
const allPlaces = lazy(() => listOf(places.places));
const leading = lazy(() => listOf(places.leading));

/** "The lane", "a narrow street". */
const MOST_BEFORE_PLACE = 2;

/**
 * "Crept up the stairs", "turned down the lane": the stairs lead up, and nothing is turned down. But who
 * looks into the matter sees no place.
 */
export function leadsToPlace(words: readonly string[], verb: number, isMarked: IsMarked): boolean {
  const particle = words[verb + 1] ?? '';
  const isLong = /^(?:down|off|up)$/.test(particle);
  const isWide = /^(?:across|around|by|in|into|on|over|round|through)$/.test(particle);
  // "The path wound down to the sea."
  const hasTo = isLong && words[verb + 2] === 'to';
  const article = verb + (hasTo ? 3 : 2);
  if (!(isLong || isWide) || !isDeterminer(words[article]) || isMarked(verb)) return false;
  if (isMarked(verb + 1) || !leading().has(words[verb] ?? '')) return false;
  const known = isLong && !hasTo ? ways() : allPlaces();
  const near = words.slice(article + 1, article + 2 + MOST_BEFORE_PLACE);
  const end = near.findIndex((_, at) => isMarked(article + 1 + at)) + 1;
  return near.slice(0, end || undefined).some((word) => known.has(word));
}

const THINGS =
  'belt|boots|clothes|coat|glasses|gloves|hat|jacket|mask|phone|radio|ring|shirt|shoes|socks|spot|' +
  'tie|tv';
const TIMES_AND_PLACES = [
  `(?<= (?:${THINGS}) )(?:on|off)(?= (?:an?|the|my|your|his|her|our|their) )`,
  'on(?= (?:(?:mon|tues|wednes|thurs|fri|satur|sun)days?|purpose|week(?:day|end)s) )',
  'into(?= the (?:early|night) )',
  'over(?= (?:and over|breakfast|brunch|coffee|dinner|drinks|lunch) )',
  'after(?= (?:class|dark|dinner|lunch|midnight|school|work) )',
  'in(?= (?:favou?r|search|the (?:afternoon|corridor|doorway|evening|morning|street)) )',
  'through(?= the (?:curtains|fence|gate|glass|keyhole|windows?) )',
].join('|');
const WHEN_OR_WHERE = new RegExp(` (?:${TIMES_AND_PLACES})`, 'g');

/** "Moved on Monday", "put her hat on the chair": no verb has these, but in "roll on Friday!" it has. */
export const withoutTimes = (text: string, verb: string) =>
  /^(?:bring|roll)/.test(verb) ? text : text.replace(WHEN_OR_WHERE, ' |');
