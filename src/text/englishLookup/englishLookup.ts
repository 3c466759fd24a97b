/*
 * Looks up English words and phrases in two halves that meet through reply objects.
 * createEnglishLookup checks the request, loads gzipped dictionary files on first use and answers
 * with results or an error text. createEnglishLookupClient checks the texts, waits until the other
 * side is ready, sends them and turns an error, a silent or a malformed reply into a throw. When a
 * line comes with the request, example lines and phrase uses also shape the answer; if those files
 * fail to load, the lookup goes on without them.
 */
import { isRecord } from '../../outsideData/checks';
import { loadOnce } from '../../state/loadOnce';
import { withTimeout } from '../../state/withTimeout';
import {
  type EnglishDict,
  type EnglishPhraseDict,
  isEnglishDict,
  isEnglishPhraseDict,
  isPhraseUseFile,
  type PhraseUseFile,
} from './englishDictionary';
import {
  type ExampleFile,
  type ExampleReader,
  exampleReader,
  isExampleFile,
  wordLikeness,
} from './exampleLines';
import type { LinePlace } from './lineLookup';
import { lookupPhrases, type PhraseHit, withMeaningFirst } from './phrases';
import type { PhraseUse } from './phraseUse';
import { type EnglishResult, lookupEnglish } from './wordForms';

const FILE_TIMEOUT_MS = 30_000;
/**
 * Longer than FILE_TIMEOUT_MS on purpose of order: a word lookup starts its files together, so one
 * given up after 30 s still leaves 10 s to reply with nulls before the client stops waiting.
 */
const REPLY_TIMEOUT_MS = 40_000;
const MOST_TEXTS = 20;
const BAD_WORDS = '查词请求格式不对';
const BAD_PHRASES = '短语查词请求格式不对';

/**
 * Length is counted in UTF-16 units, and control characters such as tabs and line breaks are
 * refused: with a limit of 64, "plate" passes, while "", "a\nb" and a text of 65 units fail.
 */
const isShortText = (value: unknown, longest: number): value is string =>
  typeof value === 'string' &&
  value.length > 0 &&
  value.length <= longest &&
  !/[\u0000-\u001f]/.test(value);

const isValidWord = (value: unknown): value is string => isShortText(value, 64);
const isValidPhrase = (value: unknown): value is string => isShortText(value, 80);

/**
 * One bad item or a 21st one refuses the whole list. An empty list passes, so callers handle it
 * themselves.
 */
const isList = (value: unknown, isItem: (item: unknown) => item is string): value is string[] =>
  Array.isArray(value) && value.length <= MOST_TEXTS && value.every(isItem);

const isLinePlace = (value: unknown): value is LinePlace =>
  isRecord(value) && typeof value.text === 'string' && Number.isInteger(value.start);

type Lookup = (dict: EnglishDict, word: string) => EnglishResult | undefined;

/** The tagger is loaded with the first line. One that it can't read changes nothing. */
async function lookupIn(
  line: LinePlace,
  examples: ExampleReader | undefined,
  phrases: readonly PhraseUse[],
): Promise<Lookup> {
  const [{ lookupInLine }, { withCapitals }] = await Promise.all([
    import('./lineLookup'),
    import('./capitals'),
  ]);
  // The catch works word by word: if one word fails in the line, only that one falls back to the
  // plain lookup, and the others keep their order by the line.
  const find: Lookup = (dict, word) => {
    try {
      return lookupInLine(dict, word, line, examples, phrases);
    } catch (error) {
      console.warn('[Tessaline] 英语句子没能分析，释义按常用程度排：', error);
      return lookupEnglish(dict, word);
    }
  };
  return (dict, word) => {
    const found = find(dict, word);
    return found && { ...found, written: withCapitals(found, word, line) };
  };
}

export interface EnglishWordsReply {
  readonly results?: readonly (EnglishResult | null)[];
  readonly error?: string;
}

export interface EnglishPhrasesReply {
  readonly hits?: readonly PhraseHit[];
  readonly error?: string;
}

