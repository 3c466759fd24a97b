// How a word is used in its line. Loads the tagger, which is large.
import { NO_TAGS, readSentences, type Tags } from '../englishTagger';
import { isFirstOfAdjectives } from './adjectives';
import { certainKind } from './grammarFrames';
import { hasOwnMeaning } from './ownMeaning';
import { END, type Kind, tagOf, type Word } from './taggedWord';
import { isPast } from './tense';
import { leadsToPlace } from './verbParticles';
import { straightQuotes } from './wordForms';

/** They tell much about their neighbours. */
const NEIGHBOURS = new Set(
  (
    'a about all an and are as at be been but by can did do for from had has have he her him his ' +
    'i in into is it its me more my no not of off on one or our out she so than that the their ' +
    'them they this to too up us very was we were what when who will with would you your'
  ).split(' '),
);

const KIND_TAGS: Readonly<Record<Kind, readonly string[]>> = {
  v: ['Verb', 'Auxiliary', 'Modal', 'Copula', 'Gerund', 'PastTense'],
  a: ['Adjective'],
  r: ['Adverb', 'Particle'],
  n: ['Noun', 'Plural', 'ProperNoun'],
};

/** What the tagger alone takes the word for. */
export const taggedKind = (tags: Tags): Kind | undefined =>
  (Object.keys(KIND_TAGS) as Kind[]).find((kind) => KIND_TAGS[kind].some((tag) => tags.has(tag)));

/** How much that counts. The signs say where it is mistaken. */
export const TRUST = 4;

/** What a line tells about one of its words. */
export interface WordUse {
  /** By them the part of speech is weighed. */
  readonly signs: readonly string[];
  readonly tags: Tags;
  /** What the frame around the word leaves no doubt about, whatever the tagger says. */
  readonly certain: Kind | undefined;
  /** It stands alone between marks: "Police!", "Cheers, mate!", "…, right?" */
  readonly isCall: boolean;
  /** "A cold, wet day", where it can be an adjective. */
  readonly isFirstOfAdjectives: boolean;
  /** A determiner follows, before which no adjective stands: "round the corner". */
  readonly isBeforeDeterminer: boolean;
  /** "Any day", "her old car". */
  readonly isBeforeThing: boolean;
  /** "Turned down the lane": the lane has the "down". */
  readonly leadsToPlace: boolean;
  /** "Hanging on the line": the "on" is the line's. */
  readonly isBeforePlace: boolean;
  /** "Up the stairs" leads somewhere, but in "back up your photos" the verb has the "up". */
  readonly path: 'leads' | 'none' | undefined;
  /** A thing that is somebody's: "the gun down", "the second turn on the right". */
  readonly isOwned: boolean;
  /** What follows may be what a preposition needs: down the road, but down there. */
  readonly hasObject: boolean;
  /** "He lay": what looks like the present can't be it. */
  readonly isPast: boolean;
  /** The line in small letters, with ~ for the word and | where a mark stands. */
  readonly around: string;
  readonly verbs: ReadonlySet<string>;
  readonly things: ReadonlySet<string>;
  /** The verbs of the line, and what joins them. */
  readonly actions: ReadonlySet<string>;
  readonly isCapital: boolean;
}

