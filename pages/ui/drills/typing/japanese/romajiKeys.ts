// How Japanese is typed in romaji: the ways to type each kana, and what every key makes of a line.

import { hasWrongUnit, type TypedSoFar } from '../typedSoFar';

/** The ways to type each kana: two- and three-letter spellings of both common systems. */
const SPELLINGS = `
あ a, い i, う u, え e, お o
か ka, き ki, く ku, け ke, こ ko, が ga, ぎ gi, ぐ gu, げ ge, ご go
さ sa, し shi si ci, す su, せ se, そ so, ざ za, じ ji zi, ず zu, ぜ ze, ぞ zo
た ta, ち chi ti, つ tsu tu, て te, と to, だ da, ぢ di, づ du dzu, で de, ど do
な na, に ni, ぬ nu, ね ne, の no
は ha, ひ hi, ふ fu hu, へ he, ほ ho, ば ba, び bi, ぶ bu, べ be, ぼ bo
ぱ pa, ぴ pi, ぷ pu, ぺ pe, ぽ po
ま ma, み mi, む mu, め me, も mo, や ya, ゆ yu, よ yo
ら ra, り ri, る ru, れ re, ろ ro, わ wa, を wo, ゔ vu
きゃ kya, きゅ kyu, きょ kyo, ぎゃ gya, ぎゅ gyu, ぎょ gyo
しゃ sha sya, しゅ shu syu, しょ sho syo, じゃ ja jya zya, じゅ ju jyu zyu, じょ jo jyo zyo
ちゃ cha tya cya, ちゅ chu tyu cyu, ちょ cho tyo cyo, にゃ nya, にゅ nyu, にょ nyo
ひゃ hya, ひゅ hyu, ひょ hyo, びゃ bya, びゅ byu, びょ byo, ぴゃ pya, ぴゅ pyu, ぴょ pyo
みゃ mya, みゅ myu, みょ myo, りゃ rya, りゅ ryu, りょ ryo
しぇ she sye, ちぇ che tye, じぇ je jye zye, いぇ ye
ふぁ fa fwa, ふぃ fi fwi fyi, ふぇ fe fwe fye, ふぉ fo fwo, ふゅ fyu, ふぅ fwu
てぃ thi, でぃ dhi, てゅ thu, でゅ dhu, とぅ twu, どぅ dwu, うぃ wi whi, うぇ we whe, うぉ who
ゔぁ va, ゔぃ vi, ゔぇ ve, ゔぉ vo, くぁ kwa, ぐぁ gwa, つぁ tsa, つぃ tsi, つぇ tse, つぉ tso
ぁ xa la, ぃ xi li, ぅ xu lu, ぇ xe le, ぉ xo lo, ゃ xya lya, ゅ xyu lyu, ょ xyo lyo, ゎ xwa lwa
っ xtu ltu xtsu ltsu, ん xn`;

const rows = SPELLINGS.trim()
  .split(/,\s|\n/)
  .map((row) => row.split(' '));

/** Hiragana by their romaji. A bare `n` and doubled consonants follow rules of their own. */
const romajiKanaTable: ReadonlyMap<string, string> = new Map(
  rows.flatMap(([kana = '', ...spellings]) => spellings.map((romaji) => [romaji, kana])),
);
const LONGEST = Math.max(...[...romajiKanaTable.keys()].map((romaji) => romaji.length));

const TYPED_KANA = new Set([...romajiKanaTable.values(), 'ー']);

/** Whether these kana are typed as one. */
export const isTypedKana = (kana: string): boolean => TYPED_KANA.has(kana);

const DOUBLED = /^([bcdfghjklmprstvwyz])\1|^tch/;
const CONSONANT = /^[bcdfghjklmprstvwyz]$/;

/** Whether more letters could still make kana of this. */
const isRomajiPrefix = (romaji: string): boolean =>
  romaji === 'n' ||
  'tch'.startsWith(romaji) ||
  CONSONANT.test(romaji) ||
  [...romajiKanaTable.keys()].some((spelling) => spelling.startsWith(romaji));

/** What an `n` that begins the text stands for, and how many letters it takes; null within な or にゃ. */
function readN(romaji: string): readonly [kana: string, length: number] | null {
  if (romaji[1] === "'") return ['ん', 2];
  if (romaji[1] === '-') return ['んー', 2];
  return /^n[aiueoy]/.test(romaji) ? null : ['ん', 1];
}

