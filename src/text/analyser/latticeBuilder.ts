/// <reference path="./kuromoji.d.ts" />
import type { DynamicDictionaries, ViterbiLattice } from 'kuromoji';
import Lattice from 'kuromoji/src/viterbi/ViterbiLattice.js';
import Node from 'kuromoji/src/viterbi/ViterbiNode.js';
import { hasKanji, isHiragana } from '../kana';
import { GAP } from '../writtenApart';
import type { PricedLattice } from './cheapestWords';
import { contextsOf, isEnding, isOpening } from './impossiblePairs';
import type { KanaPrices } from './kanaPrices';
import type { Place } from './place';
import type { WordEntry } from './spokenWords';
import type { WordIdMap } from './wordIdMap';

/** What the builder reads of the package's dictionaries beyond their published types. */
export interface LatticeDictionaries extends DynamicDictionaries {
  readonly token_info_dictionary: DynamicDictionaries['token_info_dictionary'] & WordTable;
  readonly unknown_dictionary: DynamicDictionaries['unknown_dictionary'] & UnknownTable;
}

/** Ids of the dictionary are places in its file, far below these. */
export const ADDED_WORD_IDS = 1 << 30;

/** Words beyond the dictionary. Their ids begin at ADDED_WORD_IDS, in the order of `met`. */
export interface AddedWords {
  /** The words that begin with a letter. */
  readonly from: (letter: string) => readonly WordEntry[];
  readonly met: WordEntry[];
}

/** The dictionary counts it among the letters of katakana words, but it stands between them. */
const MIDDLE_DOT = '・';

const NO_BEGINNING = /^[ぁぃぅぇぉゃゅょっんー]/;
const BAD_BEGINNING_COST = 10_000;
const LONG_KANA = 4;
const KANA_COST = 1500;

/**
 * What an unknown word in kana costs beyond the dictionary's price. It would take all the kana that
 * follow: 来りゃいい would be 来り and ゃいい.
 */
function unlikeliness(surface: string): number {
  if (!isHiragana(surface)) return 0;
  const beginning = NO_BEGINNING.test(surface) ? BAD_BEGINNING_COST : 0;
  return beginning + Math.max(0, surface.length - LONG_KANA) * KANA_COST;
}

/** A phrase begins with a word that means something: the て of てを あらう is a hand. */
const MISPLACED_COST = 8000;
/** And it mostly has no other: あさがおの is a flower, and neither a morning nor somebody's. */
const [INSIDE_COST, PREFIXED_COST] = [2500, 1000];

interface WordTable {
  readonly dictionary: { readonly buffer: Uint8Array; getShort(at: number): number };
  readonly target_map: WordIdMap;
}

interface AddedWord extends WordEntry {
  readonly id: number;
}

interface CharacterClass {
  readonly class_id: number;
  readonly is_always_invoke: number;
  readonly is_grouping: number;
  readonly max_length: number;
}

interface UnknownTable extends WordTable {
  lookup(character: string): CharacterClass;
}

/** Words by their letters: what a text goes on with leads to the longer ones. */
interface Beginning {
  readonly words: AddedWord[];
  readonly next: Map<number, Beginning>;
}

const createBeginning = (): Beginning => ({ words: [], next: new Map() });

function byLetters(words: readonly AddedWord[]): Beginning {
  const first = createBeginning();
  for (const word of words) {
    const { surface } = word.token;
    let beginning = first;
    for (let at = 1; at < surface.length; at++) {
      const letter = surface.charCodeAt(at);
      const next = beginning.next.get(letter) ?? createBeginning();
      beginning.next.set(letter, next);
      beginning = next;
    }
    beginning.words.push(word);
  }
  return first;
}

/** How far a word reaches that ends here: a gap between phrases belongs to the phrase before it. */
function behindGap(sentence: string, end: number): number {
  let at = end;
  while (sentence[at] === GAP) at++;
  return at;
}

/** A sentence without its gaps, and where each of its letters stands there. */
interface ClosedText {
  readonly text: string;
  readonly places?: Int32Array;
}

function closeGaps(sentence: string): ClosedText {
  if (!sentence.includes(GAP)) return { text: sentence };
  const places = new Int32Array(sentence.length);
  let place = 0;
  for (let at = 0; at < sentence.length; at++) {
    places[at] = place;
    if (sentence[at] !== GAP) place++;
  }
  return { text: sentence.replaceAll(GAP, ''), places };
}

