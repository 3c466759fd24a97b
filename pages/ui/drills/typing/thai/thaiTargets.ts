// Thai is typed by its consonants. Vowels may be typed or left out, and so may letters that are
// written but not heard.
import type { RubyBlock } from '../../../../../src/text/words';
import type { TargetGroup } from '../../../stores/study';
import { createKeyMatcher, type KeyEdge, type KeyPlace } from '../keyMatcher';
import { typingVariantsOf } from '../letterKeys';
import { type DirectTarget, directTarget, spellingsHint } from '../typingTarget';

/** Latin spellings of each consonant, in all common romanisations. */
const LATIN: ReadonlyMap<string, readonly string[]> = new Map(
  (
    'ก k g c|ขฃคฅฆ kh k g c|ง ng n g|จ j ch c t d|ฉชฌ ch j c sh t d|ซ s z t d c|ญ y n|ฎ d t|ฏ t d|' +
    'ฐฑฒถธ th t d|ท th t d s|ณน n|ด d t|ต t d|บ b p|ป p b|ผพภ ph p b|ฝฟ f ph p|ม m|ย y|ร r l n|ฤ r|' +
    'ลฬ l r n|ฦ l|ว w v|ศษส s t d c|หฮ h|อ'
  )
    .split('|')
    .map((row) => row.split(' '))
    .flatMap(([letters = '', ...spellings]) => [...letters].map((letter) => [letter, spellings])),
);

/** These sound alike, so each may be typed as any other of its row. */
const SAME_SOUNDS = 'ขฃคฅฆ ฉชฌ ซศษส ฐฑฒถทธ ฎด ฏต ณน ผพภ ฝฟ ลฬ ญย หฮ'.split(' ');

/**
 * The inside of a character class, not a pattern of its own: signs written above, below or after a
 * consonant, tone marks among them.
 */
const MARKS = 'ัำิ-ฺ็-๎';
/**
 * Order counts: a consonant takes its lead vowel and its marks before a lone vowel is tried, and
 * any other character comes last. เด็ก gives เด็ and ก, while มา gives ม and า, because า is not
 * among the marks.
 */
const SEGMENT = new RegExp(
  `[เแโใไ]?[ก-ฮ][${MARKS}]*|[เแโใไ]|[ะาๅ][${MARKS}]*|[${MARKS}]+|.\\p{M}*`,
  'gu',
);
/**
 * Starts just after ็, which tells of a vowel and so stays; ์ is in the range and goes.
 */
const TONE = /[่-๎]/;
const withoutTones = (text: string) => [...text].filter((letter) => !TONE.test(letter)).join('');
const VOWEL_SIGNS = new RegExp(`[ะาๅ${MARKS}]`);

interface Unit {
  readonly text: string;
  /** Its consonant; empty for a vowel that stands alone. */
  readonly base: string;
  /** It begins with a vowel that is written before its consonant. */
  readonly hasLead: boolean;
  /**
   * True for a lead vowel or a vowel sign on the consonant. In มา it is false for ม, since า is a
   * unit of its own.
   */
  readonly hasVowel: boolean;
  readonly isSilent: boolean;
  readonly isThai: boolean;
  readonly word: number;
  readonly keys: readonly string[];
}

function keysOf(text: string, base: string): readonly string[] {
  // A Thai digit may be typed as itself or as the plain one: ๒ or 2.
  const digit = '๐๑๒๓๔๕๖๗๘๙'.indexOf(text);
  if (digit >= 0) return [text, `${digit}`];
  if (!base) return typingVariantsOf(text.toLowerCase());
  // ข may be typed as ข, ฃ, ค, ฅ or ฆ, and then as kh, k, g or c.
  const alike = SAME_SOUNDS.find((letters) => letters.includes(base)) ?? base;
  return [...alike, ...(LATIN.get(base) ?? [])];
}

function unitOf(text: string, word: number): Unit | null {
  const isTypable = !/^[ๆฯ]/.test(text) && /[ก-ฮะาเแโใไ๐-๙\p{Script=Latin}\p{N}]/u.test(text);
  if (!isTypable) return null;
  const base = text.match(/[ก-ฮ]/)?.[0] ?? '';
  const hasLead = /^[เแโใไ]./.test(text);
  return {
    text,
    base,
    hasLead,
    hasVowel: hasLead || VOWEL_SIGNS.test(withoutTones(text)),
    isSilent: text.includes('์'),
    isThai: /[ก-ฮะาๅเแโใไ]/.test(text),
    word,
    keys: keysOf(text, base),
  };
}

const isVowelAlone = (unit: Unit | undefined) => unit?.isThai === true && unit.base === '';
const isOneOf = (letters: string, unit: Unit | undefined) =>
  unit !== undefined && unit.base !== '' && letters.includes(unit.base);
const hasOwnVowel = ({ text, hasLead, hasVowel }: Unit) =>
  hasVowel && (!hasLead || VOWEL_SIGNS.test(withoutTones(text)));
