// Phrases as they are met in a text: the verb inflected, things in the plural, `one's` as `my`,
// `your` …, `somebody` as `me`, `you` …
import type { EnglishRow } from './ecdict';
import {
  inflect,
  isSpoken,
  type PartOfSpeech,
  readIrregular,
  readLines,
  regularForms,
  withPeople,
} from './englishWords';

const OWNERS = ['my', 'your', 'his', 'her', 'our', 'their'];
/** WordNet knows them as nouns: IT, the US. */
const UNCOUNTED = new Set(['it', 'us']);
const MOST_WORDS = 7;
const MOST_CHINESE = 2;
/** So many of the commonest words stand beside each other by chance: "on it" is no heavy drinking. */
const COMMONEST = 1000;

/** "Preferred", but "offered": what people say decides, and of a word that is in no list the plain form. */
const likelyForms = (forms: readonly string[]) =>
  forms.some(isSpoken) ? forms.filter(isSpoken) : forms.slice(-1);

type PartsOfSpeech = ReadonlyMap<string, ReadonlyMap<PartOfSpeech, number>>;

/** Our own phrases with their Chinese. */
export const readPhrases = () =>
  new Map(
    readLines('phrases.txt').map((line): [string, readonly string[]] => {
      const [, phrase = '', senses = ''] = line.match(/^([a-z' -]+) (\S+)$/) ?? [];
      return [phrase, senses.split('；')];
    }),
  );

/** The phrases of the English-Chinese dictionary that WordNet has too. */
function phrasesIn(
  rows: readonly EnglishRow[],
  partsOfSpeech: PartsOfSpeech,
  isKnown: (word: string) => boolean,
): Map<string, readonly string[]> {
  const phrases = new Map<string, readonly string[]>();
  const commonest = new Set(
    readLines('common.txt')
      .slice(0, COMMONEST)
      .map((line) => line.split(' ', 1)[0]),
  );
  for (const { word, senses, isSpecial } of rows) {
    const phrase = word.toLowerCase();
    const words = phrase.split(' ');
    const isPhrase = words.length > 1 && words.length <= MOST_WORDS && partsOfSpeech.has(phrase);
    // Latin is known to nobody.
    if (!isPhrase || isSpecial || phrases.has(phrase) || !words.every(isKnown)) continue;
    if (words.every((each) => commonest.has(each))) continue;
    const glosses = [...senses.values()].flat().slice(0, MOST_CHINESE);
    if (glosses.length > 0) phrases.set(phrase, glosses);
  }
  return phrases;
}

export function buildPhrases(
  rows: readonly EnglishRow[],
  partsOfSpeech: PartsOfSpeech,
  isKnown: (word: string) => boolean,
) {
  const irregular = readIrregular();
  const written = readPhrases();
  const entries: Record<string, readonly string[]> = {};
  const add = (phrase: string, senses: readonly string[]) => {
    if (!Object.hasOwn(entries, phrase)) entries[phrase] = senses;
  };

  function addInflected(phrase: string, senses: readonly string[]) {
    const [verb = '', ...rest] = phrase.split(' ');
    // Nobody ever "pocketed money" for a child.
    const isNoun = partsOfSpeech.get(phrase)?.has('v.') === false;
    if (isNoun || !partsOfSpeech.get(verb)?.has('v.')) return;
    const { thirdPerson, past, ing } = inflect(verb);
    const special = irregular.get(verb) ?? [];
    // "Showed" is as good as "shown", but "seed" is nothing that anybody did.
    const isPast = (form: string) => isSpoken(form) && !partsOfSpeech.get(form)?.has('n.');
    const pasts = special.length > 0 ? past.filter(isPast) : likelyForms(past);
    for (const form of [thirdPerson, ...special, ...pasts, ...likelyForms(ing)]) {
      add([form, ...rest].join(' '), senses);
    }
  }

  /** Credit cards, power banks, fields of study. */
  function addPlural(phrase: string, senses: readonly string[]) {
    const words = phrase.split(' ');
    const place = words[1] === 'of' ? 0 : words.length - 1;
    const thing = words[place] ?? '';
    if (UNCOUNTED.has(thing)) return;
    if (!partsOfSpeech.get(phrase)?.has('n.') && !isThing(thing)) return;
    const many = [...(irregular.get(thing) ?? []), ...regularForms(thing, new Set(['n.']))];
    for (const form of many) if (isSpoken(form)) add(words.with(place, form).join(' '), senses);
  }
  const isThing = (word: string) => [...(partsOfSpeech.get(word)?.keys() ?? [])].join() === 'n.';

  /** Whose and who it is stands in the line: clear one's throat, enjoy oneself. */
  const peopleIn = (phrase: string) =>
    /\bone's\b/.test(phrase)
      ? OWNERS.flatMap((owner) => withPeople(phrase.replaceAll("one's", owner)))
      : withPeople(phrase);

  for (const [phrase, senses] of written) add(phrase, senses);
  for (const [phrase, senses] of written) {
    for (const form of [phrase, ...peopleIn(phrase)]) {
      add(form, senses);
      addInflected(form, senses);
    }
    addPlural(phrase, senses);
  }
  for (const [phrase, senses] of phrasesIn(rows, partsOfSpeech, isKnown)) {
    for (const form of [phrase, ...peopleIn(phrase)]) {
      add(form, senses);
      if (partsOfSpeech.get(phrase)?.has('v.')) addInflected(form, senses);
    }
    addPlural(phrase, senses);
  }
  return { entries };
}