/** おこめ is rice, with an お. */
const isBehindPrefix = (sentence: string, start: number) =>
  /[おご]/.test(sentence[start - 1] ?? '') && (start === 1 || sentence[start - 2] === GAP);

/** The phrase that begins there, in a sentence whose phrases stand apart. */
function phraseFrom(sentence: string, start: number): string {
  if (start > 0 && sentence[start - 1] !== GAP) return '';
  const end = sentence.indexOf(GAP, start);
  return sentence.slice(start, end < 0 ? undefined : end);
}

/**
 * Lists all words that may stand at each position of a sentence, as the package's own builder
 * does, with five differences. It knows words that the dictionary lacks. It lets an unknown word be
 * shorter than the kana around it, and end at the dot between two names. It reads the text once: the package's copies the rest of the
 * sentence at every position, so long lines take minutes. And it counts positions in UTF-16 units:
 * the package's loses text behind a run of emoji.
 */
export function createLatticeBuilder(
  dictionaries: LatticeDictionaries,
  addedWords: AddedWords,
  kanaPrices?: KanaPrices,
): { build(sentence: string): PricedLattice } {
  const { trie, token_info_dictionary: words, unknown_dictionary: unknown } = dictionaries;
  const base: Int32Array = trie.bc.getBaseBuffer();
  const check: Int32Array = trie.bc.getCheckBuffer();
  const endings = contextsOf(dictionaries, isEnding);
  const openings = contextsOf(dictionaries, isOpening);

  /** Whether the phrases of the sentence that is being built stand apart. */
  let isApart = false;
  let isInKana = false;
  /** What words cost there beyond their usual price, by their ids. */
  const pricesInKana = new Map<number, number>();
  function kanaPriceOf(id: number | undefined, surface: string, context: number): number {
    const known = id === undefined ? undefined : pricesInKana.get(id);
    if (known !== undefined) return known;
    const price = kanaPrices?.priceOf(surface, context) ?? 0;
    if (id !== undefined) pricesInKana.set(id, price);
    return price;
  }

  /** What a word costs more where the phrases of its sentence say that it hardly stands there. */
  function misplaced(sentence: string, start: number, context: number): number {
    if (sentence[start - 1] === GAP) return endings.has(context) ? MISPLACED_COST : 0;
    if (start === 0 || !openings.has(context)) return 0;
    return isBehindPrefix(sentence, start) ? PREFIXED_COST : INSIDE_COST;
  }

  function append(
    lattice: ViterbiLattice,
    type: 'KNOWN' | 'UNKNOWN',
    key: number,
    sentence: string,
    start: number,
    surface: string,
  ) {
    const table = type === 'KNOWN' ? words : unknown;
    const { dictionary } = table;
    const penalty = type === 'UNKNOWN' ? unlikeliness(surface) : 0;
    const length = isApart ? behindGap(sentence, start + surface.length) - start : surface.length;
    for (const id of table.target_map.get(key) ?? []) {
      const left = dictionary.getShort(id);
      const right = dictionary.getShort(id + 2);
      const cost =
        dictionary.getShort(id + 4) +
        penalty +
        (isInKana ? kanaPriceOf(type === 'KNOWN' ? id : undefined, surface, left) : 0) +
        (isApart ? misplaced(sentence, start, left) : 0);
      lattice.append(new Node(id, cost, start + 1, length, type, left, right, surface));
    }
  }

  /** Where the trie goes on with a byte; −1 leaves it. Its words are spelt in UTF-8. */
  function follow(node: number, byte: number): number {
    if (node < 0) return -1;
    const child = (base[node] ?? 0) + byte;
    return check[child] === node ? child : -1;
  }

  /** Appends the dictionary words that begin at `start`; answers whether there is one. */
  function appendKnown(lattice: ViterbiLattice, sentence: string, start: number): boolean {
    let found = false;
    let node = 0;
    for (let end = start; end < sentence.length; ) {
      const code = sentence.charCodeAt(end++);
      if (code === 0) break;
      if (code < 0x80) {
        node = follow(node, code);
      } else {
        node =
          code < 0x800
            ? follow(node, (code >> 6) | 0xc0)
            : follow(follow(node, (code >> 12) | 0xe0), ((code >> 6) & 0x3f) | 0x80);
        node = follow(node, (code & 0x3f) | 0x80);
      }
      if (node < 0) break;
      // A word ends where the trie goes on with a zero byte; its key is kept in the base array.
      const leaf = base[node] ?? 0;
      if (check[leaf] === node) {
        found = true;
        append(
          lattice,
          'KNOWN',
          -(base[leaf] ?? 0) - 1,
          sentence,
          start,
          sentence.slice(start, end),
        );
      }
    }
    return found;
  }

  /** The words by their first letter: those for any line, and with them those for lines in kana. */
  const added = new Map<number, { readonly usual: Beginning; readonly inKana: Beginning }>();

  function addedFrom(letter: number): Beginning {
    let known = added.get(letter);
    if (!known) {
      const entries = addedWords.from(String.fromCharCode(letter));
      const first = ADDED_WORD_IDS + addedWords.met.length;
      addedWords.met.push(...entries);
      const all = entries.map((word, index) => ({ ...word, id: first + index }));
      known = { usual: byLetters(all.filter((word) => !word.isForKana)), inKana: byLetters(all) };
      added.set(letter, known);
    }
    return isInKana ? known.inKana : known.usual;
  }

  function appendAdded(
    lattice: ViterbiLattice,
    sentence: string,
    start: number,
    { text, places }: ClosedText,
  ) {
    let place: Place | undefined;
    let beginning: Beginning | undefined = addedFrom(sentence.charCodeAt(start));
    for (let end = start + 1; beginning; end++) {
      for (const { id, context, cost, standsAt, token } of beginning.words) {
        if (standsAt) {
          place ??= places
            ? { text, start: places[start] ?? start, phrase: phraseFrom(sentence, start) }
            : { text, start };
          if (!standsAt(place)) continue;
        }
        const { surface } = token;
        const length = isApart
          ? behindGap(sentence, start + surface.length) - start
          : surface.length;
        const price =
          cost +
          (isInKana ? kanaPriceOf(id, surface, context) : 0) +
          (isApart ? misplaced(sentence, start, context) : 0);
        lattice.append(new Node(id, price, start + 1, length, 'KNOWN', context, context, surface));
      }
      beginning = end < sentence.length ? beginning.next.get(sentence.charCodeAt(end)) : undefined;
    }
  }

  return {
    build(sentence) {
      isInKana = /[ぁ-ん]/.test(sentence) && !hasKanji(sentence);
      const lattice = new Lattice();
      const closed = closeGaps(sentence);
      isApart = closed.places !== undefined;
      const classes: CharacterClass[] = [];
      for (const character of sentence) {
        const its = unknown.lookup(character);
        for (let unit = 0; unit < character.length; unit++) classes.push(its);
      }
      // Where the run of characters of one class ends that each position belongs to.
      const runEnds = new Int32Array(sentence.length + 1).fill(sentence.length);
      for (let at = sentence.length - 2; at >= 0; at--) {
        const isRun =
          classes[at] === classes[at + 1] &&
          sentence[at] !== MIDDLE_DOT &&
          sentence[at + 1] !== MIDDLE_DOT;
        runEnds[at] = isRun ? (runEnds[at + 1] ?? 0) : at + 1;
      }

      for (let start = 0; start < sentence.length; ) {
        if (sentence[start] === GAP) {
          start++;
          continue;
        }
        const found = appendKnown(lattice, sentence, start);
        appendAdded(lattice, sentence, start, closed);
        const first = classes[start];
        const units = (sentence.codePointAt(start) ?? 0) > 0xffff ? 2 : 1;
        if (first && (!found || first.is_always_invoke === 1)) {
          const end = first.is_grouping === 1 ? (runEnds[start] ?? 0) : start + units;
          append(lattice, 'UNKNOWN', first.class_id, sentence, start, sentence.slice(start, end));
          // A run of kana holds more than one word: the unknown one may be short.
          const shorter = first.is_always_invoke === 1 ? 0 : first.max_length;
          for (let at = start + 1; at <= start + shorter && at < end; at++) {
            append(lattice, 'UNKNOWN', first.class_id, sentence, start, sentence.slice(start, at));
          }
        }
        start += units;
      }
      lattice.appendEos();
      const neighbourCosts =
        (isInKana ? kanaPrices : undefined)?.neighbourCosts ?? dictionaries.connection_costs.buffer;
      return Object.assign(lattice, { neighbourCosts });
    },
  };
}
