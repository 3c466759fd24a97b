/*
 * Turns Japanese text into words and ruby blocks line by line, and looks up short Chinese glosses.
 * A conversion checks its input, has the filled lines tokenized while the katakana table loads,
 * merges tokens into words, asks the translator about words that still need English, and then
 * builds the blocks. The sources come in as functions, and nothing is kept from one call to the
 * next. A malformed request fails whole, while a slow or failing translator costs no more than its
 * English.
 */
import type { RubySpan } from '../../core/cue';
import { withTimeout } from '../../state/withTimeout';
import { type GlossTable, glossesFor } from '../glossTable';
import { LONGEST_LENS_TEXT } from '../lensText';
import type { Token } from '../token';
import {
  buildRubyBlocks,
  type EnglishTable,
  mergeKatakanaCompounds,
  mergeTokensIntoWords,
  type RubyBlock,
  type Word,
  wordsToLookUp,
} from '../words';

/** So many words are glossed at once. */
export const MOST_GLOSSES = 50;
const TRANSLATOR_WAIT_MS = 2500;
const BAD_REQUEST = '请求格式不对';

export interface ConvertedLine {
  readonly text: string;
  readonly words: readonly Word[];
  readonly blocks: readonly RubyBlock[];
  readonly tokens: readonly Token[];
}

export interface GlossQuery {
  readonly lemma: string;
  readonly reading: string;
}

export interface TextConverter {
  /** Words and blocks of every line of the text; `ruby` counts from its start. */
  convert(text: unknown, ruby: unknown): Promise<{ readonly lines: readonly ConvertedLine[] }>;
  /** Short Chinese glosses of each word. */
  glossMany(words: unknown): Promise<readonly (readonly string[])[]>;
}

const EMPTY_LINE: ConvertedLine = { text: '', words: [], blocks: [], tokens: [] };

/**
 * `?.` lets null and undefined through to a plain false, since the values come from outside and
 * may be anything.
 */
const isSpan = (value: unknown): value is RubySpan => {
  const span = value as Partial<Record<keyof RubySpan, unknown>> | null;
  return (
    typeof span?.start === 'number' &&
    typeof span.end === 'number' &&
    typeof span.reading === 'string'
  );
};

const isGlossQuery = (value: unknown): value is GlossQuery => {
  const query = value as Partial<Record<keyof GlossQuery, unknown>> | null;
  return typeof query?.lemma === 'string' && typeof query.reading === 'string';
};

/** The spans that lie whole in one line, counted from the line's start. */
function spansByLine(texts: readonly string[], spans: readonly RubySpan[]): RubySpan[][] {
  // Runs along with `map`, so the lines must be visited in order. For "ab\ncd" the lines start at
  // 0 and 3: a span from 3 to 5 becomes 0 to 2 in the second, and one from 1 to 4 fits neither.
  let lineStart = 0;
  return texts.map((text) => {
    const start = lineStart;
    const end = start + text.length;
    lineStart = end + 1; // the line feed
    return spans
      .filter((span) => span.start >= start && span.start <= end && span.end <= end)
      .map((span) => ({ ...span, start: span.start - start, end: span.end - start }));
  });
}

export function createTextConverter(deps: {
  readonly tokenizeLines: (lines: readonly string[]) => Promise<readonly (readonly Token[])[]>;
  readonly kataEn: () => Promise<EnglishTable | null>;
  readonly zhGloss: () => Promise<GlossTable | null>;
  /** The setting: English under katakana words. */
  readonly katakanaEnglish: () => boolean | Promise<boolean>;
  /**
   * A function and not a set, because `createShippedTables` fills its set while the table loads;
   * asked earlier, it would give an empty one.
   */
  readonly kataAmbiguous: () => ReadonlySet<string>;
  readonly kataGoogle: (words: readonly string[]) => Promise<Readonly<Record<string, string>>>;
  readonly kataGoogleWaitMs?: number;
}): TextConverter {
  const waitMs = deps.kataGoogleWaitMs ?? TRANSLATOR_WAIT_MS;

  /** The translator's answers, if they come in time. */
  async function askTranslator(words: readonly string[]): Promise<EnglishTable | undefined> {
    // Without words the translator is not called, so a line that the table covers never waits for
    // it.
    if (words.length === 0) return undefined;
    try {
      const answers = await withTimeout(deps.kataGoogle(words), waitMs, 'kataGoogle');
      return new Map(Object.entries(answers));
    } catch {
      return undefined; // The lines are shown without it.
    }
  }

  // The setting is asked anew for each conversion, and while it is off the table is not even
  // loaded. A null table becomes undefined here, so "off" and "unreadable" look the same further
  // on.
  const loadKataEn = async () =>
    ((await deps.katakanaEnglish()) ? await deps.kataEn() : null) ?? undefined;

  return {
    async convert(text, ruby) {
      if (typeof text !== 'string' || text.length > LONGEST_LENS_TEXT) throw new Error(BAD_REQUEST);
      if (!Array.isArray(ruby) || !ruby.every(isSpan)) throw new Error(BAD_REQUEST);
      const texts = text.split('\n');
      const filled = texts.filter(Boolean);
      if (filled.length === 0) return { lines: texts.map(() => EMPTY_LINE) };

      const [tokens, table] = await Promise.all([deps.tokenizeLines(filled), loadKataEn()]);
      // One list of tokens for each filled line, in order. Empty lines must not take one: of
      // "猫\n\n犬" the third line gets the second list.
      const remaining = tokens.values();
      const lines = texts.map((line) => {
        const lineTokens = line ? (remaining.next().value ?? []) : [];
        const words = mergeTokensIntoWords(lineTokens);
        return {
          words: table ? mergeKatakanaCompounds(words, table) : words,
          tokens: lineTokens,
        };
      });
      // Has to wait for the merged words and the table, which together decide what is still open.
      // Without a table nobody is asked.
      const answers =
        table &&
        (await askTranslator(wordsToLookUp(lines, table, deps.kataAmbiguous(), undefined)));
      const spans = spansByLine(texts, ruby);
      return {
        lines: texts.map((line, index) => {
          const { words = [], tokens = [] } = lines[index] ?? {};
          // A line for which no words came out counts as empty, its text included.
          if (words.length === 0) return EMPTY_LINE;
          const blocks = buildRubyBlocks(words, spans[index] ?? [], table, answers);
          return { text: line, words, blocks, tokens };
        }),
      };
    },

    async glossMany(words) {
      // One bad query refuses the whole list, so the answers that do come match the queries by
      // place.
      if (!Array.isArray(words) || words.length > MOST_GLOSSES || !words.every(isGlossQuery)) {
        throw new Error(BAD_REQUEST);
      }
      if (words.length === 0) return [];
      const table = await deps.zhGloss();
      return words.map(({ lemma, reading }) => glossesFor(table, lemma, reading));
    },
  };
}
