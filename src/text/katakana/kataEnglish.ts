/*
 * Finds short English words for katakana by asking a public translation endpoint, and remembers
 * the results. A lookup passes through a queue, takes what the cache knows and asks for the rest,
 * moving to another line when one refuses. An answer that doesn't pass the filter is stored as an
 * empty text, so that its word isn't asked again. When every line refuses a word, a pause is
 * stored along with the words. Failures of network or storage mean fewer results, not errors.
 */
import pLimit from 'p-limit';
import { isRecord, isText, membersOf } from '../../outsideData/checks';
import { isPauseOn } from '../../state/pause';
import { createSerialQueue } from '../../state/serialQueue';
import { storageItem } from '../../storage/storageItem';
import { isKatakana } from '../kana';
import { kanaToRomaji, romajiKey } from './kanaToRomaji';
import { type GoogleLines, readGoogleAnswer } from './translationEndpoints';

/**
 * Counted after duplicates and unsuitable words are dropped, but with cached words included; words
 * beyond it are missing from the result even if cached.
 */
const MOST_WORDS = 60;
const MOST_REQUESTS_AT_ONCE = 2;
const REQUEST_TIMEOUT_MS = 8000;
const SILENCE_MS = 1_800_000;
const MOST_CACHED_WORDS = 5000;
const LONGEST_ANSWER = 24;
/** Latin letters only: the endpoint gives katakana back that it doesn't know. */
const ENGLISH = /^\p{Script=Latin}[\p{Script=Latin} .'’&-]*$/u;

/** What is kept between runs. */
export interface KataCache {
  readonly v: 2;
  /** An empty text where the translator had no English that helps. */
  readonly words: Readonly<Record<string, string>>;
  /** Epoch milliseconds until which the endpoint wants no requests. */
  readonly blockedUntil?: number;
}

export const kataGoogleItem = storageItem<KataCache | null>('local:kataGoogle', { fallback: null });

export interface KataEnglish {
  /** The English of those katakana words that have one. Never fails. */
  lookup(words: readonly string[]): Promise<Record<string, string>>;
}

/** The translator's answer when it is a short English word and not the katakana spelled out. */
export function acceptKataAnswer(katakana: string, answer: string): string | undefined {
  // Outer spaces go first, then closing punctuation, then a space that stood before it: `Computer
  // !` becomes `Computer`.
  const english = answer
    .trim()
    .replace(/\s+/g, ' ')
    .replace(/[.。!！?？]+$/, '')
    .trimEnd();
  if (english.length > LONGEST_ANSWER || !ENGLISH.test(english)) return undefined;
  if (english.split(' ').length > 3) return undefined;
  // Both sides are reduced to a key. ラーメン gives raamen and ramen, both with the key ramen, so
  // `Ramen` is dropped; コーヒー gives kohi against cofe for `coffee`, which stays.
  const key = romajiKey(english);
  return kanaToRomaji(katakana).some((romaji) => romajiKey(romaji) === key) ? undefined : english;
}

/**
 * `refused` is a limit or a page in place of JSON, `failed` another error status, `silence` no
 * complete reply in time or at all.
 */
type Outcome =
  { readonly kind: 'refused' | 'failed' | 'silence' } | { readonly kind: 'answer'; text: string };

function readCache(stored: unknown): { words: Map<string, string>; blockedUntil: number } {
  if (!isRecord(stored) || stored.v !== 2) return { words: new Map(), blockedUntil: 0 };
  const { words, blockedUntil } = stored;
  return {
    words: new Map(Object.entries(membersOf(words, isText))),
    blockedUntil: typeof blockedUntil === 'number' ? blockedUntil : 0,
  };
}

/** What the step answers, or the fallback when it fails. */
const orElse = async <T>(step: () => T | Promise<T>, fallback: T): Promise<T> => {
  try {
    // The await keeps a rejected promise inside the try; returned without it, the rejection would
    // get past the catch.
    return await step();
  } catch {
    return fallback;
  }
};

export function createKataEnglish(deps: {
  readonly fetch?: typeof fetch;
  readonly now?: () => number;
  readonly googleLines: GoogleLines;
  readonly load: () => Promise<unknown>;
  readonly save: (cache: KataCache) => Promise<void>;
  readonly enabled: () => boolean | Promise<boolean>;
}): KataEnglish {
  const now = deps.now ?? Date.now;
  const send = deps.fetch ?? ((...request) => fetch(...request));
  const lines = deps.googleLines;
  const oneByOne = createSerialQueue();
  let cache: ReturnType<typeof readCache> | undefined;
  /** Requests without any reply since the last one that had one. */
  let silences = 0;

  async function request(line: string, word: string): Promise<Outcome> {
    try {
      const address = `${line}&sl=ja&tl=en&dt=t&q=${encodeURIComponent(word)}`;
      const response = await send(address, { signal: AbortSignal.timeout(REQUEST_TIMEOUT_MS) });
      if (response.status === 429 || response.status === 403) return { kind: 'refused' };
      if (!response.ok) return { kind: 'failed' };
      // Read outside the inner try, so a connection that breaks off here counts as silence and not
      // as a refusal.
      const body = await response.text();
      try {
        return { kind: 'answer', text: readGoogleAnswer(JSON.parse(body)) };
      } catch {
        // Instead of an answer there is a page that asks for proof of being human.
        return { kind: 'refused' };
      }
    } catch {
      return { kind: 'silence' };
    }
  }

  async function ask(word: string): Promise<Outcome> {
    const order = lines.order();
    for (const line of order) {
      const outcome = await request(line, word);
      silences = outcome.kind === 'silence' ? silences + 1 : 0;
      // An error status such as 500 still shows that the line can be reached, so it counts as ok.
      if (outcome.kind === 'refused' || outcome.kind === 'silence') lines.fail(line);
      else lines.ok(line);
      // With four lines, four silences in a row, even across words, mark the endpoint as down; a
      // reply of any kind starts the count again.
      if (silences >= order.length) lines.unreachable();
      // Each silence takes long: the next word tries the next line.
      if (outcome.kind !== 'refused') return outcome;
    }
    return { kind: 'refused' };
  }

  /** Whether the cache has changed. */
  async function askAll(missing: readonly string[], known: ReturnType<typeof readCache>) {
    let isRefused = false;
    let isChanged = false;
    await pLimit(MOST_REQUESTS_AT_ONCE).map(missing, async (word) => {
      // Checked when a word's turn comes, so words still waiting send nothing after a refusal,
      // while a request already under way finishes.
      if (isRefused || lines.isDown()) return;
      const outcome = await ask(word);
      if (outcome.kind === 'answer') {
        known.words.set(word, acceptKataAnswer(word, outcome.text) ?? '');
        isChanged = true;
      } else if (outcome.kind === 'refused') isRefused = true;
    });
    if (isRefused) {
      known.blockedUntil = now() + SILENCE_MS;
      console.warn('[Tessaline] Google 翻译限流了，30 分钟内不再问片假名的英文');
    }
    return isChanged || isRefused;
  }

  async function keep(known: ReturnType<typeof readCache>) {
    // A Map lists its keys in order of insertion, so the oldest words go first: of 5,003 the first
    // three.
    for (const word of known.words.keys()) {
      if (known.words.size <= MOST_CACHED_WORDS) break;
      known.words.delete(word);
    }
    const { blockedUntil } = known;
    try {
      await deps.save({
        v: 2,
        words: Object.fromEntries(known.words),
        ...(blockedUntil > 0 && { blockedUntil }),
      });
    } catch (error) {
      console.warn('[Tessaline] 片假名英文的缓存没有写上：', error);
    }
  }

  async function lookup(words: readonly string[]): Promise<Record<string, string>> {
    if (!(await orElse(deps.enabled, false))) return {};
    cache ??= readCache(await orElse(deps.load, undefined));
    const known = cache;
    const candidates = [...new Set(words)]
      .filter((word) => word.length >= 2 && word.length <= 40 && isKatakana(word))
      .slice(0, MOST_WORDS);
    // Asks `has` instead of looking at the text, because an empty text also means that the word is
    // settled.
    const missing = candidates.filter((word) => !known.words.has(word));
    // The length of a silence is passed too, so that an end stored while the clock ran ahead
    // doesn't count.
    const isBlocked = isPauseOn(known.blockedUntil, SILENCE_MS, now()) || lines.isDown();
    if (missing.length > 0 && !isBlocked && (await askAll(missing, known))) await keep(known);
    return Object.fromEntries(
      candidates.flatMap((word) => {
        const english = known.words.get(word);
        return english ? [[word, english]] : [];
      }),
    );
  }

  return { lookup: (words) => oneByOne(() => lookup(words)) };
}
