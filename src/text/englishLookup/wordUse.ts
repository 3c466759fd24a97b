// How a word is used in its line. Loads the tagger, which is large.
import { NO_TAGS, readSentences, type Tags } from '../englishTagger';
import { straightQuotes } from './words';

/** Noun, verb, adjective, adverb. */
export type Kind = 'n' | 'v' | 'a' | 'r';

/** The tags that matter, the telling ones first. */
const TAGS = [
  'Auxiliary',
  'Modal',
  'Copula',
  'Gerund',
  'PastTense',
  'Verb',
  'Adjective',
  'Adverb',
  'Particle',
  'Preposition',
  'Conjunction',
  'Expression',
  'Possessive',
  'Pronoun',
  'Determiner',
  'Plural',
  'ProperNoun',
  'Noun',
  'Value',
];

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

interface Word {
  readonly text: string;
  readonly tags: Tags;
}

/** What a line tells about one of its words. */
export interface WordUse {
  /** By them the part of speech is weighed. */
  readonly signs: readonly string[];
  readonly tags: Tags;
  /** What the frame around the word leaves no doubt about, whatever the tagger says. */
  readonly certain: Kind | undefined;
  /** It stands alone between marks: "Cheers, mate!", "…, right?" */
  readonly isCall: boolean;
  /** A determiner follows, before which no adjective stands: "round the corner". */
  readonly isBeforeDeterminer: boolean;
  /** What follows may be what a preposition needs: down the road, but down there. */
  readonly hasObject: boolean;
  /** "He lay": what looks like the present can't be it. */
  readonly isPast: boolean;
  /** The line in small letters, with ~ for the word and | where a mark stands. */
  readonly around: string;
  readonly isCapital: boolean;
}

const END = 'END';

export function wordUseIn(text: string, start: number): WordUse | undefined {
  const sentence = readSentences(text).find((terms) => (terms.at(-1)?.end ?? 0) > start);
  const words =
    sentence
      ?.filter((term) => term.end > term.start)
      .map(({ start, end, tags }) => {
        const word = straightQuotes(text.slice(start, end).toLowerCase());
        return { start, end, text: word, tags: INDEFINITE.test(word) ? PRONOUN : tags };
      }) ?? [];
  const at = words.findIndex(({ end }) => end > start);
  const word = words[at];
  if (!word) return undefined;
  const { end: clauseStart = 0 } = words[at - 1] ?? {};
  // Before and behind a mark stands something else.
  const isMarked = (place: number) =>
    !/^\s+$/.test(text.slice(words[place]?.end, words[place + 1]?.start));
  const first = words.findLastIndex((_, place) => place < at && isMarked(place)) + 1;
  const near = words.slice(first, isMarked(at) ? at + 1 : undefined);
  const isOpening = /[;:—–…]/.test(text.slice(clauseStart, word.start));
  const clause = isOpening ? words.slice(at) : words;
  return {
    signs: signsOf(clause, clause.indexOf(word)),
    tags: word.tags,
    certain: certainKind(near, at - first),
    isCall:
      (clause[0] === word && /^\s*[,.!?…]/.test(text.slice(word.end))) ||
      (/,\s*$/.test(text.slice(0, word.start)) && /^\s*\?/.test(text.slice(word.end))),
    isBeforeDeterminer: ['Determiner', 'Possessive'].includes(tagOf(near[at - first + 1])),
    hasObject: OBJECTS.has(tagOf(near[at - first + 1])),
    isPast: isPast(words, at),
    around: ` ${words
      .map((each, place) => `${each === word ? '~' : each.text}${isMarked(place) ? ' |' : ''}`)
      .join(' ')} `,
    isCapital: /^\p{Lu}/u.test(text.slice(word.start)),
  };
}

/** Everything, nobody. */
const INDEFINITE = /^(?:every|some|any|no)(?:thing|body|one)$/;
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

function tagOf(word: Word | undefined): string {
  if (!word) return END;
  if (/^t?here$/.test(word.text)) return 'Adverb';
  return TAGS.find((tag) => word.tags.has(tag)) ?? '-';
}

