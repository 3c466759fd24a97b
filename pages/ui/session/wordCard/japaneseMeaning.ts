// no-i18n: the analyser's parts of speech
// What a Japanese word means in Chinese, and what its line makes of that.
import type { GlossQuery } from '../../../../src/text/conversion';
import {
  compoundGloss,
  derivedFrom,
  glossBetween,
  glossOfAmount,
  glossWithNoun,
  grammarUse,
  particleUse,
  senseByExamples,
} from '../../../../src/text/gloss';
import { hasKanji } from '../../../../src/text/kana';
import { bestKana, type JmdictEntry, lookupReadingOf, verbOf } from '../../../../src/text/lookup';
import { isPos, type Token, textOfTokens, usualSpelling } from '../../../../src/text/token';
import type { Word } from '../../../../src/text/words';

export type GlossMany = (
  words: readonly GlossQuery[],
) => Promise<readonly (readonly string[])[]> | readonly (readonly string[])[];

export interface JapaneseLine {
  readonly words: readonly Word[];
  readonly tokens: readonly Token[];
  /** The tokens as they are written, where the line has some of them in kana. */
  readonly inKana?: readonly Token[];
}

/** A word with what dictionaries say of it. */
export interface KnownWord {
  readonly word: Word;
  readonly entry: JmdictEntry | null;
  readonly glosses: readonly string[];
}

/** Names sound like words: 林 in 林さん is no forest. */
const PERSON = '人名';

