// no-i18n: the analyser's parts of speech
// What dictionaries say of a word in its Japanese line.
import {
  amountAround,
  type DerivedWord,
  derivedWordAt,
  englishSense,
  grammarUse,
  particleUse,
} from '../../../../src/text/gloss';
import { hasKanji, isHiragana } from '../../../../src/text/kana';
import {
  isWholeWord,
  type JmdictEntry,
  type LookupQuery,
  lookupReadingOf,
  partedPhrases,
  politeVerbAt,
  runsAround,
  type WordRun,
  withoutBlanks,
  wordOfEntry,
} from '../../../../src/text/lookup';
import { textRequests } from '../../../../src/text/requests';
import { isPos, type Token } from '../../../../src/text/token';
import type { Word } from '../../../../src/text/words';
import {
  type GlossMany,
  glossesOf,
  glossHere,
  type JapaneseLine,
  type KnownWord,
  meaningHere,
  possibleVerb,
} from './japaneseMeaning';
import { askDictionary, type Found } from './lookUpEnglish';
import { rankSenses } from './rankSenses';
import { isSpelledOut, type UsualLine, usualLine } from './usualLine';

export interface FoundWord extends Found<JmdictEntry> {
  /** The clicked word, or the longer one that it is part of. */
  readonly word: Word;
  /** Short Chinese glosses, where the learner reads Chinese. */
  readonly zh: readonly string[];
  /** How the dictionary's sense begins that the word has in its line, where that is known. */
  readonly sense?: string;
}

export interface JapaneseDictionaries {
  /** The entry of each word, by default of the background page's dictionary. */
  readonly findEntries?: (
    queries: readonly LookupQuery[],
  ) => Promise<readonly (JmdictEntry | null)[]>;
  /** Short Chinese glosses for each word: they tell which phrases are words, and which sense is meant. */
  readonly glossMany: GlossMany;
  /** Else the card shows none of them. */
  readonly readsChinese: boolean;
}

type AskedDictionaries = Required<JapaneseDictionaries>;

/** An お or ご has no meaning of its own. */
function withoutPrefix({ words }: JapaneseLine, clicked: Word): Word {
  const next = words[words.indexOf(clicked) + 1];
  const isPolite = isPos(clicked, '接頭詞') && /^[おご御]$/.test(clicked.surface);
  return isPolite && next?.start === clicked.end ? next : clicked;
}

/** ち、違う！ stammers, and ち means what follows. But the に of 雨のあとに、虹が belongs to あと. */
function withoutStammer({ words }: JapaneseLine, clicked: Word): Word {
  const at = words.indexOf(clicked);
  const [before, [comma, next]] = [words[at - 1], words.slice(at + 1)];
  const isStammer =
    (!before || isPos(before, '記号')) &&
    // あ、雨だ notices the rain.
    /^[ぃぅぇぉか-ん]$/.test(clicked.surface) &&
    /^[、…・]$/.test(comma?.surface ?? '') &&
    (next?.reading.startsWith(clicked.surface) ?? false);
  return isStammer && next ? next : clicked;
}

/** What the dictionary says of the part that means something, for the whole word: お箸, 二台. */
const entryOfPart = (part: JmdictEntry | null, { reading }: Word): JmdictEntry | null =>
  part && { ...part, kanji: [], kana: [reading], tags: [], notes: [] };

const COUNTING = /^(?:counter for|hour|kilo[gm])/;
/** 台 is also something to stand on, but not in 二台. */
function entryOfAmount(counter: JmdictEntry | null, word: Word): JmdictEntry | null {
  const entry = entryOfPart(counter, word);
  const counting = entry?.senses.filter(([gloss = '']) => COUNTING.test(gloss)) ?? [];
  return entry && counting.length > 0 ? { ...entry, senses: counting } : entry;
}

/** How the English sense begins that says the same as the Chinese. */
function senseOf(word: Word, entry: JmdictEntry | null, chinese = ''): string | undefined {
  const able = chinese.startsWith('能') ? possibleVerb(entry, word) : undefined;
  if (able) return englishSense([able], chinese.slice(1))?.replace(/^to /, 'to be able to ');
  const { kanji = [], kana = [] } = entry ?? {};
  return englishSense([word.lemma, ...(kanji.length > 0 ? kanji : kana)], chinese);
}

/** What the verb means, together with what its ending makes of it. */
function derivedCard(
  line: JapaneseLine,
  { word, base, chineseOf, englishOf }: DerivedWord,
  verb: JmdictEntry | null,
  glosses: readonly string[],
): Omit<FoundWord, 'error'> {
  const meanings = [...(glossHere(line, base, false)?.split(',') ?? []), ...glosses];
  const reading = lookupReadingOf(word);
  const ranked = verb ? rankSenses(verb, base, senseOf(base, verb, meanings[0])) : [];
  const senses = ranked.slice(0, 1).map((sense) => sense.slice(0, 1).map(englishOf));
  const entry = verb && {
    ...verb,
    kanji: [],
    kana: [reading || word.lemma],
    senses,
    tags: [],
    notes: [],
  };
  return { word, entry, zh: [chineseOf(meanings)] };
}

