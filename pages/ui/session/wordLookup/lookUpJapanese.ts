// no-i18n: the analyser's parts of speech
// What dictionaries say of a word in its Japanese line.
import type { callBackground } from '../../../../src/background/callBackground';
import type { GlossQuery } from '../../../../src/text/conversion';
import {
  amountAround,
  compoundGloss,
  type DerivedWord,
  derivedFrom,
  derivedWordAt,
  glossBetween,
  glossWithNoun,
  particleUse,
} from '../../../../src/text/gloss';
import { hasKanji } from '../../../../src/text/kana';
import {
  isWholeWord,
  type JmdictEntry,
  lookupMany,
  lookupReadingOf,
  politeVerbAt,
  runsAround,
  verbOf,
  wordOfEntry,
} from '../../../../src/text/lookup';
import { isPos, type Token, textOfTokens } from '../../../../src/text/token';
import type { Word } from '../../../../src/text/words';
import { askDictionary, type Found } from './dictionary';

export interface FoundWord extends Found<JmdictEntry> {
  /** The clicked word, or the longer one that it is part of. */
  readonly word: Word;
  /** Short Chinese glosses, where the learner reads Chinese. */
  readonly zh: readonly string[];
  /** How the dictionary's sense begins that the word has in its line, where that is known. */
  readonly sense?: string;
}

/** Names sound like words: 林 in 林さん is no forest. */
const PERSON = '人名';

type GlossMany = (
  words: readonly GlossQuery[],
) => Promise<readonly (readonly string[])[]> | readonly (readonly string[])[];

export interface JapaneseDictionaries {
  /** The way to the background page. */
  readonly send: typeof callBackground;
  /** Short Chinese glosses for each word; none where the learner doesn't read Chinese. */
  readonly glossMany?: GlossMany;
}

export interface JapaneseLine {
  readonly words: readonly Word[];
  readonly tokens: readonly Token[];
}

/** An お or ご has no meaning of its own. */
function withoutPrefix({ words }: JapaneseLine, clicked: Word): Word {
  const next = words[words.indexOf(clicked) + 1];
  const isPolite = isPos(clicked, '接頭詞') && /^[おご御]$/.test(clicked.surface);
  return isPolite && next?.start === clicked.end ? next : clicked;
}

/** ずらせる is to be able to ずらす. */
function possibleVerb(entry: JmdictEntry | null, { lemma }: Word): string | undefined {
  const [row, base] = ['えけげせてねべめれ', 'うくぐすつぬぶむる'];
  const at = lemma.endsWith('る') ? row.indexOf(lemma.at(-2) ?? ' ') : -1;
  const isAble = entry?.senses[0]?.[0]?.startsWith('to be able to') ?? false;
  return at >= 0 && isAble ? lemma.slice(0, -2) + base.charAt(at) : undefined;
}

/** 明け渡し is what one does who 明け渡す. */
const verbOfNoun = (lemma: string) =>
  /[一-\u9fff][ぁ-ゖ]*[一-\u9fff][ぁ-ゖ]?[いきぎしちにびみりえけげせてねべめれ]$/.test(lemma)
    ? verbOf(lemma)
    : undefined;

/** 買わす is to make somebody 買う. */
function forcedVerb({ lemma }: Word): string | undefined {
  const at = lemma.endsWith('す') ? 'わかがさたなばまら'.indexOf(lemma.at(-2) ?? ' ') : -1;
  return at >= 0 && hasKanji(lemma)
    ? lemma.slice(0, -2) + 'うくぐすつぬぶむる'.charAt(at)
    : undefined;
}

/** せんせい has the glosses of 先生, and 期末試験 those of its parts. */
async function otherGlosses(
  { tokens }: JapaneseLine,
  { word, entry }: Pick<FoundWord, 'word' | 'entry'>,
  glossMany: GlossMany,
): Promise<readonly string[]> {
  const [reading = ''] = entry?.kana ?? [];
  // 癒える sounds like 言える, and means something else.
  const isOftenKana = !entry?.kanji.length || /\buk\b/.test(entry.tags?.[0] ?? '');
  const spellings = [...(entry?.kanji ?? []), ...(isOftenKana ? (entry?.kana ?? []) : [])];
  const parts = tokens.slice(word.tokenStart, word.tokenEnd);
  const able = possibleVerb(entry, word);
  const verbal = isPos(word, '名詞') ? verbOfNoun(word.lemma) : undefined;
  const derived = derivedFrom(word.lemma, entry?.senses[0]?.[0]);
  const forced = entry ? undefined : forcedVerb(word);
  const inner = able ?? derived?.base ?? verbal ?? forced;
  const glosses = await glossMany([
    ...spellings.map((lemma) => ({ lemma, reading })),
    ...parts.map((part) => ({ lemma: part.lemma, reading: part.reading })),
    ...(inner ? [{ lemma: inner, reading: '' }] : []),
  ]);
  const verb = inner ? (glosses.at(-1) ?? []) : [];
  if (able && verb.length > 0) return verb.map((gloss) => `能${gloss}`);
  if (forced && verb.length > 0) return verb.map((gloss) => `让…${gloss}`);
  const own = glosses.slice(0, spellings.length).find(({ length }) => length > 0);
  if (own) return own;
  if (derived && verb.length > 0) return [derived.chineseOf(verb)];
  if (!derived && verb.length > 0) return verb;
  if (parts.length < 2) return [];
  const gloss = compoundGloss(
    parts,
    (part) => glosses[spellings.length + parts.indexOf(part)]?.[0],
  );
  return gloss ? [gloss] : [];
}

