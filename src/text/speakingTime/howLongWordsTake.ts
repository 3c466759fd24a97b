// How long a display block takes to say. Japanese counts kana, the others something like syllables.
import type { RubyBlock } from '../words';

const PAUSES: readonly (readonly [mark: string, weight: number])[] = [
  ['…', 2.6],
  ['‥', 2.6],
  ['。', 2.2],
  ['！', 2.2],
  ['!', 2.2],
  ['？', 2.2],
  ['?', 2.2],
  ['、', 1.5],
  [',', 1.5],
];

const countOf = (pattern: RegExp, text: string) => text.match(pattern)?.length ?? 0;

function pauseWeight(text: string): number {
  if (text.trim() === '') return 0.7;
  if (/^[-–—―]+$/.test(text)) return 1.8;
  return PAUSES.find(([mark]) => text.includes(mark))?.[1] ?? 1.3;
}

/** Of a Japanese block, and of punctuation in every language. */
export function blockWeight({ kind, top }: RubyBlock): number {
  if (kind === 'punct') return pauseWeight(top);
  // Small kana share the mora before them; っ has its own.
  const morae =
    countOf(/[ぁ-ゖァ-ヺー]/g, top) - countOf(/[ぁぃぅぇぉゃゅょゎァィゥェォャュョヮ]/g, top);
  return Math.max(1, morae || top.length);
}

const LATIN_VOWELS = /[aeiouyàâäéèêëîïôöùûüÿœæáíóúìòãõå]+/gi;
const CYRILLIC_VOWELS = /[аеёиоуыэюя]+/gi;

/** Groups of vowels, or a guess by length where the word has none. */
const syllables = (vowels: RegExp, text: string) =>
  Math.max(1, countOf(vowels, text) || Math.ceil(text.length / 3));

/** Of a block in any other language. */
export function wordWeight(block: RubyBlock, lang: string): number {
  const text = block.top;
  if (block.kind !== 'word') return blockWeight(block);
  if (text === '') return 0;
  if (lang === 'ko') return countOf(/[가-힣]/g, text) || Math.max(1, Math.ceil(text.length / 2));
  if (/^[\p{Nd}\s.,]+$/u.test(text)) return Math.max(1, Math.ceil(countOf(/\p{Nd}/gu, text) / 3));
  switch (lang) {
    case 'vi':
      return 1;
    case 'zh-Hans':
    case 'zh-Hant':
      return countOf(/\p{Script=Han}/gu, text) || syllables(LATIN_VOWELS, text);
    case 'th':
      return Math.max(1, Math.ceil(text.length / 3));
    case 'hi': {
      const letters = countOf(/[\u0904-\u0939\u0958-\u0961]/g, text);
      // A virama takes the vowel from the letter before it.
      if (letters > 0) return Math.max(1, letters - countOf(/\u094d/g, text));
      return syllables(LATIN_VOWELS, text);
    }
    case 'ru':
      return syllables(CYRILLIC_VOWELS, text);
    default:
      return syllables(LATIN_VOWELS, text);
  }
}

/** The last block that is said, or -1. */
export const lastWordBlock = (blocks: readonly RubyBlock[]): number =>
  blocks.findLastIndex((block) => block.kind !== 'punct' || /[\p{L}\p{N}]/u.test(block.top));
