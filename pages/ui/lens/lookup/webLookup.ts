/*
 * Looks up a clicked word, fills the card with it and saves or removes it when the card asks.
 * `open` starts a lookup in the background and aborts the one before; `lookUp` prepares `pending`,
 * the word as it would be saved, and then opens the card. Only an unknown word goes on to the
 * translator, whose text is shown and joins `pending`. Closing, from here or by the card itself,
 * clears this shared state through `drop`.
 */
import { truncate } from '../../../../src/core/truncate';
import { type SavedWord, savedWordId, sentenceAround } from '../../../../src/saved';
import { isChinese } from '../../../../src/settings/languagesToStudy';
import { inBackground } from '../../../../src/state/inBackground';
import { type GlossQuery, MOST_GLOSSES } from '../../../../src/text/conversion';
import { textRequests } from '../../../../src/text/requests';
import type { Word } from '../../../../src/text/words';
import {
  translateStatusItem,
  translationRequests,
  translatorName,
} from '../../../../src/translation';
import { buildWordCardData, isUnknownWord, lookUpJapanese, shownOn } from '../../session';
import type { CardRect } from '../../stores/study';
import type { CvLine } from '../convertedLine';
import type { LookupCard } from './lookupCard';

const LONGEST_TITLE = 120;
const LONGEST_URL = 2000;

type WordToSave = Omit<SavedWord, 'id' | 'savedAt'> & { readonly reading: string };

export interface WebLookupOptions {
  readonly card: LookupCard;
  /**
   * This and the other getters are called anew when needed, so an answer may change between two
   * lookups.
   */
  readonly savedIds: () => ReadonlySet<string>;
  readonly saveWord: (word: WordToSave) => Promise<unknown>;
  readonly removeSaved: (id: string) => Promise<unknown>;
  /** Where the text comes from. */
  readonly source: () => { readonly url: string; readonly title: string };
  readonly targetLang: () => string;
  /** Only who is signed in keeps words. */
  readonly canSave: () => boolean;
}

export interface WebLookup {
  open(word: Word, line: CvLine, anchor: CardRect): void;
  /** Also drops the word that is still being looked up. */
  close(): void;
  /** A card is there, or on its way. */
  isOpen(): boolean;
  /** The saved words are other ones. */
  savedChanged(): void;
}

/** Without what only marks a place in the page; none where it is still too long. */
function addressToKeep(address: string): string | undefined {
  // The fragment always goes, the query only when the rest is too long: 2500 characters with 60
  // before the `?` become those 60. An empty address gives undefined.
  const [page = ''] = address.split('#');
  const short = page.length > LONGEST_URL ? (page.split('?')[0] ?? '') : page;
  return short && short.length <= LONGEST_URL ? short : undefined;
}

const idOf = ({ lemma, reading }: WordToSave) => savedWordId(lemma, reading);