export function wordUseIn(text: string, start: number): WordUse | undefined {
  const sentence = readSentences(text).find((terms) => (terms.at(-1)?.end ?? 0) > start);
  const tagged =
    sentence
      ?.filter((term) => term.end > term.start)
      .map(({ start, end, tags }) => {
        const word = straightQuotes(text.slice(start, end).toLowerCase());
        return { start, end, text: word, tags: INDEFINITE.test(word) ? PRONOUN : tags };
      }) ?? [];
  const isQuestion = /^\W*\?/.test(text.slice(tagged.at(-1)?.end));
  const words = tagged.map((word, place) => ({
    ...word,
    tags: tagsAt(tagged, place, isQuestion),
  }));
  const at = words.findIndex(({ end }) => end > start);
  const word = words[at];
  if (!word) return undefined;
  const { end: clauseStart = 0 } = words[at - 1] ?? {};
  // Before and behind a mark stands something else.
  const marks = words.map(({ end }, place) => text.slice(end, words[place + 1]?.start));
  const isMarked = (place: number) => !/^\s+$/.test(marks[place] ?? '');
  const texts = words.map((each) => each.text);
  const first = words.findLastIndex((_, place) => place < at && isMarked(place)) + 1;
  const near = words.slice(first, isMarked(at) ? at + 1 : undefined);
  const next = near[at - first + 1];
  const isOpening = /[,;:—–…]/.test(text.slice(clauseStart, word.start));
  const actions = words.filter(
    (each, place) => ACTIONS.has(tagOf(each)) && !OWNING.has(tagOf(words[place - 1])),
  );
  const isFirst = isFirstOfAdjectives(words, at, marks);
  const clause = words.slice(isOpening ? at : 0, isMarked(at) && !isFirst ? at + 1 : undefined);
  return {
    signs: signsOf(clause, clause.indexOf(word)),
    tags: word.tags,
    certain: certainKind(near, at - first),
    isCall: near.length === 1,
    isFirstOfAdjectives: isFirst,
    isBeforeDeterminer: OWNING.has(tagOf(next)),
    isBeforeThing: DESCRIBED.has(tagOf(next)),
    leadsToPlace: leadsToPlace(texts, at, isMarked),
    isBeforePlace:
      /^(?:by|on)$/.test(next?.text ?? '') && !isMarked(at + 1) && hasOwnMeaning(texts, at, at + 1),
    path: pathOf(words, at, isMarked),
    isOwned: isOwned(words, at),
    hasObject: OBJECTS.has(tagOf(next)) || CLAUSE.test(next?.text ?? ''),
    isPast: isPast(words, at, isMarked),
    around: ` ${words
      .map((each, place) => {
        const isEnd = isMarked(place) && !(isFirst && place === at);
        return `${each === word ? '~' : each.text}${isEnd ? ' |' : ''}`;
      })
      .join(' ')} `,
    verbs: new Set(actions.filter((each) => !isJoining(each)).map((each) => each.text)),
    things: new Set(words.filter((each) => THINGS.has(tagOf(each))).map((each) => each.text)),
    actions: new Set(actions.map((each) => each.text)),
    isCapital: /^\p{Lu}/u.test(text.slice(word.start)),
  };
}

/** The tagger's, but where it is mistaken. */
function tagsAt(words: readonly Word[], at: number, isQuestion: boolean): Tags {
  const { text = '', tags = NO_TAGS } = words[at] ?? {};
  const [before, next] = [tagOf(words[at - 1]), tagOf(words[at + 1])];
  if (isHelper(words, at, isQuestion)) return HELPER;
  // "Over millions of years."
  if (text === 'over' && /^(?:Plural|Value)$/.test(next)) return PREPOSITION;
  // "It's pretty cold."
  const isQuite = before === 'Copula' && /^(?:Adjective|Adverb|Noun)$/.test(next);
  return text === 'pretty' && isQuite ? ADVERB : tags;
}

/** "Her" may be an object: "made her cry". */
const OWNER = /^(?:an?|the|my|your|his|its|our|their)$/;

function isOwned(words: readonly Word[], at: number): boolean {
  const isDescribed = /^(?:Adjective|Value)$/.test(tagOf(words[at - 1]));
  if (isDescribed && words[at]?.tags.has('PastTense')) return false;
  return OWNER.test(words[at - (isDescribed ? 2 : 1)]?.text ?? '');
}

