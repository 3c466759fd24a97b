/*
 * Builds the lookup of a LibriVox recording by its number. The book comes through answerTo, which
 * gets a key, a lifetime, a reader for stored values and a loader; the feed address and the
 * subscription are added afterwards and are not part of what load returns.
 */
import { DAY_MS } from '../../src/core/days';
import { isRecord } from '../../src/outsideData/checks';
import type { AudioBook } from '../../src/reader/records';
import { htmlToText } from '../../src/reader/text';
import { type LibrivoxBook, librivoxBookUrl, librivoxRssUrl, parseLibrivoxBook } from './content';
import type { AnswerTo } from './keptAnswers';

const FRESH_MS = 7 * DAY_MS;

interface AudioBooksDeps {
  readonly text: (url: string) => Promise<string | null>;
  readonly answerTo: AnswerTo;
  /** The key of the subscription to a feed. */
  readonly subscribedKey: (feedUrl: string) => string | null;
}

/**
 * Checks just the outer shape. The chapters themselves are taken as they were stored.
 */
const readBook = (stored: unknown): LibrivoxBook | null =>
  isRecord(stored) && typeof stored.about === 'string' && Array.isArray(stored.chapters)
    ? (stored as unknown as LibrivoxBook)
    : null;

export function createAudioBooks({ text, answerTo, subscribedKey }: AudioBooksDeps) {
  return async function audio(librivoxId: number): Promise<AudioBook | null> {
    const book = await answerTo({
      key: `audio:${librivoxId}`,
      freshMs: FRESH_MS,
      read: readBook,
      isAskedByHand: true,
      async load() {
        const answer = await text(librivoxBookUrl(librivoxId));
        const found = answer === null ? null : parseLibrivoxBook(answer);
        // Null passes through when the source gave no answer or no book was found. The description
        // is turned from HTML into text here, before it is handed to answerTo.
        return found && { ...found, about: htmlToText(found.about) };
      },
    });
    if (!book) return null;
    const rssUrl = librivoxRssUrl(librivoxId);
    // Asked each time: it may have been subscribed a moment ago.
    return { ...book, rssUrl, subscribedKey: subscribedKey(rssUrl) };
  };
}