/** りっぱ with the kanji of its entry, which rows may have: 立派, and 外し for はずし of 外す. */
function inKanji(entry: JmdictEntry | null, lemma: string, text: string) {
  const kanji = entry?.kanji[0];
  if (!kanji || hasKanji(lemma) || !entry.kana.includes(lemma)) return undefined;
  let same = 0;
  while (same < lemma.length - 1 && kanji.at(-1 - same) === lemma.at(-1 - same)) same++;
  const [sound, written] = [lemma, kanji].map((word) => word.slice(0, word.length - same));
  return text.startsWith(sound ?? '')
    ? { lemma: kanji, text: `${written}${text.slice(sound?.length)}` }
    : undefined;
}

/** What the word means among those beside it. */
function glossHere(
  { tokens }: JapaneseLine,
  { lemma, tokenStart }: Word,
  isWhole: boolean,
  entry: JmdictEntry | null = null,
) {
  const before = textOfTokens(tokens.slice(0, tokenStart));
  const from = textOfTokens(tokens.slice(tokenStart));
  const glossOf = (base: string, text: string) =>
    (isWhole ? undefined : glossWithNoun(tokens, tokenStart, base)) ??
    glossBetween(base, before, text);
  const written = inKanji(entry, lemma, from);
  return glossOf(lemma, from) ?? (written && glossOf(written.lemma, written.text));
}

/** What the dictionary says of the part that means something, for the whole word: お箸, 二台. */
const entryOfPart = (part: JmdictEntry | null, { reading }: Word): JmdictEntry | null =>
  part && { ...part, kanji: [], kana: [reading], tags: [], notes: [] };

/** 台 is also something to stand on, but not in 二台. */
function entryOfAmount(counter: JmdictEntry | null, word: Word): JmdictEntry | null {
  const entry = entryOfPart(counter, word);
  const counting = entry?.senses.filter(([gloss = '']) => gloss.startsWith('counter for')) ?? [];
  return entry && counting.length > 0 ? { ...entry, senses: counting } : entry;
}

/** What the verb means, together with what its ending makes of it. */
function derivedCard(
  line: JapaneseLine,
  { word, base, chineseOf, englishOf }: DerivedWord,
  verb: JmdictEntry | null,
  glosses: readonly string[],
): Omit<FoundWord, 'error'> {
  const here = glossHere(line, base, false)?.split(',') ?? [];
  const reading = lookupReadingOf(word);
  const senses = verb?.senses.slice(0, 1).map((sense) => sense.slice(0, 1).map(englishOf)) ?? [];
  const entry = verb && {
    ...verb,
    kanji: [],
    kana: [reading || word.lemma],
    senses,
    tags: [],
    notes: [],
  };
  return { word, entry, zh: [chineseOf([...here, ...glosses])] };
}

/** 詰め替え is a noun in シャンプーの詰め替え, and a form of 詰め替える elsewhere. */
function nounUse({ tokens }: JapaneseLine, clicked: Word): Word | undefined {
  const { tokenStart, surface } = clicked;
  const [before, token, next] = [-1, 0, 1].map((away) => tokens[tokenStart + away]);
  const isStem = isPos(token, '動詞-自立') && token?.conj === '連用形' && hasKanji(surface);
  if (!isStem || isPos(next, '助動詞', '動詞', '助詞-接続助詞')) return undefined;
  const isNoun =
    isPos(before, '助詞-連体化') ||
    isPos(next, '助詞-連体化') ||
    /^[がを]$/.test(next?.surface ?? '');
  return isNoun ? { ...clicked, lemma: surface, pos: '名詞', posDetail: '名詞-一般' } : undefined;
}

