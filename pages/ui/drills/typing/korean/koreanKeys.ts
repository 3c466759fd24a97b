// How Korean is typed: by its own keyboard, or by the sound of each syllable.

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

function syllableSpellings(syllable: string): readonly string[] {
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

/** Undefined for what isn't Korean. */
export function koreanSpellings(character: string): readonly string[] | undefined {
  if (/^[가-힣]$/.test(character)) return syllableSpellings(character);
  const jamoKey = JAMO_KEYS.get(character); // as in ㅋㅋㅋ
  return jamoKey === undefined ? undefined : [jamoKey];
}
