/// <reference path="./kuromoji.d.ts" />
import type { IpadicFeatures, Tokenizer } from 'kuromoji';
import Analyser from 'kuromoji/src/Tokenizer.js';
import { loadOnce } from '../../state/loadOnce';
import { foldKana, unfoldTokens } from '../foldKana';
import { foldKanji } from '../foldKanji';
import { foldMarks } from '../foldMarks';
import { katakanaToHiragana } from '../kana';
import { applyReadingFixes, joinCalls } from '../readings';
import type { Candidate, FindCandidates, Token } from '../token';
import { foldGaps, withGaps } from '../writtenApart';
import { findCheapest } from './cheapestWords';
import { type FetchFile, fetchFile, SequentialDictionaryLoader } from './dictionaryFiles';
import { withoutDrawnSounds } from './drawnSounds';
import { createFamilyNames } from './familyNames';
import { createHomonymNouns } from './homonymNouns';
import { priceImpossiblePairs } from './impossiblePairs';
import { createKanaPrices, type KanaPrices } from './kanaPrices';
import { createKanaSpellings } from './kanaSpellings';
import {
  ADDED_WORD_IDS,
  type AddedWords,
  createLatticeBuilder,
  type LatticeDictionaries,
} from './latticeBuilder';
import { createLoanWords } from './loanWords';
import { createOtherSpellings } from './otherSpellings';
import { createShortNouns } from './shortNouns';
import { createSpokenWords, type FindEntries, type WordEntry } from './spokenWords';

/**
 * The package's tokenizer with its tables kept in reach. Word ids below ADDED_WORD_IDS belong to
 * `dictionaries`, those from there on are places in `addedWords`.
 */
export interface JapaneseAnalyser extends Tokenizer<IpadicFeatures> {
  readonly dictionaries: LatticeDictionaries;
  /** The words beyond the dictionary that a text has had so far. */
  readonly addedWords: readonly WordEntry[];
}

const FOLDER = '/dict/ipadic/';
/**
 * Holds for each file by itself, not for the whole load.
 */
const FILE_TIMEOUT_MS = 30_000;

/**
 * The dictionary writes `*` where an entry has no such feature.
 */
const isGiven = (value: string | undefined): value is string =>
  value !== undefined && value !== '' && value !== '*';

/** The package's types leave out the surface, which unknown words do not have in their features. */
interface UnknownFormatter {
  formatUnknownEntry(
    wordId: number,
    position: number,
    type: string,
    features: readonly string[],
    surface: string,
  ): IpadicFeatures;
}

/**
 * Missing features are settled here: no reading becomes an empty text, no basic form becomes the
 * surface, and `conj` is left out altogether. A 弾い with the levels 動詞, 自立, * and * gets the detail
 * 動詞-自立.
 */
export function toToken(word: IpadicFeatures): Token {
  const levels = [word.pos, word.pos_detail_1, word.pos_detail_2, word.pos_detail_3];
  return {
    surface: word.surface_form,
    reading: katakanaToHiragana(word.reading ?? ''),
    lemma: isGiven(word.basic_form) ? word.basic_form : word.surface_form,
    pos: word.pos,
    posDetail: levels.filter(isGiven).join('-'),
    ...(isGiven(word.conjugated_form) && { conj: word.conjugated_form }),
  };
}

/** @param createWords Makes the words beyond the dictionary, by their first letter. */
export function createAnalyser(
  dictionaries: LatticeDictionaries,
  createWords: (find: FindEntries) => AddedWords['from'],
  kanaPrices?: KanaPrices,
): JapaneseAnalyser {
  // The word makers need lookups before the final analyser exists, so they get this one, which has
  // the dictionary's words alone.
  const plain = Object.assign(new Analyser(dictionaries), { dictionaries, addedWords: [] });
  // The lattice builder and the analyser share this very array. Ids of added words are places in
  // it, so replacing or reordering it would make ids already given out name other words.
  const addedWords: WordEntry[] = [];
  const from = createWords((surface) => findEntries(plain, surface));
  // Builder and searcher are replaced together: findCheapest reads `neighbourCosts`, which the
  // package's own lattices lack.
  return Object.assign(new Analyser(dictionaries), {
    dictionaries,
    addedWords,
    viterbi_builder: createLatticeBuilder(dictionaries, { from, met: addedWords }, kanaPrices),
    viterbi_searcher: { search: findCheapest },
  });
}

/** All that the dictionary lacks. */
export function createOtherWords(find: FindEntries): AddedWords['from'] {
  const sources = [
    createSpokenWords(find),
    createOtherSpellings(find),
    createKanaSpellings(find),
    createShortNouns(find),
    createHomonymNouns(find),
    createFamilyNames(find),
    createLoanWords(find),
  ];
  // The sources are set up once, then each is asked for the letter; their words follow one another
  // in the order of the list.
  return (letter) => sources.flatMap((wordsFrom) => wordsFrom(letter));
}

export async function loadAnalyser(
  fileTimeoutMs = FILE_TIMEOUT_MS,
  files: { readonly folder: string; readonly fetchFile: FetchFile } = { folder: FOLDER, fetchFile },
): Promise<JapaneseAnalyser> {
  const loader = new SequentialDictionaryLoader(files.folder, fileTimeoutMs, files.fetchFile);
  const dictionaries = await new Promise<LatticeDictionaries>((resolve, reject) => {
    loader.load((error, loaded) => {
      // The loader hands over its dictionary along with an error too, so the error is looked at
      // first. A second call changes nothing, since a promise settles once.
      if (error) reject(error instanceof Error ? error : new Error(String(error)));
      else resolve(loaded as LatticeDictionaries);
    });
  });
  // Works on the tables themselves, so it comes before the kana prices and the analyser are made
  // from them.
  priceImpossiblePairs(dictionaries);
  return createAnalyser(dictionaries, createOtherWords, createKanaPrices(dictionaries));
}

