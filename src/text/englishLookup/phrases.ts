import type { EnglishPhraseDict } from './englishDictionary';
import { hasOwnMeaning } from './ownMeaning';
import type { PhraseUse } from './phraseUse';
import {
  hasObjectBefore,
  hasOwnObject,
  isThingBefore,
  leadsToPlace,
  verbBeforeObject,
  withoutTimes,
} from './verbParticles';
import { straightQuotes } from './wordForms';

export interface PhraseHit {
  readonly text: string;
  readonly gloss: string;
}

/** A word of a line, with its UTF-16 offsets. */
interface PhraseWord {
  readonly surface: string;
  readonly start: number;
  readonly end: number;
}

const listOf = (words: string) => new Set(words.split(' '));

/** They may stand inside a phrase: pick it up. */
const OBJECT_WORDS = listOf(
  'it them him her me us you this that these those one himself herself myself yourself ' +
    'themselves some something anything everything someone somebody anyone everyone everybody',
);

/** The verbs that are shortened behind a word: you'd better, I'm used to it. */
const SHORTENED: Readonly<Record<string, readonly string[]>> = {
  m: ['am'],
  re: ['are'],
  s: ['is', 'has'],
  ve: ['have'],
  d: ['had'],
  ll: ['will'],
};

const normalise = (text: string) => straightQuotes(text.trim().toLowerCase()).replace(/\s+/g, ' ');

const wordCount = (phrase: string) => phrase.split(' ').length;

/** "He's got", "it's seen better days": before anything else "'s" is "is". */
const BEHIND_HAS = /^(?:been|got|had|seen|yet)$/;

/** The longest first, then by the alphabet. */
const byLength = (a: string, b: string) => wordCount(b) - wordCount(a) || (a < b ? -1 : 1);

/** "Push it", "cut it" mean more than their words, but not in "push it to Monday", "cut it up". */
const TELLING = /^(?:bl[eo]w|cut|drop|g[eo]t|h[eo]ld|mov|nail|push|t[ao]k|zip)/;
const MOVED = listOf('apart away back down from into off onto to together up');

const isOnlyObject = ([verb = '', object, next = '']: readonly string[]) =>
  TELLING.test(verb) &&
  ((object === 'it' && MOVED.has(next)) || (object === 'that' && next !== ''));

/** Those into which something else is brought: talk her into it. */
const BRINGING = /^(?:book|cram|cut|dr[au]|rope|talk|turn)/;

/** "I made this for you", "take that to him": the thing is given, and nothing is made for or taken to. */
const isGiven = (verb: string, preposition: string) =>
  /^(?:did|do|doing|get|got|ma[dk]e|take|took)$/.test(verb) &&
  /^(?:for|of|to|with)$/.test(preposition);

