// How a single character may be typed by someone whose keyboard is a Latin one.

/** The standard two-set Korean keyboard. */
const JAMO_KEYS: ReadonlyMap<string, string> = new Map(
  (
    'ㄱr ㄲR ㄴs ㄷe ㄸE ㄹf ㅁa ㅂq ㅃQ ㅅt ㅆT ㅇd ㅈw ㅉW ㅊc ㅋz ㅌx ㅍv ㅎg ' +
    'ㅏk ㅐo ㅑi ㅒO ㅓj ㅔp ㅕu ㅖP ㅗh ㅛy ㅜn ㅠb ㅡm ㅣl'
  )
    .split(' ')
    .map((pair) => [pair.charAt(0), pair.charAt(1)]),
);

/** The key of a Korean letter as the system's own Korean input gives it. */
export const jamoKeyOf = (jamo: string): string => JAMO_KEYS.get(jamo) ?? jamo;

interface SyllablePart {
  readonly keys: string;
  readonly romanisations: readonly string[];
}

/** Rows `keys:romanisation,…`; nothing after a comma or colon means that it may stay untyped. */
const syllableParts = (rows: string): readonly SyllablePart[] =>
  rows.split(' ').map((row) => {
    const [keys = '', romanisations = ''] = row.split(':');
    return { keys, romanisations: romanisations.split(',') };
  });

// In the order in which Unicode composes syllables.
const INITIALS = syllableParts(
  'r:g,k R:kk,gg s:n,l e:d,t E:tt,dd f:r,l,n a:m q:b,p Q:pp,bb t:s T:ss d: w:j,ch W:jj c:ch z:k x:t v:p g:h,',
);
const VOWELS = syllableParts(
  'k:a o:ae i:ya O:yae j:eo p:e u:yeo P:ye h:o hk:wa ho:wae hl:oe y:yo n:u nj:wo np:we nl:wi b:yu m:eu ml:ui l:i',
);
const FINALS = syllableParts(
  ': r:k,g,ng R:k,g,kk,ng rt:k,g,ks,ng s:n,l sw:n,nj,nch sg:n,nh e:t,d,n,j f:l,r,n fr:k,l,lg,ng fa:m,lm fq:l,p,lb,m ft:l,ls fx:l,lt fv:p,lp fg:l,r,lh a:m q:p,b,m qt:p,b,ps,bs,m t:t,s,n T:t,s,ss,n d:ng w:t,j,ch,n c:t,ch,n z:k,ng x:t,ch,n v:p,m g:t,h,n,',
);
const FIRST_SYLLABLE = 0xac00;

function hangulSpellings(syllable: string): readonly string[] {
  const index = syllable.charCodeAt(0) - FIRST_SYLLABLE;
  const parts = [
    INITIALS[Math.floor(index / (VOWELS.length * FINALS.length))],
    VOWELS[Math.floor(index / FINALS.length) % VOWELS.length],
    FINALS[index % FINALS.length],
  ].filter((part) => part !== undefined);
  const romanised = parts.reduce(
    (starts, { romanisations }) =>
      starts.flatMap((start) => romanisations.map((next) => start + next)),
    [''],
  );
  return [parts.map(({ keys }) => keys).join(''), ...romanised];
}

const LETTERS: ReadonlyMap<string, readonly string[]> = new Map(
  (
    'а a;б b;в v w;г g;д d;е e ye;ё yo jo e е;ж zh;з z;и i;й y j i;к k;л l;м m;н n;о o;п p;р r;с s;т t;' +
    "у u;ф f;х h kh x;ц c ts;ч ch;ш sh;щ sch shch;ъ ' j;ы y;ь ' j;э e;ю yu ju;я ya ja;" +
    'ä a ae;ö o oe;ü u ue;ß ss;æ ae;œ oe;ø o;đ d;ł l;ı i'
  )
    .split(';')
    .map((row) => row.split(' '))
    .map(([letter = '', ...spellings]) => [letter, spellings]),
);

/** Russian letters that only change the sound before them. */
export const isSoftOrHardSign = (character: string | undefined): boolean =>
  character === 'ь' || character === 'ъ';

const withoutMarks = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '');

/** Letters and digits as a plain keyboard has them: full-width and marked ones too. */
export const foldToAscii = (text: string): string =>
  withoutMarks(text).normalize('NFKC').toLowerCase();

/** Vietnamese keyboards have ơ, and its tone comes with a key of its own: ở. */
function withOneMark(character: string): readonly string[] {
  const [letter = '', ...marks] = character.normalize('NFD');
  return marks.length < 2 ? [] : marks.map((mark) => (letter + mark).normalize('NFC'));
}

function otherSpellings(character: string): readonly string[] {
  if (/^[가-힣]$/.test(character)) return hangulSpellings(character);
  const jamoKey = JAMO_KEYS.get(character); // as in ㅋㅋㅋ
  if (jamoKey) return [jamoKey];
  const known = LETTERS.get(character);
  if (known) return known;
  // é, º and ² are e, o and 2.
  const plain = foldToAscii(character).replace(/[^\p{L}\p{N}]/gu, '');
  if (plain === character) return [];
  return [plain, ...otherSpellings(plain), ...withOneMark(character)];
}

/** Every text that counts as typing the character. The character itself comes first. */
export const typingVariantsOf = (character: string): readonly string[] => [
  ...new Set([character, ...otherSpellings(character).filter(Boolean)]),
];
