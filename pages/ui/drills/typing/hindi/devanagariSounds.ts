// Hindi syllables and the ways to write them with Latin letters.

const mapOf = (rows: string): ReadonlyMap<string, readonly string[]> =>
  new Map(
    rows
      .normalize('NFC')
      .split('|')
      .map((row) => row.split(' '))
      .map(([letter = '', ...spellings]) => [letter, spellings]),
  );

/**
 * The order within a row matters: the first spelling is the one that bestSpelling shows, and the
 * only one used for long clusters and in skeletonsOf. The others are merely accepted.
 */
const CONSONANTS = mapOf(
  'क k c q kh|ख kh k|ग g gh|घ gh g|ङ n ng|च ch c|छ chh ch c|ज j z jh|झ jh j z|ञ n ny|ट t th|ठ th t|ड d dh|' +
    'ढ dh d|ण n|त t th|थ th t|द d dh|ध dh d|न n|प p ph|फ ph f p|ब b bh|भ bh b|म m|य y i j|र r|ल l|व v w|श sh s|' +
    'ष sh s|स s c sh|ह h|ळ l|क़ q k c|ख़ kh k x h|ग़ gh g|ज़ z j|झ़ zh z j|ड़ r d rh dh|ढ़ rh dh r d|फ़ f ph|य़ y|' +
    'ऩ n|ऱ r|ऴ l|ॹ zh z|ॻ g|ॼ j|ॾ d|ॿ b|क्ष ksh x kch chh ch sh ks kh|ज्ञ gy gn jn dny g gya',
);

const SIGNS = mapOf(
  'ा aa a ah aah|ि i ee ii y|ी ee i ii y ie ey ea|ु u oo|ू oo u uu ou ew|ृ ri ru r ree ra ar re|ॄ ri ree|' +
    'े e ay ey ae ai ei eh ee|ै ai ae e ay ei a eh y|ो o oh oo ow au|ौ au ou aw o ao ow|ॉ o aw au a aa oh ow|' +
    'ॅ e a ae|ॆ e|ॊ o',
);

/**
 * Each two-character string is taken apart into a vowel and its sign, so that the vowel shares the
 * spellings of the sign. ए and ऐ stand apart because they take one more.
 */
const VOWELS: ReadonlyMap<string, readonly string[]> = new Map([
  ['अ', ['a', 'u']],
  ...['आा', 'इि', 'ईी', 'उु', 'ऊू', 'ऋृ', 'ॠॄ', 'ओो', 'औौ', 'ऑॉ', 'ऍॅ'].map(
    ([vowel = '', sign = '']): [string, readonly string[]] => [vowel, SIGNS.get(sign) ?? []],
  ),
  ['ए', [...(SIGNS.get('े') ?? []), 'aye']],
  ['ऐ', [...(SIGNS.get('ै') ?? []), 'aye']],
]);

/** Unwritten, between consonants and after them. */
const INHERENT = ['', 'a', 'u', 'e', 'aa'];
/**
 * What may be typed between two consonants of a cluster: क्र as kr, kar or ker.
 */
const BETWEEN = ['', 'a', 'e'];
/**
 * Spellings multiply quickly: three consonants with three spellings each already make 3 × 9 × 9 =
 * 243. The cut keeps the front of the list, so spellings that come early in their rows survive.
 */
const MOST_CLUSTERS = 256;

/** A syllable as it is written: consonants with a vowel, or a vowel alone. */
export interface Akshara {
  readonly text: string;
  /** Its consonants; क्ष and ज्ञ count as one. */
  readonly members: readonly string[];
  /** The vowel that stands alone. */
  readonly vowel: string;
  readonly sign: string;
  readonly isNasal: boolean;
  readonly isBreathed: boolean;
  /** It ends in a consonant without a vowel. */
  readonly isCut: boolean;
}

const CONSONANT = '[क-हॸ-ॿ]़?';
/**
 * Consonants linked by a virama, then perhaps a last virama, a vowel sign and the nasal or breath
 * marks; or a vowel that stands alone; or ॐ. Zero-width joiners may stand behind a virama.
 */
const AKSHARA =
  `${CONSONANT}(?:्[\\u200c\\u200d]?${CONSONANT})*्?[\\u200c\\u200d]?[ऺऻा-ौॎॏॕ-ॗॢॣ]?[ँंः]*` +
  '|[अ-औॠॡॲ-ॷऄ][ँंः]*|ॐ';
/** What a line is cut into. */
export const DEVANAGARI_PIECES = new RegExp(`${AKSHARA}|.\\p{M}*`, 'gsu');
/**
 * Without the "g" flag, `test` keeps no position between calls. The group is needed so that both
 * anchors hold for all the alternatives.
 */
const WHOLE_AKSHARA = new RegExp(`^(?:${AKSHARA})$`, 'u');

/**
 * These pairs look like one vowel but are two characters. Left as they are, the sign would be cut
 * off as a piece that parseAkshara refuses.
 */