const sharesSound = (unit: Unit, other: Unit | undefined) =>
  other?.isThai === true && other.keys.some((key) => unit.keys.includes(key));

/** Whether the second letter of a cluster is often not heard. */
function isWeakSecond(unit: Unit, previous: Unit | undefined): boolean {
  // In ครับ, รั comes after a ค that has no vowel of its own, so kap is enough.
  const firsts = { ร: 'กขคตปพผบฟดทศสจซช', ล: 'กขคปพผบฟ' }[unit.base];
  return firsts !== undefined && isOneOf(firsts, previous) && !hasOwnVowel(previous as Unit);
}

/** Whether a line is still typed right without this unit. */
function isSkippable(units: readonly Unit[], index: number): boolean {
  // The order of the checks matters: the early ones settle whole kinds of units, and those after
  // the check of `previous` count on a Thai consonant that follows another unit of its word and
  // has no lead vowel.
  const unit = units[index] as Unit;
  const inWord = (at: number) => (units[at]?.word === unit.word ? units[at] : undefined);
  const [previous, next] = [inWord(index - 1), inWord(index + 1)];
  // สวรรค์ needs this: its second ร stands before the silent ค์ and is the n that is heard, while
  // its first ร may be left out.
  const isBetweenRs = isOneOf('ร', unit) && isOneOf('ร', previous) && next?.isSilent === true;
  if (!unit.isThai || isBetweenRs) return false;
  if (!unit.base || unit.isSilent || isOneOf('อหฮ', unit)) return true;
  // ท in จันทร์ goes with the silent ร์ after it.
  if (!unit.hasVowel && next?.isSilent) return true;
  if (!previous || unit.hasLead) return false;
  if (isWeakSecond(unit, previous)) return true;
  const isR = isOneOf('ร', unit);
  if (isOneOf('ฤ', unit) || (isR && (isOneOf('ร', previous) || isOneOf('ร', next)))) return true;
  if (unit.hasVowel) return false;
  if (isOneOf('ว', unit) || (isOneOf('ย', unit) && !isVowelAlone(next))) return true;
  if (isR && next) return true;
  // Of two letters that sound alike the first may go: in อัตตา one t is enough.
  return (isVowelAlone(previous) || isOneOf('อร', previous)) && sharesSound(unit, next);
}

/**
 * `edgesFrom` tells by the length of this list whether `lastVowelOf` added a written sign to it.
 */
const VOWEL_KEYS = ['a', 'e', 'i', 'o', 'u', 'y'];

/** A word of weak letters only is typed by the strongest of them. */
function strongestOf(units: readonly Unit[], word: number): readonly [number, Unit] | null {
  const letters = [...units.entries()].filter(
    ([, unit]) => unit.word === word && unit.base && !unit.isSilent,
  );
  const strong = letters.find(([index, unit]) => {
    if (isOneOf('อหฮ', unit)) return false;
    return !isOneOf('ยว', unit) || isVowelAlone(units[index + 1]);
  });
  if (strong) return strong;
  const last = letters.findLast(([, unit]) => isOneOf('ยว', unit));
  if (last) {
    // In ไหว้ this picks ว้, which u and o may then give as well as w and v.
    const [index, unit] = last;
    const vowels = unit.base === 'ย' ? ['i', 'e'] : ['u', 'o'];
    return [index, { ...unit, keys: [...unit.keys, ...vowels] }];
  }
  return letters.find(([, unit]) => isOneOf('หฮ', unit)) ?? null;
}

/** The units of a line, and which of them must be typed. */
function requireUnits(found: readonly Unit[]) {
  const units = [...found];
  const required = units.map((_, index) => !isSkippable(units, index));
  for (const word of new Set(units.map((unit) => unit.word))) {
    if (units.some((unit, index) => unit.word === word && required[index])) continue;
    const strongest = strongestOf(units, word);
    if (!strongest) continue;
    units[strongest[0]] = strongest[1];
    required[strongest[0]] = true;
  }
  // A line of nothing but vowels needs a key as well.
  if (units.length > 0 && !required.includes(true)) {
    // เออ comes here: อ is all it has, so its last unit takes any of the vowel keys.
    const last = units.length - 1;
    const unit = units[last] as Unit;
    units[last] = { ...unit, keys: [...unit.keys, ...VOWEL_KEYS] };
    required[last] = true;
  }
  return { units, required };
}

/** How a line is finished after its last consonant that must be typed. */
function lastVowelOf(units: readonly Unit[], last: number): readonly string[] {
  const unit = units[last];
  // A bare letter before a silent one is as little heard as that one: after น in จันทร์, neither ท
  // nor ร์ calls for a vowel.
  const after = units.slice(last + 1).filter(({ isSilent, base, hasVowel }, index) => {
    return !isSilent && (!base || hasVowel || !units[last + index + 2]?.isSilent);
  });
  const isConsonant = unit?.isThai === true && unit.base !== '' && LATIN.get(unit.base)?.length;
  // ญาติ is done with its t, as a short ิ or ุ at the end is often not said.
  const isShort = after.length === 0 && /[ิุ]/.test(unit?.text ?? '');
  if (!unit || !isConsonant || isShort || !(unit.hasVowel || after.length > 0)) return [];
  // Those who type in Thai end with the last letter that is written.
  const written = unit.text.slice(unit.text.indexOf(unit.base) + 1) + (after.at(-1)?.text ?? '');
  // For มา these are the six Latin keys and า.
  return [...VOWEL_KEYS, ...withoutTones(written)];
}

