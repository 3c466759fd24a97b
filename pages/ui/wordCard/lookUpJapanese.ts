// no-i18n: the analyser's parts of speech
// What dictionaries say of a word in its Japanese line.
import type { callBackground } from '../../../src/platform/browser/callBackground';
import type { GlossQuery } from '../../../src/text/conversion';
import { amountAround } from '../../../src/text/gloss';
import {
  isWholeWord,
  type JmdictEntry,
  lookupMany,
  lookupReadingOf,
  runsAround,
  wordOfEntry,
} from '../../../src/text/lookup';
import { isStudyWord } from '../../../src/text/studyWord';
import { isPos, type Token } from '../../../src/text/token';
import type { Word } from '../../../src/text/words';
import { askDictionary, type Found } from './dictionary';

export interface FoundWord extends Found<JmdictEntry> {
  /** The clicked word, or the longer one that it is part of. */
  readonly word: Word;
  /** Short Chinese glosses, where the learner reads Chinese. */
  readonly zh: readonly string[];
}

export interface JapaneseDictionaries {
  /** The way to the service page. */
  readonly send: typeof callBackground;
  /** Short Chinese glosses for each word; none where the learner doesn't read Chinese. */
  readonly glossMany?: (
    words: readonly GlossQuery[],
  ) => Promise<readonly (readonly string[])[]> | readonly (readonly string[])[];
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

/** What the dictionary says of a counter, for the whole amount: no 台 to stand on among two machines. */
function entryOfAmount(counter: JmdictEntry | null, { reading }: Word): JmdictEntry | null {
  if (!counter) return null;
  const { pos, common, senses } = counter;
  const counting = senses.filter(([gloss = '']) => gloss.startsWith('counter for'));
  return {
    ...{ pos, common, kanji: [], kana: [reading] },
    senses: counting.length ? counting : senses,
  };
}

export async function lookUpJapanese(
  line: JapaneseLine,
  clicked: Word,
  { send, glossMany = (words) => words.map(() => []) }: JapaneseDictionaries,
): Promise<FoundWord> {
  const runs = runsAround(line.tokens, clicked);
  const words = [...runs.map(({ word }) => word), withoutPrefix(line, clicked)];
  const amount = amountAround(line.tokens, clicked);
  const queries = [
    // What the analyser says of the pieces says nothing of the whole.
    ...words.map(({ lemma, reading, pos }, at) => ({
      ...{ lemma, reading },
      pos: at < runs.length ? '' : pos,
    })),
    ...(amount ? [amount.counter] : []),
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
    return { word, entry: entryOfAmount(entryAt(-1), word), error, zh: glosses };
  }
  const at = whole < 0 ? runs.length : whole;
  const [word = clicked, entry] = [words[at], entryAt(at)];
  const isThisDate = amount?.isDate && amount.word.surface === word.surface;
  return {
    word: whole < 0 ? word : wordOfEntry(word, entry),
    entry,
    error,
    zh: isThisDate ? amount.glosses : isStudyWord(word) ? (glosses[at] ?? []) : [],
  };
}
