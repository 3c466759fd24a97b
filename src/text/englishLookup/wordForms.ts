import type { EnglishDict, EnglishEntry } from './englishDictionary';

export interface EnglishResult {
  readonly headword: string;
  readonly entry: EnglishEntry;
  /** The head word with the capitals that it has in its line, or always. */
  readonly written?: string;
  /** Found as written, through its lemma or a stripped ending, or as an inflected form. */
  readonly via: 'word' | 'lemma' | 'form';
}

export const straightQuotes = (text: string) => text.replace(/[’‘]/g, "'");

const bare = (word: string) => straightQuotes(word.trim()).replace(/^\P{L}+|\P{L}+$/gu, '');
const normalise = (word: string) => bare(word).toLowerCase();

/** fiancé → fiance */
const withoutAccents = (word: string) => word.normalize('NFD').replace(/\p{M}/gu, '');

/** The ways in which a dictionary may write the word, the likelier first. */
const spellingsOf = (word: string): readonly string[] => {
  const written = normalise(word);
  const plain = withoutAccents(written);
  const unpointed = plain.replaceAll('.', '');
  return [
    bare(word), // US is a country, us are people
    ...(/^[A-Z]{2,}s$/.test(bare(word)) ? [written.slice(0, -1)] : []), // DMs
    written,
    plain,
    plain.replace(/'s$/, ''),
    plain.replaceAll('-', ''), // e-mail, good-bye
    ...(plain.includes('.') ? [unpointed.toUpperCase(), unpointed] : []), // 5 a.m., i.e.
    plain.replace(/(?<='\w+)(?:'\w+)+$/, ''), // I'd've
    ...(plain.endsWith('in') ? [`${plain}g`] : []), // rainin'
    plain.replace(/is(?=(?:e[drs]?|ing|ations?|ational)$)/, 'iz'), // customise
  ];
};

/** stopp → stop */
const withoutDoubledEnd = (stem: string) =>
  stem.length > 2 && stem.at(-1) === stem.at(-2) ? [stem.slice(0, -1)] : [];

/** One short syllable doubles its end (stopped), so what is left of "sloped" has lost an e. */
const DOUBLING = /^[^aeiou]*[aeiou][bdgklmnprt]$/;
const stemsBehind = (stem: string) => [
  ...(DOUBLING.test(stem) ? [`${stem}e`, stem] : [stem, `${stem}e`]),
  ...withoutDoubledEnd(stem),
];

/** What a word may be an inflected form of, the likelier first. */
export function englishStems(word: string): string[] {
  if (word.length < 4) return [];
  const without = (ending: string) =>
    word.endsWith(ending) ? [word.slice(0, -ending.length)] : [];
  return [
    ...without('ies').map((stem) => `${stem}y`),
    ...without('ied').map((stem) => `${stem}y`),
    ...(word.endsWith('ss') ? [] : without('s')),
    ...without('es'),
    ...without('ing').flatMap(stemsBehind),
    ...without('ed').flatMap(stemsBehind),
    ...without('est').flatMap(stemsBehind),
    ...without('er').flatMap(stemsBehind),
  ];
}

const findEntry = (
  dict: EnglishDict,
  headword: string,
  via: EnglishResult['via'],
): EnglishResult | undefined => {
  const entry = Object.hasOwn(dict.entries, headword) ? dict.entries[headword] : undefined;
  return entry && { headword, entry, via };
};

const isName = (sense: string) => sense.endsWith('（人名）');

/** The entry of what the word is an inflected form of. */
export function findBase(dict: EnglishDict, form: string): EnglishResult | undefined {
  const headword = Object.hasOwn(dict.forms, form) ? dict.forms[form] : undefined;
  return headword === undefined ? undefined : findEntry(dict, headword, 'form');
}

export function lookupEnglish(
  dict: EnglishDict,
  word: string,
  lemma?: string,
): EnglishResult | undefined {
  if (!normalise(word)) return undefined;

  const given = lemma === undefined ? '' : normalise(lemma);
  const candidates = new Map<string, 'word' | 'lemma'>(
    spellingsOf(word).map((spelling) => [spelling, 'word']),
  );
  if (given && !candidates.has(given)) candidates.set(given, 'lemma');

  for (const [candidate, via] of candidates) {
    const found = findEntry(dict, candidate, via) ?? findBase(dict, candidate);
    if (found) return found;
  }
  for (const candidate of candidates.keys()) {
    const stems = englishStems(candidate).filter((stem) => stem.length >= 2);
    // A ranger ranges: that "rang" is a form of "ring" comes last.
    const found = [
      ...stems.map((stem) => findEntry(dict, stem, 'lemma')),
      ...stems.map((stem) => findBase(dict, stem)),
    ].filter((each) => each !== undefined);
    // Who hogged the bed isn't called Hogg.
    const [best] = [...found.filter(({ entry }) => !entry.t.every(isName)), ...found];
    if (best) return best;
  }
  return undefined;
}

// no-i18n: labels of study material
const LABELS: readonly (readonly [mark: RegExp, label: string])[] = [
  [/^vt\./i, '及物动词'],
  [/^vi\./i, '不及物动词'],
  [/^(?:v|aux)\./i, '动词'],
  [/^(?:adv|ad)\./i, '副词'],
  [/^(?:adj|a)\./i, '形容词'],
  [/^prep\./i, '介词'],
  [/^conj\./i, '连词'],
  [/^pron\./i, '代词'],
  [/^art\./i, '冠词'],
  [/^num\./i, '数词'],
  [/^int\./i, '感叹词'],
  [/^abbr\./i, '缩写'],
  [/^(?:n|pl)\./i, '名词'],
];

/** The entry's parts of speech, for the word card. */
export function posLabelZh(entry: EnglishEntry): string {
  const labels = entry.t.flatMap((line) => LABELS.find(([mark]) => mark.test(line))?.[1] ?? []);
  return [...new Set(labels)].join(' / ');
}