function readKana(romaji: string): readonly [kana: string, length: number] | null {
  const n = romaji[0] === 'n' ? readN(romaji) : null;
  if (n) return n;
  if (DOUBLED.test(romaji)) return ['っ', 1];
  if (romaji[0] === '-') return ['ー', 1];
  for (let length = LONGEST; length > 0; length--) {
    const kana = romaji.length >= length && romajiKanaTable.get(romaji.slice(0, length));
    if (kana) return [kana, length];
  }
  return null;
}

export interface ConvertedRomaji {
  readonly out: string;
  /** Letters that wait for more. */
  readonly rest: string;
  /** The rest can never become kana. */
  readonly invalid: boolean;
}

export function romajiToKana(romaji: string): ConvertedRomaji {
  let out = '';
  let rest = romaji;
  while (rest && rest !== 'n') {
    const found = readKana(rest);
    if (!found) return { out, rest, invalid: !isRomajiPrefix(rest) };
    out += found[0];
    rest = rest.slice(found[1]);
  }
  return { out, rest, invalid: false };
}

function feedRomaji(pending: string, key: string) {
  // It only ends an n.
  if (key === "'" && !pending) return { out: '', rest: '', invalid: false };
  return romajiToKana(pending + key.toLowerCase());
}

/** ティ is typed as thi, and by many as テ with a small ィ: te, xi. */
const isFirstHalf = (kana: string, rest: string, unit = ''): boolean =>
  kana !== '' &&
  kana !== unit &&
  unit.startsWith(kana) &&
  /[ぁぃぅぇぉ]$/.test(unit) &&
  /^[xl]?$/.test(rest);

/** What one more key writes where the line has this unit: some spellings are right only there. */
function romajiForUnit(
  pending: string,
  key: string,
  unit?: string,
): ConvertedRomaji & { readonly isEarlyN?: boolean } {
  const typed = feedRomaji(pending, key);
  if (isFirstHalf(typed.out, typed.rest, unit)) {
    return { out: '', rest: pending + key, invalid: false };
  }
  // Nobody has to end an n where the line has ん.
  const isEarlyN = !typed.out && typed.rest === 'n' && unit === 'ん';
  return isEarlyN ? { out: 'ん', rest: '', invalid: false, isEarlyN } : typed;
}

/** A line in kana, as far as it is typed. */
export interface KanaSession extends TypedSoFar {
  readonly mode: 'kana';
  /** The pending letters can never become kana. */
  readonly invalid: boolean;
  /** The last key, an `n`, became ん at once, because the line goes on with ん. */
  readonly autoN?: boolean;
  /**
   * Many type ん as `nn`. After an automatic ん this is how things stand if the second `n` was
   * habit, until the pending letters tell.
   */
  readonly spareN?: KanaSession;
  /** How things stood before the wrong key. */
  readonly undo?: KanaSession;
}

function typeRomaji({ mode, target, input, pending }: KanaSession, key: string): KanaSession {
  const { out, rest, invalid, isEarlyN } = romajiForUnit(pending, key, target[input.length]);
  const after = { mode, target, input: out ? [...input, out] : input, pending: rest, invalid };
  return isEarlyN ? { ...after, autoN: true } : after;
}

const isWrong = (session: KanaSession) => session.invalid || hasWrongUnit(session);

export function typeKanaKey(before: KanaSession, key: string): KanaSession {
  const after = typeRomaji(before, key);
  const other = before.spareN && typeKanaKey(before.spareN, key);
  const spareN = other && !isWrong(other) ? other : undefined;
  if (isWrong(after)) return spareN ?? { ...after, undo: before };
  if (before.autoN && key === 'n') {
    const { autoN, ...withoutMark } = before;
    return { ...after, spareN: withoutMark };
  }
  return spareN && after.input === before.input ? { ...after, spareN } : after;
}

/** Takes the last key back; after a mistake, the whole mistake. */
export function stepBackInKana({ mode, target, input, pending, undo }: KanaSession): KanaSession {
  if (undo && undo.input.length === input.length) return undo;
  const start = { mode, target, pending: '', invalid: false };
  if (undo) return { ...start, input: undo.input };
  if (pending) return { ...start, input, pending: pending.slice(0, -1) };
  return { ...start, input: input.slice(0, -1) };
}