/** Everything, nobody. */
const INDEFINITE = /^(?:every|some|any|no)(?:thing|body|one)(?:'s)?$/;
const PRONOUN: Tags = new Set(['Noun', 'Pronoun']);
const OBJECTS = new Set([
  'Noun',
  'Plural',
  'ProperNoun',
  'Pronoun',
  'Possessive',
  'Determiner',
  'Adjective',
  'Value',
  'Gerund',
]);

/** "After leaving", "after what you did". */
const CLAUSE = /ing$|^(?:how|what(?:ever)?|whether|which|who(?:ever|m)?|why)$/;

const DESCRIBED = new Set(['Adjective', 'Noun', 'Plural', 'ProperNoun', 'Value']);
const OWNING = new Set(['Determiner', 'Possessive']);
const ACTIONS = new Set([
  'Verb',
  'Auxiliary',
  'Modal',
  'Copula',
  'Gerund',
  'PastTense',
  'Conjunction',
]);

const isJoining = (word: Word) => tagOf(word) === 'Conjunction';
const VERBS = new Set(['Verb', 'Gerund', 'PastTense']);
const STAYING = /^(?:liv|sat|sit|sle|stay|stood|stand|wait|work)/;

function pathOf(words: readonly Word[], at: number, isMarked: (at: number) => boolean) {
  const [before, word] = words.slice(Math.max(0, at - 1), at + 1);
  if (!before || !/^(?:up|down)$/.test(word?.text ?? '') || isMarked(at - 1)) return undefined;
  const texts = words.map(({ text }) => text);
  if (leadsToPlace(texts, at - 1, isMarked)) return 'leads';
  return VERBS.has(tagOf(before)) && !STAYING.test(before.text) ? 'none' : undefined;
}

const PREPOSITION: Tags = new Set(['Preposition']);
const ADVERB: Tags = new Set(['Adverb']);
const HELPER: Tags = new Set(['Verb', 'Auxiliary']);
const THINGS = new Set(['Noun', 'Plural', 'ProperNoun']);
const SUBJECTS = new Set(['i', 'you', 'he', 'she', 'we', 'they']);
/** "They have you covered", "I'd like to have you seen by a doctor." */
const NO_QUESTION = new Set(['Pronoun', 'Modal', 'Auxiliary']);

/** "Has she left?", "have the kids eaten?", but not "have you a pen?" */
function isHelper(words: readonly Word[], at: number, isQuestion: boolean): boolean {
  const before = words[at - 1];
  if (!/^(?:have|has|had)$/.test(words[at]?.text ?? '')) return false;
  if (NO_QUESTION.has(tagOf(before)) || before?.text === 'to') return false;
  const after = words.slice(at + 1).filter((word) => tagOf(word) !== 'Adverb');
  const subject = after.slice(0, Math.max(0, after.findIndex(isParticiple)));
  const last = tagOf(subject.at(-1));
  // "Have the car washed", "Tom has the car washed."
  const isAsked = isQuestion && !THINGS.has(tagOf(before));
  return (
    subject.length > 0 &&
    (isAsked || SUBJECTS.has(subject[0]?.text ?? '')) &&
    subject.every((word) => OBJECTS.has(tagOf(word))) &&
    !OWNING.has(last) &&
    last !== 'Adjective'
  );
}

const isParticiple = ({ text, tags }: Word) =>
  tags.has('PastTense') || /^(?:been|come|done|gone|had|hit|put|read|\w{3,}ed)$/.test(text);

function signsOf(words: readonly Word[], at: number): string[] {
  const tag = (offset: number) => tagOf(words[at + offset]);
  const text = (offset: number) => {
    const word = words[at + offset];
    if (!word) return END;
    return NEIGHBOURS.has(word.text) ? word.text : '-';
  };
  const [own, before, after] = [tag(0), tag(-1), tag(1)];
  const ending = words[at]?.text.match(/(?:ing|ed|ly|s)$/)?.[0] ?? '';
  return [
    '',
    `tag ${own}`,
    `before ${before}`,
    `after ${after}`,
    `between ${before} ${after}`,
    `behind ${before} ${own}`,
    `ahead ${own} ${after}`,
    `two before ${tag(-2)} ${before}`,
    `two after ${after} ${tag(2)}`,
    `word before ${text(-1)}`,
    `word after ${text(1)}`,
    `word before ${text(-1)} ${own}`,
    `word after ${text(1)} ${own}`,
    `second word before ${text(-2)}`,
    `ending ${ending} ${own}`,
  ];
}