/** This thread's one analyser. */
export const getAnalyser = loadOnce(() => loadAnalyser());

/** One token per dictionary entry and analyser: most words of a text return again and again. */
const entryTokens = new WeakMap<JapaneseAnalyser, Map<number, Token>>();

/**
 * Answers one shared object for every place where the word stands, so callers must copy a token
 * before changing it. The id ADDED_WORD_IDS + 2 is the third added word.
 */
function entryToken(analyser: JapaneseAnalyser, wordId: number): Token {
  if (wordId >= ADDED_WORD_IDS) {
    return (analyser.addedWords[wordId - ADDED_WORD_IDS] as WordEntry).token;
  }
  const known = entryTokens.get(analyser) ?? new Map<number, Token>();
  entryTokens.set(analyser, known);
  let token = known.get(wordId);
  if (!token) {
    const features = analyser.token_info_dictionary.getFeatures(String(wordId)).split(',');
    // The position is a mere 0: the token is shared between places, and toToken drops it anyway.
    token = toToken(analyser.formatter.formatEntry(wordId, 0, 'KNOWN', features));
    known.set(wordId, token);
  }
  return token;
}

/**
 * Splits behind each 、 or 。 and loses no character: 血でた、だれか gives 血でた、 and だれか. Shorter clauses
 * keep each lattice small.
 */
const clausesOf = (text: string) => text.match(/[^、。]+[、。]?|[、。]/g) ?? [];

/** How unlikely the text is as it is written: lower is likelier. */
function costOf(analyser: JapaneseAnalyser, text: string): number {
  let cost = 0;
  // A point at the end tells apart what may end a sentence.
  for (const clause of clausesOf(`${text}。`)) {
    const words = analyser.viterbi_searcher.search(analyser.getLattice(clause));
    // findCheapest adds costs up along the path, so the last word holds the sum of its clause. A
    // clause without words adds 0.
    cost += words.at(-1)?.shortest_cost ?? 0;
  }
  return cost;
}

/** The tokens as the dictionary has them, before any reading is corrected. */
export function analyse(analyser: JapaneseAnalyser, text: string): readonly Token[] {
  const tokens: Token[] = [];
  for (const sentence of clausesOf(text)) {
    for (const node of analyser.viterbi_searcher.search(analyser.getLattice(sentence))) {
      const wordId = Number(node.name);
      if (node.type === 'KNOWN') {
        tokens.push(entryToken(analyser, wordId));
      } else {
        // Unknown words are not cached: their id names only a class of characters, while the token
        // depends on the surface.
        const features = analyser.unknown_dictionary.getFeatures(node.name).split(',');
        const { formatter } = analyser as unknown as { formatter: UnknownFormatter };
        tokens.push(
          toToken(formatter.formatUnknownEntry(wordId, 0, node.type, features, node.surface_form)),
        );
      }
    }
  }
  return tokens;
}

function findEntries(analyser: JapaneseAnalyser, surface: string): readonly WordEntry[] {
  const { trie, token_info_dictionary: words } = analyser.dictionaries;
  // The trie cannot spell half a surrogate pair.
  const key = surface !== '' && surface.isWellFormed() ? trie.lookup(surface) : -1;
  // An id is a byte offset into the table, with the left context at its start and the cost four
  // bytes on. The key -1 finds no ids and gives an empty list.
  return Array.from(words.target_map.get(key) ?? [], (id) => ({
    token: entryToken(analyser, id),
    context: words.dictionary.getShort(id),
    cost: words.dictionary.getShort(id + 4),
  }));
}

const candidatesOf = new WeakMap<JapaneseAnalyser, FindCandidates>();

export function dictCandidates(analyser: JapaneseAnalyser): FindCandidates {
  const known = candidatesOf.get(analyser);
  if (known) return known;
  // The spread copies the shared token, so the added cost does not end up in the cache.
  const find: FindCandidates = (surface) =>
    findEntries(analyser, surface).map(({ token, cost }): Candidate => ({ ...token, cost }));
  candidatesOf.set(analyser, find);
  return find;
}

/**
 * Folds spellings, drops drawn-out sounds, analyses, then undoes the changes in reverse. お母さーん is
 * analysed as お母さん and keeps that lemma, but gets its written surface back.
 */
export function tokenizeLine(analyser: JapaneseAnalyser, text: string): readonly Token[] {
  const folded = foldGaps(foldMarks(foldKana(foldKanji(text))));
  const spoken = withoutDrawnSounds(folded, (changed) => costOf(analyser, changed));
  const tokens = applyReadingFixes(analyse(analyser, spoken.text), dictCandidates(analyser));
  // `restore` finds its place by counting surface lengths, so the gaps have to be back before it
  // runs.
  const written = spoken.restore(withGaps(tokens, spoken.text));
  return unfoldTokens(joinCalls(written), folded, text);
}

/**
 * The time includes waiting for the dictionary if it is not loaded yet. After that all texts are
 * analysed in one go, which holds up the thread until the last is done.
 */
export async function tokenizeTexts(
  texts: readonly string[],
): Promise<{ tokens: (readonly Token[])[]; ms: number }> {
  const begin = performance.now();
  const analyser = await getAnalyser();
  const tokens = texts.map((text) => tokenizeLine(analyser, text));
  return { tokens, ms: Math.round(performance.now() - begin) };
}