/** Looks words of any text up, and saves them from their card. */
export function createWebLookup(options: WebLookupOptions): WebLookup {
  const { card, savedIds, source } = options;
  // Belongs to the latest lookup. Every step after an await has to check its own signal, or an
  // older word could replace a newer one.
  let looking = new AbortController();
  // Stays true until the whole lookup has ended, a translation included.
  let isLooking = false;
  let pending: WordToSave | null = null;
  /** Still on its way for that word; empty where there is none. */
  let translation: Promise<string> | undefined;

  function drop() {
    looking.abort();
    isLooking = false;
    pending = null;
    translation = undefined;
  }

  // Replies keep the order of the batches and `flat` undoes only the batching, so the result at an
  // index belongs to the word at that index. With batches of 50, 120 words would go out as 50, 50
  // and 20. If one batch fails, the whole result is empty and the lookup goes on without Chinese
  // glosses.
  async function glossMany(words: readonly GlossQuery[]): Promise<readonly (readonly string[])[]> {
    const batches = Array.from({ length: Math.ceil(words.length / MOST_GLOSSES) }, (_, at) =>
      words.slice(at * MOST_GLOSSES, (at + 1) * MOST_GLOSSES),
    );
    try {
      const replies = await Promise.all(
        batches.map((batch) => textRequests.glossInChinese({ words: batch })),
      );
      return replies.flat();
    } catch (error) {
      console.warn('[Tessaline] 中文短义没查到：', error);
      return [];
    }
  }

  /** A machine's translation, for a word that no dictionary has. */
  async function showFallback({ surface, reading }: Word, sentence: string, signal: AbortSignal) {
    try {
      const status = await translateStatusItem.getValue();
      if (!status?.enabled || signal.aborted) return;
      const req = {
        task: 'gloss',
        text: sentence || surface,
        sourceLang: 'ja',
        word: surface,
        reading,
        lang: options.targetLang(),
        episode: `web:${URL.parse(source().url)?.host ?? ''}`,
      } as const;
      const answer = translationRequests.translate({ req });
      // The save listener may wait for this one, so a failure becomes an empty text there. The
      // error itself still reaches the catch below through `answer`.
      translation = answer.catch(() => '');
      const text = await answer;
      if (!text || signal.aborted) return;
      card.setFallback(text, translatorName(status));
      // It is kept with the word.
      if (pending) pending = { ...pending, gloss: text };
      // From here on `pending` has the text, so a save needn't wait or store the word twice.
      translation = undefined;
    } catch (error) {
      console.warn('[Tessaline] 翻译服务查词失败：', error);
    }
  }

  async function lookUp(clicked: Word, line: CvLine, anchor: CardRect, signal: AbortSignal) {
    const found = await lookUpJapanese(line, clicked, {
      glossMany,
      readsChinese: isChinese(options.targetLang()),
    });
    // A lookup that was replaced or closed in the meantime ends here, before it touches `pending`
    // or the card.
    signal.throwIfAborted();
    const { word } = found;
    const { data, draft } = buildWordCardData(word, found, {
      hits: [],
      savedIds: savedIds(),
      colors: {},
    });
    const { url: address, title } = source();
    const url = addressToKeep(address);
    const sentence = sentenceAround(line.text, word.start);
    translation = undefined;
    // Later entries win: what the card shows overrides the draft, and the fields below override
    // both. `url` is left out altogether when there is no address to keep.
    pending = {
      ...draft,
      ...shownOn(data, draft),
      sentence,
      platform: 'web',
      episodeId: '',
      episodeTitle: truncate(title, LONGEST_TITLE),
      from: 'app',
      ...(url && { url }),
    };
    // `pending` is set first, so a press on save finds its word. Opening over a card that is still
    // there doesn't call the close listeners, so `drop` doesn't clear it again.
    card.open(data, anchor);
    if (isUnknownWord(data)) await showFallback(word, sentence, signal);
  }

  card.onClose(drop);
  card.onSave(async (isWanted) => {
    // Both are taken before the first await, because closing the card clears them while the saving
    // goes on.
    const word = pending;
    const late = translation;
    if (!word || !options.canSave()) return;
    try {
      await (isWanted ? options.saveWord(word) : options.removeSaved(idOf(word)));
      // By now the card may be closed or show another word, which this result mustn't mark.
      if (pending === word) card.setSaved(isWanted);
      const gloss = isWanted && (await late);
      // The word was stored at once, without waiting for the translator. It is stored again with
      // the gloss only if it is still saved, so a word removed in the meantime doesn't come back.
      if (gloss && savedIds().has(idOf(word))) await options.saveWord({ ...word, gloss });
    } catch (error) {
      console.warn('[Tessaline] 收藏没有存上：', error);
      if (pending === word) card.setProblem('收藏没有存上');
    }
  });

  return {
    open(word, line, anchor) {
      // `pending` stays as it is: the former card may remain on screen until the new one opens,
      // and its word can still be saved.
      looking.abort();
      looking = new AbortController();
      isLooking = true;
      inBackground(looking.signal, async (signal) => {
        try {
          await lookUp(word, line, anchor, signal);
        } finally {
          // An aborted lookup leaves the flag alone, since it may already stand for a newer one.
          if (!signal.aborted) isLooking = false;
        }
      });
    },
    close() {
      // Needed beside the card's own close listener: a card that isn't open yet calls no
      // listeners, and the lookup on its way would still open it.
      drop();
      card.close();
    },
    isOpen: () => isLooking || card.isOpen(),
    savedChanged() {
      if (pending && card.isOpen()) card.setSaved(savedIds().has(idOf(pending)));
    },
  };
}
