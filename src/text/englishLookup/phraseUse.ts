// What a verb and its particle mean in a line: "turned down the offer", but "turned down the lane".
// Loads the tagger, which is large.
import { readSentences } from '../englishTagger';
import type { PhraseUseFile } from './englishDictionary';
import type { WordLikeness } from './exampleLines';
import { englishPhraseCandidates } from './phrases';
import { END, tagOf } from './taggedWord';
import { straightQuotes } from './wordForms';

/** What stands around a verb and its particle: "next the", "object 6". */
type Signs = readonly string[];

/** Before a sense in which the words mean only themselves. */
export const PLAIN = '-';

interface Word {
  readonly surface: string;
  readonly start: number;
  readonly end: number;
  readonly text: string;
  readonly tag: string;
  /** A mark stands behind it, or nothing. */
  readonly isLast: boolean;
}

const listOf = (words: string) => new Set(words.split(' '));

const OWNERS = listOf(
  'the a an my your his her its our their this that these those some any every another both all no each',
);
const PERSONS = listOf('him her me us you them');
const PRONOUNS = listOf(
  'it him her me us you them this that these those one myself yourself himself herself itself ' +
    'ourselves themselves something anything everything nothing someone somebody anyone anybody ' +
    'everyone everybody',
);
const SPEAKERS = listOf('i he she we they you');
/** They tell much about what stands before and behind them. */
const TELLING = listOf(
  'a about all an and are as at be been but by can could did do for from had has have he her him ' +
    'his how i if in into is it its just me my no not of off on one or our out over she so than ' +
    'that the their them they this to too up us very was we were what when where which while who ' +
    'will with would you your there here again after before until because now then through down ' +
    'back around away behind under across along',
);
const NOUNS = new Set(['Noun', 'Plural', 'ProperNoun']);
const DESCRIBING = new Set(['Adjective', 'Value', 'Possessive']);
const OF_A_THING = new Set([...DESCRIBING, 'PastTense', 'Gerund', 'Verb', '-']);

function sentencesIn(text: string): readonly (readonly Word[])[] {
  return readSentences(text).map((terms) => {
    const written = terms.filter(({ start, end }) => end > start);
    return written.map(({ start, end, tags }, at) => {
      const surface = text.slice(start, end);
      const word = straightQuotes(surface.toLowerCase());
      const isLast = !/^\s+$/.test(text.slice(end, written[at + 1]?.start));
      return { surface, start, end, text: word, tag: tagOf({ text: word, tags }), isLast };
    });
  });
}

/** What begins at a place: "the old lane", "it". */
interface Thing {
  readonly kind: 'pronoun' | 'subject' | 'owned' | 'bare' | 'other';
  /** The place of its noun. */
  readonly noun?: number;
}

function thingAt(words: readonly Word[], from: number, end = words.length): Thing {
  const { text = '', tag = END, isLast = true } = words[from] ?? {};
  const next = words[from + 1]?.tag ?? END;
  const isAlone = isLast || !OWNERS.has(text) || !(NOUNS.has(next) || DESCRIBING.has(next));
  if (PRONOUNS.has(text) && isAlone) return { kind: 'pronoun' };
  if (tag === 'Pronoun') return { kind: 'subject' };
  const isOwned = OWNERS.has(text) || tag === 'Determiner' || tag === 'Possessive';
  let noun: number | undefined;
  for (let at = isOwned ? from + 1 : from; at < end; at++) {
    const word = words[at];
    if (!word) break;
    if (NOUNS.has(word.tag)) noun = at;
    else if (noun !== undefined || !(isOwned ? OF_A_THING : DESCRIBING).has(word.tag)) break;
    if (word.isLast) break;
  }
  if (noun === undefined) return { kind: 'other' };
  return { kind: isOwned ? 'owned' : 'bare', noun };
}

const tellingWord = (text = END) => (TELLING.has(text) || text === END ? text : '-');

function pronounKind(text = ''): string {
  if (/^(?:it|this|that)$/.test(text)) return 'it';
  if (PERSONS.has(text)) return 'person';
  return text.includes('sel') ? 'self' : 'thing';
}

function subjectOf(words: readonly Word[], verb: number): Word | undefined {
  for (let at = verb - 1; at >= 0; at--) {
    const word = words[at];
    if (!word || (word.isLast && at < verb - 1)) return undefined;
    if (NOUNS.has(word.tag) || word.tag === 'Pronoun' || SPEAKERS.has(word.text)) return word;
  }
  return undefined;
}

/** What the noun is: a place, a time, something said … */
type KindOfNoun = (noun: string) => string | undefined;

const JOINING = new Set(['Preposition', 'Conjunction', 'Copula', 'Auxiliary', 'Modal']);
const ACTING = new Set(['Verb', 'Gerund', 'PastTense']);