const listOf = (words: string) => new Set(words.split(' '));
const ARTICLES = listOf('a an the my your his our their its every each another');
const BE = listOf(
  "am is are was were be been being i'm you're he's she's it's we're they're that's " +
    'get gets got getting',
);
const HAVE = listOf("have has had having i've you've we've they've");
const LINKING = listOf(
  'look looks looked sound sounds sounded feel feels felt smell smells smelled taste tastes ' +
    'tasted seem seems seemed',
);
const OBJECT_WORDS = listOf('it me him them us');
/** Verbs that are the same in the past. */
const UNCHANGED = listOf(
  'beat bet burst cast cost cut hit hurt let put quit read set shut split spread upset',
);
const NOMINAL = listOf('Noun Plural ProperNoun Adjective Value Gerund');

const IT = listOf('i you he she it we they this that these those');
const DO = listOf("do does did don't doesn't didn't");
const QUESTION = /^(?:how|much|many|often|long|far|what|where|when|why|who|which|time)$/;

/** "How much does this jacket cost?": the first verb behind the one that asks. */
function isVerbOfQuestion(words: readonly Word[], at: number): boolean {
  const start = words.findLastIndex(({ text }, place) => place < at && DO.has(text));
  const isAsking = start === 0 || QUESTION.test(words[start - 1]?.text ?? '');
  const subject = words.slice(start + 1, at);
  return (
    start >= 0 &&
    isAsking &&
    subject.length > 0 &&
    !['Determiner', 'Possessive', 'Adjective'].includes(tagOf(subject.at(-1))) &&
    subject.every(({ tags }) => !tags.has('Verb')) &&
    !NOMINAL.has(tagOf(words[at + 1]).replace('Value', ''))
  );
}

function certainKind(words: readonly Word[], at: number): Kind | undefined {
  const textAt = (place: number) => words[place]?.text ?? '';
  const { tags = NO_TAGS, text = '' } = words[at] ?? {};
  const [before, after] = [tagOf(words[at - 1]), tagOf(words[at + 1])];
  // "The remote", "a tiny flat", "my driving test".
  const isCompound =
    /ing$/.test(textAt(at - 1)) &&
    tags.has('Noun') &&
    !/(?:s|ed)$/.test(text) &&
    !UNCHANGED.has(text);
  const article = before === 'Adjective' || isCompound ? at - 2 : at - 1;
  if (ARTICLES.has(textAt(article))) return NOMINAL.has(after) ? undefined : 'n';
  if (HAVE.has(textAt(at - 1)) && UNCHANGED.has(text)) return 'v';
  // "I'm so broke" is no verb.
  const verb = before === 'Adverb' ? at - 2 : at - 1;
  if (BE.has(textAt(verb)) && (tags.has('PastTense') || tags.has('Participle'))) return 'a';
  if (OBJECT_WORDS.has(textAt(at + 1)) && !BE.has(textAt(verb))) return 'v';
  const isQuality = tags.has('Adverb') || tags.has('Adjective');
  // "It looks great", but "it looks great value".
  if (LINKING.has(textAt(at - 1)) && isQuality && !NOMINAL.has(after)) return 'a';
  // Oil prices rose.
  const isPast = words[at + 2]?.tags.has('PastTense') ?? false;
  if (at === 0 && after === 'Plural' && isPast) return 'n';
  // Turn to page ten.
  if (before === 'Preposition' && after === 'Value' && !NOMINAL.has(tagOf(words[at + 2])))
    return 'n';
  // Is this safe?
  const isEnd = at > 1 && at === words.length - 1;
  if (isEnd && at < 4 && BE.has(textAt(0)) && IT.has(textAt(at - 1))) return 'a';
  if (isVerbOfQuestion(words, at)) return 'v';
  const isAsked = /^(?:what|which)$/.test(textAt(at - 1));
  return isAsked && ['Verb', 'Auxiliary', 'Modal', 'Copula'].includes(after) ? 'n' : undefined;
}

const THIRD_PERSON = new Set(['he', 'she', 'it', 'who', 'that']);

function isPast(words: readonly Word[], at: number): boolean {
  const { text = '', tags = NO_TAGS } = words[at] ?? {};
  if (tags.has('PastTense') || tags.has('Participle')) return true;
  const before = words[at - 1];
  const isOne = before && (THIRD_PERSON.has(before.text) || before.tags.has('Singular'));
  return Boolean(isOne) && tags.has('Verb') && !text.endsWith('s') && !tags.has('Auxiliary');
}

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
