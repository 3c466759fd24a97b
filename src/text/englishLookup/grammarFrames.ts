// Frames in which a word can be one part of speech only.
import { NO_TAGS, type Tags } from '../englishTagger';
import { type Kind, tagOf, type Word } from './taggedWord';

const listOf = (words: string) => new Set(words.split(' '));
const ARTICLES = listOf('a an the my your his our their its every each another');
const BE = listOf(
  "am is are was were be been being i'm you're he's she's it's we're they're that's " +
    "isn't aren't wasn't weren't get gets got getting",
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
const OWNING = listOf('Determiner Possessive');
/** They are words of their own too: the curtain rose, but no rose of curtains. */
export const PASTS = listOf(
  'bit bore broke fell felt found lay left lit rose saw shot spoke wound',
);
const NOMINAL = listOf('Noun Plural ProperNoun Adjective Value Gerund');

const IT = listOf('i you he she it we they this that these those');
const DO = listOf("do does did don't doesn't didn't");
const HELPERS = listOf(
  "do does did don't doesn't didn't can could will would should must may might let make made " +
    'have help helped see saw watch watched hear heard feel felt',
);
const KEEPS = listOf('keep keeps kept keeping stop stops stopped quit');
const CAUSES = listOf('make makes made making let lets letting help helps helped helping watched');
/** "Send the steak back." */
const PARTICLES = listOf('away back down home in off on out over round up');
const VERBS = listOf('Verb Auxiliary Modal Copula');
const FINITE = listOf('Verb Auxiliary Modal Copula PastTense');
const QUESTION = /^(?:how|much|many|often|long|far|what|where|when|why|who|which|time)$/;

/** A word among its neighbours, which are counted from it. */
interface Place {
  readonly words: readonly Word[];
  readonly at: number;
  readonly text: string;
  readonly tags: Tags;
  readonly textAt: (offset: number) => string;
  readonly tagAt: (offset: number) => string;
}

/** "How much does this jacket cost?": the first verb behind the one that asks. */
function isVerbOfQuestion({ words, at, tagAt }: Place): boolean {
  const start = words.findLastIndex(({ text }, place) => place < at && DO.has(text));
  const isAsking = start === 0 || QUESTION.test(words[start - 1]?.text ?? '');
  const subject = words.slice(start + 1, at);
  return (
    start >= 0 &&
    isAsking &&
    subject.length > 0 &&
    !['Determiner', 'Possessive', 'Adjective'].includes(tagAt(-1)) &&
    subject.every(({ tags }) => !tags.has('Verb')) &&
    !NOMINAL.has(tagAt(1).replace('Value', ''))
  );
}

/** "My driving test", "the arts programme": one thing can't test, and arts are named for it. */
function isCompound({ words, at, text, tags, textAt, tagAt }: Place): boolean {
  if (/(?:s|ed)$/.test(text) || UNCHANGED.has(text) || PASTS.has(text)) return false;
  if (PARTICLES.has(text)) return false;
  if (tags.has('PastTense') || tags.has('Date')) return false;
  // "The data fit the model."
  if (tags.has('Verb') && OWNING.has(tagAt(1))) return false;
  if (/ing$/.test(textAt(-1))) return tags.has('Noun');
  const isNamed = /^(?:arts|sports|news|sales)$/.test(textAt(-1));
  const isOne = tagAt(-1) === 'Noun' && words[at - 1]?.tags.has('Singular') === true;
  const isHelped = words.slice(0, at).some((each) => HELPERS.has(each.text));
  return (isNamed || isOne) && (tags.has('Noun') || tags.has('Verb')) && !isHelped;
}

const OPENING = /^(?:although|because|if|once|though|unless|until|when(?:ever)?|while)$/;
const TELLING = /^(?:(?:believe|know|mean|say|think)s?|believed|knew|said|thought)$/;
const GOALS = listOf(
  'bed camp church class court hell hospital lunch market press school sea sleep town war work',
);
const PARTICIPLES = listOf('become come overcome run');

/**
 * "When pressure drops", "iron rusts when …", "the firm faces a fine": nothing else can be their verb.
 * But lines end anywhere: "when the green lights", "if police officers in the area".
 */
function isVerbOfClause({ words, at, textAt, tagAt }: Place, offset = 0): boolean {
  const hasArticle = ARTICLES.has(textAt(offset - 2));
  const start = at + offset - (hasArticle ? 2 : 1);
  const next = textAt(offset + 1);
  const isOpened =
    OPENING.test(words[start - 1]?.text ?? '') &&
    /^(?:Adverb|END)$/.test(tagAt(offset + 1)) &&
    !(hasArticle && tagAt(offset - 1) === 'Adjective');
  const isFirst =
    start === 0 && (hasArticle ? ARTICLES.has(next) && next !== 'the' : OPENING.test(next));
  const rest = words.slice(at + offset + 1);
  const end = rest.findIndex(({ text }) => OPENING.test(text));
  return (
    (isOpened || isFirst) &&
    /^(?:Plural|Verb)$/.test(tagAt(offset)) &&
    textAt(offset).endsWith('s') &&
    /^(?:Adjective|Noun|Verb)$/.test(tagAt(offset - 1)) &&
    !rest.slice(0, end < 0 ? undefined : end).some((word) => FINITE.has(tagOf(word)))
  );
}

/** But "the firm cut its forecast." */
const isAfterArticle = (place: Place) =>
  !(UNCHANGED.has(place.text) && OWNING.has(place.tagAt(1))) &&
  ARTICLES.has(
    place.textAt(
      /^(?:Adjective|Value|PastTense)$/.test(place.tagAt(-1)) || isCompound(place) ? -2 : -1,
    ),
  );

/** "The remote house", "a stable set of rules", but "the patient put it down". */
const isBeforeThing = ({ textAt, tagAt }: Place) =>
  UNCHANGED.has(textAt(1)) ? textAt(2) === 'of' : NOMINAL.has(tagAt(1));

/** Where the verb stands that an adverb may follow: "I'm so broke". */
const verbBefore = ({ textAt, tagAt }: Place) =>
  textAt(tagAt(-1) === 'Adverb' || textAt(-1) === 'not' ? -2 : -1);

/** Before "to" they call for something to do. */
const URGES = listOf(
  'able afraid allowed ask asked begged decided forced how need needed needs ordered refused ' +
    'supposed told tried try trying want wanted wants',
);
const ASKING = listOf(
  'ask asked asking asks beg begged begging expect expected force forced need needed order ordered ' +
    'tell telling tells told want wanted wants',
);
const PERSONS = listOf('me you him her us them everybody everyone');

/** "Told us to leave", "trying to sleep", but "asked him to lunch", "asked the way to work". */
function isUrged({ text, textAt, tagAt }: Place): boolean {
  if (textAt(-1) !== 'to') return false;
  if (URGES.has(textAt(-2))) return true;
  if (OWNING.has(tagAt(-3))) return ASKING.has(textAt(-4)) && !GOALS.has(text);
  const isPerson = PERSONS.has(textAt(-2)) || tagAt(-2) === 'ProperNoun';
  return isPerson && ASKING.has(textAt(-3)) && !/^(?:lunch|tea)$/.test(text);
}

/** The first that fits tells the part of speech. */
const FRAMES: readonly (readonly [Kind | undefined, (place: Place) => boolean])[] = [
  ['v', isUrged],
  ['v', isVerbOfClause],
  ['n', (place) => isVerbOfClause(place, 1)],
  // "The remote", "a tiny flat", but "the remote house", "the original cast of the show".
  [undefined, (place) => isAfterArticle(place) && isBeforeThing(place)],
  ['n', isAfterArticle],
  // "Summer break starts", "gas prices rise."
  [
    'n',
    ({ at, tags, tagAt }) =>
      at === 1 &&
      tagAt(-1) === 'Noun' &&
      FINITE.has(tagAt(1)) &&
      !['PastTense', 'Auxiliary', 'Modal', 'Copula', 'Adverb'].some((tag) => tags.has(tag)),
  ],
  // "When pressure drops", "if police officers come", "I thought help was coming", but "when cut".
  [
    'n',
    ({ text, tags, tagAt, textAt }) =>
      (OPENING.test(textAt(-1)) ||
        (TELLING.test(textAt(-1)) && (tagAt(1) === 'Plural' || FINITE.has(tagAt(1))))) &&
      tagAt(0) === 'Verb' &&
      tags.has('Infinitive') &&
      ![UNCHANGED, PASTS, PARTICIPLES].some((all) => all.has(text)),
  ],
  // "Heat causes pain", "light hits the eye."
  [
    'n',
    ({ at, tagAt, textAt }) =>
      at === 0 &&
      /^(?:Adjective|Verb)$/.test(tagAt(0)) &&
      tagAt(1) === 'Verb' &&
      /\w{2}[^s]s$/.test(textAt(1)),
  ],
  // "The most fleeting of all."
  [
    'r',
    ({ text, tagAt }) => /^(?:more|most)$/.test(text) && /^(?:Gerund|PastTense)$/.test(tagAt(1)),
  ],
  // "When it was hit."
  [
    'v',
    (place) => /^(?:beat|cast|cut|hit|put|spread)$/.test(place.text) && BE.has(verbBefore(place)),
  ],
  // "It is pretty cold."
  [
    'r',
    ({ text, textAt, tagAt }) =>
      text === 'pretty' && BE.has(textAt(-1)) && /^(?:Adjective|Adverb|Noun)$/.test(tagAt(1)),
  ],
  // "All we can do is wait."
  [
    'v',
    ({ tags, textAt }) =>
      /^(?:is|was)$/.test(textAt(-1)) &&
      /^d(?:o|oes|id)$/.test(textAt(-2)) &&
      !tags.has('Adjective'),
  ],
  // "Too thick to saw", "going to move", but "going to bed".
  [
    'v',
    ({ text, tags, textAt }) =>
      textAt(-1) === 'to' &&
      tags.has('Verb') &&
      (textAt(-3) === 'too' || (textAt(-2) === 'going' && !GOALS.has(text))),
  ],
  // "I'd kill for a coffee", but "you'd better".
  [
    'v',
    ({ text, tags, textAt }) =>
      /^(?:i|you|he|she|we|they|it)'d$/.test(textAt(-1)) &&
      !/^(?:best|better|rather)$/.test(text) &&
      (tags.has('Verb') || tags.has('Noun')) &&
      !tags.has('PastTense'),
  ],
  // "Made me tidy my room."
  ['v', ({ textAt }) => CAUSES.has(textAt(-2)) && OBJECT_WORDS.has(textAt(-1))],
  // "It keeps freezing."
  ['v', ({ text, textAt }) => text.endsWith('ing') && KEEPS.has(textAt(-1))],
  // "The ones who die", "it either works or not".
  [
    'v',
    ({ text, tags, textAt }) =>
      tags.has('Verb') &&
      !/(?:ed|ing)$/.test(text) &&
      (/^(?:that|whatever|which|who)$/.test(textAt(-1)) ||
        (/^(?:either|it|s?he)$/.test(textAt(-1)) && text.endsWith('s'))),
  ],
  // "Don't talk."
  ['v', ({ textAt }) => /^(?:don't|doesn't|didn't)$/.test(textAt(-1))],
  // "How much do these cost?"
  ['v', ({ text, tags }) => DO.has(text) && tags.has('Noun')],
  // "How perfect it is."
  ['a', ({ at, textAt }) => at === 1 && textAt(-1) === 'how' && IT.has(textAt(1))],
  // "I've cut it."
  ['v', ({ text, textAt }) => HAVE.has(textAt(-1)) && UNCHANGED.has(text)],
  // "I'm so broke" is no verb.
  [
    'a',
    (place) =>
      BE.has(verbBefore(place)) &&
      ['PastTense', 'Participle', 'Adjective'].some((tag) => place.tags.has(tag)),
  ],
  ['v', (place) => OBJECT_WORDS.has(place.textAt(1)) && !BE.has(verbBefore(place))],
  // "Start without me."
  [
    'v',
    ({ at, textAt, tagAt }) =>
      at === 0 && tagAt(1) === 'Preposition' && OBJECT_WORDS.has(textAt(2)),
  ],
  // "Salt the water."
  [
    'v',
    ({ at, text, tags, textAt, tagAt }) =>
      at === 0 &&
      OWNING.has(tagAt(1)) &&
      !text.includes("'") &&
      !textAt(1).startsWith('wh') &&
      (tags.has('Verb') || tags.has('Noun')) &&
      !['Plural', 'ProperNoun', 'Date', 'Pronoun'].some((tag) => tags.has(tag)),
  ],
  // "Peel and dice the potatoes."
  [
    'v',
    ({ at, tags, textAt, tagAt }) =>
      (tags.has('Noun') || tags.has('Verb')) &&
      ((textAt(-1) === 'and' && OWNING.has(tagAt(1))) ||
        (at === 0 && textAt(1) === 'and' && OWNING.has(tagAt(3)))),
  ],
  // "It looks great", "you look exhausted", but "it looks great value".
  [
    'a',
    (place) =>
      LINKING.has(verbBefore(place)) &&
      ['Adverb', 'Adjective', 'PastTense', 'Gerund'].some((tag) => place.tags.has(tag)) &&
      !NOMINAL.has(place.tagAt(1)),
  ],
  // "The bill's wrong."
  [
    'a',
    ({ words, at, tags, textAt }) =>
      textAt(-1).endsWith("'s") && at === words.length - 1 && tags.has('Adjective'),
  ],
  // "Food stocks are low."
  ['n', ({ text, textAt }) => text.endsWith('s') && /^(?:are|were)(?:n't)?$/.test(textAt(1))],
  // "Two suspects remain at large."
  [
    'n',
    ({ at, text, textAt }) =>
      at === 1 &&
      text.endsWith('s') &&
      /^(?:two|three|four|five|six|seven|eight|nine|ten|both|few|many|several)$/.test(textAt(-1)),
  ],
  // "Shares closed higher."
  ['n', ({ at, text, tagAt }) => at === 0 && text.endsWith('s') && tagAt(1) === 'PastTense'],
  // "Oil prices rose."
  [
    'n',
    ({ words, at, tagAt }) =>
      at === 0 && tagAt(1) === 'Plural' && words[2]?.tags.has('PastTense') === true,
  ],
  // "Turn to page ten."
  [
    'n',
    ({ tagAt }) => tagAt(-1) === 'Preposition' && tagAt(1) === 'Value' && !NOMINAL.has(tagAt(2)),
  ],
  // "Are you coming?", but "is it boring?"
  [
    'v',
    ({ words, at, text, textAt }) =>
      at === 2 &&
      at === words.length - 1 &&
      text.endsWith('ing') &&
      BE.has(textAt(-2)) &&
      /^(?:you|he|she|we|they)$/.test(textAt(-1)),
  ],
  // "Is this safe?"
  [
    'a',
    ({ words, at, textAt }) =>
      (at === 2 || at === 3) &&
      at === words.length - 1 &&
      BE.has(textAt(-at)) &&
      IT.has(textAt(-1)),
  ],
  ['v', isVerbOfQuestion],
  // "What time is it?", "what flavour ice cream?"
  [
    'n',
    ({ text, tags, textAt, tagAt }) =>
      /^(?:what|which)$/.test(textAt(-1)) &&
      (VERBS.has(tagAt(1)) || (tagAt(1) === 'Noun' && !/(?:s|ed)$/.test(text))) &&
      !tags.has('PastTense'),
  ],
];

/** What the frame around a word leaves no doubt about, whatever the tagger says. */
export function certainKind(words: readonly Word[], at: number): Kind | undefined {
  const { tags = NO_TAGS, text = '' } = words[at] ?? {};
  const place: Place = {
    words,
    at,
    text,
    tags,
    textAt: (offset) => words[at + offset]?.text ?? '',
    tagAt: (offset) => tagOf(words[at + offset]),
  };
  return FRAMES.find(([, fits]) => fits(place))?.[0];
}