const FULL_VOWELS: Readonly<Record<string, string>> = {
  अा: 'आ',
  अे: 'ए',
  अै: 'ऐ',
  अो: 'ओ',
  अौ: 'औ',
  अॉ: 'ऑ',
  अॅ: 'ऍ',
  आे: 'ओ',
  आै: 'औ',
  आॅ: 'ऑ',
  एे: 'ऐ',
};

/** Marks in their right order, and vowels that were put together from pieces as one. */
export const tidyDevanagari = (text: string): string =>
  text
    .normalize('NFC')
    .replace(/[ऩऱऴ]/g, (letter) => letter.normalize('NFD'))
    .replace(/([ा-ौ])(़)/g, '$2$1')
    .replace(/([ँंः])([ा-ौ])/g, '$2$1')
    .replace(/अ[ाेैोौॉॅ]|आ[ेैॅ]|एे/g, (pair) => FULL_VOWELS[pair] ?? pair);

/**
 * Takes exactly one syllable, best after tidyDevanagari. A digit, a blank, a Latin letter or a
 * whole word gives null.
 */
export function parseAkshara(text: string): Akshara | null {
  if (!WHOLE_AKSHARA.test(text)) return null;
  // The joiners have to go first, or a क्ष written with one inside would count as two consonants.
  const plain = text.replace(/[\u200c\u200d]/g, '');
  const found = plain.match(/क्ष|ज्ञ|[क-हॸ-ॿ]़?/g) ?? [];
  // Three times the same consonant sounds like two.
  const members = found.filter(
    (member, at) => member !== found[at - 1] || member !== found[at - 2],
  );
  return {
    text: plain,
    members,
    vowel: members.length === 0 ? plain.charAt(0) : '',
    sign: plain.match(/[ा-ौ]/)?.[0] ?? '',
    isNasal: /[ँं]/.test(plain),
    isBreathed: plain.includes('ः'),
    isCut: /्$/.test(plain),
  };
}

/** Letters that sound alike, so that many type one for the other. */
const CLASSES = ['क ख', 'ग घ', 'च छ', 'ज झ', 'ट ठ', 'ड ढ', 'त थ', 'द ध', 'प फ', 'ब भ', 'श ष स'];

/**
 * The last consonant has no next one and is alike to nothing, so clusterSpellings never drops it.
 */
const isAlike = (member: string, next: string | undefined) =>
  next !== undefined &&
  (member === next || CLASSES.some((row) => row.includes(member) && row.includes(next)));

const spellingsOf = (member: string) => CONSONANTS.get(member) ?? [];

const joined = (choices: readonly (readonly string[])[]): readonly string[] =>
  choices.reduce<readonly string[]>(
    (starts, ends) =>
      starts.flatMap((start) => ends.map((end) => start + end)).slice(0, MOST_CLUSTERS),
    [''],
  );

/**
 * Combines the spellings of all members, with or without a vowel between them. It calls itself
 * only with a shorter list, so it comes to an end.
 */
function clusterSpellings(members: readonly string[]): readonly string[] {
  // Above three consonants each has just its first spelling and no vowel between, to keep the
  // number small.
  const isLong = members.length > 3;
  const choices = members.map((member, at) => {
    const own = isLong ? spellingsOf(member).slice(0, 1) : spellingsOf(member);
    if (at === 0) return own;
    // Before य an i is typed as well: kiya for क्या.
    const between = member === 'य' ? [...BETWEEN, 'i'] : BETWEEN;
    return isLong ? own : between.flatMap((vowel) => own.map((each) => vowel + each));
  });
  const whole = members.join('्');
  const special = whole === 'क्स' ? ['x'] : whole === 'च्च' ? ['chh', 'cchh', 'ch'] : [];
  // Of two that sound alike many type only the second: budhi for बुद्धि.
  const heard = members.filter((member, at) => !isAlike(member, members[at + 1]));
  const short = heard.length < members.length ? clusterSpellings(heard) : [];
  return [...joined(choices), ...special, ...short];
}

/** What only the place in the word decides. */
export interface AksharaPlace {
  readonly isFirst: boolean;
  readonly isLast: boolean;
  /** The one before ends through the nose. */
  readonly isAfterNasal: boolean;
}

function startsOf(akshara: Akshara, { isFirst, isLast }: AksharaPlace): readonly string[] {
  const { members, sign } = akshara;
  const [first = ''] = members;
  const own = clusterSpellings(members);
  // Beside the cluster itself: a single consonant with its first letter doubled (kk), an i before
  // an opening स or श cluster (iskool for स्कूल), nothing at all for a य or ह with a sign inside a
  // word (gae for गये), and ck for a last क.
  return [
    ...own,
    ...(members.length === 1 ? own.map((each) => each.charAt(0) + each) : []),
    ...(/^(?:स|श)/.test(first) && members.length > 1 && isFirst
      ? own.map((each) => `i${each}`)
      : []),
    ...(!isFirst && members.length === 1 && (first === 'य' || first === 'ह') && sign ? [''] : []),
    ...(isLast && first === 'क' && !sign ? ['ck'] : []),
  ];
}