const MOTION =
  /^(?:[はも、])?(?:お?(?:行|い[くきっけこか]|来|く[るれ]|き[たてま]|こ[いな]|出|参|伺|帰|戻|寄|上が|入|走|向か|回|通|集ま|駆け|連れ|呼|越|邪魔|かかり|でか|やって|送|往)|な[るっりれ])/;

/** 詰め替え is a noun in シャンプーの詰め替え, and a form of 詰め替える elsewhere. */
function nounUse({ tokens }: JapaneseLine, clicked: Word): Word | undefined {
  const { tokenStart, surface } = clicked;
  const [before, token, next] = [-1, 0, 1].map((away) => tokens[tokenStart + away]);
  const isStem = isPos(token, '動詞-自立') && token?.conj === '連用形' && hasKanji(surface);
  if (!isStem || isPos(next, '助動詞', '動詞', '助詞-接続助詞')) return undefined;
  // 突き当たりに扉がある, but 会いに行く.
  const isPlace =
    next?.surface === 'に' &&
    before?.surface !== 'を' &&
    !MOTION.test(`${tokens[tokenStart + 2]?.surface}${tokens[tokenStart + 3]?.surface}`);
  const isNoun =
    isPlace ||
    isPos(before, '助詞-連体化') ||
    isPos(next, '助詞-連体化') ||
    /^[がをで]$/.test(next?.surface ?? '');
  return isNoun ? { ...clicked, lemma: surface, pos: '名詞', posDetail: '名詞-一般' } : undefined;
}

/** A word that the click may be for. */
interface Candidate extends KnownWord {
  /** Where it is a phrase of several words. */
  readonly run?: WordRun;
  /** Its Chinese is that of its kanji. */
  readonly isBorrowed: boolean;
}

/**
 * 文句ばかり言う is listed as 文句を言う: whoever asks for the ばかり wants to know what it adds. But は adds
 * nothing.
 */
const leavesOut = ({ word }: WordRun, clicked: Word) =>
  isPos(clicked, '助詞-係助詞', '助詞-副助詞') &&
  clicked.surface !== 'は' &&
  !word.lemma.includes(clicked.surface);

/** Asks the dictionaries for all of them at once, and for what an amount counts in. */
async function askFor(
  words: readonly Pick<Candidate, 'word' | 'run'>[],
  counter: Token | undefined,
  { findEntries, glossMany }: AskedDictionaries,
) {
  const queries = words.map(({ word: { lemma, reading, pos, posDetail }, run }) => ({
    lemma,
    reading,
    // What the analyser says of the pieces says nothing of the whole.
    pos: run ? '' : posDetail.startsWith(pos) ? posDetail : pos,
  }));
  const { entry: entries, error } = await askDictionary(
    findEntries(counter ? [...queries, counter] : queries),
    '[Tessaline] 查词失败：',
  );
  const entryAt = (at: number) => entries?.[at] ?? null;
  const glosses = await glossMany(
    words.map(({ word }, at) => ({
      lemma: word.lemma,
      reading: lookupReadingOf(word, entryAt(at)),
    })),
  );
  // しかたない has the Chinese of 仕方ない, but ぞうさん is no 増産.
  const written = words.map(({ word, run }, at) => ({
    lemma: (run && !run.endsInSuffix && isHiragana(word.lemma) && entryAt(at)?.kanji[0]) || '',
    reading: '',
  }));
  const inKanji = written.some(({ lemma }) => lemma) ? await glossMany(written) : [];
  const candidates = words.map((one, at): Candidate => {
    const [own = [], borrowed = []] = [glosses[at], inKanji[at]];
    const isBorrowed = own.length === 0 && borrowed.length > 0;
    return { ...one, entry: entryAt(at), glosses: isBorrowed ? borrowed : own, isBorrowed };
  });
  return { candidates, counterEntry: counter ? entryAt(words.length) : null, error };
}

/** くすりをのむ means what 薬を飲む does, and phrases are listed in kanji. */
async function entriesInKana({ tokens }: JapaneseLine, { findEntries }: AskedDictionaries) {
  const inKana = tokens.filter(isSpelledOut);
  if (inKana.length === 0) return new Map<Token, JmdictEntry | null>();
  const { entry: entries } = await askDictionary(findEntries(inKana), '[Tessaline] 查词失败：');
  return new Map(inKana.map((token, at) => [token, entries?.[at] ?? null]));
}

const lengthOf = ({ tokenStart, tokenEnd }: Word) => tokenEnd - tokenStart;

/**
 * What the card of a clicked word shows: the longest of an amount, a phrase and a verb with what its
 * ending makes of it, else the word itself.
 */