/** What stands between a verb and its particle; undefined where they don't belong together. */
function shapeOf(words: readonly Word[], verb: number, particle: number) {
  if (words.slice(verb, particle).some(({ isLast }) => isLast)) return undefined;
  const between = words.slice(verb + 1, particle);
  const [first] = between;
  if (!first) return 'none';
  if (between.length === 1 && PRONOUNS.has(first.text)) return 'pronoun';
  if (between.every(({ tag }) => tag === 'Adverb')) return 'adverb';
  // The tagger takes the head for a verb in "put her head out".
  const isThing = between.every(
    ({ text, tag }, at) =>
      !SPEAKERS.has(text) &&
      !JOINING.has(tag) &&
      (!ACTING.has(tag) || OWNERS.has(between[at - 1]?.text ?? '')),
  );
  return isThing ? 'thing' : undefined;
}

/** Reads what stands around a verb and its particle; nothing where they don't belong together. */
function signsAround(
  words: readonly Word[],
  verb: number,
  particle: number,
  kindOfNoun: KindOfNoun,
): Signs | undefined {
  const shape = shapeOf(words, verb, particle);
  if (!shape) return undefined;
  const between = shape === 'thing' ? thingAt(words, verb + 1, particle) : undefined;

  const textAt = (at: number) => words[at]?.text;
  const tagAt = (at: number) => words[at]?.tag ?? END;
  const form = textAt(verb) ?? '';
  const isLast = words[particle]?.isLast ?? true;
  const behind = isLast ? undefined : thingAt(words, particle + 1);
  // "Dropped out of college."
  const isFar = behind && behind.noun === undefined && particle + 2 < words.length;
  const far = isFar ? thingAt(words, particle + 2) : undefined;
  const subject = subjectOf(words, verb);
  const kinds = Object.entries({
    object: behind?.noun,
    moved: between?.noun,
    thing: between?.noun ?? behind?.noun,
    far: far?.noun,
    subject: subject && words.indexOf(subject),
  }).flatMap(([role, at]) => {
    const kind = at === undefined ? undefined : kindOfNoun(textAt(at) ?? '');
    const noun = at === undefined ? undefined : `${NOUN}${role} ${textAt(at)}`;
    return [...(kind ? [`${role} ${kind}`] : []), ...(noun ? [noun] : [])];
  });
  return [
    `between ${shape}`,
    `behind ${behind?.kind ?? END}`,
    `both ${shape} ${behind?.kind ?? END}`,
    `end ${particle + 1 >= words.length ? 'line' : isLast}`,
    `next ${isLast ? END : tellingWord(textAt(particle + 1))}`,
    `next-tag ${isLast ? END : tagAt(particle + 1)}`,
    `exact-next ${isLast ? END : textAt(particle + 1)}`,
    ...(behind?.kind === 'pronoun' ? [`pronoun ${pronounKind(textAt(particle + 1))}`] : []),
    ...(far ? [`after-next ${far.kind}`] : []),
    `before ${tellingWord(textAt(verb - 1))}`,
    `before-tag ${tagAt(verb - 1)}`,
    `exact-before ${textAt(verb - 1) ?? END}`,
    `tag ${tagAt(verb)}`,
    `ending ${form.match(/(?:ing|ed|s)$/)?.[0] ?? ''}`,
    `exact-form ${form}`,
    `by ${SPEAKERS.has(subject?.text ?? '') ? 'person' : subject?.text === 'it' ? 'it' : Boolean(subject)}`,
    ...kinds,
  ];
}

/** Before the name of a sign that holds a noun, which needn't be the same to be alike. */
const NOUN = '=';

const valuesOf = (signs: Signs, subject: string) =>
  signs
    .filter((sign) => sign.startsWith(`${subject} `))
    .map((sign) => sign.slice(subject.length + 1));

/**
 * What speaks for a sense: the names of weights, with how much they count. A sign alone, or behind a
 * particle, tells plain words of any verb; ~ says in how many lines of the sense it is met, too, and ~~
 * that it is met in one.
 */
export function evidenceFor(
  sense: string,
  particle: string,
  signs: Signs,
  examples: readonly Signs[],
  likenessOf: WordLikeness,
): readonly (readonly [weight: string, amount: number])[] {
  const isPlain = sense.startsWith(PLAIN);
  return signs.flatMap((sign): (readonly [string, number])[] => {
    const [subject = '', value = ''] = sign.split(' ');
    if (subject.startsWith(NOUN)) {
      const alike = examples
        .flatMap((each) => valuesOf(each, subject))
        .map((other) => likenessOf(value, other));
      if (alike.length === 0) return [];
      const mean = alike.reduce((sum, each) => sum + each, 0) / alike.length;
      return [[`~ ${subject}`, 1.5 * (Math.max(...alike) + mean)]];
    }
    const part = examples.filter((each) => each.includes(sign)).length / (examples.length || 1);
    return [
      ...(isPlain && !subject.startsWith('exact')
        ? ([
            [sign, 1],
            [`${particle} ${sign}`, 1],
          ] as const)
        : []),
      ...(part > 0
        ? ([
            [`~ ${subject}`, 2 * part],
            [`~~ ${subject}`, 1],
            ...(isPlain ? ([[`~${PLAIN} ${subject}`, 2 * part]] as const) : []),
          ] as const)
        : []),
    ];
  });
}

