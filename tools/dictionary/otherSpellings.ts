// Finds the spellings that the analyser misreads, and the same words as it knows them.
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { analyse, createAnalyser, dictCandidates } from '../../src/text/analyser';
import { createSpokenWords, type FindEntries } from '../../src/text/analyser/spokenWords';
import { foldKanji } from '../../src/text/foldKanji';
import { hasKanji } from '../../src/text/kana';
import { nodeAnalyser } from '../nodeAnalyser';
import { OTHER_FIXES } from './compoundReadings';
import { readEdict, toHiragana } from './edict';
import { buildJmdict } from './jmdict';

/** Two words more often than one: 私か asks "Me?" and is no ひそか. */
const MISLEADING = new Set(
  '私か 側か 外に その外 陸な 陸に 彼の 適に 多目 行成 終う 仲好 否々 否否 開かる 癒る 生う 破目 見す 見よい 一ヶ 曾て 工合い 等等 え辛い'.split(
    ' ',
  ),
);

/** The analyser may read the same pieces differently inside a sentence. */
const FRAMES = [
  ['', ''],
  ['あの', 'を見た'],
] as const;

/**
 * Two views of the same analyser: the entries that it has for a form, and a whole text as it would
 * read it, in hiragana.
 */
interface Analysis {
  readonly find: FindEntries;
  readonly readAloud: (text: string) => string;
}

/** The analyser without the spellings that are to be found. */
async function plainAnalysis(): Promise<Analysis> {
  const { dictionaries } = await nodeAnalyser();
  // Only a placeholder, until the callback below hands over the analyser's own lookup. The return
  // at the end has to come after that.
  let find: FindEntries = () => [];
  const analyser = createAnalyser(dictionaries, (entriesOf) => {
    find = entriesOf;
    return createSpokenWords(entriesOf);
  });
  const candidates = dictCandidates(analyser);
  const readAloud = (text: string) => {
    // Each fix works on the tokens that the one before it returned, so their order counts.
    const tokens = OTHER_FIXES.reduce(
      (list, { fix }) => fix(list, candidates),
      analyse(analyser, text),
    );
    // A token without a reading, such as an unknown word, is heard as it is written.
    return toHiragana(tokens.map(({ surface, reading }) => reading || surface).join(''));
  };
  return { find, readAloud };
}

const isKanjiNumber = (text: string) =>
  /^[〇一二三四五六七八九十百千万壱弐参伍拾卅丗萬]+$/.test(text);

async function findSpellings(path?: string): Promise<ReadonlyMap<string, readonly string[]>> {
  const lines = readEdict(path);
  const { find, readAloud } = await plainAnalysis();
  const linesOf = Map.groupBy(lines, ({ spelling }) => spelling);

  /** The usual one first. */
  const readingsOf = (spelling: string) =>
    (linesOf.get(spelling) ?? [])
      .toSorted((a, b) => Number(b.common) - Number(a.common))
      .map(({ kana }) => toHiragana(kana));

  // A spelling counts as misread only if none of its readings is heard in either frame; one right
  // reading in one frame clears it.
  const isMisread = (spelling: string, readings: readonly string[]) =>
    FRAMES.every(([before, after]) => {
      const heard = readAloud(before + spelling + after);
      // The text behind is read by the analyser too, since を見た has a kanji of its own, while あの is
      // already in hiragana and can be compared as it is.
      return readings.every((reading) => heard !== before + reading + readAloud(after));
    });

  /** 書写し is しょしゃ and する, never a form of 書写す. */
  const isVerbalNoun = (word: string) =>
    find(word).some(({ token }) => token.posDetail === '名詞-サ変接続');

  // Besides digits, numbers and folded forms this leaves out any spelling that the analyser has an
  // entry for, even if it reads it wrongly in a sentence.
  const isCandidate = (spelling: string) =>
    spelling.length > 1 &&
    hasKanji(spelling) &&
    foldKanji(spelling) === spelling &&
    !/[0-9０-９]/.test(spelling) &&
    !isKanjiNumber(spelling) &&
    !MISLEADING.has(spelling) &&
    !find(spelling).length &&
    !(spelling.endsWith('す') && isVerbalNoun(spelling.slice(0, -1)));

  /** The word as the dictionary has it: of the same sound and kind, its likeliest spelling. */
  function knownSpelling(
    spelling: string,
    others: readonly string[],
    readings: readonly string[],
    isInflected: boolean,
  ) {
    /** 入る is いる or はいる: it cannot stand for one of them. */
    const hasOneReading = (known: string) =>
      new Set(find(known).flatMap(({ token }) => (token.lemma === known ? [token.reading] : [])))
        .size === 1;
    const fits = (known: string) =>
      hasOneReading(known) && (!isInflected || known.at(-1) === spelling.at(-1));
    // Candidates must be a base form of the right kind, and no particle. The dictionary's
    // commonest reading goes first, and the analyser's cost decides only between equal readings.
    const [best] = others
      .filter((known) => known !== spelling && fits(known))
      .flatMap((known) =>
        find(known)
          .filter(({ token }) => token.lemma === known && token.pos !== '助詞')
          .filter(({ token }) => /^(動詞|形容詞)$/.test(token.pos) === isInflected)
          .map(({ token, cost }) => {
            // The rank is the place of this sound among the spelling's readings; -1 means that the
            // spelling is never read so, and the filter below drops it.
            return { known, cost, rank: readings.indexOf(toHiragana(token.reading)) };
          }),
      )
      .filter(({ rank }) => rank >= 0)
      .sort((a, b) => a.rank - b.rank || a.cost - b.cost);
    return best?.known;
  }

  const found = new Map<string, string>();
  for (const [spellings, kana, pos, , common] of buildJmdict(lines)) {
    const isInflected = pos.some((code) => /^(v[1-5]|adj-i)/.test(code));
    // Rare entries are worth the work only if they inflect.
    if (!common && !isInflected) continue;
    for (const spelling of spellings.filter(isCandidate)) {
      const readings = readingsOf(spelling);
      // The lookup comes before the test by ear, which runs the analyser several times for each
      // spelling. The first entry that yields a known word keeps the spelling.
      if (found.has(spelling) || !isMisread(spelling, readings)) continue;
      // The kana are offered as well, so the known form may be one without kanji.
      const known = knownSpelling(spelling, [...spellings, ...kana], readings, isInflected);
      if (known) found.set(spelling, known);
    }
  }
  // Turns the pairs around: from misread spelling and known word to each known word with all its
  // misread spellings.
  const words = Map.groupBy(found, ([, known]) => known);
  return new Map(
    Array.from(words, ([known, pairs]) => [known, pairs.map(([spelling]) => spelling)]),
  );
}

const FILE = '../../src/text/analyser/otherSpellings.generated.json';
/**
 * An optional argument names another dictionary file to read.
 */
const words = await findSpellings(process.argv[2]);
/**
 * One known word on a line, with its spellings joined by blanks.
 */
const rows = Array.from(
  words,
  ([known, spellings]) => `${JSON.stringify(known)}: ${JSON.stringify(spellings.join(' '))}`,
);
writeFileSync(fileURLToPath(new URL(FILE, import.meta.url)), `{\n${rows.join(',\n')}\n}\n`);
console.log(`otherSpellings.generated.json: ${words.size} words`);
