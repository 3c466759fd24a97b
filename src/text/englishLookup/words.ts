import type { EnglishDict, EnglishEntry } from './dictionary';

export interface EnglishResult {
  readonly headword: string;
  readonly entry: EnglishEntry;
  /** Found as written, through its lemma or a stripped ending, or as an inflected form. */
  readonly via: 'word' | 'lemma' | 'form';
}

export const straightQuotes = (text: string) => text.replace(/[’‘]/g, "'");

const normalise = (word: string) =>
  straightQuotes(word.trim().toLowerCase()).replace(/^[^a-z]+|[^a-z]+$/g, '');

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

export function lookupEnglish(
  dict: EnglishDict,
  word: string,
  lemma?: string,
): EnglishResult | undefined {
  const written = normalise(word);
  if (!written) return undefined;

  const entryOf = (headword: string) =>
    Object.hasOwn(dict.entries, headword) ? dict.entries[headword] : undefined;

  function findEntry(candidate: string, via: 'word' | 'lemma'): EnglishResult | undefined {
    const entry = entryOf(candidate);
    return entry && { headword: candidate, entry, via };
  }

  function findForm(candidate: string): EnglishResult | undefined {
    const headword = Object.hasOwn(dict.forms, candidate) ? dict.forms[candidate] : undefined;
    const entry = headword === undefined ? undefined : entryOf(headword);
    return headword !== undefined && entry ? { headword, entry, via: 'form' } : undefined;
  }

  const given = lemma === undefined ? '' : normalise(lemma);
  const candidates = new Map<string, 'word' | 'lemma'>([
    [written, 'word'],
    [written.replace(/'s$/, ''), 'word'],
    [written.replaceAll('-', ''), 'word'], // e-mail, good-bye
  ]);
  if (given && !candidates.has(given)) candidates.set(given, 'lemma');

  for (const [candidate, via] of candidates) {
    const found = findEntry(candidate, via) ?? findForm(candidate);
    if (found) return found;
  }
  for (const candidate of candidates.keys()) {
    const stems = englishStems(candidate).filter((stem) => stem.length >= 2);
    // A ranger ranges: that "rang" is a form of "ring" comes last.
    for (const find of [findEntry, findForm]) {
      for (const stem of stems) {
        const found = find(stem, 'lemma');
        if (found) return found;
      }
    }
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
