import type { RubyBlock } from '../../../../../src/text/words';
import type { TargetGroup } from '../../../stores/study';
import { createKeyMatcher, type KeyEdge } from '../keyMatcher';
import { foldToAscii } from '../letterKeys';
import { type DirectTarget, directTarget } from '../typingTarget';
import {
  type Akshara,
  aksharaSpellings,
  bestSpelling,
  DEVANAGARI_PIECES,
  parseAkshara,
  skeletonsOf,
  tidyDevanagari,
} from './devanagariSounds';
import { hinglishSpellingsOf } from './hinglish';

interface Unit {
  readonly text: string;
  /** Null for a digit, and for what is no Hindi. */
  readonly akshara: Akshara | null;
}

interface Word {
  readonly start: number;
  readonly end: number;
  readonly text: string;
}

const digitOf = (text: string) => '०१२३४५६७८९'.indexOf(text);

/** Devanagari digits and foreign letters are typed as a plain keyboard has them. */
function otherSpellings(text: string): readonly string[] {
  const digit = digitOf(text);
  const ascii = digit >= 0 ? `${digit}` : foldToAscii(text);
  return /^[a-z\d]+$/.test(ascii) ? [...new Set([text.toLowerCase(), ascii])] : [];
}

/** The words of a line. One goes on after a hyphen, and after a point within an abbreviation. */
function wordsOf(units: readonly Unit[], marks: ReadonlyMap<number, string>): readonly Word[] {
  const words: Word[] = [];
  for (const [index, { akshara }] of units.entries()) {
    if (!akshara) continue;
    const last = words.at(-1);
    const mark = marks.get(index);
    const isNext = last?.end === index;
    const isJoined = mark === undefined || mark === '-' || mark === '.';
    if (last && isNext && isJoined) {
      words[words.length - 1] = { ...last, end: index + 1, text: last.text + akshara.text };
    } else words.push({ start: index, end: index + 1, text: akshara.text });
  }
  return words.flatMap((word) => splitAtPoints(word, units, marks));
}

/** Points join only the letters of an abbreviation. */
function splitAtPoints(word: Word, units: readonly Unit[], marks: ReadonlyMap<number, string>) {
  const cuts: number[] = [];
  for (let at = word.start + 1; at < word.end; at++) if (marks.get(at) === '.') cuts.push(at);
  if (cuts.length === 0 || hinglishSpellingsOf(word.text).length > 0) return [word];
  return [word.start, ...cuts].map((start, index): Word => {
    const end = cuts[index] ?? word.end;
    const text = units
      .slice(start, end)
      .map(({ akshara }) => akshara?.text ?? '')
      .join('');
    return { start, end, text };
  });
}

/** The unwritten vowels that nobody says: the last one, and every other one before it. */
function muteOf(aksharas: readonly Akshara[]): readonly boolean[] {
  const mute = aksharas.map(() => false);
  const isBare = (at: number) => {
    const akshara = aksharas[at];
    return akshara !== undefined && !akshara.vowel && !akshara.sign && !akshara.isNasal;
  };
  const last = aksharas.length - 1;
  if (last > 0 && isBare(last)) mute[last] = true;
  for (let at = last - 1; at > 0; at--) {
    const isBetween = !aksharas[at - 1]?.isCut && !aksharas[at + 1]?.vowel;
    mute[at] = isBare(at) && isBetween && !mute[at + 1];
  }
  return mute;
}

/** Hindi is typed in its own letters, or in Latin ones as people write it in chats. */
export function buildDevanagariTargets(blocks: readonly RubyBlock[]): DirectTarget {
  const units: Unit[] = [];
  /** What is written before a unit and not typed. */
  const marks = new Map<number, string>();
  const groups = blocks.flatMap(({ top, kind }, block): TargetGroup[] => {
    const pieces = tidyDevanagari(top.replaceAll('\n', ' ')).match(DEVANAGARI_PIECES) ?? [];
    const chars = pieces.map((ch) => {
      const akshara = parseAkshara(ch);
      const typable = akshara !== null || otherSpellings(ch).length > 0;
      if (typable) units.push({ text: ch, akshara });
      else marks.set(units.length, (marks.get(units.length) ?? '') + ch);
      return { ch, typable, unit: typable ? units.length - 1 : -1 };
    });
    return chars.length > 0 ? [{ chars, hint: null, underline: false, block, kind }] : [];
  });

  const edges: KeyEdge[][] = units.map(({ text }, index) =>
    otherSpellings(text).map((keys) => ({ to: index + 1, keys })),
  );
  const hints = units.map(({ text }) => otherSpellings(text).at(-1));

  for (const { start, end, text } of wordsOf(units, marks)) {
    const aksharas = units.slice(start, end).flatMap(({ akshara }) => akshara ?? []);
    const mute = muteOf(aksharas);
    const known = hinglishSpellingsOf(text);
    for (const keys of [...known, ...skeletonsOf(aksharas)]) edges[start]?.push({ to: end, keys });
    for (const [at, akshara] of aksharas.entries()) {
      const place = {
        isFirst: at === 0,
        isLast: at === aksharas.length - 1,
        isAfterNasal: aksharas[at - 1]?.isNasal === true,
      };
      // In शहर the h is hardly heard.
      const next = aksharas[at + 1];
      const isSilentNext = next?.text === 'ह' && !akshara.isCut;
      const to = start + at + 1;
      for (const keys of aksharaSpellings(akshara, place)) {
        edges[start + at]?.push({ to, keys });
        if (isSilentNext) edges[start + at]?.push({ to: to + 1, keys });
      }
      const following = next?.members[0] ?? '';
      hints[start + at] = bestSpelling(akshara, mute[at] === true, place.isLast, following);
    }
    if (known[0]) hints[start] = known[0];
  }

  return directTarget({
    groups,
    units: units.map(({ text }) => text),
    // A sound that is held may be typed again.
    matcher: createKeyMatcher(edges, units.length, {
      free: (key, { node, previous }) => node > 0 && key === previous && /[a-z]/i.test(key),
    }),
    hintOf: (index) => hints[index] || undefined,
  });
}