/** A file that is read when first asked for; null, and tried again, while it cannot be. */
function lazyFile<File>(
  path: string,
  warning: string,
  isFile: (file: unknown) => file is File,
  fetchFile: typeof fetch,
): () => Promise<File | null> {
  // The catch inside logs and throws again, so that loadOnce sees a failure and not a finished
  // load. Only the function returned below turns it into null.
  const load = loadOnce(async () => {
    try {
      const response = await fetchFile(path, { signal: AbortSignal.timeout(FILE_TIMEOUT_MS) });
      if (!response.ok || !response.body) throw new Error(`HTTP ${response.status}`);
      const unpacked = response.body.pipeThrough(new DecompressionStream('gzip'));
      const file: unknown = await new Response(unpacked).json();
      // Thrown inside the try, so a file of the wrong shape is handled just like a failed
      // download.
      if (!isFile(file)) throw new Error('文件结构不对');
      return file;
    } catch (error) {
      console.warn(`[Tessaline] ${warning}：`, error);
      throw error;
    }
  });

  return () => load().catch(() => null);
}

/** The background page's side. A missing file fails no lookup: it only finds nothing. */
export function createEnglishLookup(fetchFile: typeof fetch = (...request) => fetch(...request)) {
  // no-i18n: written to the log
  const loadWords = lazyFile<EnglishDict>(
    '/dict/en-zh.json.gz',
    '英语词典加载失败，这次只显示原文',
    isEnglishDict,
    fetchFile,
  );
  // no-i18n: written to the log
  const loadPhrases = lazyFile<EnglishPhraseDict>(
    '/dict/en-phrases.json.gz',
    '英语短语表加载失败，这次只查单词',
    isEnglishPhraseDict,
    fetchFile,
  );

  // no-i18n: written to the log
  const loadExamples = lazyFile<ExampleFile>(
    '/dict/en-senses.json.gz',
    '英语例句加载失败，释义按常用程度排',
    isExampleFile,
    fetchFile,
  );
  // loadExamples gives null on failure; throwing here keeps that null from becoming a finished
  // reader.
  const readerOf = loadOnce(async () => {
    const file = await loadExamples();
    if (!file) throw new Error('No examples');
    return exampleReader(file);
  });

  // no-i18n: written to the log
  const loadPhraseUse = lazyFile<PhraseUseFile>(
    '/dict/en-phrase-use.json.gz',
    '英语短语用法加载失败，短语可能不准',
    isPhraseUseFile,
    fetchFile,
  );
  const phraseReaderOf = loadOnce(async () => {
    const [file, examples, { phraseReader }] = await Promise.all([
      loadPhraseUse(),
      loadExamples(),
      import('./phraseUse'),
    ]);
    // Judging phrases needs both files. Without either, phrasesAround gives an empty list.
    if (!file || !examples) throw new Error('No uses of phrases');
    return phraseReader(file, wordLikeness(examples));
  });
  const phrasesAround = ({ text, start }: LinePlace): Promise<readonly PhraseUse[]> =>
    phraseReaderOf()
      .then((read) => read(text, start))
      .catch(() => []);

  /** Where the words stand in a line, what they mean there comes first. */
  async function words(words: unknown, line?: unknown): Promise<EnglishWordsReply> {
    if (!isList(words, isValidWord)) return { error: BAD_WORDS };
    if (line !== undefined && !isLinePlace(line)) return { error: BAD_WORDS };
    if (words.length === 0) return { results: [] };
    // Started before the dictionary is awaited, so the files load side by side. The catch is
    // attached at once because the return for a missing dictionary leaves this promise unawaited,
    // and a rejection would then go unhandled.
    const examples = line && readerOf().catch(() => undefined);
    const phrases = line && phrasesAround(line);
    const dict = await loadWords();
    // One null for each word, since the client compares the number of results with the number of
    // words.
    if (!dict) return { results: words.map(() => null) };
    const lookUp = line
      ? await lookupIn(line, await examples, (await phrases) ?? [])
      : lookupEnglish;
    return { results: words.map((word) => lookUp(dict, word) ?? null) };
  }

  /** A phrase without examples means what its first word means in the line. */
  async function orderMeanings(hit: PhraseHit, { text, start }: LinePlace): Promise<PhraseHit> {
    const [first = ''] = hit.text.split(' ');
    const place = text.toLowerCase().lastIndexOf(first, start);
    // A gloss without "；" has a single meaning, so there is nothing to reorder and no word lookup
    // is made.
    if (place < 0 || !hit.gloss.includes('；')) return hit;
    const { results } = await words([first], { text, start: place });
    const [sense = ''] = results?.[0]?.entry.t ?? [];
    // Cuts off the mark before the first blank and keeps the first gloss: "v. 躺；撒谎" gives "躺".
    // Without a blank, indexOf gives -1 and the slice starts at 0, keeping the whole text.
    const [meant = ''] = sense.slice(sense.indexOf(' ') + 1).split('；');
    return withMeaningFirst(hit, meant);
  }

  return {
    words,
    /** With a line, those that its words only seem to make are left out. */
    async phrases(phrases: unknown, line?: unknown): Promise<EnglishPhrasesReply> {
      if (!isList(phrases, isValidPhrase)) return { error: BAD_PHRASES };
      if (line !== undefined && !isLinePlace(line)) return { error: BAD_PHRASES };
      // An empty list still goes on when there is a line, because the uses found around it are
      // handed to lookupPhrases too.
      if (phrases.length === 0 && !line) return { hits: [] };
      const [dict, uses] = await Promise.all([loadPhrases(), line && phrasesAround(line)]);
      const hits = dict ? lookupPhrases(dict, phrases, uses) : [];
      const isJudged = (hit: PhraseHit) => uses?.some(({ text }) => text === hit.text);
      // Hits already among the uses found in the line keep their gloss order. The list mixes plain
      // hits and promises, and Promise.all keeps their sequence.
      const ordered = hits.map((hit) => (line && !isJudged(hit) ? orderMeanings(hit, line) : hit));
      return { hits: await Promise.all(ordered) };
    },
  };
}