/**
 * Our examples hold as many plain words as phrases. In texts a phrase is likelier, and "ask for" hardly
 * ever anything else.
 */
export const DOUBT = 0.5;

const nounForms = (word: string) => {
  const noun = word.replace(/'s$/, '');
  return [
    noun,
    noun.replace(/ies$/, 'y'),
    noun.replace(/es$/, ''),
    noun.replace(/s$/, ''),
    noun.replace(/men$/, 'man'),
  ];
};

function nounKinds(nouns: PhraseUseFile['nouns']): KindOfNoun {
  const kinds = new Map(
    Object.entries(nouns).flatMap(([kind, words]) =>
      words.split(' ').map((word): [string, string] => [word, kind]),
    ),
  );
  return (word) =>
    nounForms(word)
      .map((form) => kinds.get(form))
      .find(Boolean);
}

/** A verb and a particle of a line that may make a phrase. */
export interface PhrasePair {
  /** "turn down" */
  readonly phrase: string;
  /** As it is met in the dictionary: "turned down", also for "turned it down". */
  readonly text: string;
  /** The line from the verb to some words behind the particle: "turned down the lane". */
  readonly words: readonly string[];
  readonly signs: Signs;
}

/** A thing between verb and particle has so many words at most. */
const FARTHEST = 5;

export type PairFinder = (text: string, start: number) => readonly PhrasePair[];

/** Finds the pairs that the word at `start` is a part of. */
export function pairFinder(
  { nouns, forms }: Pick<PhraseUseFile, 'nouns' | 'forms'>,
  isPhrase: (phrase: string) => boolean,
): PairFinder {
  const kindOfNoun = nounKinds(nouns);
  return (text, start) => {
    const words = sentencesIn(text).find((each) => (each.at(-1)?.start ?? -1) >= start) ?? [];
    const pairs = words.flatMap((_, verb) =>
      Array.from({ length: FARTHEST }, (_, behind) => [verb, verb + behind + 1] as const),
    );
    const clicked = words.findIndex((word) => word.start === start);
    return pairs
      .filter((pair) => pair.includes(clicked))
      .flatMap(([verb, particle]) => {
        const [form = '', last = ''] = [words[verb]?.text, words[particle]?.text];
        const bases = Object.hasOwn(forms, form) ? (forms[form]?.split(' ') ?? []) : [];
        const phrase = bases.map((base) => `${base} ${last}`).find(isPhrase);
        const signs = phrase && signsAround(words, verb, particle, kindOfNoun);
        if (!signs) return [];
        const end = words.findIndex(({ isLast }, at) => isLast && at >= particle) + 1;
        const written = words.slice(verb, Math.min(end, particle + 3)).map((word) => word.text);
        return { phrase, text: `${form} ${last}`, words: written, signs };
      });
  };
}

/** What a verb and its particle mean in a line. */
export interface PhraseUse extends Omit<PhrasePair, 'signs'> {
  /** "Pan out" begins with a verb, "the pan out of" doesn't. */
  readonly isVerb: boolean;
  /** The likeliest first. */
  readonly senses: readonly string[];
  /** They mean only themselves. */
  readonly isPlain: boolean;
}

export type PhraseReader = (text: string, start: number) => readonly PhraseUse[];

export function phraseReader(file: PhraseUseFile, likenessOf: WordLikeness): PhraseReader {
  const findPairs = pairFinder(file, (phrase) => Object.hasOwn(file.examples, phrase));
  return (text, start) => {
    const pairs = findPairs(text, start);
    if (pairs.length === 0) return [];
    const words = sentencesIn(text).flat();
    const clicked = words.findIndex((word) => word.start === start);
    const candidates = englishPhraseCandidates(text, words, clicked);
    const uses = pairs.map(({ signs, ...pair }) => {
      const particle = pair.phrase.split(' ')[1] ?? '';
      const senses = Object.entries(file.examples[pair.phrase] ?? {})
        .map(([sense, lines]) => {
          const examples = lines.map((line) => line.split('|'));
          const evidence = evidenceFor(sense, particle, signs, examples, likenessOf);
          const score = evidence.reduce(
            (sum, [name, amount]) => sum + amount * (file.weights[name] ?? 0),
            sense.startsWith(PLAIN) ? -DOUBT : 0,
          );
          return { sense, score };
        })
        .sort((a, b) => b.score - a.score)
        .map(({ sense }) => sense);
      const isPlain = senses[0]?.startsWith(PLAIN) ?? false;
      const shown = senses.filter((sense, place) => place === 0 || !sense.startsWith(PLAIN));
      // "Talks over pay broke down": whoever talks would stand before it.
      const isThing = signs.includes(`exact-before ${END}`) && signs.includes('ending s');
      const isVerb = !isThing && signs.some((sign) => /^tag (?:Verb|Gerund|PastTense)$/.test(sign));
      return { ...pair, isVerb, isPlain, senses: shown.map((sense) => sense.replace(PLAIN, '')) };
    });
    // "Moved on Monday": what can't be a phrase by its grammar is none.
    return uses.filter(({ isPlain, text: phrase }) => isPlain || candidates.includes(phrase));
  };
}