function vowelsOf(
  { members, vowel, sign, isCut }: Akshara,
  place: AksharaPlace,
): readonly string[] {
  if (vowel) {
    const own = VOWELS.get(vowel) ?? (vowel === 'ॐ' ? ['om', 'aum'] : []);
    if (place.isFirst) return vowel === 'ऋ' ? [...own, 'hr', 'hri'] : own;
    // After another syllable a glide may be heard before the vowel: हुआ is hua or huwa.
    return ['', 'y', 'w'].flatMap((glide) => own.map((each) => glide + each));
  }
  if (isCut) return ['', 'a'];
  if (!sign) return INHERENT;
  // Short vowels inside a word are often left out.
  const isDropped = !place.isLast && /[िु]/.test(sign) && members.length > 0;
  return [...(SIGNS.get(sign) ?? []), ...(isDropped ? [''] : [])];
}

/** Everything that counts as typing the syllable where it stands. */
export function aksharaSpellings(akshara: Akshara, place: AksharaPlace): readonly string[] {
  const { text, members, sign, isNasal, isBreathed, isCut } = akshara;
  const starts = members.length > 0 ? startsOf(akshara, place) : [''];
  const ends = [isNasal ? ['', 'n', 'm', 'ng'] : [''], isBreathed ? ['', 'h', 'ah'] : ['']];
  // joinedWhole has no limit. With the one in `joined`, the later starts would be lost once a
  // cluster has many spellings.
  const latin = joinedWhole([starts, vowelsOf(akshara, place), ...ends]);
  const isBare = place.isLast && members.length === 1 && !sign && !isCut;
  const glides = isBare && members[0] === 'य' ? ['i', 'e', 'ee'] : [];
  const rounded = isBare && members[0] === 'व' ? ['o', 'u'] : [];
  // The nose sound may be typed after the व instead of before it: गाँव as ga and on, gaon.
  const afterNasal = place.isAfterNasal ? rounded.map((each) => `${each}n`) : [];
  const written = [text, text.replaceAll('़', ''), text.replace('ँ', 'ं'), text.replace('ं', 'ँ')];
  // A dropped consonant with a dropped vowel leaves an empty string, which has to go: it would
  // count as typing the syllable without a key.
  return [...new Set([...written, ...latin, ...glides, ...rounded, ...afterNasal])].filter(Boolean);
}

const joinedWhole = (choices: readonly (readonly string[])[]): readonly string[] =>
  choices.reduce<readonly string[]>(
    (starts, ends) => starts.flatMap((start) => ends.map((end) => start + end)),
    [''],
  );

/** A word by its consonants alone: mtlb. */
export function skeletonsOf(aksharas: readonly Akshara[]): readonly string[] {
  const members = aksharas.flatMap((akshara) => akshara.members);
  if (members.length < 2) return [];
  const choices = members.map((member, at) => {
    // Letters that sound alike stand in for each other, each with its first spelling, so a ख may
    // also be k.
    const mates = CLASSES.find((row) => row.split(' ').includes(member))?.split(' ') ?? [member];
    const keys = mates.map((mate) => spellingsOf(mate)[0] ?? '');
    // य, ह and व are weak enough to be left out, but not at the beginning of the word.
    return at > 0 && /^[यहव]$/.test(member) ? [...keys, ''] : keys;
  });
  // Leaving letters out can shrink a word to one key, as नहीं to n, and that is too little to
  // stand for it.
  return [...new Set(joined(choices))].filter((keys) => keys.length > 1);
}

/** The one spelling to show. `isMute`: its unwritten vowel is not heard here. */
export function bestSpelling(
  akshara: Akshara,
  isMute: boolean,
  isLast: boolean,
  next: string,
): string {
  const { members, vowel, sign, isNasal, isBreathed, isCut } = akshara;
  if (vowel === 'ॐ') return 'om';
  const [inherent] = isMute || isCut ? [''] : ['a'];
  const written = vowel ? VOWELS.get(vowel)?.[0] : sign ? SIGNS.get(sign)?.[0] : inherent;
  // A long vowel at the end of a word is shown short: पानी is paani, not paanee.
  const sound = isLast
    ? (written ?? '').replace(/^aa$/, 'a').replace(/^ee$/, 'i')
    : (written ?? '');
  // Before a lip sound the nasal is shown as m: the first syllable of मुंबई is mum.
  const nasal = isNasal ? (/^[पफबभम]/.test(next) ? 'm' : 'n') : '';
  return (
    members.map((each) => spellingsOf(each)[0]).join('') + sound + nasal + (isBreathed ? 'h' : '')
  );
}