/** "I see.", "Say when!", but "I see a ship", "say when you're ready". */
const ANSWER =
  /^(?:after you|copy that|i can't even|i see|i'm dead|it's been real|say when|you bet|you wish)$/;

const BE = /^(?:am|are|aren't|been|is|isn't|was|wasn't|were|weren't|\w+'(?:m|re|s))$/;
const SUBJECTS = listOf('anybody anyone everybody everyone he i it she they we who you');
const BETWEEN = listOf('all already always both just never not really so still');

/** "Are you still up for it?", and "you still up for it?", where nobody says the "are". */
function isBeBefore(words: readonly string[], start: number): boolean {
  const skip = (from: number) => words.findLastIndex((word, at) => at < from && !BETWEEN.has(word));
  const before = skip(start);
  if (!SUBJECTS.has(words[before] ?? '')) return before < start - 1 && BE.test(words[before] ?? '');
  return before === 0
    ? /^(?:down|on|up)$/.test(words[start] ?? '')
    : BE.test(words[before - 1] ?? '');
}

/** Texts around the clicked word that may be set phrases. */
export function englishPhraseCandidates(
  text: string,
  words: readonly PhraseWord[],
  clicked: number,
  windowSize = 4,
): string[] {
  if (clicked < 0 || clicked >= words.length) return [];
  const most = Math.min(4, Math.max(2, Math.floor(windowSize)));
  const isBlankAfter = (index: number) =>
    /^\s+$/.test(text.slice(words[index]?.end, words[index + 1]?.start));
  const found = new Set<string>();
  const surfaces = words.map(({ surface }) => surface);
  const plain = surfaces.map(normalise);
  const textOf = (start: number, end: number) => plain.slice(start, end).join(' ');
  const isMarked = (index: number) => !isBlankAfter(index);
  const isWhenOrWhere = (start: number, end: number) => {
    const rest = withoutTimes(` ${textOf(start, end + 3)} `, plain[start] ?? '');
    return isBlankAfter(end) && rest.startsWith(` ${textOf(start, end)} |`);
  };

  for (let start = Math.max(0, clicked - most + 1); start <= clicked; start++) {
    for (let end = start + 1; end < start + most && end < words.length; end++) {
      if (!isBlankAfter(end - 1)) break;
      if (end < clicked) continue;
      if (isWhenOrWhere(start, end)) continue;
      if (hasOwnMeaning(isBlankAfter(end) ? plain : plain.slice(0, end + 1), start, end)) continue;
      const isPair = end === start + 1;
      if (isPair && leadsToPlace(plain, start, isMarked)) continue;
      if (isPair && (hasObjectBefore(surfaces, end, isMarked) || isThingBefore(surfaces, end)))
        continue;
      // "I'm in", but "I'm in a rush".
      const isBeing = /'(?:m|re|s)$/.test(plain[start] ?? '');
      if (isPair && isBeing && hasOwnObject(surfaces, end, isMarked)) continue;
      if (isPair && isOnlyObject(plain.slice(start, start + 3))) continue;
      const phrase = textOf(start, end + 1);
      if (ANSWER.test(phrase) && end + 1 < words.length && isBlankAfter(end)) continue;
      found.add(phrase);
      if (isBeBefore(plain, start)) found.add(`be ${phrase}`);
      // "The washing machine's broken."
      if (phrase.endsWith("'s")) found.add(phrase.slice(0, -2));
      const verbs = SHORTENED[plain[start]?.split("'")[1] ?? ''] ?? [];
      const rest = textOf(start + 1, end + 1);
      for (const verb of verbs) {
        if (verb !== 'has' || BEHIND_HAS.test(plain[start + 1] ?? '')) found.add(`${verb} ${rest}`);
      }
    }
  }
  const lastStart = Math.min(clicked, words.length - 3);
  for (let start = Math.max(0, clicked - 2); start <= lastStart; start++) {
    const [verb = '', object = '', preposition = ''] = plain.slice(start, start + 3);
    const isWhole = isBlankAfter(start) && isBlankAfter(start + 1);
    // "Slipped it into her bag": nobody slipped into anything.
    if ((preposition === 'into' && !BRINGING.test(verb)) || isGiven(verb, preposition)) continue;
    // "Carried him out on a stretcher", but "carried it out as planned".
    if (/^carr/.test(verb) && /^(?:her|him|me|us|you)$/.test(object)) continue;
    // "Bring me up to speed", "threw her back out": nothing is brought up or thrown back.
    if (/^(?:up to (?:date|speed)|back out)\b/.test(textOf(start + 2, start + 5))) continue;
    // "Love this song" is no "love song".
    if (
      /^th(?:at|[eo]se|is)$/.test(object) &&
      /^(?:night|one|song|time|way|who|you)s?$/.test(preposition)
    )
      continue;
    // "In that case" is not "in case".
    if (/^(?:as|at|by|for|from|in|of|on|so|to|with)$/.test(verb)) continue;
    // "Have you got up yet?" has nothing to do with having.
    const isHaving = /^ha(?:d|s|ve)$/.test(verb) && preposition === 'got';
    if (isHaving && hasOwnMeaning(plain.toSpliced(start + 1, 1), start, start + 1)) continue;
    if (OBJECT_WORDS.has(object) && isWhole && !hasOwnObject(surfaces, start + 2, isMarked))
      found.add(`${verb} ${preposition}`);
  }
  for (let particle = clicked; particle <= clicked + 4; particle++) {
    const verb = verbBeforeObject(surfaces, particle, isMarked);
    const isPart = clicked === particle || clicked === verb;
    if (verb !== undefined && isPart) found.add(`${plain[verb]} ${plain[particle]}`);
  }
  return [...found].sort(byLength);
}

const SHORTEST_SAYING = 5;
const LONGEST_SAYING = 7;

/** Longer texts around the clicked word, which may be sayings: "between a rock and a hard place". */
export function englishSayingCandidates(
  text: string,
  words: readonly PhraseWord[],
  clicked: number,
): string[] {
  const found: string[] = [];
  for (let count = LONGEST_SAYING; count >= SHORTEST_SAYING; count--) {
    for (let start = Math.max(0, clicked - count + 1); start <= clicked; start++) {
      const parts = words.slice(start, start + count);
      const saying = normalise(text.slice(parts[0]?.start, parts.at(-1)?.end));
      const written = parts.map(({ surface }) => normalise(surface)).join(' ');
      if (parts.length === count && saying === written) found.push(saying);
    }
  }
  return [...new Set(found)];
}

const MOST_MEANINGS = 4;
const ARTICLE = / (?:an?|the|my|your|his|her|our|their)$/;

/** What the phrase means in its line comes first. Where that is nothing, it is none. */
function meaningsOf(known: readonly string[], { senses, isPlain }: PhraseUse): readonly string[] {
  const meant = senses.filter((sense) => known.includes(sense));
  // "Get into the house" is told beside "get into jazz".
  if (isPlain && meant[0] !== senses[0]) return [];
  return [...new Set([...meant, ...known])];
}

const bare = (gloss: string) => gloss.replace(/（.*?）|[的地得…了一不人上下出在到来去使]/g, '');

/** Whether they share a character that says something: 查一下 and 查阅. */
const isAlike = (gloss: string, other: string) =>
  [...bare(other)].some((each) => bare(gloss).includes(each));

/** "Looked up" of "looked it up". */
function withoutObject(text: string): string | undefined {
  const [verb, object = '', particle, ...more] = text.split(' ');
  return particle && more.length === 0 && OBJECT_WORDS.has(object)
    ? `${verb} ${particle}`
    : undefined;
}

/** "Cut it out" may be said to who is noisy, or of a photo: one of the two phrases stands in the line. */
function withoutVariants(hits: Map<string, PhraseHit>, { text, senses }: PhraseUse): void {
  const pair = hits.get(text);
  const variant = [...hits.values()].find((hit) => withoutObject(hit.text) === text);
  if (!pair || !variant) return;
  const isMeant = isAlike(variant.gloss, senses[0] ?? '') || !isAlike(variant.gloss, pair.gloss);
  hits.delete(isMeant ? text : variant.text);
}

/** @param uses What is known of verbs and their particles in the line. */
export function lookupPhrases(
  dict: EnglishPhraseDict,
  texts: readonly string[],
  uses: readonly PhraseUse[] = [],
): PhraseHit[] {
  const isKnown = (text: string) => Object.hasOwn(dict.entries, text);
  const hits = new Map<string, PhraseHit>();
  for (const found of [...new Set(texts.map(normalise))].filter(isKnown).sort(byLength)) {
    // What "get out of" means before a thing takes the place of what it means else.
    const phrase = found.replace(ARTICLE, '');
    const text = isKnown(phrase) ? phrase : found;
    if (!hits.has(text)) hits.set(text, { text, gloss: dict.entries[found]?.join('；') ?? '' });
  }
  for (const use of uses) {
    const { text } = use;
    const meanings = meaningsOf(dict.entries[text] ?? [], use);
    hits.delete(text);
    if (meanings.length > 0)
      hits.set(text, { text, gloss: meanings.slice(0, MOST_MEANINGS).join('；') });
    withoutVariants(hits, use);
  }
  return [...hits.values()].sort((a, b) => byLength(a.text, b.text));
}

/** What its first word means in the line comes first: "beats me at cards" is 打败我 before 我不知道. */
export function withMeaningFirst(hit: PhraseHit, meant: string): PhraseHit {
  const glosses = hit.gloss.split('；');
  const isMeant = (gloss: string) => isAlike(gloss, meant);
  const ordered = [...glosses.filter(isMeant), ...glosses.filter((gloss) => !isMeant(gloss))];
  return { ...hit, gloss: ordered.join('；') };
}

/** "Hand in hand" hands nothing in, and who "might as well" does nothing "as well". */
export const withoutParts = (hits: readonly PhraseHit[]): readonly PhraseHit[] =>
  hits.filter(
    ({ text }) =>
      !hits.some((other) => other.text !== text && ` ${other.text} `.includes(` ${text} `)),
  );
