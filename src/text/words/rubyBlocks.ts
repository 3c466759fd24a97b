import type { RubySpan } from '../../core/cue';
import { foldKana } from '../foldKana';
import { hasKanji, isHiragana, isKanaText, isKatakana, katakanaToHiragana } from '../kana';
import { numberReading, parseNumber } from '../numbers';
import { isCounter, isNumber, isPos } from '../token';
import type { EnglishTable } from './mergeNames';
import type { RubyBlock, Word } from './word';
import { spansByWord, wordReading } from './wordReading';

const LONGEST_ENGLISH = 24;

const isPersonName = (word: Word) => word.posDetail.includes('人名');

/** What to look up for a katakana word: itself, or the name inside エミリーちゃん. */
function katakanaToLookUp(word: Word): string | undefined {
  const { lemma } = word;
  const surface = foldKana(word.surface);
  const isInside =
    word.pos === '名詞' && lemma !== surface && isKatakana(lemma) && surface.startsWith(lemma);
  const found = isKatakana(surface) ? surface : isInside ? lemma : '';
  return found.length >= 2 ? found : undefined;
}

function englishOf(
  word: Word,
  table: EnglishTable | undefined,
  answers: EnglishTable | undefined,
): string | undefined {
  const katakana = katakanaToLookUp(word);
  if (!katakana || !table) return undefined;
  const english = (isPersonName(word) ? undefined : table.get(katakana)) ?? answers?.get(katakana);
  return english && english.length <= LONGEST_ENGLISH ? english : undefined;
}

function wordBlock(
  word: Word,
  index: number,
  spans: readonly RubySpan[],
  table?: EnglishTable,
  answers?: EnglishTable,
): RubyBlock {
  const { surface, start, end } = word;
  const block = (kind: RubyBlock['kind'], top = surface, bottom: string | null = null) => ({
    kind,
    top,
    bottom,
    start,
    end,
    word: index,
  });
  if (word.pos === '記号' || surface.trim() === '') return block('punct');
  // 2つ ふたつ has a reading as 二つ has.
  if (hasKanji(surface) || /[1-9１-９]つ/.test(surface)) {
    const reading = wordReading(word, spans);
    return reading && !hasKanji(reading) ? block('kanji', reading, surface) : block('kanji');
  }
  // まって いる is one word.
  const kana = foldKana(surface.replace(/[ \u3000]/g, ''));
  if (!isKanaText(kana) || /^ー+$/.test(kana)) return block('punct');
  if (isHiragana(kana)) return block('kana');
  const english = englishOf(word, table, answers);
  return english ? block('katakana-en', surface, english) : block('katakana');
}

/** 30, but also 2,480 and 1.5, and 三〇, whose base form is 30. */
const isDigits = (word: Word) => isNumber(word) && /^[0-9０-９]/.test(word.lemma);

/** One block for a number in digits with its counter: 30分 さんじゅっぷん. */
function numberBlock(
  words: readonly Word[],
  first: number,
  spansOf: (word: Word) => readonly RubySpan[],
): RubyBlock | undefined {
  const begin = words[first];
  if (!begin || !isDigits(begin)) return undefined;
  let at = first + 1;
  while (isNumber(words[at]) && words[at]?.start === words[at - 1]?.end) at++;
  const run = words.slice(first, at);
  const counter = words[at];
  if (!counter || counter.start !== run.at(-1)?.end) return undefined;
  const isMonth = counter.surface === '月' && isPos(counter, '名詞-一般') && run.every(isDigits);
  if (!isMonth && !isCounter(counter)) return undefined;

  // The reading of a run of digits stands on its last word.
  if (run.some((word) => !isDigits(word) && !isKanaText(word.reading))) return undefined;
  const number = run.map((word) => (isKanaText(word.reading) ? word.reading : '')).join('');
  // 1人 leaves its whole reading to the counter; a number beyond the readable ones has none.
  const digits = run.filter(isDigits).map((word) => word.lemma);
  if (!number && !numberReading(parseNumber(digits) ?? 0)) return undefined;
  const reading = katakanaToHiragana(wordReading(counter, spansOf(counter)));
  if (!isKanaText(reading)) return undefined;
  return {
    kind: 'kanji',
    top: number + reading,
    bottom: [...run, counter].map((word) => word.surface).join(''),
    start: begin.start,
    end: counter.end,
    word: at,
  };
}

/** The display blocks of a line, with what is shown above and below them. */
export function buildRubyBlocks(
  words: readonly Word[],
  spans: readonly RubySpan[],
  table?: EnglishTable,
  answers?: EnglishTable,
): readonly RubyBlock[] {
  const blocks: RubyBlock[] = [];
  const spansOf = spansByWord(spans);
  for (let at = 0; at < words.length; at++) {
    const word = words[at];
    if (!word) break;
    const block =
      numberBlock(words, at, spansOf) ?? wordBlock(word, at, spansOf(word), table, answers);
    blocks.push(block);
    at = block.word;
  }
  return blocks;
}

const MOST_TO_LOOK_UP = 60;

/** Katakana words worth asking the web translator about, in the order in which they appear. */
export function wordsToLookUp(
  lines: readonly { readonly words: readonly Word[] }[],
  table: EnglishTable | undefined,
  ambiguous: ReadonlySet<string>,
  answers: EnglishTable | undefined,
): readonly string[] {
  const wanted = new Set<string>();
  for (const { words } of lines) {
    for (const word of words) {
      const katakana = katakanaToLookUp(word);
      if (!katakana || ambiguous.has(katakana) || answers?.has(katakana)) continue;
      if (isPersonName(word) || !table?.has(katakana)) wanted.add(katakana);
      if (wanted.size === MOST_TO_LOOK_UP) return [...wanted];
    }
  }
  return [...wanted];
}

/** The katakana words that the table file says are never to be sent to the web translator. */
export function ambiguousWordsOf(file: unknown): ReadonlySet<string> {
  const list =
    typeof file === 'object' && file !== null && 'ambiguous' in file ? file.ambiguous : undefined;
  return new Set(
    Array.isArray(list) ? list.filter((word): word is string => typeof word === 'string') : [],
  );
}
