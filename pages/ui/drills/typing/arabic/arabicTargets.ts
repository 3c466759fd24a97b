import type { RubyBlock } from '../../../../../src/text/words';
import type { TargetGroup } from '../../../stores/study';
import { createKeyMatcher, type KeyEdge, type KeyMatcher, type KeyPlace } from '../keyMatcher';
import { buildLetterTargets, graphemesOf } from '../letterTargets';
import { type DirectTarget, directTarget, spellingsHint } from '../typingTarget';
import { arabicSpellingsOf, foldArabic, isArabicLetter, latinSpellingsOf } from './arabicLetters';

interface Unit {
  readonly text: string;
  readonly letter: string;
  readonly word: number;
  /** Other letters and digits that stand before it, and are not typed. */
  readonly gap: number;
}

interface Word {
  readonly text: string;
  /** Index of its first unit. */
  readonly start: number;
}

const OFTEN_SILENT = 'اأإآٱءؤئويىعقة';
const SUN_LETTERS = 'تثدذرزسشصضطظلن';
const SHORT_VOWELS = ['a', 'e', 'i', 'o', 'u'];
/** They belong to the word that follows, wherever it is written. */
const PREFIX = /^(?:و|ف|ب|ك|ل|ال|لل)$/;

/** Index in the word of the l of an article, which sounds like the letter after it. */
const articleOf = (word: string): number =>
  (word.match(/^(?:[وفبكل]?[اٱ]|ل)ل/)?.[0].length ?? 0) - 1;

/** Whether people leave the letter out because they do not hear it. */
function isSoftIn({ text }: Word, index: number, next: Word | undefined): boolean {
  const [letter = '', before, after = ''] = [text[index], text[index - 1], text[index + 1]];
  if (OFTEN_SILENT.includes(letter) || letter === before) return true;
  if (letter === 'ل') {
    const isArticle = index === articleOf(text) && after !== '' && SUN_LETTERS.includes(after);
    return isArticle || /^و?على$/.test(text);
  }
  if (letter === 'ن') return text === 'من' && next !== undefined && articleOf(next.text) >= 0;
  if (letter === 'ه') return text.length > 1 && after === '';
  return (letter === 'ت' && /[شز]/.test(after)) || (letter === 'ك' && after === 'س');
}

/** The last unit that must be typed: what hardly sounds at the end of a line may stay away. */
function endOf(words: readonly Word[], isSoft: readonly boolean[], hasTail: boolean): number {
  const last = words.at(-1);
  if (!last) return -1;
  const isPrefix = hasTail && words.length > 1 && PREFIX.test(last.text);
  const word = (isPrefix && words.at(-2)) || last;
  let end = word.start + word.text.length - 1;
  while (end > word.start && isSoft[end]) end--;
  if (!isSoft[end]) return end;
  // Of a word that could stay away as a whole, one sound is still asked for.
  const heard = [...word.text].findLastIndex((letter) => !`${OFTEN_SILENT}ه`.includes(letter));
  return word.start + Math.max(0, heard);
}

/** As keyboards of all kinds give the keys. */
const foldKey = (key: string): readonly string[] =>
  [
    ...key
      .replace(/[‘’ʼ`]/g, "'")
      .normalize('NFKC')
      .toLowerCase(),
  ]
    .map((letter) =>
      letter
        .normalize('NFD')
        .replace(/(?<=[a-z])\p{M}+/gu, '')
        .normalize('NFC'),
    )
    .filter((letter) => !/^[\s\-ـ\p{Cf}]$/u.test(letter));

const LEAST_OTHER_KEYS = 40;

/** The units of a line, its words, and how many other letters and digits follow the last unit. */
function readLine(blocks: readonly RubyBlock[]) {
  const units: Unit[] = [];
  const words: Word[] = [];
  let [gap, isInWord] = [0, false];
  const groups = blocks.flatMap(({ top, kind }, block): TargetGroup[] => {
    const chars = graphemesOf(foldArabic(top.replaceAll('\n', ' '))).map((ch) => {
      const letter = ch.charAt(0);
      if (!isArabicLetter(letter)) {
        if (!/^[ـ\p{Cf}]/u.test(ch)) isInWord = false;
        if (/[\p{L}\p{N}]/u.test(ch) && ch !== 'ـ') gap++;
        return { ch, typable: false, unit: -1 };
      }
      const word = isInWord ? words.pop() : undefined;
      words.push(
        word ? { ...word, text: word.text + letter } : { text: letter, start: units.length },
      );
      units.push({ text: ch, letter, word: words.length - 1, gap });
      [gap, isInWord] = [0, true];
      return { ch, typable: true, unit: units.length - 1 };
    });
    return chars.length > 0 ? [{ chars, hint: null, underline: false, block, kind }] : [];
  });
  return { groups, units, words, tail: gap };
}

/** Arabic is typed in its own letters or in Latin ones; vowels that are not written are free. */
export function buildArabicTargets(blocks: readonly RubyBlock[]): DirectTarget {
  const { groups, units, words, tail } = readLine(blocks);
  if (units.length === 0) return buildLetterTargets(blocks);
  const isSoft = units.map(({ word }, index) => {
    const own = words[word] as Word;
    return isSoftIn(own, index - own.start, words[word + 1]);
  });
  const end = endOf(words, isSoft, tail > 0);

  const spellings = units.map(({ letter }, index) => {
    const isVowelLike = isSoft[index] && (letter === 'ه' || index === end);
    const vowels = isVowelLike || (index === end && letter === 'ه') ? SHORT_VOWELS : [];
    const tanwin = isVowelLike && index === end ? ['n'] : [];
    return [...new Set([...arabicSpellingsOf(letter), ...vowels, ...tanwin])];
  });

  function edgesFrom(start: number): readonly KeyEdge[] {
    const edges = (spellings[start] ?? []).map((keys) => ({ to: start + 1, keys }));
    for (let unit = start + 1; unit <= end && isSoft[unit - 1]; unit++) {
      const heard = (spellings[unit] ?? []).filter((keys) => !/^[aeiou]/.test(keys));
      edges.push(...heard.map((keys) => ({ to: unit + 1, keys })));
    }
    return edges;
  }

  function isFree(key: string, { node, stayed }: KeyPlace): boolean {
    const unit = units[node];
    if (/^(?:[aeiouh'\d]|[اى]|\p{M})$/u.test(key)) return true;
    if (/^[cpqy]$/.test(key) && isSoft[node]) return true;
    if (/^[nh]$/.test(key) && node > 0 && unit?.word !== units[node - 1]?.word) return true;
    const gap = unit?.gap ?? 0;
    return gap > 0 && stayed < Math.max(LEAST_OTHER_KEYS, 2 * gap);
  }

  const edges = Array.from({ length: end + 1 }, (_, node) => edgesFrom(node));
  const match = createKeyMatcher(edges, end + 1, { free: isFree });
  const matcher: KeyMatcher = (typed) => match(typed.flatMap(foldKey));
  return directTarget({
    groups,
    units: units.map(({ text }) => text),
    matcher,
    hintOf: (index) => spellingsHint(latinSpellingsOf(units[index]?.letter ?? '')),
  });
}