export interface EnglishLookupClient {
  /** One result or null for each word, as it is used in the line. */
  lookupEnglish(words: unknown, line?: unknown): Promise<readonly (EnglishResult | null)[]>;
  lookupEnglishPhrases(phrases: unknown, line?: unknown): Promise<readonly PhraseHit[]>;
}

export function createEnglishLookupClient(deps: {
  readonly ready: () => Promise<void>;
  readonly sendWords: (
    words: readonly string[],
    line?: unknown,
  ) => Promise<EnglishWordsReply | undefined>;
  readonly sendPhrases: (
    phrases: readonly string[],
    line?: unknown,
  ) => Promise<EnglishPhrasesReply | undefined>;
}): EnglishLookupClient {
  return {
    async lookupEnglish(words, line) {
      if (!isList(words, isValidWord)) throw new Error(BAD_WORDS);
      if (words.length === 0) return [];
      // Awaited outside withTimeout, so the 40 s count only from sending.
      await deps.ready();
      const reply = await withTimeout(deps.sendWords(words, line), REPLY_TIMEOUT_MS, '英语查词');
      // Results must match the words by position, so a wrong count fails as a whole. A missing
      // reply gives undefined here and throws the general message.
      if (reply?.results?.length !== words.length) throw new Error(reply?.error || '查词失败');
      return reply.results;
    },
    async lookupEnglishPhrases(phrases, line) {
      if (!isList(phrases, isValidPhrase)) throw new Error(BAD_PHRASES);
      if (phrases.length === 0 && !line) return [];
      await deps.ready();
      const reply = await withTimeout(
        deps.sendPhrases(phrases, line),
        REPLY_TIMEOUT_MS,
        '英语短语查词',
      );
      // An empty list of hits is a valid answer and passes; only a reply without hits throws.
      if (!reply?.hits) throw new Error(reply?.error || '查词失败');
      return reply.hits;
    },
  };
}