/** ずらせる is to be able to ずらす. */
export function possibleVerb(entry: JmdictEntry | null, { lemma }: Word): string | undefined {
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
  { word, entry }: KnownWord,
  glossMany: GlossMany,
): Promise<readonly string[]> {
  const amount = glossOfAmount(word.lemma);
  if (amount) return [amount];
  const [reading = ''] = entry?.kana ?? [];
  // 癒える sounds like 言える, and means something else.
  const spellings = [...(entry?.kanji ?? []), ...(entry && isOftenKana(entry) ? entry.kana : [])];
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

/** What dictionaries have for the word, whatever its line. */
export const glossesOf = (
  line: JapaneseLine,
  word: KnownWord,
  glossMany: GlossMany,
): Promise<readonly string[]> | readonly string[] =>
  word.glosses.length > 0 ? word.glosses : otherGlosses(line, word, glossMany);

/**
 * りっぱ as its entry writes it first, which rows may have: 立派, 外し for はずし of 外す, and 変わった
 * for 変った.
 */
function inKanji(entry: JmdictEntry | null, lemma: string, text: string) {
  const kanji = entry?.kanji[0];
  const spellings = hasKanji(lemma) ? entry?.kanji : entry?.kana;
  if (!kanji || kanji === lemma || !spellings?.includes(lemma)) return undefined;
  let same = 0;
  while (same < lemma.length - 1 && kanji.at(-1 - same) === lemma.at(-1 - same)) same++;
  const [sound, written] = [lemma, kanji].map((word) => word.slice(0, word.length - same));
  return text.startsWith(sound ?? '')
    ? { lemma: kanji, text: `${written}${text.slice(sound?.length)}` }
    : undefined;
}

/** 地元帰る is 地元に帰る: the line from the noun on, with each particle that may be missing. */
function withParticles(tokens: readonly Token[], at: number): readonly string[] {
  const [noun, next] = [tokens[at], tokens[at + 1]];
  if (!noun || !isPos(noun, '名詞') || !isPos(next, '動詞-自立')) return [];
  const rest = textOfTokens(tokens.slice(at + 1));
  return ['を', 'に', 'が'].map((particle) => `${noun.surface}${particle}${rest}`);
}

/** What the word means among those beside it. */
export function glossHere(
  { tokens, inKana }: JapaneseLine,
  word: Word,
  isWhole: boolean,
  entry: JmdictEntry | null = null,
): string | undefined {
  const { lemma, tokenStart } = word;
  const before = textOfTokens(tokens.slice(0, tokenStart));
  const from = textOfTokens(tokens.slice(tokenStart));
  const glossOf = (base: string, text: string) =>
    (isWhole ? undefined : glossWithNoun(tokens, tokenStart, base)) ??
    glossBetween(base, before, text);
  const written = inKanji(entry, lemma, from);
  // かみなりがゴロゴロ and でんきをけす: rows say 雷 and 電気.
  const usual = tokens.map(usualSpelling);
  return (
    glossOf(lemma, from) ??
    (written && glossOf(written.lemma, written.text)) ??
    glossBetween(lemma, usual.slice(0, tokenStart).join(''), usual.slice(tokenStart).join('')) ??
    withParticles(tokens, tokenStart)
      .map((text) => glossBetween(lemma, before, text))
      .find(Boolean) ??
    // もっとまけて is about a price, and nobody writes it 負けて.
    (inKana && entry && lemma === tokens[tokenStart]?.lemma
      ? glossHere(
          { words: [], tokens: inKana },
          { ...word, lemma: bestKana(entry, word.reading) ?? lemma },
          isWhole,
          entry,
        )
      : undefined)
  );
}

const isOftenKana = (entry: JmdictEntry) =>
  entry.kanji.length === 0 || /\buk\b/.test(entry.tags?.[0] ?? '');

/** パスする has the senses of パス, and お風呂 those of 風呂. */
const withoutEnding = (phrase: string) => phrase.replace(/^[おご]|(?:する|[なにで])$/g, '');

/** As it stands in its line, then as others write it: つける, and 付ける. */
function usualSpellings({ surface, lemma }: Word, entry: JmdictEntry | null): readonly string[] {
  const { kana = [], kanji = [] } = entry ?? {};
  if (!hasKanji(surface)) return [...kana, lemma, ...kanji.slice(0, 1)];
  return [lemma, ...(entry && isOftenKana(entry) ? kana : [])];
}

/** The Chinese of the card, what fits the line first. `isWhole`: the word is a phrase of several. */
export async function meaningHere(
  line: JapaneseLine,
  known: KnownWord,
  isWhole: boolean,
  glossMany: GlossMany,
): Promise<readonly string[]> {
  const { word, entry, glosses } = known;
  // よし、やるか: rows have よし, and the line 良し.
  const use =
    grammarUse(line.tokens, word) ?? (line.inKana ? grammarUse(line.inKana, word) : undefined);
  const here = [
    ...(use?.glosses ?? []),
    ...(glossHere(line, word, isWhole, entry)?.split(',') ?? []),
  ];
  // 時間のロス is nobody where the line tells what it means.
  if (isPos(word, '名詞-固有名詞-人名') && here.length === 0) {
    // 毛 and 森 are things more often than families.
    const isThing = isPos(word, '名詞-固有名詞-人名-姓') && word.surface.length === 1;
    return [...(isThing ? glosses : []), PERSON];
  }
  // 挨拶くらいしろ: at least. The line may say more than the particle's neighbours.
  const particle = isWhole ? undefined : particleUse(line.tokens, word.tokenStart);
  if (particle) return [...new Set([...here, ...particle.glosses])];
  const own = await glossesOf(line, known, glossMany);
  if (here.length > 0) return [...new Set([...here, ...own])];
  const able = isWhole ? undefined : possibleVerb(entry, word);
  const possible = able && glossWithNoun(line.tokens, word.tokenStart, able);
  if (possible) return [...new Set([...`能${possible}`.split(','), ...own])];
  const [usual] = own;
  if (!usual) return own;
  const reading = lookupReadingOf(word, entry);
  const spellings = isWhole ? [withoutEnding(word.lemma)] : usualSpellings(word, entry);
  const keysOf = (some: readonly string[]) => some.flatMap((each) => [`${each}|${reading}`, each]);
  const told = senseByExamples(line.tokens, word, keysOf(spellings), usual);
  // ありさん is an ant: examples for what only sounds like 蟻 don't count.
  const isOther =
    hasKanji(word.lemma) &&
    !own.includes(told[0] ?? '') &&
    senseByExamples(line.tokens, word, keysOf(spellings.filter(hasKanji)), usual).length === 0;
  return [...new Set([...(isOther ? [] : told), ...own])];
}
