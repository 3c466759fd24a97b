// How English words are said, in phonetic letters. American, as in most films.
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { importData } from '../dataPackages';

const { dictionary } = (await importData('cmu-pronouncing-dictionary', 'index.js')) as {
  dictionary: Readonly<Record<string, string>>;
};

/** Every way in which the word is said, as its sounds; "fine(2) …" is the second one of "fine". */
export const pronunciationsOf = (word: string): readonly (readonly string[])[] =>
  [word, `${word}(2)`, `${word}(3)`, `${word}(4)`].flatMap((key) => {
    const sounds = Object.hasOwn(dictionary, key) ? dictionary[key] : undefined;
    return sounds ? [sounds.replace(/ #.*/, '').split(' ')] : [];
  });

interface ByHand {
  readonly letters: string;
  /** Fits the senses that are said so. */
  readonly holds: RegExp;
}

/** `live lɪv v.`; capitals are said as letters: `tv TV`. */
function readByHand(): ReadonlyMap<string, readonly ByHand[]> {
  const file = fileURLToPath(new URL('./english/pronunciations.txt', import.meta.url));
  const words = new Map<string, ByHand[]>();
  for (const line of readFileSync(file, 'utf8').split('\n').filter(Boolean)) {
    const [, word = '', written = '', holds = ''] = line.match(/^(\S+) (\S+) ?(.*)$/) ?? [];
    const letters = /^[A-Z]+$/.test(written) ? spell(written) : written;
    words.set(word, [
      ...(words.get(word) ?? []),
      { letters, holds: new RegExp(`(?<![a-z])${holds}`) },
    ]);
  }
  return words;
}

const LETTERS: Readonly<Record<string, string>> = {
  A: 'eɪ',
  B: 'biː',
  C: 'siː',
  D: 'diː',
  E: 'iː',
  F: 'ef',
  G: 'dʒiː',
  H: 'eɪtʃ',
  I: 'aɪ',
  J: 'dʒeɪ',
  K: 'keɪ',
  L: 'el',
  M: 'em',
  N: 'en',
  O: 'oʊ',
  P: 'piː',
  Q: 'kjuː',
  R: 'ɑːr',
  S: 'es',
  T: 'tiː',
  U: 'juː',
  V: 'viː',
  W: 'ˈdʌbəljuː',
  X: 'eks',
  Y: 'waɪ',
  Z: 'ziː',
};

/** US → ˌjuːˈes */
function spell(capitals: string): string {
  const letters = Array.from(capitals, (letter) => LETTERS[letter] ?? '');
  return `ˌ${letters.slice(0, -1).join('')}ˈ${letters.at(-1)}`.replace('ˌˈ', 'ˈ');
}

const VOWELS: Readonly<Record<string, string>> = {
  AA: 'ɑː',
  AE: 'æ',
  AH: 'ʌ',
  AO: 'ɔː',
  AW: 'aʊ',
  AY: 'aɪ',
  EH: 'e',
  ER: 'ɜːr',
  EY: 'eɪ',
  IH: 'ɪ',
  IY: 'iː',
  OW: 'oʊ',
  OY: 'ɔɪ',
  UH: 'ʊ',
  UW: 'uː',
};
const UNSTRESSED: Readonly<Record<string, string>> = { AH: 'ə', ER: 'ər', IY: 'i' };
const CONSONANTS: Readonly<Record<string, string>> = {
  CH: 'tʃ',
  DH: 'ð',
  HH: 'h',
  JH: 'dʒ',
  NG: 'ŋ',
  SH: 'ʃ',
  TH: 'θ',
  Y: 'j',
  ZH: 'ʒ',
};

const isVowel = (sound: string | undefined) => /\d$/.test(sound ?? '');
/** No syllable under stress ends in them. */
const isChecked = (sound: string | undefined) => /^(?:AE|AH|EH|IH|UH)1$/.test(sound ?? '');

/** The stress mark stands before its syllable. */
function lettersOf(sounds: readonly string[]): string {
  const syllables = sounds.filter(isVowel).length;
  const letters = sounds.map((sound) => {
    const name = sound.replace(/\d$/, '');
    const weak = sound.endsWith('0') ? UNSTRESSED[name] : undefined;
    return weak ?? VOWELS[name] ?? CONSONANTS[name] ?? name.toLowerCase();
  });
  for (let at = sounds.length - 1; syllables > 1 && at >= 0; at--) {
    const mark = { 1: 'ˈ', 2: 'ˌ' }[sounds[at]?.at(-1) ?? ''];
    if (!mark || !isVowel(sounds[at])) continue;
    // Hardly heard right before the main stress: infection.
    const next = sounds.slice(at + 1).find(isVowel);
    if (/^(?:AH|EH|IH)2$/.test(sounds[at] ?? '') && next?.endsWith('1')) continue;
    let start = at;
    while (start > 0 && !isVowel(sounds[start - 1]) && canBegin(sounds.slice(start - 1, at)))
      start--;
    if (start < at && isChecked(sounds[start - 1])) start++;
    // Original: the r begins the next syllable.
    const isAfterR = start === at && sounds[at - 1] === 'ER0';
    if (isAfterR) letters[at - 1] = 'ə';
    letters[start] = mark + (isAfterR ? 'r' : '') + letters[start];
  }
  return letters.join('');
}

/** Consonants that an English syllable can begin with. */
const BEGINNINGS =
  /^(?:[BFGKP] L|[BDFGKPT] R|[BCDFGHKLMNPRSTVWYZ]H? Y|[DKT] W|S [KLMNPTW]|S [KPT] [LRY]|SH R|TH R|[A-Z]+)$/;
const canBegin = (consonants: readonly string[]) =>
  BEGINNINGS.test(consonants.join(' ')) && consonants[0] !== 'NG';

/** colour, organise, litre */
const inAmerican = (word: string) =>
  word
    .replace(/our(?=s?$|ed$|ing$|ful$|less$|ite$|able$)/, 'or')
    .replace(/(?<=[iy])s(?=e[ds]?$|ing$|ation$|er$)/, 'z')
    .replace(/(?<=[bt])re$/, 'er');

/** Many speakers say [ɑː] in "boss" and "cause"; dictionaries write [ɔː]. */
const OPEN_O = /au|aw|ough|o(?:ss|st|ff|ft|ng|th|g$)/;

/** The first place where two pronunciations of a verb and its noun may differ. */
const DIFFERENCES: readonly ((sounds: readonly string[]) => number)[] = [
  // A record, to record.
  (sounds) => sounds.filter(isVowel).findIndex((sound) => sound.endsWith('1')),
  // A separate room, to separate.
  (sounds) => Number(/EY\d T$/.test(sounds.join(' '))),
  // Its use, to use.
  (sounds) => Number(/Z$/.test(sounds.at(-1) ?? '')),
];

const usualOf = (word: string): readonly string[] | undefined => {
  const [found = []] = [pronunciationsOf(word), pronunciationsOf(inAmerican(word))].filter(
    ({ length }) => length > 0,
  );
  return (OPEN_O.test(word) && found.find((sounds) => sounds.includes('AO1'))) || found[0];
};

/** Of a word that is a verb and something else, what the one or the other sounds like. */
function soundsAs(word: string, isVerb: boolean): readonly string[] | undefined {
  const usual = usualOf(word);
  const syllables = (sounds: readonly string[] = []) => sounds.filter(isVowel).length;
  const found = pronunciationsOf(word).filter((each) => syllables(each) === syllables(usual));
  for (const measure of DIFFERENCES) {
    const [low, high] = [Math.min(...found.map(measure)), Math.max(...found.map(measure))];
    if (low < high) return found.find((each) => measure(each) === (isVerb ? high : low));
  }
  return usual;
}

/** Nobody is "nominat": a long verb ends in [eɪt]. */
function withVerbEnding(word: string, sounds: readonly string[]): readonly string[] {
  const isWeak = /^(?:AH|IH)0 T$/.test(sounds.slice(-2).join(' '));
  const isLong = sounds.filter(isVowel).length > 2;
  return word.endsWith('ate') && isWeak && isLong ? [...sounds.slice(0, -2), 'EY2', 'T'] : sounds;
}

/** rip-off, nightgown, insanely */
function partsOf(word: string): readonly string[] {
  if (usualOf(word)) return [word];
  if (word.includes('-')) return word.split('-');
  const cut = Array.from(word, (_, at) => at).findLast((at) =>
    [word.slice(0, at), word.slice(at)].every(
      (part) => usualOf(part) && (part.length > 3 || part === 'ly'),
    ),
  );
  return cut === undefined ? [word] : [word.slice(0, cut), word.slice(cut)];
}

const OPENING_U = /^u(?:n(?!til|less)|p(?!on))/;

function joinParts(parts: readonly string[], letters: readonly string[]): string {
  const [first = '', ...others] = letters;
  // Unharmed, upstairs, but until and upon.
  if (parts.length === 1) return OPENING_U.test(parts[0] ?? '') ? first.replace(/^ə/, 'ʌ') : first;
  if (parts[1] === 'ly') return `${first}li`;
  const marked = first.includes('ˈ') ? first : `ˈ${first}`;
  return `${marked}${others.map((each) => `ˌ${each.replace(/[ˈˌ]/g, '')}`).join('')}`;
}

const isVerbSense = (sense: string) => /^(?:v|vt|vi|aux)\./.test(sense);

const byHand = readByHand();

/** As the English-Chinese dictionary writes them; what it writes otherwise is left. */
const PHONETIC: readonly (readonly [written: RegExp, letters: string])[] = [
  [/[,;].*|\(r\)/g, ''],
  [/^[.,]|(?<=\S)[.,](?=\S)/g, 'ˌ'],
  [/'/g, 'ˈ'],
  [/ә/g, 'ə'],
  [/[εɛє]/g, 'e'],
  [/ɔ(?!:|i)/g, 'ɒ'],
  [/əu/g, 'oʊ'],
  [/au/g, 'aʊ'],
  [/(?<=[aeɒɔ])i/g, 'ɪ'],
  [/i(?!:|$)/g, 'ɪ'],
  [/u(?!:)/g, 'ʊ'],
  [/ə:/g, 'ɜː'],
  [/ɒ(?=:|ɪ)/g, 'ɔ'],
  [/:/g, 'ː'],
  [/ɡ/g, 'g'],
];

export function readPhonetic(phonetic: string): string {
  const letters = PHONETIC.reduce((text, [from, to]) => text.replace(from, to), phonetic).trim();
  return /^[ˈˌa-zæðŋɑɒɔəɜɪʃʊʌʒːθ]{2,}$/.test(letters) ? letters : '';
}

/** How the word is said in each of its senses: "v. 住" and "adj. 活的" of "live" differ. */
export function pronounce(word: string, senses: readonly string[]): readonly string[] {
  const isBoth = senses.some(isVerbSense) && !senses.every(isVerbSense);
  const parts = partsOf(word);
  return senses.map((sense) => {
    const own = byHand.get(word)?.find(({ holds }) => holds.test(sense));
    if (own) return own.letters;
    const sounds = parts.map((part) => {
      const found = isBoth ? soundsAs(part, isVerbSense(sense)) : usualOf(part);
      return found && isVerbSense(sense) ? withVerbEnding(part, found) : found;
    });
    return sounds.every(Boolean)
      ? joinParts(
          parts,
          sounds.map((each = []) => lettersOf(each)),
        )
      : '';
  });
}