export async function lookUpJapanese(
  line: JapaneseLine,
  clicked: Word,
  dictionaries: JapaneseDictionaries,
): Promise<FoundWord> {
  const { send, glossMany = (words) => words.map(() => []) } = dictionaries;
  const readsChinese = dictionaries.glossMany !== undefined;
  const polite = politeVerbAt(line.tokens, clicked);
  const derived = polite ? undefined : derivedWordAt(line.tokens, clicked);
  const runs = runsAround(line.tokens, derived?.base ?? clicked).filter(
    ({ word }) => !polite || word.end > polite.end,
  );
  const special = polite ?? nounUse(line, clicked);
  const plain = [...(special ? [special] : []), withoutPrefix(line, clicked)];
  const words = [...runs.map(({ word }) => word), ...plain, ...(derived ? [derived.base] : [])];
  const amount = amountAround(line.tokens, clicked);
  const queries = [
    // What the analyser says of the pieces says nothing of the whole.
    ...words.map(({ lemma, reading, pos }, at) => ({
      lemma,
      reading,
      pos: at < runs.length ? '' : pos,
    })),
    ...(amount?.counter ? [amount.counter] : []),
  ];
  const { entry: found, error } = await askDictionary(
    lookupMany(queries, send),
    '[Tessaline] 查词失败：',
  );
  const entryAt = (at: number) => found?.at(at) ?? null;
  const glosses = await glossMany(
    words.map((word, at) => ({ lemma: word.lemma, reading: lookupReadingOf(word, entryAt(at)) })),
  );
  const whole = runs.findIndex((run, at) => isWholeWord(run, entryAt(at), glosses[at] ?? []));
  const covered = runs[whole]?.word.surface.length ?? 0;
  if (amount && covered < amount.word.surface.length) {
    const { word, glosses } = amount;
    return {
      word,
      entry: amount.counter ? entryOfAmount(entryAt(-1), word) : null,
      error,
      zh: readsChinese ? glosses : [],
    };
  }
  const phrase = runs[whole]?.word;
  const isBehindPhrase = phrase !== undefined && phrase.tokenEnd + 1 === derived?.word.tokenEnd;
  if (derived && (isBehindPhrase || covered < derived.word.surface.length)) {
    const at = isBehindPhrase ? whole : words.length - 1;
    const longest = isBehindPhrase
      ? { ...derived, word: derived.behind(phrase), base: phrase }
      : derived;
    const part = { word: longest.base, entry: entryAt(at) };
    const known = glosses[at]?.length ? glosses[at] : await otherGlosses(line, part, glossMany);
    const card = derivedCard(line, longest, part.entry, known);
    return { ...card, error, zh: readsChinese ? card.zh : [] };
  }
  const isUnknown =
    special !== undefined && !glosses[runs.length]?.length && !(polite && entryAt(runs.length));
  const at = whole < 0 ? runs.length + (isUnknown ? 1 : 0) : whole;
  const word = words[at] ?? clicked;
  const entry =
    entryAt(at) ??
    (runs[whole]?.isPolite ? entryOfPart(entryAt(runs.length), word) : null) ??
    (derived?.word.lemma === word.lemma
      ? derivedCard(line, derived, entryAt(words.length - 1), []).entry
      : null);
  const shown = { word: whole < 0 ? word : wordOfEntry(word, entry), entry, error };
  const isAmount = amount?.word.surface === word.surface;
  if (readsChinese && isAmount && (amount.isToldByLine || !glosses[at]?.length)) {
    return { ...shown, zh: amount.glosses };
  }
  // 時間のロス is nobody where the line tells what it means.
  const isPerson = isPos(word, '名詞-固有名詞-人名') && !glossHere(line, word, false);
  if (readsChinese && isPerson) {
    // 毛 and 森 are things more often than families.
    const isThing = isPos(word, '名詞-固有名詞-人名-姓') && word.surface.length === 1;
    return { ...shown, zh: [...(isThing ? (glosses[at] ?? []) : []), PERSON] };
  }
  const use = whole < 0 ? particleUse(line.tokens, word.tokenStart) : undefined;
  if (use) {
    // 挨拶くらいしろ: at least. The line may say more than the particle's neighbours.
    const here = glossHere(line, word, false)?.split(',') ?? [];
    return {
      ...shown,
      zh: readsChinese ? [...new Set([...here, ...use.glosses])] : [],
      ...(use.sense && { sense: use.sense }),
    };
  }
  const own = glosses[at]?.length ? glosses[at] : await otherGlosses(line, shown, glossMany);
  const able = whole < 0 ? possibleVerb(entry, word) : undefined;
  const possible = able && glossWithNoun(line.tokens, word.tokenStart, able);
  const known = own.length > 0 ? glossHere(line, word, whole >= 0, entry) : undefined;
  const here = known ?? (possible && `能${possible}`);
  return { ...shown, zh: here ? [...new Set([...here.split(','), ...own])] : own };
}