const VOWEL_HINT = 'a / e / i / o / u';

export function buildThaiTargets(blocks: readonly RubyBlock[]): DirectTarget {
  const found: Unit[] = [];
  /** Places where the word before is said again. */
  const repeats = new Set<number>();
  let word = 0;
  const groups = blocks.flatMap(({ top, kind }, block): TargetGroup[] => {
    // A new block begins a new word, and so does what can't be typed, except for invisible format
    // characters.
    word++;
    // ํ and า are joined to ำ, with a tone mark put before it. Left apart, า would become a unit
    // of its own.
    const text = top
      .replaceAll('\n', ' ')
      .normalize('NFC')
      .replace(/ํ([่-๋]?)า/g, '$1ำ');
    const chars = Array.from(text.matchAll(SEGMENT), ([ch]) => {
      const unit = unitOf(ch, word);
      if (unit) found.push(unit);
      else if (!/^\p{Cf}/u.test(ch)) word++;
      if (ch.startsWith('ๆ')) repeats.add(found.length);
      return { ch, typable: unit !== null, unit: unit ? found.length - 1 : -1 };
    });
    return chars.length > 0 ? [{ chars, hint: null, underline: false, block, kind }] : [];
  });

  const { units, required } = requireUnits(found);
  const last = required.lastIndexOf(true);
  const lastVowel = lastVowelOf(units, last);
  // The closing vowel gets a place of its own after the last needed letter: ไป has one unit but
  // ends at 2.
  const end = lastVowel.length > 0 ? last + 2 : last + 1;

  // Each place leads to the units up to the next one that must be typed. In ครับ, place 1 takes รั
  // to 2, or บ straight to 3.
  function edgesFrom(start: number): readonly KeyEdge[] {
    if (start > last) return lastVowel.map((keys) => ({ to: end, keys }));
    const until = required.indexOf(true, start);
    const edges = units
      .slice(start, until + 1)
      .flatMap(({ keys }, offset) => keys.map((key) => ({ to: start + offset + 1, keys: key })));
    // x stands for two letters at once, as in แท็กซี่ by taxi.
    const isX = isOneOf('กค', units[start]) && isOneOf('ซส', units[start + 1]);
    // ไป has no letter after its consonant that could end the line.
    const only = until === last && lastVowel.length === VOWEL_KEYS.length ? units[last]?.base : '';
    return [
      ...edges,
      ...(isX ? [{ to: start + 2, keys: 'x' }] : []),
      ...(only ? [{ to: end, keys: only }] : []),
    ];
  }

  // Tells which keys may come without moving on. In bpai for ไป, b gives ป, and p is then free
  // since it ends another spelling of ป.
  function isFree(key: string, { node }: KeyPlace): boolean {
    const [previous, next] = [units[node - 1], units[node]];
    if (/^[aeiouh]$/.test(key) || VOWEL_SIGNS.test(key) || /^[เแโใไๆ]$/.test(key)) return true;
    const isByVowel = [previous, next].some((unit) => unit?.hasVowel || isOneOf('อ', unit));
    if (/^[ywr]$/.test(key) && isByVowel) return true;
    if (key === 'm' && previous?.text.includes('ำ')) return true;
    if (previous?.keys.some((spelling) => spelling.endsWith(key))) return true;
    // After เด็กๆ the keys of เด็ก may come once more, or be left out.
    const again = repeats.has(node) ? units.filter((unit) => unit.word === previous?.word) : [];
    // Letters left after the last needed one, like ทร์ in จันทร์, may still be typed.
    const after = node > last ? units.slice(node) : [];
    return [...again, ...after].some(({ keys }) => keys.some((each) => each.includes(key)));
  }

  function hintOf(index: number): string | undefined {
    if (index > last) return lastVowel.length > 0 ? VOWEL_HINT : undefined;
    // Lone vowels, silent letters and อ have no consonant key to show, so the hint comes from the
    // next unit that has one.
    const unit = units.slice(index).find(({ isThai, base, isSilent }) => {
      return !isThai || (!isSilent && (LATIN.get(base)?.length ?? 0) > 0);
    });
    if (!unit) return VOWEL_HINT; // as for เออ
    const latin = unit.isThai ? (LATIN.get(unit.base) ?? []) : unit.keys.slice(-1);
    return spellingsHint(latin);
  }

  const edges = Array.from({ length: end }, (_, node) => edgesFrom(node));
  return directTarget({
    groups,
    units: units.map(({ text }) => text),
    matcher: createKeyMatcher(edges, end, { free: isFree }),
    hintOf,
  });
}
