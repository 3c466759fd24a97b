// Which sense of a word comes first in a line.
import type { EnglishEntry } from './englishDictionary';
import type { Likenesses } from './exampleLines';
import { type Call, callOf, callOfPhrase } from './neighbours';
import senseWeights from './senseWeights.generated.json';
import type { Kind } from './taggedWord';
import { withoutTimes } from './verbParticles';
import { TRUST, taggedKind, type WordUse } from './wordUse';
import weights from './wordUse.generated.json';

const KINDS: Readonly<Record<string, Kind>> = {
  'n.': 'n',
  'v.': 'v',
  'vt.': 'v',
  'vi.': 'v',
  'adj.': 'a',
  'adv.': 'r',
};

/** Words of these parts of speech are few, and the tagger knows them. */
const TAGS: Readonly<Record<string, readonly string[]>> = {
  'prep.': ['Preposition'],
  'conj.': ['Conjunction'],
  'pron.': ['Pronoun', 'Determiner'],
  'art.': ['Determiner'],
  'aux.': ['Auxiliary', 'Modal'],
  'num.': ['Value'],
  'int.': ['Expression'],
};

/** A name has a line of its own. */
const NAME = /（人名）$/;
const NAME_TAGS = ['Person', 'FirstName', 'LastName'];
const PAST = /的过去(?:式|分词)）/;
/** `（move on）继续前进` */
const IN_PHRASE = /^（[a-z]/;

const weightOf = (sign: string): number => (weights as Readonly<Record<string, number>>)[sign] ?? 0;

/** "n. 队" → its mark and its glosses. */
const partsOf = (sense: string): readonly [mark: string, glosses: string] => {
  const end = sense.indexOf(' ');
  return [sense.slice(0, end), sense.slice(end + 1)];
};

export const kindOf = (sense: string): Kind | undefined =>
  NAME.test(sense) ? undefined : KINDS[partsOf(sense)[0]];

/** Children, phenomena. What else is irregular belongs to a verb: nobody's "drew" is a draw. */
const PLURAL = /(?:[ai]|ae|children|ee(?:t|th|se)|ice|men|oxen|pence|people)$/;

