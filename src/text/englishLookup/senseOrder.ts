// Which sense of a word comes first in a line.
import type { EnglishEntry } from './dictionary';
import { type Kind, TRUST, taggedKind, type WordUse } from './wordUse';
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

const NAME = /（人名）$/;
const NAME_TAGS = ['Person', 'FirstName', 'LastName'];
const PAST = /的过去(?:式|分词)）/;

const weightOf = (sign: string): number => (weights as Readonly<Record<string, number>>)[sign] ?? 0;

const kindOf = (sense: string): Kind | undefined =>
  NAME.test(sense) ? undefined : KINDS[sense.slice(0, sense.indexOf(' '))];

/** Whether the word, an inflected form, can have the sense: "raining" is no rain. */
export function canBeFormOf(sense: string, form: string, { tags }: WordUse): boolean {
  const kind = kindOf(sense);
  if (/(?:ing|ed)$/.test(form) || tags.has('PastTense')) return kind === 'v';
  if (form.endsWith('s')) return kind === 'n' || kind === 'v';
  return /(?:er|est)$/.test(form) ? kind === 'a' || kind === 'r' : kind === 'n' || kind === 'v';
}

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
  const hasPast = senses.some((sense) => PAST.test(sense));
  return senses.map((sense, place) => {
    if (NAME.test(sense)) return isTagged(NAME_TAGS) ? 9 : -9;
    const kind = kindOf(sense);
    if (!kind) {
      const mark = sense.slice(0, sense.indexOf(' '));
      const isWhole = mark !== 'prep.' || use.hasObject;
      return isTagged(TAGS[mark]) && isWhole ? 5 : -1 - place;
    }
    const isOtherTense = kind === 'v' && hasPast && PAST.test(sense) !== use.isPast;
    return (weighed[place] ?? 0) - best - (isOtherTense ? 2 : 0);
  });
}

/** "be" stands for each of its forms, * for up to three words. */
const WILDCARDS: Readonly<Record<string, string>> = {
  be: "(?:\\S+'(?:m|re|s)|am|is|are|was|were|been?|being|get|gets|got|getting)",
  '*': "[\\w']+(?: [\\w']+){0,2}",
};

/** Whether the neighbours of the word, written ~, stand in the line. */
const isAround = (neighbours: string, { around }: WordUse) =>
  new RegExp(
    ` ${neighbours
      .split(' ')
      .map((word) => WILDCARDS[word] ?? word.replace(/[.?+^$[\]\\(){}|]/g, '\\$&'))
      .join(' ')} `,
  ).test(around);

/** The neighbours that call for a gloss: "（figure out）弄明白" is what "figure" means before "out". */
function callsFor(gloss: string, word: string, { h = {} }: EnglishEntry): readonly string[] {
  const written = gloss.match(/^（([a-z ']+)）/)?.[1]?.split(' ') ?? [];
  if (!written.includes(word)) return h[gloss] ?? [];
  const phrase = written.map((each) => (each === word ? '~' : each)).join(' ');
  return [phrase, phrase.replace(/~ (?=\w+$)/, '~ * ')];
}

/** Puts first what the word means in its line, and says it that way. */
export function orderSenses(
  word: string,
  entry: EnglishEntry,
  scores: readonly number[],
  use: WordUse,
): EnglishEntry {
  const senses = entry.t.map((sense, place) => {
    const [mark = '', ...rest] = sense.split(' ');
    const glosses = rest.join(' ').split('；');
    const called = glosses
      .map((gloss) => ({
        gloss,
        // "I'm used to it" is more than "used to".
        length: Math.max(
          0,
          ...callsFor(gloss, word, entry)
            .filter((neighbours) => isAround(neighbours, use))
            .map((neighbours) => neighbours.split(' ').length),
        ),
      }))
      .filter(({ length }) => length > 0)
      .sort((a, b) => b.length - a.length)
      .map(({ gloss }) => gloss);
    const others = glosses.filter((gloss) => !called.includes(gloss));
    return {
      sense: `${mark} ${[...called, ...others].join('；')}`,
      pronunciation: entry.ps?.[place] ?? entry.p,
      score: (scores[place] ?? 0) + (called.length > 0 ? 6 : 0),
    };
  });
  senses.sort((a, b) => b.score - a.score);
  const p = senses[0]?.pronunciation;
  return { ...entry, t: senses.map(({ sense }) => sense), ...(p !== undefined && { p }) };
}