export async function lookUpJapanese(
  given: JapaneseLine,
  clicked: Word,
  dictionaries: JapaneseDictionaries,
): Promise<FoundWord> {
  const { line, touched } = withoutBlanks(given, clicked);
  const { findEntries = (queries) => textRequests.lookUpJapanese({ queries }) } = dictionaries;
  const asked = { ...dictionaries, findEntries };
  const lookUp = async (usual: UsualLine) => {
    const found = await findWord(usual.line, usual.wordFor(touched), asked);
    return { ...found, word: usual.restore(found.word) };
  };
  const { tokens } = line;
  const usual = usualLine(line, await entriesInKana(line, asked));
  const inKanji = await lookUp(usual);
  // やめとけって is a phrase in kana only.
  const inKana = usual.line.inKana ? await lookUp(usualLine(line)) : inKanji;
  const isPhrase =
    lengthOf(inKana.word) > Math.max(lengthOf(inKanji.word), lengthOf(touched)) ||
    // Nor have やめとく and あかん kanji.
    /(?:と[くけ]|かん)$/.test(inKana.word.surface);
  const isMeant =
    isPhrase &&
    usual.isWhole(inKana.word) &&
    // ひをけして puts it out, and has no けして "never".
    !/[てで]も?$/.test(inKana.word.surface) &&
    // ははは りょうりが speaks of a mother, and nobody laughs.
    !(isPos(inKana.word, '感動詞') && hasKanji(tokens[inKana.word.tokenStart]?.lemma ?? ''));
  const found = isMeant || (!inKanji.entry && inKanji.zh.length === 0) ? inKana : inKanji;
  return { ...found, zh: dictionaries.readsChinese ? found.zh : [] };
}

async function findWord(
  line: JapaneseLine,
  touched: Word,
  dictionaries: AskedDictionaries,
): Promise<FoundWord> {
  const { tokens } = line;
  const clicked = withoutStammer(line, touched);
  const { glossMany, readsChinese } = dictionaries;
  const amount = amountAround(tokens, clicked);
  const polite = politeVerbAt(tokens, clicked);
  const derived = polite ? undefined : derivedWordAt(tokens, clicked);
  const special = polite ?? nounUse(line, clicked);
  const runs = [
    ...runsAround(tokens, derived?.base ?? clicked).filter(
      (run) => (!polite || run.word.end > polite.end) && !leavesOut(run, clicked),
    ),
    ...partedPhrases(tokens, derived?.base ?? clicked),
  ];
  const words = [special, withoutPrefix(line, clicked), derived?.base];
  const { candidates, counterEntry, error } = await askFor(
    [
      ...runs.map((run) => ({ run, word: run.word })),
      ...words.flatMap((word) => (word ? [{ word }] : [])),
    ],
    amount?.counter,
    dictionaries,
  );
  const isPhrase = ({ run, entry, glosses }: Candidate) =>
    run !== undefined && (entry || readsChinese) && isWholeWord(run, entry, glosses);
  const longest = candidates.find(isPhrase);
  // きがつくと is listed as 気がつくと.
  const listed = longest?.isBorrowed
    ? candidates.find(
        (one) =>
          !one.isBorrowed &&
          one.word.surface.length === longest.word.surface.length &&
          isPhrase(one),
      )
    : undefined;
  const phrase = listed ?? longest;
  const covered = phrase?.word.surface.length ?? 0;

  if (amount && covered < amount.word.surface.length) {
    const entry = entryOfAmount(counterEntry, amount.word);
    return { word: amount.word, entry, error, zh: amount.glosses };
  }

  const ofClicked = candidates.slice(runs.length);
  const base = ofClicked.at(-1);
  const isBehindPhrase =
    phrase !== undefined && phrase.word.tokenEnd + 1 === derived?.word.tokenEnd;
  if (derived && base && (isBehindPhrase || covered < derived.word.surface.length)) {
    const longest = isBehindPhrase
      ? { ...derived, word: derived.behind(phrase.word), base: phrase.word }
      : derived;
    const part = isBehindPhrase ? phrase : base;
    // 消えかけた灯り goes out, and 消えかけた文字 fades.
    const known = isBehindPhrase
      ? await glossesOf(line, part, glossMany)
      : await meaningHere(line, part, false, glossMany);
    return { ...derivedCard(line, longest, part.entry, known), error };
  }

  const [first, second] = ofClicked;
  const isUnknown = special && !first?.glosses.length && !(polite && first?.entry);
  const chosen = phrase ??
    (isUnknown ? second : first) ?? { word: clicked, entry: null, glosses: [] };
  const entry =
    chosen.entry ??
    (phrase?.run?.isPolite ? entryOfPart(first?.entry ?? null, chosen.word) : null) ??
    (derived && base && derived.word.lemma === chosen.word.lemma
      ? derivedCard(line, derived, base.entry, []).entry
      : null);
  const word = phrase ? wordOfEntry(chosen.word, entry) : chosen.word;
  const isAmount = amount?.word.surface === word.surface;
  const known = { word, entry, glosses: chosen.glosses };
  const zh =
    isAmount && (amount.isToldByLine || chosen.glosses.length === 0)
      ? amount.glosses
      : await meaningHere(line, known, phrase !== undefined, glossMany);
  const sense =
    grammarUse(tokens, word)?.sense ??
    (phrase ? undefined : particleUse(tokens, word.tokenStart)?.sense) ??
    senseOf(word, entry, zh[0]);
  return { word, entry, error, zh, ...(sense && { sense }) };
}