/** Whether the word, an inflected form, can have the sense: "raining" is no rain. */
export function canBeFormOf(sense: string, form: string, { tags }: WordUse): boolean {
  const kind = kindOf(sense);
  if (PAST.test(sense)) return false;
  // "The trip's on Friday."
  if (/['’]s$/.test(form)) return kind !== 'v' && kind !== 'a' && kind !== 'r';
  if (/(?:ing|ed)$/.test(form) || tags.has('PastTense')) return kind === 'v';
  if (form.endsWith('s')) return kind === 'n' || kind === 'v';
  if (/(?:er|est)$/.test(form)) return kind === 'a' || kind === 'r';
  return kind === (PLURAL.test(form) ? 'n' : 'v');
}

/** What stands alone is what it usually is. */
const frameOf = ({ isCall, certain }: WordUse, kind: Kind, place: number): number => {
  if (isCall) return place === 0 ? 5 : 0;
  return kind === certain ? 7 : 0;
};

/** How well each sense fits, given in the order of how common they are. */
export function scoreSenses(senses: readonly string[], use: WordUse): readonly number[] {
  const isTagged = (tags: readonly string[] = []) => tags.some((tag) => use.tags.has(tag));
  const tagged = taggedKind(use.tags);
  const weighed = senses.map((sense, place) => {
    const kind = kindOf(sense);
    if (!kind) return Number.NEGATIVE_INFINITY;
    const common = weightOf(`place ${Math.min(place, 3)}`) + (kind === tagged ? TRUST : 0);
    return use.signs.reduce((sum, sign) => sum + weightOf(`${kind} ${sign}`), common);
  });
  const best = Math.max(...weighed);
  const hasVerb = senses.some((sense) => kindOf(sense) === 'v');
  const hasPast = senses.some((sense) => PAST.test(sense));
  // "Any" alone is a pronoun, but an adjective in "any day".
  const hasThing = use.tags.has('Determiner') && use.isBeforeThing;
  const isQuality = use.isFirstOfAdjectives && senses.some((sense) => kindOf(sense) === 'a');
  const frame: WordUse = isQuality ? { ...use, isCall: false, certain: 'a' } : use;
  // "The curtain rose" is no rose, and "sat and read" no good read, whatever the tagger says.
  const isMistaken =
    use.isPast && !['PastTense', 'Participle', 'Adjective'].some((tag) => use.tags.has(tag));
  return senses.map((sense, place) => {
    if (NAME.test(sense)) return use.isCapital && isTagged(NAME_TAGS) ? 9 : -9;
    const kind = kindOf(sense);
    if (kind === 'a' && hasThing) return 9;
    if (!kind) {
      const [mark] = partsOf(sense);
      if (mark === 'prep.' && use.path) return use.path === 'leads' ? 8 : -1 - place;
      const isWhole = mark !== 'prep.' || use.hasObject;
      const isSure =
        (mark === 'int.' && use.isCall) ||
        (mark === 'prep.' && use.isBeforeDeterminer && !(tagged === 'v' && hasVerb));
      return isSure || (isTagged(TAGS[mark]) && isWhole) ? 8 : -1 - place;
    }
    const isOtherTense =
      kind === 'v' &&
      hasPast &&
      PAST.test(sense) !== use.isPast &&
      !IN_PHRASE.test(partsOf(sense)[1]);
    const tense = isOtherTense ? -3 : isMistaken && PAST.test(sense) ? 4 : 0;
    return (weighed[place] ?? 0) - best + tense + frameOf(frame, kind, place);
  });
}

const MOST_GLOSSES = 5;

/** How much neighbours and examples say about the part of speech. */
const PROOF = 9;
const EXAMPLES = 4;
/** A phrase that stands in the line says more than what its verb means alone. */
const PHRASE = 4;

/** "留下（leave 的过去式）" */
const FORM_NOTE = /（[a-z]+ 的(?:过去式|过去分词|现在分词)）$/;

/** Each once, and with its note: 留下 needn't stand beside 留下（leave 的过去式）. */
function withoutDoubles(glosses: readonly string[]): readonly string[] {
  const noted = new Map(
    glosses
      .filter((each) => FORM_NOTE.test(each))
      .map((each) => [each.replace(FORM_NOTE, ''), each]),
  );
  // 使（处于） is 使处于, and （drive by）推动 is 推动.
  const spoken = (gloss: string) => gloss.replace(/^（[a-z' ]+）|[（）]/g, '');
  const all = glosses.map((each) => noted.get(each) ?? each);
  return all.filter((each, at) => all.findIndex((one) => spoken(one) === spoken(each)) === at);
}

/** The line that a sense belongs to: of the two nouns "lead" one is the metal. */
function placeOf({ t }: EnglishEntry, sense: string, ownPast: number): number {
  const [mark, glosses] = partsOf(sense);
  if (ownPast >= 0 && KINDS[mark] === 'v') return ownPast;
  const isAlike = (line: string) => {
    const [own] = partsOf(line);
    return !NAME.test(line) && (KINDS[own] ?? own) === (KINDS[mark] ?? mark);
  };
  const isSaid = (line: string) =>
    glosses.split('；').some((gloss) => partsOf(line)[1].split('；').includes(gloss));
  const said = t.findIndex((line) => isAlike(line) && isSaid(line));
  return said < 0 ? t.findIndex(isAlike) : said;
}

/** A gloss with what speaks for it in a line. */
interface Candidate extends Call {
  /** The line of the entry that it belongs to. */
  readonly place: number;
  readonly gloss: string;
  /** How common it is among the glosses of its line; what only neighbours call for is common there. */
  readonly rank: number;
  /** How rare the sense is among those of its part of speech, and how much the line is like its examples. */
  readonly likeness?: readonly [rarity: number, share: number];
  /** The sense of those examples. */
  readonly sense?: string;
}

/** From this place on senses are equally rare. */
const RAREST = 4;

const glossesIn = (text: string) => text.split('；');
const haveCommon = (a: string, b: string) =>
  glossesIn(a).some((gloss) => glossesIn(b).includes(gloss));

const bare = (gloss: string) => gloss.replace(/（.*?）|[的地得]/g, '');
const isAlike = (a: string, b: string) => [...bare(a)].some((hanzi) => bare(b).includes(hanzi));

/** All that the word may mean, with what speaks for each. */
export function findCandidates(
  word: string,
  entry: EnglishEntry,
  use: WordUse,
  likenesses: Likenesses,
): readonly Candidate[] {
  const ranks = new Map<Kind | undefined, number>();
  const inPhrases = { ...use, around: withoutTimes(use.around, word) };
  // "She read the letter": all that "read" means has its past too.
  const ownPast = use.isPast
    ? entry.t.findIndex((line) => line.includes(`（${word} 的过去式`))
    : -1;
  const called = Object.entries(entry.h ?? {}).flatMap(([sense, neighbours]) => {
    const [mark, gloss] = partsOf(sense);
    const call = callOf(neighbours, IN_PHRASE.test(gloss) ? inPhrases : use, KINDS[mark]);
    const place = placeOf(entry, sense, ownPast);
    return call.fit > 0 ? { place, gloss, rank: 0, ...call } : [];
  });
  const written = entry.t.flatMap((sense, place) =>
    glossesIn(partsOf(sense)[1]).map((gloss, rank) => ({
      place,
      gloss,
      rank,
      ...callOfPhrase(gloss, word, inPhrases),
    })),
  );
  const all: Candidate[] = [...called, ...written];
  const known = Array.from(likenesses, ([sense, share]) => {
    const place = ranks.get(kindOf(sense)) ?? 0;
    ranks.set(kindOf(sense), place + 1);
    return { sense, likeness: [Math.min(place, RAREST), share] as const };
  });
  for (const { sense, likeness } of known) {
    const gloss = partsOf(sense)[1];
    const [, share] = likeness;
    const place = placeOf(entry, sense, ownPast);
    const isSame = (each: Candidate) => each.place === place && haveCommon(each.gloss, gloss);
    const rank = written.find(isSame)?.rank ?? MOST_GLOSSES;
    const same = all.filter(isSame);
    for (const each of same) {
      // "没电；熄火" has the examples of both: those that the line is like count.
      const [, before] = each.likeness ?? [];
      if (before === undefined || before < share)
        all[all.indexOf(each)] = { ...each, rank, likeness, sense };
    }
    if (same.length === 0) all.push({ place, gloss, rank, fit: 0, proof: 0, likeness, sense });
  }
  // Other glosses without examples are rare, or another word for one that has them: 读 of 阅读.
  const rare = [RAREST, 0] as const;
  return all.map((each) => {
    if (each.fit > 0 || each.likeness) return each;
    const same = known.find(
      ({ sense }) => placeOf(entry, sense, ownPast) === each.place && isAlike(sense, each.gloss),
    );
    return { ...each, likeness: same?.likeness ?? rare };
  });
}

/** What speaks for a gloss among those of its part of speech, in the order of its weights. */
export const evidenceOf = ({
  fit,
  proof,
  rank,
  likeness = [0, 0],
}: Candidate): readonly number[] => [
  ...[0, 1, 1.5, 2, 3].map((least) => Number(fit > least)),
  proof,
  Math.log(1 + rank),
  ...likeness,
];

/** Puts first what the word means in its line, and says it that way. */
export function orderSenses(
  word: string,
  entry: EnglishEntry,
  scores: readonly number[],
  use: WordUse,
  likenesses: Likenesses = new Map(),
): { readonly entry: EnglishEntry; readonly score: number } {
  const weigh = (candidate: Candidate) =>
    evidenceOf(candidate).reduce(
      (sum, value, at) => sum + value * (senseWeights[at] ?? 0),
      candidate.fit > 0 && IN_PHRASE.test(candidate.gloss) ? PHRASE : 0,
    );
  const candidates = findCandidates(word, entry, use, likenesses).map((each) => ({
    ...each,
    total: weigh(each),
  }));
  const shares = new Map<Kind | undefined, number>();
  for (const [sense, share] of likenesses) {
    const kind = kindOf(sense);
    shares.set(kind, (shares.get(kind) ?? 0) + share);
  }
  const most = Math.max(0, ...shares.values());
  const senses = entry.t.map((sense, place) => {
    const [mark, text] = partsOf(sense);
    const written = new Set(glossesIn(text));
    const own = candidates.filter((each) => each.place === place);
    const best = own.reduce((a, b) => (b.total > a.total ? b : a));
    const others = own
      .filter((each) => each.fit > 0 || written.has(each.gloss))
      .sort((a, b) => b.fit - a.fit || a.rank - b.rank);
    const shown = withoutDoubles([best, ...others].flatMap(({ gloss }) => glossesIn(gloss)));
    // Grammar tells the part of speech more than neighbours and examples do.
    const proof = Math.max(...own.map((each) => each.proof));
    const fit = Math.max(0, ...own.map((each) => each.fit));
    return {
      sense: `${mark} ${shown.slice(0, MOST_GLOSSES).join('；')}`,
      pronunciation: entry.ps?.[place] ?? entry.p,
      score:
        (scores[place] ?? 0) +
        (proof > 0 ? PROOF + proof : Math.min(fit, 2)) +
        EXAMPLES * ((shares.get(kindOf(sense)) ?? 0) - most),
    };
  });
  senses.sort((a, b) => b.score - a.score);
  const [{ pronunciation: p, score } = { pronunciation: undefined, score: 0 }] = senses;
  const t = senses.map(({ sense }) => sense);
  return { entry: { ...entry, t, ...(p !== undefined && { p }) }, score };
}
